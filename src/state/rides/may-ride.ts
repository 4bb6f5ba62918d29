import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'

export const mayRideOf = (did: string) => [did, 'mayRide']

/** A ride that runs, or is booked, is looked after until it is over, also after the app has ended. */
export function noteRide() {
  const did = currentAccount.get()?.did
  if (did) account.set(mayRideOf(did), true)
}
