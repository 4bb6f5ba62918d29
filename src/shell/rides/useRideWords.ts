import {useLingui} from '@lingui/react/macro'
import {isSameDoor} from '@/lib/places/same'
import type {RidePlace} from '@/lib/rides/places'
import {useSavedPlaces, useSavedPlaceTitle} from '@/state/places/saved'

/** What a place of a ride is called. The map has no words for some that people have saved under a name. */
export function useRideWords({isBooked = false} = {}) {
  const {t} = useLingui()
  const saved = useSavedPlaces()
  const titleOf = useSavedPlaceTitle()
  return ({label, isUnnamed, lat, lng, from}: RidePlace): string => {
    if (!isUnnamed || lat === undefined || lng === undefined) return label
    const own = saved.find(place => isSameDoor(place, {lat, lng}))
    if (own) return titleOf(own)
    // By then they may be anywhere.
    return from === 'device' && isBooked ? t`The place on the map` : label
  }
}
