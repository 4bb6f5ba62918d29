import type {RoadState} from '@/lib/rides/api/ride'
import {isGivingUp, readWantedRoad} from './give-up'
import {jobOfRoad} from './lines'
import {getBookedRide, getLiveJob, setBookedRide, setLiveJob} from './live-job'
import {isRideShown} from './shown'

/** Brings the live job up to date, and gives the road as it stands by now. Nothing without an answer. */
export async function renewRoad(): Promise<RoadState | undefined> {
  const before = getLiveJob()
  const bookedBefore = getBookedRide()
  try {
    const road = await readWantedRoad()
    const job = jobOfRoad(road)
    // Somebody who knows more has written meanwhile.
    if (!isRideShown() && getLiveJob() === before) setLiveJob(job)
    const {scheduled} = road
    const at = scheduled?.search?.scheduledFor ?? scheduled?.scheduled_for ?? ''
    if (getBookedRide() === bookedBefore) setBookedRide(scheduled ? {id: scheduled.id, at} : null)
    return road
  } catch {
    // Without an answer the last one stays.
  }
}

/** Brings the live job up to date, or clears it when the errand is over. True once it is known that nothing runs. */
export async function renewLiveJob(): Promise<boolean> {
  const road = await renewRoad()
  return !!road && jobOfRoad(road) === null && !road.scheduled && !isGivingUp()
}
