import type {Coordinates, DeviceAddress} from './location'
import type {PermissionAnswer} from './permission'
import {preview} from './preview'

export async function getLocationPermission(): Promise<PermissionAnswer> {
  return preview.permissions.location
}

export async function requestLocationPermission(): Promise<PermissionAnswer> {
  return preview.ask('location')
}

export async function getLastPosition(_maxAge?: number): Promise<Coordinates | undefined> {
  return preview.permissions.location === 'granted' ? preview.place : undefined
}

export async function getPosition(): Promise<Coordinates | undefined> {
  if (preview.permissions.location !== 'granted') throw new Error('Location is not allowed')
  return preview.place
}

export async function getAddress(_at: Coordinates): Promise<DeviceAddress | undefined> {
  return preview.place
}
