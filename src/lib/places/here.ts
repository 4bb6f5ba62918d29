import {latinName} from '@/base/place-names'
import {setting} from '@/env/settings'
import {timeout} from '@/lib/async/wait'
import {LOCATION_ASK_OFF, requestForegroundLocation} from '@/lib/places/location-ask'
import {townNamed} from '@/lib/sentences/towns'
import {
  type Coordinates,
  type DeviceAddress,
  getAddress,
  getLastPosition,
  getLocationPermission,
  getPosition,
  readLocationPermission,
} from '@/platform/location'
import {cityAt, type Point} from './geocode'
import {placeLabel} from './label'

/** A phone without a view of the sky can look for ever. */
const FIX_MS = 15_000
/** The phone's own maps answer at once, or not at all. */
const WORDS_MS = 4000
/** Two are asked for a town, one after the other, and whoever waits can name it as well. */
const TOWN_MS = 2500

async function within<T>(ms: number, asked: Promise<T>): Promise<T | undefined> {
  return (await Promise.race([asked, timeout(ms)])) ?? undefined
}

/** What the phone measured ten minutes ago still says where somebody is. */
export const YOUNG_MS = 600_000

const pointOf = (at?: Coordinates): Point | undefined => at && {lat: at.latitude, lng: at.longitude}

/** Where the phone last was, if it still knows. Never fails, and measures nothing. */
const lastPoint = async (): Promise<Point | undefined> =>
  pointOf(await getLastPosition(YOUNG_MS).catch(() => undefined))

/** Where the phone is. Fails when it may not or can't be located. */
export const currentPoint = async (): Promise<Point | undefined> =>
  (await lastPoint()) ?? pointOf(await within(FIX_MS, getPosition()))

/** The last point of a phone that may be located already. Nobody is asked for that here. */
export async function quietPoint(): Promise<Point | undefined> {
  const status = await getLocationPermission().catch(() => 'denied')
  return status === 'granted' ? lastPoint() : undefined
}

/** The address of a point as the phone's own maps know it; nothing where they don't. */
export const addressAt = ({lat, lng}: Point): Promise<DeviceAddress | undefined> =>
  within(WORDS_MS, getAddress({latitude: lat, longitude: lng}, setting('GEOCODER_URL'))).catch(
    () => undefined,
  )

/**
 * The town in which a point lies, by the name under which its beds are offered: phones know it in their own language. Nothing
 * where neither the phone nor the map knows it.
 */
export async function townAt(point: Point): Promise<string | undefined> {
  const phones = (await within(TOWN_MS, addressAt(point)))?.city ?? ''
  const known = townNamed(phones) ?? latinName(phones)
  return known ?? ((await within(TOWN_MS, cityAt(point))) || phones || undefined)
}

/** The address in one line, or the words for a place without one. */
export async function labelAt(point: Point, without: string): Promise<string> {
  const {name, street, city} = (await addressAt(point)) ?? {}
  return placeLabel([name, street, city]) || without
}

type Located = {status: 'done'; point: Point} | {status: 'denied' | 'failed'}

/** Where the phone is, asking for it where the system and this edition still do. Never fails. */
export async function locate(): Promise<Located> {
  try {
    const {granted, canAskAgain} = await readLocationPermission()
    if (!granted && !(canAskAgain && (await requestForegroundLocation()).granted)) {
      return {status: 'denied'}
    }
    const point = await currentPoint()
    return point ? {status: 'done', point} : {status: 'failed'}
  } catch {
    return {status: 'failed'}
  }
}

/** Whether it is any use to offer the place where the phone is. */
export async function mayLocate(): Promise<boolean> {
  try {
    const {granted, canAskAgain} = await readLocationPermission()
    return granted || (canAskAgain && !LOCATION_ASK_OFF)
  } catch {
    return false
  }
}
