import {useEffect, useEffectEvent} from 'react'
import {type ActionPlace, type SentenceAction, townPlace} from '@/lib/actions/action'
import {ownPlace} from '@/lib/actions/place-rows'
import {findPlaces, type PlaceHit, type Point} from '@/lib/places/geocode'
import {kmApart} from '@/lib/places/label'
import {townOf} from '@/lib/places/town'
import {addressOfDoor, isHereNamed, ownPlaceNamed} from '@/lib/sentences/doors'
import {townNamed, townsIn} from '@/lib/sentences/towns'
import {wordsOf} from '@/lib/sentences/words'
import {askFor, getAction, setSlots} from '@/state/home/explore/action'
import {readTown} from '@/state/places/memory'
import {useFindSavedPlaces, useSavedPlaceTitle} from '@/state/places/saved'
import {useSession} from '@/state/session'
import {isOnlySaid} from './handed'
import {useLastKnownPoint} from './last-point'

/** Closer than this, a town that somebody names is the one that they are in. */
const IN_TOWN_KM = 15
/** The same for a village, or a part of a town. */
const IN_PART_KM = 2
/** Many towns have a street of one name. */
const MOST_HITS = 5

const same = (one: string, other: string) =>
  one.trim().toLocaleLowerCase() === other.trim().toLocaleLowerCase()

const pointOf = async (town?: string): Promise<Point | undefined> =>
  town ? (await findPlaces(town, {scope: 'area', limit: 1}).catch(() => []))[0] : undefined

/** A town by the letters in which its beds are offered, whatever those of who looks for one. */
async function townFor(words: string): Promise<ActionPlace> {
  const known = townNamed(words)
  const city = known ?? words
  try {
    const [hit] = await findPlaces(city, {scope: 'area', limit: 1})
    if (!hit) return {name: words, city: words, ...(!known && {asTyped: true})}
    const {name, lat, lng} = hit
    return {name, city: known ?? townOf(hit).city, lat, lng}
  } catch {
    return townPlace(city)
  }
}

/** Whether it lies in another town than the one that was said. "Rue de Fès" is in Rabat, too. */
function isElsewhere(said: string, {name, city, latinCity}: PlaceHit) {
  const towns = townsIn(said)
  const there = townsIn([city, latinCity].join())
  return (
    there.length > 0 &&
    !towns.some(town => there.includes(town)) &&
    !towns.every(town => townsIn(name).includes(town))
  )
}

const numbersIn = (text: string) =>
  wordsOf(text).flatMap(word => (/^[0-9]/.test(word.text) ? word.text : []))

/** Which house it is stands there, also where the map knows its street alone. */
const doorName = (said: string, {name}: PlaceHit) =>
  numbersIn(said).every(number => numbersIn(name).includes(number)) ? name : said

/** Finds on the map what a sentence only says: among one's own places, and else close by. */
export function useSaidPlaces(action?: SentenceAction) {
  const did = useSession().currentAccount?.did
  const titleOf = useSavedPlaceTitle()
  const findSaved = useFindSavedPlaces()
  const point = useLastKnownPoint()

  const foundAs = (said: string, hit: PlaceHit, name = hit.name): ActionPlace => {
    const {id, lat, lng, city} = hit
    return {name, id: `map:${id}`, lat, lng, city, specific: true, said}
  }
  async function lookUp(place: ActionPlace, isExact: boolean): Promise<ActionPlace | undefined> {
    const words = place.name
    // No driver finds "here", and somebody who can't be located is asked for the place.
    if (isHereNamed(words)) return point ? {id: 'here', name: '', ...point} : undefined
    const unknown: ActionPlace = {name: words, said: words, asTyped: true, zone: place.zone}
    const kind = place.kind ?? ownPlaceNamed(words)
    const saved = did ? await findSaved() : []
    // Another place of that name can lie anywhere.
    if (!saved) return undefined
    const own =
      saved.find(one => words !== '' && same(titleOf(one), words)) ??
      saved.find(one => one.kind === kind)
    if (own) return ownPlace(own)
    // Somebody's home is no café of that name.
    if (kind) return undefined
    const near = point ?? (await pointOf(readTown(did)))
    const address = isExact ? addressOfDoor(words) : words
    const hits = await findPlaces(address, {limit: isExact ? MOST_HITS : 1, near}).catch(() => [])
    if (!isExact) return hits[0] ? foundAs(words, hits[0]) : unknown
    const hit = hits.find(one => !isElsewhere(address, one))
    if (hit && !hit.area) return foundAs(words, hit, doorName(words, hit))
    // A meal is brought to a door. A whole town has none, but one may be in it, where nothing else was said.
    const isTown = hit?.city === hit?.name
    const isAll = !isTown || townNamed(address) !== undefined || !townsIn(address).length
    const reach = isTown ? IN_TOWN_KM : IN_PART_KM
    const isHere = isAll && hit && point && kmApart(hit, point) < reach
    return isHere ? {id: 'here', name: '', ...point} : unknown
  }

  const isStay = action?.key === 'stay'
  const look = useEffectEvent(async (name: 'from' | 'where', place: ActionPlace) => {
    const value = isStay ? await townFor(place.name) : await lookUp(place, action?.key === 'eat')
    // Another place may have been picked meanwhile.
    if (getAction()?.slots[name]?.value !== place) return
    if (value) setSlots({[name]: {value, weak: false}})
    else askFor([name])
  })
  const isWanted = isStay || action?.key === 'ride' || action?.key === 'eat'
  const from = action?.slots.from?.value
  const where = action?.slots.where?.value
  const isKnown = isStay || point !== undefined
  useEffect(() => {
    if (isWanted && isKnown && from && isOnlySaid(from)) void look('from', from)
  }, [isWanted, isKnown, from])
  useEffect(() => {
    if (isWanted && isKnown && where && isOnlySaid(where)) void look('where', where)
  }, [isWanted, isKnown, where])
}
