import {id, list, row} from '@/atproto/lexicon/read'
import {registerKept} from '@/base/account-scope'
import type {AskForRide} from '@/lib/rides/api/ride'
import {readAskForRide} from '@/lib/rides/api/ride'
import {ownerNow} from '@/state/session/current-account'
import {account} from '@/storage'

const pathOf = (did = ownerNow()) => [did, 'unansweredRide']

const readBookings = list(readAskForRide)

/** Rides for later that were asked for and have no answer. They may be booked, also once the app has started anew. */
export const unanswered = {
  get: (did?: string) => account.get(pathOf(did), readBookings) ?? [],
  keep(booking: AskForRide, did?: string) {
    const others = unanswered.get(did).filter(one => one.requestKey !== booking.requestKey)
    account.set(pathOf(did), [...others, booking])
  },
  forget(isOver: (booking: AskForRide) => boolean, did?: string) {
    const others = unanswered.get(did).filter(one => !isOver(one))
    account.set(pathOf(did), others.length ? others : undefined)
  },
}

/** What a rider gives up: a request, or the ride that it has become. */
export interface Errand {
  requestId?: string
  rideId?: string
}

const givenUpOf = (did: string) => [did, 'givenUpRides']
const readErrands = list(row<Errand>({requestId: id, rideId: id}))
const isSame = (one: Errand, other: Errand) =>
  one.requestId === other.requestId && one.rideId === other.rideId

/** What was given up, and the backend has not confirmed yet. The app can end meanwhile, and a driver be on the way. */
export const givenUp = {
  get: (did: string) => account.get(givenUpOf(did), readErrands) ?? [],
  has: (did: string, errand: Errand) => givenUp.get(did).some(one => isSame(one, errand)),
  keep: (did: string, errand: Errand) =>
    account.set(givenUpOf(did), [...givenUp.get(did).filter(one => !isSame(one, errand)), errand]),
  forget(did: string, errand: Errand) {
    const others = givenUp.get(did).filter(one => !isSame(one, errand))
    account.set(givenUpOf(did), others.length ? others : undefined)
  },
}

/** For an account that is signed out. */
function forgetUnansweredRide(did: string) {
  account.remove(pathOf(did))
  account.remove(givenUpOf(did))
}

registerKept('unanswered ride', forgetUnansweredRide)
