/*
 * Answers questions of place in the browser from what the preview holds: its permission and its
 * place. Both position functions need the permission to be granted, but without it the last
 * position is undefined while the current one throws. Only an address away from the preview's
 * place goes over the network, and a failure there reaches the caller.
 */
import {fetchWithin} from '@/base/fetch-within'
import {readableName} from '@/base/place-names'
import type {Coordinates, DeviceAddress, LocationPermission} from './location'
import type {PermissionAnswer} from './permission'
import {preview} from './preview'

/**
 * 'undetermined' can still be asked; 'denied' gives false for both granted and canAskAgain.
 */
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
  // A place without a time counts as new. With a maxAge of 60000, one from 90 seconds ago is left
  // out.
  return Date.now() - (place.at ?? Date.now()) <= maxAge ? place : undefined
}

export async function getPosition(): Promise<Coordinates | undefined> {
  if (preview.permissions.location !== 'granted') throw new Error('Location is not allowed')
  return preview.place
}

/** What a phone measures twice lies this close, in degrees. */
const SAME = 0.001

/** A phone answers in the letters of its language. */
const readable = (name = '') => readableName(name, navigator.language.startsWith('ar')) || undefined

/** A browser has no maps of its own: beside the place that it was given, it asks a geocoder. */
export async function getAddress(
  {latitude, longitude}: Coordinates,
  geocoder?: string,
): Promise<DeviceAddress | undefined> {
  const {place} = preview
  const isThere =
    place &&
    Math.abs(place.latitude - latitude) < SAME &&
    Math.abs(place.longitude - longitude) < SAME
  // The preview's own place is returned whole, without a request. Elsewhere, no geocoder means no
  // address.
  if (isThere || !geocoder) return isThere ? place : undefined
  const found = await fetchWithin(
    `${geocoder}/reverse?lat=${latitude}&lon=${longitude}&radius=1&limit=1`,
    reply => reply.json(),
  )
  const properties = found.features[0]?.properties
  if (!properties) return undefined
  // A find without a street lends its name to the street. For a city the name is the city itself,
  // so it goes there instead.
  const {name, street = name, city, type, countrycode} = properties
  return type === 'city'
    ? {city: readable(name), isoCountryCode: countrycode}
    : {street: readable(street), city: readable(city), isoCountryCode: countrycode}
}
