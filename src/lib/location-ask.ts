import {IS_MIRVAK_V1} from '@/env/scope'
import {requestLocationPermission} from '@/platform/location'
import type {PermissionAnswer} from '@/platform/permission'

/** This edition never asks where somebody is: they say so themselves. */
export const LOCATION_ASK_OFF = IS_MIRVAK_V1

export interface LocationAnswer {
  status: PermissionAnswer
  granted: boolean
}

/** The one place where the app asks for the phone's location. */
export async function requestForegroundLocation(): Promise<LocationAnswer> {
  const status = LOCATION_ASK_OFF ? 'denied' : await requestLocationPermission()
  return {status, granted: status === 'granted'}
}
