import {whileSamePerson} from '@/base/account-scope'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {timeout} from '@/lib/async/wait'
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
import {PAUSES} from '@/lib/rides/limits'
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
  const before = unanswered.get().find(booking => isSameRide(booking, ask))
  return {...ask, requestKey: before?.requestKey ?? randomUUID()}
}

/** The keys of bookings that are on their way. */
const underway = new Set<string | undefined>()

/** The rider has heard that these failed. They may be booked all the same. */
export const failedBookings = () =>
  unanswered.get().filter(({requestKey}) => !underway.has(requestKey))

/** A booked ride's fate is known, or it was given up: whoever asks for the same ride again books another one. */
export const forgetBooking = ({requestKey}: AskForRide, did?: string) =>
  unanswered.forget(one => one.requestKey === requestKey, did)

const givenUp = new Set<string | undefined>()

/** Nobody looks for the answer of a booking that the rider has given up. */
export function giveUpBooking(booking: AskForRide) {
  givenUp.add(booking.requestKey)
  forgetBooking(booking)
}

/** Whether the backend may have done what it was asked for, though it did not say so. */
export function mayBeDone(error: unknown) {
  const kind = kindOf(error)
  return kind !== 'refused' && kind !== 'signed-out' && kind !== 'too-fast'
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

export interface Left {
  /** Whoever has left the page waits for nothing: an answer is looked for until it comes. */
  hasLeft: () => boolean
  pauses?: number[]
}

/** Its key brings an answer that was lost, and books nothing twice. */
async function sendBooking(
  booking: AskForRide,
  isWanted: () => boolean,
  {hasLeft, pauses = PAUSES}: Left,
): Promise<AskAnswer> {
  let lost: unknown
  for (const wait of [0, ...pauses, undefined]) {
    try {
      return await askForRide(booking)
    } catch (error) {
      if (mayBeDone(error)) lost = error
      // Who comes too soon after a lost answer, say, has heard nothing of what it was.
      else if (!lost || kindOf(error) === 'refused') throw error
      if (wait === undefined || (wait && !hasLeft())) break
      if (wait) await timeout(wait)
      if (!isWanted()) break
    }
  }
  throw lost
}

/** Books a ride for later once, also when its answer is lost and the rider asks again. */
export async function bookRide(booking: AskForRide, left: Left): Promise<AskAnswer> {
  const isHere = whileSamePerson()
  const did = currentAccount.get()?.did
  const {requestKey} = booking
  for (const before of failedBookings()) {
    if (before.requestKey === requestKey) continue
    // Another one is wished in its place.
    await withdraw(before)
    forgetBooking(before, did)
    if (!isHere()) throw new AbortError()
  }
  const wasSent = unanswered.get(did).some(one => one.requestKey === requestKey)
  unanswered.keep(booking, did)
  underway.add(requestKey)
  // Whoever has the phone by then booked nothing.
  const isWanted = () => isHere() && !givenUp.has(requestKey)
  try {
    const answer = await sendBooking(booking, isWanted, left)
    forgetBooking(booking, did)
    return answer
  } catch (error) {
    // An earlier ask may have been heard: then only a refusal tells anything of it.
    const isRefused = kindOf(error) === 'refused' || (!wasSent && !mayBeDone(error))
    if (!isHere() || isRefused) forgetBooking(booking, did)
    throw error
  } finally {
    underway.delete(requestKey)
  }
}

/** The rider sees that a ride is booked for then: it is theirs to keep. */
export const keepBooked = (at: string) =>
  unanswered.forget(({scheduledFor = ''}) => Date.parse(scheduledFor) === Date.parse(at))
