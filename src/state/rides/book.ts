import {whileSamePerson} from '@/base/account-scope'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {AbortError, kindOf} from '@/lib/errors/kinds'
import {kmApart, pointIn} from '@/lib/places/label'
import {
  type AskAnswer,
  type AskForRide,
  askForRide,
  cancelRequest,
  type RoadPlace,
  readRoad,
} from '@/lib/rides/api/ride'
import {randomUUID} from '@/platform/random'
import {currentAccount} from '@/state/session/current-account'
import {unanswered} from './unanswered'

/** A phone that lies still finds itself some metres further each time. */
const HERE_KM = 0.05

function isSamePlace(one: RoadPlace, other: RoadPlace) {
  const from = pointIn(one)
  const to = pointIn(other)
  return from && to ? kmApart(from, to) < HERE_KM : one.label === other.label
}

const isSameRide = (one: AskForRide, other: AskForRide) =>
  one.scheduledFor === other.scheduledFor &&
  isSamePlace(one.pickup, other.pickup) &&
  isSamePlace(one.drop, other.drop)

/** What is sent for a ride for later. Whoever asks again after a lost answer asks for the same one. */
export function bookingOf(ask: AskForRide): AskForRide {
  const before = unanswered.get()
  const known = before && isSameRide(before, ask) ? before.requestKey : undefined
  return {...ask, requestKey: known ?? randomUUID()}
}

/** The keys of bookings that are on their way. */
const underway = new Set<string | undefined>()

/** The rider has heard that this one failed. It may be booked all the same. */
export function failedBooking(): AskForRide | undefined {
  const booking = unanswered.get()
  return underway.has(booking?.requestKey) ? undefined : booking
}

/** A booked ride's fate is known, or it was given up: whoever asks for the same ride again books another one. */
export function forgetBooking({requestKey}: AskForRide, did?: string) {
  if (unanswered.get(did)?.requestKey === requestKey) unanswered.set(undefined, did)
}

/** Whether the backend may have done what it was asked for, though it did not say so. */
export function mayBeDone(error: unknown) {
  const kind = kindOf(error)
  return kind !== 'refused' && kind !== 'signed-out'
}

/** Ends a booking whose answer was lost, if there is one. */
export async function withdraw(booking: AskForRide, client?: MirvakApiClient) {
  if (!(await readRoad(client)).scheduled) return
  try {
    // Others may be booked beside it: its key brings the answer that was lost, which names it.
    const {request} = await askForRide(booking, client)
    if (request) await cancelRequest(request.id, client)
  } catch (error) {
    if (kindOf(error) !== 'refused') throw error
  }
}

/** Books a ride for later once, also when its answer is lost and the rider asks again. */
export async function bookRide(booking: AskForRide): Promise<AskAnswer> {
  const isHere = whileSamePerson()
  const did = currentAccount.get()?.did
  const before = failedBooking()
  // Another one is wished in its place.
  if (before && before.requestKey !== booking.requestKey) {
    await withdraw(before)
    forgetBooking(before, did)
    if (!isHere()) throw new AbortError()
  }
  unanswered.set(booking, did)
  underway.add(booking.requestKey)
  try {
    const answer = await askForRide(booking).catch(error => {
      // Whoever has the phone by then booked nothing.
      if (kindOf(error) === 'offline' && isHere()) return askForRide(booking)
      throw error
    })
    forgetBooking(booking, did)
    return answer
  } catch (error) {
    if (!isHere() || !mayBeDone(error)) forgetBooking(booking, did)
    throw error
  } finally {
    underway.delete(booking.requestKey)
  }
}

/** The rider sees that a ride is booked for then: it is theirs to keep. */
export function keepBooked(at: string) {
  const booking = unanswered.get()
  if (Date.parse(booking?.scheduledFor ?? '') === Date.parse(at)) unanswered.set(undefined)
}
