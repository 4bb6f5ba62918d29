import {isGivingUp, readWantedRoad} from './give-up'
import {jobOfRoad} from './lines'
import {getLiveJob, setLiveJob} from './live-job'
import {isRideShown} from './shown'

/** Brings the live job up to date, or clears it when the errand is over. True once it is known that nothing runs. */
export async function renewLiveJob(): Promise<boolean> {
  const before = getLiveJob()
  try {
    const road = await readWantedRoad()
    const job = jobOfRoad(road)
    // Somebody who knows more has written meanwhile.
    if (!isRideShown() && getLiveJob() === before) setLiveJob(job)
    return job === null && !road.scheduled && !isGivingUp()
  } catch {
    // Without an answer the last one stays.
    return false
  }
}
