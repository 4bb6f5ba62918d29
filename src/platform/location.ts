import * as Location from 'expo-location'
import type {PermissionAnswer} from './permission'

export interface Coordinates {
  latitude: number
  longitude: number
}

export interface LocationPermission {
  status: PermissionAnswer
  granted: boolean
  /** The system would still show its question. */
  canAskAgain: boolean
  expires: 'never' | number
}

/** A postal address as the phone's own geocoder knows it. */
export type DeviceAddress = Partial<Omit<Location.LocationGeocodedAddress, 'timezone'>>

export const readLocationPermission = async (): Promise<LocationPermission> =>
  Location.getForegroundPermissionsAsync()

export const getLocationPermission = async (): Promise<PermissionAnswer> =>
  (await readLocationPermission()).status

/** Asks the user, unless the system remembers an answer. */
export const requestLocationPermission = async (): Promise<LocationPermission> =>
  Location.requestForegroundPermissionsAsync()

/** The position from a moment ago, if the phone still knows one that is young enough: answers at once. */
export async function getLastPosition(maxAge?: number): Promise<Coordinates | undefined> {
  return (await Location.getLastKnownPositionAsync({maxAge}))?.coords
}

export async function getPosition(): Promise<Coordinates | undefined> {
  const {coords} = await Location.getCurrentPositionAsync({accuracy: Location.Accuracy.Balanced})
  return coords
}

/** What the phone's maps call a point. The address of a geocoder is the browser's alone. */
export async function getAddress(
  at: Coordinates,
  _geocoder?: string,
): Promise<DeviceAddress | undefined> {
  return (await Location.reverseGeocodeAsync(at))[0]
}
