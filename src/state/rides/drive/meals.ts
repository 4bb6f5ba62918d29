import {registerAccountReset} from '@/base/account-scope'
import type {CourierDelivery, CourierState} from '@/lib/rides/api/courier'
import type {OpenDelivery} from '@/lib/rides/api/ride'
import {MEAL_LOST, MEAL_YOURS} from './lines'

/** The meals that their courier is handing back just now. */
const handedBack = new Set<string>()
/** The cancelled ones of which they have heard, whichever page told it. */
const told = new Set<string>()
registerAccountReset('meals that have gone', () => {
  handedBack.clear()
  told.clear()
})

/** While a courier hands a meal back, nobody tells them that it has gone. */
export async function whileHandedBack(id: string, act: () => Promise<void>) {
  handedBack.add(id)
  try {
    await act()
  } finally {
    handedBack.delete(id)
  }
}

type Meal = Pick<CourierDelivery, 'id' | 'status'>

/**
 * Whether it is still to be told that a meal, which was to be fetched, has gone without its courier's doing. From then on
 * it is.
 */
export function beginsToTellCancelled(before: readonly Meal[], now: readonly Meal[]): boolean {
  const gone = before.filter(
    ({id, status}) =>
      status === 'assigned' &&
      !handedBack.has(id) &&
      !told.has(id) &&
      now.every(one => one.id !== id),
  )
  for (const {id} of gone) told.add(id)
  return gone.length > 0
}

/** What became of the meals that this courier has offered to bring. */
export function answered(
  before: readonly OpenDelivery[],
  {requests, deliveries}: Pick<CourierState, 'requests' | 'deliveries'>,
) {
  const offered = before.filter(({bid}) => bid)
  if (offered.some(({id}) => deliveries.some(one => one.id === id))) return MEAL_YOURS
  return offered.some(({id}) => requests.every(one => one.id !== id)) ? MEAL_LOST : undefined
}
