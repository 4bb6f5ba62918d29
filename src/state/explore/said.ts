import {useLingui} from '@lingui/react'
import {useEffect, useEffectEvent} from 'react'
import type {ActionPlace, SentenceAction} from '@/lib/actions/action'
import {placeWord} from '@/lib/actions/words'
import {readSavedPlaces, type SavedPlace} from '@/lib/api/mirvak/saved-places'
import {findPlaces, type PlaceHit, type Point} from '@/lib/places/geocode'
import {kmApart} from '@/lib/places/label'
import {readTown} from '../places/memory'
import {useSavedPlaceTitle} from '../places/saved'
import {useSession} from '../session'
import {getAction, setSlots} from '../shell/explore/action'
import {isOnlySaid} from './handed'
import {useLastKnownPoint} from './last-point'

/** Closer than this, a town that somebody names is the one that they are in. */
const IN_TOWN_KM = 15

const same = (one: string, other: string) =>
  one.trim().toLocaleLowerCase() === other.trim().toLocaleLowerCase()

const pointOf = async (town?: string): Promise<Point | undefined> =>
  town ? (await findPlaces(town, {scope: 'area', limit: 1}).catch(() => []))[0] : undefined

/** Finds on the map what a sentence only says: among one's own places, and else close by. */
export function useSaidPlaces(action?: SentenceAction) {
  const did = useSession().currentAccount?.did
  const {i18n} = useLingui()
  const titleOf = useSavedPlaceTitle()
  /** In a list it may be "Home", and in a sentence "my place". */
  const namesOf = (place: SavedPlace) => [
    titleOf(place),
    ...(place.kind === 'other'
      ? []
      : [place.kind, placeWord(message => i18n._(message), {name: '', kind: place.kind})]),
  ]
  const point = useLastKnownPoint()

  const foundAs = (said: string, hit: PlaceHit): ActionPlace => {
    const {id, name, lat, lng, city} = hit
    return {name, id: `map:${id}`, lat, lng, city, specific: true, said}
  }
  async function lookUp(words: string, isExact: boolean): Promise<ActionPlace> {
    const unknown: ActionPlace = {name: words, said: words, asTyped: true}
    const saved: SavedPlace[] = did ? await readSavedPlaces().catch(() => []) : []
    const own = saved.find(place => namesOf(place).some(name => same(name, words)))
    if (own) {
      const {id, name = '', kind, city, lat, lng} = own
      return {name, id: `saved:${id}`, kind, city, lat, lng}
    }
    const near = point ?? (await pointOf(readTown(did)))
    const [hit] = await findPlaces(words, {limit: 1, near}).catch(() => [])
    if (hit && !(isExact && hit.area)) return foundAs(words, hit)
    // A meal is brought to a door. A whole town has none, but one may be in it.
    const isHere = hit && point && kmApart(hit, point) < IN_TOWN_KM
    return isHere ? {id: 'here', name: '', ...point} : unknown
  }

  const look = useEffectEvent(async (name: 'from' | 'where', place: ActionPlace) => {
    const value = await lookUp(place.name, action?.key === 'eat')
    // Another place may have been picked meanwhile.
    if (getAction()?.slots[name]?.value === place) setSlots({[name]: {value, weak: false}})
  })
  const isWanted = action?.key === 'ride' || action?.key === 'eat'
  const [from, where] = [action?.slots.from?.value, action?.slots.where?.value]
  const isKnown = point !== undefined
  useEffect(() => {
    if (isWanted && isKnown && from && isOnlySaid(from)) void look('from', from)
  }, [isWanted, isKnown, from])
  useEffect(() => {
    if (isWanted && isKnown && where && isOnlySaid(where)) void look('where', where)
  }, [isWanted, isKnown, where])
}
