import {whileSamePerson} from '@/base/account-scope'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {
  type AskAnswer,
  type AskForRide,
  askForRide,
  cancelRequest,
  type RoadPlace,
  readRoad,
} from '@/lib/api/mirvak/ride'
import {kindOf} from '@/lib/errors/kinds'
import {kmApart} from '@/lib/places/label'
import {randomUUID} from '@/platform/random'
import {pointIn} from './places'
import {unanswered} from './unanswered'

/** A phone that lies still finds itself some metres further each time. */
const HERE_KM = 0.05

function isSamePlace(one: RoadPlace, other: RoadPlace) {
  const [from, to] = [pointIn(one), pointIn(other)]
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

/** Bookings whose fate nobody asks about any more. */
const forgotten = new WeakSet<AskForRide>()

/** Its fate is known, or the rider has given it up: whoever asks for the same ride again books another one. */
export function forgetBooking(booking: AskForRide) {
  forgotten.add(booking)
  if (unanswered.get()?.requestKey === booking.requestKey) unanswered.set(undefined)
}

/** Whether the backend may have done what it was asked for, though it did not say so. */
export function mayBeDone(error: unknown) {
  const kind = kindOf(error)
  // Whoever has left the account gave up the answer, and not what was asked for.
  return kind === 'offline' || kind === 'trouble' || kind === 'given-up'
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
  const before = unanswered.get()
  // The rider has heard that it failed, and asks for another one in its place.
  if (before && before.requestKey !== booking.requestKey) {
    await withdraw(before)
    forgetBooking(before)
  }
  try {
    const answer = await askForRide(booking).catch(error => {
      // Whoever has the phone by then booked nothing.
      if (kindOf(error) === 'offline' && isHere()) return askForRide(booking)
      throw error
    })
    forgetBooking(booking)
    return answer
  } catch (error) {
    if (!mayBeDone(error)) forgetBooking(booking)
    else if (isHere() && !forgotten.has(booking)) unanswered.set(booking)
    throw error
  }
}

/** The rider sees that a ride is booked for then: it is theirs to keep. */
export function keepBooked(at: string) {
  const booking = unanswered.get()
  if (Date.parse(booking?.scheduledFor ?? '') === Date.parse(at)) unanswered.set(undefined)
}
