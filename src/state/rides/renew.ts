import {whileSamePerson} from '@/base/account-scope'
import {timeout} from '@/lib/async/wait'
import {kindOf} from '@/lib/errors/kinds'
import {isLiveRide, type RideBid, type RoadState, readRide} from '@/lib/rides/api/ride'
import {PAUSES} from '@/lib/rides/limits'
import {readIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {bookedRides} from './booked'
import {isGivingUp, readWantedRoad} from './give-up'
import {lastRide} from './last-ride'
import {jobOfRoad} from './lines'
import {getLiveJob, setLiveJob} from './live-job'
import {isRideShown} from './shown'

/** The last ride, once the driver has brought it to its end and nobody has seen that yet. */
export async function readUnseenEnd() {
  const last = lastRide.get()
  if (!last) return void lastRide.forget()
  const isRiders = whileSamePerson()
  const answer = await readRide(last.id).catch(error => {
    if (kindOf(error) !== 'refused') throw error
  })
  // A page may have shown it meanwhile.
  if (!isRiders() || lastRide.get()?.id !== last.id) return
  if (answer?.ride.status === 'done') {
    lastRide.end(last)
    return answer
  }
  if (!isLiveRide(answer?.ride)) lastRide.forget()
}

export type Answered = Pick<RoadState, 'bids' | 'ride'>

/** Without the offers of people whom the rider blocks. Whoever drives already is told all the same. */
export const withoutBlockedBids = <Answer extends Answered>(
  answer: Answer,
  isBlocked: (did: string) => boolean,
): Answer =>
  answer.bids && !answer.ride
    ? {...answer, bids: answer.bids.filter(({user_did: did}: RideBid) => !isBlocked(did))}
    : answer

/** Brings the live job up to date, and gives the road as it stands by now. Nothing without an answer. */
export async function renewRoad(): Promise<RoadState | undefined> {
  const isRiders = whileSamePerson()
  const before = getLiveJob()
  try {
    const answer = await readWantedRoad()
    const road = answer.bids?.length ? withoutBlockedBids(answer, await readIsBlocked()) : answer
    if (!isRiders()) return
    const job = jobOfRoad(road)
    if (isLiveRide(road.ride)) lastRide.note(road.ride.id)
    // Its end takes the place of what is told until then.
    else if (!job) await readUnseenEnd().catch(() => {})
    // Somebody who knows more has written meanwhile.
    if (!isRideShown() && getLiveJob() === before) setLiveJob(job)
    return road
  } catch {
    // Without an answer the last one stays.
  }
}

/** The road once the backend answers, for somebody who has gone on and waits for nothing. */
export async function awaitRoad(goesOn: () => boolean, pauses = PAUSES) {
  let road = await renewRoad()
  for (const wait of pauses) {
    if (road || !goesOn()) break
    await timeout(wait)
    road = await renewRoad()
  }
  return road
}

/** Brings the live job up to date, or clears it when the errand is over. True once it is known that nothing runs. */
export async function renewLiveJob(): Promise<boolean> {
  const road = await renewRoad()
  const {isOver = true} = lastRide.get() ?? {}
  const isBooked = bookedRides.get().length > 0
  return !!road && jobOfRoad(road) === null && isOver && !isBooked && !isGivingUp()
}
