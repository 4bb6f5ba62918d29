import type {Coordinates, DeviceAddress, LocationPermission} from './location'
import type {PermissionAnswer} from './permission'
import {preview} from './preview'

const answerOf = (status: PermissionAnswer): LocationPermission => ({
  status,
  granted: status === 'granted',
  canAskAgain: status === 'undetermined',
  expires: 'never',
})

export const readLocationPermission = async (): Promise<LocationPermission> =>
  answerOf(preview.permissions.location)

export const getLocationPermission = async (): Promise<PermissionAnswer> =>
  preview.permissions.location

export const requestLocationPermission = async (): Promise<LocationPermission> =>
  answerOf(preview.ask('location'))

export async function getLastPosition(
  maxAge = Number.POSITIVE_INFINITY,
): Promise<Coordinates | undefined> {
  const {permissions, place} = preview
  if (permissions.location !== 'granted' || !place) return undefined
  return Date.now() - (place.at ?? Date.now()) <= maxAge ? place : undefined
}

export async function getPosition(): Promise<Coordinates | undefined> {
  if (preview.permissions.location !== 'granted') throw new Error('Location is not allowed')
  return preview.place
}

export async function getAddress(_at: Coordinates): Promise<DeviceAddress | undefined> {
  return preview.place
}
