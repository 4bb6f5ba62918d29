import {IS_MIRVAK_V1} from '@/env/scope'
import {type LocationPermission, requestLocationPermission} from '@/platform/location'

/** This edition never asks where somebody is: they say so themselves. */
export const LOCATION_ASK_OFF = IS_MIRVAK_V1

const NEVER_ASKED: LocationPermission = {
  status: 'denied',
  granted: false,
  canAskAgain: false,
  expires: 'never',
}

/** The one place where the app asks for the phone's location. */
export const requestForegroundLocation = async (): Promise<LocationPermission> =>
  LOCATION_ASK_OFF ? NEVER_ASKED : requestLocationPermission()
