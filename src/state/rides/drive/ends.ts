import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {registerAccountReset} from '@/base/account-scope'
import type {Ride} from '@/lib/rides/api/ride'

/** The rides whose end this driver has heard of, whichever page told it. */
const told = new Set<string>()
registerAccountReset('told ends', () => told.clear())

/** Whether the end of this ride is still to be told. From then on it is. */
export function beginsToTell({id}: Ride): boolean {
  if (told.has(id)) return false
  told.add(id)
  return true
}

/** Why somebody else ended a ride; nothing where its driver did. */
export function cancelledWords({cancelled_by}: Ride): MessageDescriptor | undefined {
  if (cancelled_by === 'rider') return msg`The rider has cancelled the ride.`
  if (cancelled_by === 'system') return msg`The ride was cancelled.`
  return undefined
}
