import {registerAccountReset} from '@/base/account-scope'
import type {CourierDelivery} from '@/lib/rides/api/courier'

/** The meals that their courier is handing back just now. */
const handedBack = new Set<string>()
registerAccountReset('meals that are handed back', () => handedBack.clear())

/** While a courier hands a meal back, nobody tells them that it has gone. */
export async function whileHandedBack(id: string, act: () => Promise<void>) {
  handedBack.add(id)
  try {
    await act()
  } finally {
    handedBack.delete(id)
  }
}

/** Whether a meal that was still to be fetched has gone without its courier's doing. */
export const isOneCancelled = (
  before: readonly CourierDelivery[],
  now: readonly CourierDelivery[],
): boolean =>
  before.some(
    ({id, status}) =>
      status === 'assigned' && !handedBack.has(id) && now.every(one => one.id !== id),
  )
