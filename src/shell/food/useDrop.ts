import {useEffect, useEffectEvent, useState} from 'react'
import {createLatest} from '@/base/latest'
import {findFoodAddress} from '@/lib/food/api/requests'
import type {Point} from '@/lib/places/geocode'
import {placeLabel} from '@/lib/places/label'
import type {SavedAddress} from '@/lib/trade/api/types'
import {changeWishes, type EatSpot, useFood} from '@/state/food/food-page'
import {useSavedAddressesQuery} from '@/state/orders/queries/addresses'

interface Lookup {
  id: string
  state: 'looking' | 'found' | 'missing'
  spot?: EatSpot
}

const NONE: SavedAddress[] = []

const findOne = async (words: string, near?: Point) =>
  (await findFoodAddress(words, near, 1).catch(() => []))[0]

/**
 * Where a meal goes: to a saved address, to the place around which one looked, or to another one. A saved
 * address is looked up on the map when it is chosen.
 */
export function useDrop(near?: Point) {
  const {spot, wishes} = useFood()
  const {data: addresses = NONE, isSuccess} = useSavedAddressesQuery()
  const [lookup, setLookup] = useState<Lookup>()
  const [lookups] = useState(createLatest)
  const {source, picked} = wishes
  // A town is a place to look around, and no door.
  const here = spot && !spot.isTown ? spot : undefined

  const pickSaved = async ({id, line1, line2, city, postalCode, country}: SavedAddress) => {
    changeWishes({source: `saved:${id}`})
    if (lookup?.id === id && lookup.state !== 'missing') return
    const isCurrent = lookups.start()
    setLookup({id, state: 'looking'})
    const text = placeLabel([line1, line2, city])
    const whole = placeLabel([line1, line2, city, postalCode, country])
    // What people add for the postman, maps often don't know.
    const hit = (await findOne(whole, near)) ?? (await findOne(placeLabel([line1, city]), near))
    if (!isCurrent()) return
    setLookup(
      hit ? {id, state: 'found', spot: {text, lat: hit.lat, lng: hit.lng}} : {id, state: 'missing'},
    )
  }

  const chosen = addresses.find(({id}) => source === `saved:${id}`)
  const begin = useEffectEvent(() => {
    const first = chosen ?? addresses.find(({isDefault}) => isDefault) ?? addresses[0]
    const isKept = source === 'picked' || (source === 'spot' && here)
    if (isKept) return
    if (first) void pickSaved(first)
    else if (here) changeWishes({source: 'spot'})
  })
  useEffect(() => {
    if (isSuccess) begin()
  }, [isSuccess])
  useEffect(() => lookups.cancel, [lookups])

  const saved = lookup && source === `saved:${lookup.id}` ? lookup : undefined
  const drop = source === 'picked' ? picked : source === 'spot' ? here : saved?.spot
  return {
    addresses,
    here,
    picked,
    source,
    drop,
    pickSaved,
    stateOf: ({id}: SavedAddress) => (lookup?.id === id ? lookup.state : undefined),
    isLooking: saved?.state === 'looking',
  }
}
