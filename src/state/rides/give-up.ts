import {registerAccountReset, whileSamePerson} from '@/base/account-scope'
import {getMirvakApiClient, type MirvakApiClient} from '@/lib/api/mirvak/client'
import {speakerFor} from '@/lib/api/mirvak/speaker'
import {timeout} from '@/lib/async/wait'
import {kindOf} from '@/lib/errors/kinds'
import {
  type AskAnswer,
  type AskForRide,
  askForRide,
  callOffRide,
  cancelRequest,
  isLiveRide,
  type RoadState,
  readRequest,
  readRide,
  readRoad,
} from '@/lib/rides/api/ride'
import {bookingOf, bookRide, failedBooking, forgetBooking, mayBeDone, withdraw} from './book'
import {getLiveJob, type LiveJob, setLiveJob} from './live-job'
import {noteRide} from './may-ride'
import {type Errand, givenUp} from './unanswered'

/** After a failure it is tried again so much later. */
const PAUSES = [2000, 10_000, 30_000]

interface Options {
  /** Says that the driver may come all the same. */
  onStands: () => void
  pauses?: number[]
  /** Speaks for the rider, also when somebody else is at the phone by then. */
  speaker?: ReturnType<typeof speakerFor>
}

/** What the rider has given up, for as long as the backend may not know it. */
const unwanted = new Set<string>()
/** Asks that were given up before their answer: nobody knows yet what they have made. */
const unknown = new Set<Promise<AskAnswer>>()
/** The rides for later among what was asked for, by their answers. */
const bookings = new WeakMap<Promise<AskAnswer>, AskForRide>()
let asking = 0
let asked = 0

/** Who is called off by somebody else, too, is called off. */
async function callOff(rideId: string, client: MirvakApiClient) {
  try {
    await callOffRide(rideId, client)
  } catch (error) {
    if (kindOf(error) !== 'refused') throw error
  }
}

async function end({requestId, rideId}: Errand, client = getMirvakApiClient()) {
  if (rideId) return callOff(rideId, client)
  if (!requestId) return
  try {
    await cancelRequest(requestId, client)
  } catch (error) {
    if (kindOf(error) !== 'refused') throw error
    // An offer was taken in the same moment, so a driver is on the way.
    const {ride} = await readRequest(requestId, client).catch(again => {
      if (kindOf(again) !== 'refused') throw again
      return {ride: undefined}
    })
    if (isLiveRide(ride)) await callOff(ride.id, client)
  }
}

type Attempt = (client: MirvakApiClient) => Promise<void>

const speakerForRider = () => speakerFor(getMirvakApiClient().getCurrentDid() ?? '')

/** True once it is done; false when every attempt has failed. */
async function insist(
  attempt: Attempt,
  {pauses = PAUSES, speaker: {client, stop} = speakerForRider()}: Options,
): Promise<boolean> {
  try {
    for (const wait of [0, ...pauses]) {
      if (wait) await timeout(wait)
      const isDone = await attempt(client).then(
        () => true,
        () => false,
      )
      if (isDone) return true
    }
    return false
  } finally {
    stop()
  }
}

function stands(job: LiveJob | null, {onStands}: Options) {
  if (!getLiveJob()) setLiveJob(job)
  onStands()
}

/**
 * Nobody shall drive for a person who has given up. The page closes at once; the backend is told until it
 * answers, and when it can't be reached the rider hears of it.
 */
export async function giveUp(errand: Errand, options: Options, job = getLiveJob()) {
  const isHere = whileSamePerson()
  const ids = [errand.requestId, errand.rideId].filter(id => id !== undefined)
  for (const id of ids) unwanted.add(id)
  const did = (options.speaker?.client ?? getMirvakApiClient()).getCurrentDid() ?? ''
  givenUp.keep(did, errand)
  const isDone = await insist(client => end(errand, client), options)
  givenUp.forget(did, errand)
  if (isDone) return
  for (const id of ids) unwanted.delete(id)
  if (isHere()) stands(job, options)
}

/** Whoever has got in by now rides on. */
const BEFORE_TRIP = ['accepted', 'arriving', 'waiting']

