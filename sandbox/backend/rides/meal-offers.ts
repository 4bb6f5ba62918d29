import {perWorld} from '../../world/per-world'
import type {World} from '../../world/world'
import {wantedDeliveries} from '../food/deliveries'

interface Offer {
  did: string
  price: number
  etaMin: number
}

/** What couriers offer for a delivery, by its id. */
export const offersOf = perWorld(() => new Map<string, Offer[]>())

/** Takes back what a courier has offered, and tells how many offers that were. */
export function withdrawMealOffers(world: World, did: string): number {
  const all = offersOf(world)
  const open = wantedDeliveries(world).filter(
    ({id, status}) => status === 'open' && all.get(id)?.some(offer => offer.did === did),
  )
  for (const {id} of open) {
    all.set(
      id,
      all.get(id)!.filter(offer => offer.did !== did),
    )
  }
  return open.length
}
