import {readWantedRoad} from './give-up'
import {jobOfRoad} from './lines'
import {getLiveJob, setLiveJob} from './live-job'
import {isRideShown} from './shown'

/** Brings the live job up to date, or clears it when the errand is over. */
export async function renewLiveJob() {
  const before = getLiveJob()
  try {
    const road = await readWantedRoad()
    // Somebody who knows more has written meanwhile.
    if (!isRideShown() && getLiveJob() === before) setLiveJob(jobOfRoad(road))
  } catch {
    // Without an answer the last one stays.
  }
}