/** Goes on with what was being given up as the app ended. What fails is tried with the next look at the road. */
async function giveUpAgain() {
  const did = getMirvakApiClient().getCurrentDid() ?? ''
  for (const errand of givenUp.get(did)) {
    const {rideId, requestId} = errand
    if (unwanted.has(rideId ?? requestId ?? '')) continue
    try {
      const {ride} = rideId ? await readRide(rideId) : await readRequest(requestId ?? '')
      if (!ride || BEFORE_TRIP.includes(ride.status)) await end(errand)
    } catch (error) {
      if (kindOf(error) !== 'refused') continue
    }
    givenUp.forget(did, errand)
  }
}

/** Sends an ask. While it is on its way, what stands on the road may be its own. */
export function sendAsk(ask: AskForRide): Promise<AskAnswer> {
  if (!ask.scheduledFor) return heard(askForRide(ask))
  const booking = bookingOf(ask)
  const answer = heard(bookRide(booking))
  bookings.set(answer, booking)
  return answer
}

async function heard(sent: Promise<AskAnswer>): Promise<AskAnswer> {
  asking++
  asked++
  try {
    const answer = await sent
    if (answer.request) {
      // A rider has one open request, so no earlier one can stand any more.
      unknown.clear()
      noteRide()
    }
    return answer
  } catch (error) {
    // It may stand all the same.
    if (mayBeDone(error)) noteRide()
    throw error
  } finally {
    asking--
  }
}

export const isGivenUp = ({request, ride}: RoadState) =>
  unwanted.has(request?.id ?? '') || unwanted.has(ride?.id ?? '')

/** Ends what the rider gave up and the backend still has, so that they can ask anew. False when there is none. */
export async function makeWay(road: RoadState): Promise<boolean> {
  const {request} = road
  if (!request) return false
  if (isGivenUp(road)) await end({requestId: request.id}).catch(() => {})
  // It may have come of an ask that nobody waited for.
  else if (unknown.size > 0) await cancelRequest(request.id).catch(() => {})
  else return false
  return true
}

/** The rider did not wait for the answer. What the ask has made goes as soon as it is known. */
export async function giveUpAsk(answer: Promise<AskAnswer>, given: Options, job = getLiveJob()) {
  const isHere = whileSamePerson()
  const askedThen = asked
  const options = {speaker: speakerForRider(), ...given}
  const booking = bookings.get(answer)
  // Its key names a booking, whatever else is asked for meanwhile.
  if (booking) forgetBooking(booking)
  else unknown.add(answer)
  /** What stands there is no longer what was given up. */
  const isPast = () => (isHere() ? !unknown.has(answer) : asked !== askedThen)
  try {
    const {request} = await answer
    unknown.delete(answer)
    if (request) await giveUp({requestId: request.id}, options, job)
  } catch (error) {
    if (!mayBeDone(error)) return void unknown.delete(answer)
    if (booking) {
      const isWithdrawn = await insist(client => withdraw(booking, client), options)
      if (!isWithdrawn && isHere()) stands(job, options)
      return
    }
    const isGone = await insist(async client => {
      const before = asked
      const {request} = await readRoad(client)
      if (isPast()) return
      // What stands there may be the new ask's.
      if (asking > 0 || asked !== before) throw new Error('Asked anew')
      if (request?.status === 'open') await end({requestId: request.id}, client)
      unknown.delete(answer)
    }, options)
    if (!isGone && unknown.delete(answer)) stands(job, options)
  } finally {
    options.speaker.stop()
  }
}

/** Who rides now has heard before that a booking failed: it must not come on top. */
export async function giveUpUnanswered(options: Options) {
  const booking = failedBooking()
  if (!booking) return
  const isHere = whileSamePerson()
  forgetBooking(booking)
  const isWithdrawn = await insist(client => withdraw(booking, client), options)
  if (!isWithdrawn && isHere()) options.onStands()
}

/** Everything that the rider has running, without what they have given up. */
export async function readWantedRoad(): Promise<RoadState> {
  await giveUpAgain()
  const road = await readRoad()
  const {request: _request, ride: _ride, search: _search, bids: _bids, ...rest} = road
  const isUnwanted = unknown.size > 0 || isGivenUp(road)
  const isScheduledUnwanted = unwanted.has(road.scheduled?.id ?? '')
  const wanted = isUnwanted ? rest : road
  return isScheduledUnwanted ? {...wanted, scheduled: undefined} : wanted
}

registerAccountReset('given up rides', () => unknown.clear())
