import {registerAccountReset} from '@/base/account-scope'

interface Place {
  seconds: number
  /** Somebody paused it: it waits for them wherever it is shown next. */
  isPaused?: boolean
}

const KEPT = 30
const START: Place = {seconds: 0}

/** Where videos were left: they go on from there on another screen, and back on this one. */
const places = new Map<string, Place>()
registerAccountReset('places in videos', () => places.clear())

export const placeOf = (uri: string): Place => places.get(uri) ?? START

export const forgetPlace = (uri: string) => void places.delete(uri)

export function keepPlace(uri: string, change: Partial<Place>) {
  const place = {...placeOf(uri), ...change}
  places.delete(uri)
  places.set(uri, place)
  if (places.size > KEPT) places.delete(places.keys().next().value ?? '')
}
