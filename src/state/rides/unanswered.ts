import {registerKept} from '@/base/account-scope'
import type {AskForRide} from '@/lib/rides/api/ride'
import {readAskForRide} from '@/lib/rides/api/ride'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'

const pathOf = (did = currentAccount.get()?.did ?? 'pwi') => [did, 'unansweredRide']

/**
 * The last ride for later that was asked for and has no answer. It may be booked, also once the app has started
 * anew.
 */
export const unanswered = {
  get: (did?: string) => account.get(pathOf(did), readAskForRide),
  set: (booking: AskForRide | undefined, did?: string) => account.set(pathOf(did), booking),
}

/** For an account that is signed out. */
const forgetUnansweredRide = (did: string) => account.remove(pathOf(did))

registerKept('unanswered ride', forgetUnansweredRide)
