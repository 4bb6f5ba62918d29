import {registerAccountReset, whileSamePerson} from '@/base/account-scope'
import {getMirvakApiClient, type MirvakApiClient} from '@/lib/api/mirvak/client'
import {speakerFor} from '@/lib/api/mirvak/speaker'
import {timeout} from '@/lib/async/wait'
import {isNetworkError, kindOf} from '@/lib/errors/kinds'
import {
  type AskAnswer,
  type AskForRide,
  askForRide,
  callOffRide,
  cancelRequest,
  isLiveRide,
  type RequestAnswer,
  type Ride,
  type RoadState,
  readRequest,
  readRide,
  readRoad,
  roadRefusal,
} from '@/lib/rides/api/ride'
import {PAUSES} from '@/lib/rides/limits'
import {
  bookingOf,
  bookRide,
  failedBookings,
  forgetBooking,
  giveUpBooking,
  type Left,
  mayBeDone,
  withdraw,
} from './book'
import {bookedRides, renewBooked} from './booked'
import {getLiveJob, type LiveJob, setLiveJob} from './live-job'
import {noteRide} from './may-ride'
import {type Errand, givenUp} from './unanswered'

interface Options {
  /** Says that the driver may come all the same, and why the backend wants it so. */
  onStands: (why?: string) => void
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

const isRefused = (error: unknown) => kindOf(error) === 'refused'

/** Who is called off by somebody else, too, is called off. It is refused as long as the ride goes on. */
async function callOff(rideId: string, client: MirvakApiClient) {
  try {
    await callOffRide(rideId, client)
  } catch (error) {
    if (!isRefused(error)) throw error
    const {ride} = await readRide(rideId, client).catch(again => {
      if (!isRefused(again)) throw again
      return {ride: undefined}
    })
    if (isLiveRide(ride)) throw error
  }
}

async function end({requestId, rideId}: Errand, client = getMirvakApiClient()) {
  if (rideId) return callOff(rideId, client)
  if (!requestId) return
  try {
    await cancelRequest(requestId, client)
  } catch (error) {
    if (!isRefused(error)) throw error
    const now = await readRequest(requestId, client).catch(again => {
      if (!isRefused(again)) throw again
    })
    // An offer was taken in the same moment, so a driver is on the way.
    if (isLiveRide(now?.ride)) return callOff(now.ride.id, client)
    if (now && isRunning(now)) throw error
  }
}

type Attempt = (client: MirvakApiClient) => Promise<void>

const riderDid = () => getMirvakApiClient().getCurrentDid() ?? ''
const speakerForRider = () => speakerFor(riderDid())

/** Gives nothing once it is done; the last failure when every attempt has failed, or one was refused. */
async function insist(
  attempt: Attempt,
  {pauses = PAUSES, speaker: {client, stop} = speakerForRider()}: Options,
): Promise<{error: unknown} | undefined> {
  let failure: {error: unknown} | undefined
  try {
    for (const wait of [0, ...pauses]) {
      if (wait) await timeout(wait)
      failure = await attempt(client).then(
        () => undefined,
        error => ({error}),
      )
      if (!failure || isRefused(failure.error)) break
    }
    return failure
  } finally {
    stop()
  }
}

function stands(job: LiveJob | null, {onStands}: Options, {error}: {error: unknown}) {
  if (!getLiveJob()) setLiveJob(job)
  onStands((isRefused(error) && roadRefusal(error)) || undefined)
}

const idsOf = ({requestId, rideId}: Errand) => [requestId, rideId].filter(id => id !== undefined)
const keptErrands = () => givenUp.get(riderDid())

/**
 * Nobody shall drive for a person who has given up. The page closes at once; the backend is told until it
 * answers, and when it can't be reached the rider hears of it.
 */
export async function giveUp(errand: Errand, options: Options, job = getLiveJob()) {
  const did = (options.speaker?.client ?? getMirvakApiClient()).getCurrentDid() ?? ''
  const booked = bookedRides.get(did).find(({id}) => id === errand.requestId)
  if (booked) bookedRides.forget(booked.id, did)
  const isHere = whileSamePerson()
  const ids = idsOf(errand)
  for (const id of ids) unwanted.add(id)
  givenUp.keep(did, errand)
  const failure = await insist(async client => {
    // The rider may have taken it up again.
    if (ids.some(id => unwanted.has(id))) await end(errand, client)
  }, options)
  if (!failure) return givenUp.forget(did, errand)
  for (const id of ids) unwanted.delete(id)
  // For whoever is away by now it is tried again once they are back.
  if (!isHere()) return
  givenUp.forget(did, errand)
  if (booked) bookedRides.keep(booked, did)
  stands(job, options, failure)
}

/** Whoever has got in by now rides on. */
const hasGotIn = (ride?: Ride) => ['on_trip', 'done'].includes(ride?.status ?? '')

/** The backend may not know yet of something that the rider has given up. */
export const isGivingUp = () => keptErrands().length > 0

/** A backend that answers and won't end it has to be told by the rider: after so many looks they see it again. */
const MOST_LOOKS = 3
const looks = new Map<string, number>()

/** Goes on with what was being given up as the app ended. What fails is tried with the next look at the road. */
async function giveUpAgain() {
  const errands = keptErrands().filter(errand => !idsOf(errand).some(id => unwanted.has(id)))
  if (!errands.length) return
  const did = riderDid()
  const {client, stop} = speakerFor(did)
  for (const errand of errands) {
    const {rideId, requestId} = errand
    const name = rideId ?? requestId ?? ''
    try {
      const {ride} = rideId
        ? await readRide(rideId, client)
        : await readRequest(requestId ?? '', client)
      // The rider may have taken it up meanwhile.
      if (!hasGotIn(ride) && givenUp.has(did, errand)) await end(errand, client)
    } catch (error) {
      const look = (looks.get(name) ?? 0) + (isNetworkError(error) ? 0 : 1)
      looks.set(name, look)
      if (!isRefused(error) && look < MOST_LOOKS) continue
    }
    looks.delete(name)
    givenUp.forget(did, errand)
  }
  stop()
}

/** Sends an ask. While it is on its way, what stands on the road may be its own. */
export function sendAsk(ask: AskForRide, left: Left): Promise<AskAnswer> {
  if (!ask.scheduledFor) return heard(askForRide(ask), ask)
  const booking = bookingOf(ask)
  const answer = heard(bookRide(booking, left), ask)
  bookings.set(answer, booking)
  return answer
}

async function heard(sent: Promise<AskAnswer>, ask: AskForRide): Promise<AskAnswer> {
  // One for later never stands where one for now does.
  const count = ask.scheduledFor ? 0 : 1
  asking += count
  asked += count
  const did = riderDid()
  try {
    const answer = await sent
    if (answer.request) {
      // A rider has one open request, so no earlier one can stand any more. One for later says nothing of it.
      if (!ask.scheduledFor) unknown.clear()
      noteRide()
      if (answer.verdict === 'scheduled') {
        const at = answer.search?.scheduledFor ?? ask.scheduledFor ?? ''
        bookedRides.keep({id: answer.request.id, at}, did)
      }
    }
    return answer
  } catch (error) {
    // It may stand all the same.
    if (mayBeDone(error)) noteRide()
    throw error
  } finally {
    asking -= count
  }
}

/** Whether the rider has given one of them up, also before the app was started anew. */
function wasGivenUp(...ids: (string | undefined)[]) {
  const kept = keptErrands().flatMap(idsOf)
  return ids.some(id => id !== undefined && (unwanted.has(id) || kept.includes(id)))
}

export const isGivenUp = ({request, ride}: Pick<RoadState, 'request' | 'ride'>) =>
  wasGivenUp(request?.id, ride?.id)

const isRunning = ({request, ride}: RequestAnswer) =>
  ['open', 'scheduled'].includes(request.status) || isLiveRide(ride)

function takeBack(ids: (string | undefined)[]) {
  for (const id of ids) unwanted.delete(id ?? '')
  for (const errand of keptErrands()) {
    if (idsOf(errand).some(id => ids.includes(id))) givenUp.forget(riderDid(), errand)
  }
}

/**
 * A request that the rider opens by its name. If they have given it up, it is ended first. Where that fails they
 * see that it stands, and it is theirs again: nobody ends it behind their back.
 */
export async function readAsked(id: string): Promise<RequestAnswer> {
  const answer = await readRequest(id)
  if (!isRunning(answer) || !isGivenUp(answer)) return answer
  const {request, ride} = answer
  if (!hasGotIn(ride)) {
    const rideId = isLiveRide(ride) ? ride.id : undefined
    await end({requestId: request.id, rideId}).catch(() => {})
  }
  const now = await readRequest(id)
  if (isRunning(now)) takeBack([now.request.id, now.ride?.id])
  return now
}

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
  if (booking) giveUpBooking(booking)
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
      const failure = await insist(client => withdraw(booking, client), options)
      if (failure && isHere()) stands(job, options, failure)
      return
    }
    const failure = await insist(async client => {
      const before = asked
      const {request} = await readRoad(client)
      if (isPast()) return
      // What stands there may be the new ask's.
      if (asking > 0 || asked !== before) throw new Error('Asked anew')
      if (request?.status === 'open') await end({requestId: request.id}, client)
      unknown.delete(answer)
    }, options)
    if (failure && unknown.delete(answer)) stands(job, options, failure)
  } finally {
    options.speaker.stop()
  }
}

/** Who rides now has heard before that a booking failed: it must not come on top. */
export async function giveUpUnanswered(options: Options) {
  const isHere = whileSamePerson()
  const withdrawn = failedBookings().map(booking => {
    forgetBooking(booking)
    return insist(client => withdraw(booking, client), options)
  })
  const failures = await Promise.all(withdrawn)
  if (failures.some(Boolean) && isHere()) options.onStands()
}

/** Everything that the rider has running, without what they have given up. */
export async function readWantedRoad(): Promise<RoadState> {
  await giveUpAgain()
  const isRiders = whileSamePerson()
  const road = await readRoad()
  const {request: _request, ride: _ride, search: _search, bids: _bids, ...rest} = road
  const isUnwanted = unknown.size > 0 || isGivenUp(road)
  const scheduled = wasGivenUp(road.scheduled?.id) ? undefined : road.scheduled
  if (isRiders()) renewBooked({scheduled})
  return {...(isUnwanted ? rest : road), scheduled}
}

registerAccountReset('given up rides', () => unknown.clear())
