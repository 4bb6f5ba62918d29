import type {AskForRide} from '@/lib/api/mirvak/ride'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'

const pathOf = (did = currentAccount.get()?.did ?? 'pwi') => [did, 'unansweredRide']

/** The last ride for later whose answer was lost. It may be booked, also once the app has started anew. */
export const unanswered = {
  get: () => account.get<AskForRide>(pathOf()),
  set: (booking: AskForRide | undefined) => account.set(pathOf(), booking),
}

/** For an account that is signed out. */
export const forgetUnansweredRide = (did: string) => account.remove(pathOf(did))
