import {registerAccountReset} from '@/base/account-scope'
import {
  type AskAnswer,
  type AskForRide,
  askForRide,
  callOffRide,
  cancelRequest,
  isLiveRide,
  isNetworkTrouble,
  type RoadState,
  readRequest,
  readRoad,
} from '@/lib/api/mirvak/ride'
import {isCancelledError, kindOf} from '@/lib/errors/kinds'
import {bookRide} from './book'
import {getLiveJob, type LiveJob, setLiveJob} from './live-job'
import {noteRide} from './may-ride'

/** After a failure it is tried again so much later. */
const PAUSES = [2000, 10_000, 30_000]

interface Errand {
  requestId?: string
  rideId?: string
}

interface Options {
  /** Says that the driver may come all the same. */
  onStands: () => void
  pauses?: number[]
}

/** What the rider has given up, for as long as the backend may not know it. */
const unwanted = new Set<string>()
/** Asks that were given up before their answer: nobody knows yet what they have made. */
const unknown = new Set<Promise<AskAnswer>>()
let timers = new Set<ReturnType<typeof setTimeout>>()
let asking = 0
let asked = 0

/** Who is called off by somebody else, too, is called off. */
async function callOff(rideId: string) {
  try {
    await callOffRide(rideId)
  } catch (error) {
    if (kindOf(error) !== 'refused') throw error
  }
}

async function end({requestId, rideId}: Errand) {
  if (rideId) return callOff(rideId)
  if (!requestId) return
  try {
    await cancelRequest(requestId)
  } catch (error) {
    if (kindOf(error) !== 'refused') throw error
    // An offer was taken in the same moment, so a driver is on the way.
    const {ride} = await readRequest(requestId).catch(again => {
      if (kindOf(again) !== 'refused') throw again
      return {ride: undefined}
    })
    if (isLiveRide(ride)) await callOff(ride.id)
  }
}

const pause = (ms: number) =>
  new Promise<void>(resolve => {
    const timer = setTimeout(() => {
      timers.delete(timer)
      resolve()
    }, ms)
    timers.add(timer)
  })

/** True once it is done; false when every attempt has failed. */
async function insist(attempt: () => Promise<void>, pauses: number[]): Promise<boolean> {
  for (const wait of [0, ...pauses]) {
    if (wait) await pause(wait)
    try {
      await attempt()
      return true
    } catch (error) {
      // The account was left: whoever comes next has nothing to do with it.
      if (isCancelledError(error)) return true
    }
  }
  return false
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
  const ids = [errand.requestId, errand.rideId].filter(id => id !== undefined)
  for (const id of ids) unwanted.add(id)
  if (await insist(() => end(errand), options.pauses ?? PAUSES)) return
  for (const id of ids) unwanted.delete(id)
  stands(job, options)
}

/** Sends an ask. While it is on its way, what stands on the road may be its own. */
export async function sendAsk(ask: AskForRide): Promise<AskAnswer> {
  asking++
  asked++
  try {
    const answer = await (ask.scheduledFor ? bookRide(ask) : askForRide(ask))
    if (answer.request) {
      // A rider has one open request, so no earlier one can stand any more.
      unknown.clear()
      noteRide()
    }
    return answer
  } catch (error) {
    // It may stand all the same.
    if (isNetworkTrouble(error)) noteRide()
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
export async function giveUpAsk(answer: Promise<AskAnswer>, options: Options, job = getLiveJob()) {
  unknown.add(answer)
  try {
    const {request} = await answer
    unknown.delete(answer)
    if (request) await giveUp({requestId: request.id}, options, job)
  } catch (error) {
    if (!isNetworkTrouble(error)) return void unknown.delete(answer)
    const isGone = await insist(async () => {
      const before = asked
      const {request} = await readRoad()
      if (!unknown.has(answer)) return
      // What stands there may be the new ask's.
      if (asking > 0 || asked !== before) throw new Error('Asked anew')
      if (request?.status === 'open') await end({requestId: request.id})
      unknown.delete(answer)
    }, options.pauses ?? PAUSES)
    if (!isGone && unknown.delete(answer)) stands(job, options)
  }
}

/** Everything that the rider has running, without what they have given up. */
export async function readWantedRoad(): Promise<RoadState> {
  const road = await readRoad()
  const {request: _request, ride: _ride, search: _search, bids: _bids, ...rest} = road
  const isUnwanted = unknown.size > 0 || isGivenUp(road)
  const isScheduledUnwanted = unwanted.has(road.scheduled?.id ?? '')
  const wanted = isUnwanted ? rest : road
  return isScheduledUnwanted ? {...wanted, scheduled: undefined} : wanted
}

registerAccountReset('given up rides', () => {
  for (const timer of timers) clearTimeout(timer)
  timers = new Set()
  unwanted.clear()
  unknown.clear()
})
