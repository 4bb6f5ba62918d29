import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {createLatest} from '@/base/latest'
import {findFoodAddress} from '@/lib/food/api/requests'
import {ELSEWHERE_KM} from '@/lib/food/limits'
import type {Point} from '@/lib/places/geocode'
import {findInTown} from '@/lib/places/in-town'
import {kmApart, placeLabel} from '@/lib/places/label'
import type {PickedPlace} from '@/lib/places/picked'
import {isSameDoor, tellsAddress} from '@/lib/places/same'
import type {SavedAddress} from '@/lib/trade/api/types'
import {settleWithin} from '@/platform/settle'
import {changeWishes, type EatSpot, getFood, phoneOf, useFood} from '@/state/food/food-page'
import {defaultAddressOf} from '@/state/orders/checkout/delivery'
import {useSavedAddressesQuery} from '@/state/orders/queries/addresses'
import {useOwnContact} from '@/state/orders/useOwnContact'
import {useSavedPlaces} from '@/state/places/saved'

interface Lookup {
  id: string
  state: 'looking' | 'found' | 'missing'
  spot?: EatSpot
}

const NONE: SavedAddress[] = []
/** Nobody can order meanwhile, and another place may be known. */
const PATIENCE = 8000
/** Begins the source that is a saved place; another one is a saved address. */
export const PLACE = 'place:'

/** What the courier reads, with the floor or the gate. */
const wordsOf = ({line1, line2, city}: SavedAddress) => placeLabel([line1, line2, city])

const findOne = async (words: string, town: string, near?: Point) =>
  findInTown(await findFoodAddress(words, near).catch(() => []), town, near)

/**
 * Where a meal goes: to a saved address, to the place around which one looked, or to another one. A saved
 * address is looked up on the map when it is chosen.
 */
export function useDrop(near?: Point) {
  const {spot, wishes} = useFood()
  const {data: addresses = NONE, isSuccess} = useSavedAddressesQuery()
  const ownContact = useOwnContact()
  const saved = useSavedPlaces()
  const [lookup, setLookup] = useState<Lookup>()
  const [lookups] = useState(createLatest)
  const guessedAt = useRef<Point>(undefined)
  const {source, picked} = wishes
  const addressAt = (line = '') => addresses.find(address => tellsAddress(line, address))
  // A town is a place to look around, and no door.
  const door = spot && !spot.isTown ? spot : undefined
  const here = door && !addressAt(door.text) ? door : undefined
  /** What is kept in the other book. Each door stands once. */
  const places = saved.filter(
    place =>
      source === PLACE + place.id ||
      !(addressAt(place.label) || [here, picked].some(one => one && isSameDoor(one, place))),
  )

  /** One that nobody chose has to lie where its buyer is: else the meal goes there. They may have chosen it by now. */
  const checkGuess = (id: string, found?: Point) => {
    const at = guessedAt.current
    const isElsewhere = at && !(found && kmApart(found, at) <= ELSEWHERE_KM)
    if (isElsewhere && getFood().wishes.source === `saved:${id}`) changeWishes({source: 'spot'})
  }

  /** With `at` it was not chosen. */
  const pickSaved = async (address: SavedAddress, at?: Point) => {
    guessedAt.current = at
    const {id, line1, line2, city, postalCode, country} = address
    changeWishes({source: `saved:${id}`})
    if (lookup?.id === id && lookup.state !== 'missing') {
      if (lookup.state === 'found') checkGuess(id, lookup.spot)
      return
    }
    const isCurrent = lookups.start()
    setLookup({id, state: 'looking'})
    const text = wordsOf(address)
    const whole = placeLabel([line1, line2, city, postalCode, country])
    // What people add for the postman, maps often don't know.
    const find = async () =>
      (await findOne(whole, city, near)) ?? (await findOne(placeLabel([line1, city]), city, near))
    const hit = await settleWithin(PATIENCE, find(), undefined)
    if (!isCurrent()) return
    checkGuess(id, hit)
    setLookup(
      hit ? {id, state: 'found', spot: {text, lat: hit.lat, lng: hit.lng}} : {id, state: 'missing'},
    )
  }

  /** Takes a saved address whose point is known: it need not be looked up. */
  const takeAddress = (address: SavedAddress, {lat, lng}: Point) => {
    const {id} = address
    lookups.cancel()
    setLookup({id, state: 'found', spot: {text: wordsOf(address), lat, lng}})
    changeWishes({source: `saved:${id}`})
  }

  /** Takes a place that was looked for; one that stands here already is chosen where it stands. */
  const pick = ({id, label, title, lat, lng}: PickedPlace) => {
    const spot = {text: label || title, lat, lng}
    const address = addressAt(label)
    if (address) takeAddress(address, spot)
    else if (id && places.some(place => place.id === id)) changeWishes({source: PLACE + id})
    else changeWishes({source: 'picked', picked: spot})
  }

  const chosen = addresses.find(({id}) => source === `saved:${id}`)
  const begin = useEffectEvent(() => {
    const isKept = source === 'picked' || (source === 'spot' && here) || source?.startsWith(PLACE)
    if (isKept || (chosen && lookup?.id === chosen.id)) return
    const named = chosen ? undefined : addressAt(door?.text)
    if (door && named) return takeAddress(named, door)
    const near = !chosen && here && places.find(place => kmApart(place, here) <= ELSEWHERE_KM)
    if (near) return changeWishes({source: PLACE + near.id})
    const first = chosen ?? addresses.find(({isDefault}) => isDefault) ?? addresses[0]
    if (first) void pickSaved(first, chosen ? undefined : here)
    else if (here) changeWishes({source: 'spot'})
  })
  // Where the phone is measured can turn out to be a saved address, once the place has words.
  const words = door?.text
  useEffect(() => {
    if (isSuccess) begin()
  }, [isSuccess, words])
  /** Whoever goes back to the menu before the guess was looked up has chosen nothing. */
  const leave = useEffectEvent(() => {
    lookups.cancel()
    const isGuess = guessedAt.current && getFood().wishes.source === `saved:${lookup?.id}`
    if (isGuess && lookup?.state === 'looking') changeWishes({source: undefined})
  })
  useEffect(() => () => leave(), [])

  const own = ownContact(addresses)
  const other = own || wishes.phone !== undefined ? undefined : defaultAddressOf(addresses)
  const found = lookup && source === `saved:${lookup.id}` ? lookup : undefined
  const place = places.find(({id}) => source === PLACE + id)
  const drop =
    source === 'picked'
      ? picked
      : source === 'spot'
        ? here
        : place
          ? {text: place.label, lat: place.lat, lng: place.lng}
          : found?.spot && {...found.spot, phone: chosen?.phone}
  return {
    addresses,
    places,
    here,
    picked,
    source,
    drop,
    phone: phoneOf(wishes, own ?? other),
    /** Whose number that is, where it may be another's: the field says so before anybody is called. */
    phoneOwner: other?.phone && other.name,
    pick,
    pickSaved,
    stateOf: ({id}: SavedAddress) => (lookup?.id === id ? lookup.state : undefined),
  }
}
