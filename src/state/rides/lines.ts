import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import type {RoadState} from '@/lib/rides/api/ride'
import {isLiveRide} from '@/lib/rides/api/ride'
import type {LiveJob} from './live-job'

const job = (stage: LiveJob['stage'], line: string): LiveJob => ({kind: 'ride', stage, line})

export const searchingJob = () => job('searching', i18n._(msg`Looking for a driver`))

export const offersJob = (count: number) =>
  job(
    'offers',
    i18n._(msg`${plural(count, {one: '# driver has answered', other: '# drivers have answered'})}`),
  )

const comingLine = (minutes: number) =>
  minutes > 0
    ? i18n._(
        msg`${plural(minutes, {
          one: 'Your driver is here in # minute',
          other: 'Your driver is here in # minutes',
        })}`,
      )
    : i18n._(msg`Your driver is on the way`)

/** What a ride in this status tells. */
export function rideJob(status: string, minutes: number): LiveJob {
  switch (status) {
    case 'waiting':
      return job('waiting', i18n._(msg`Your driver is waiting for you`))
    case 'on_trip':
      return job('on_trip', i18n._(msg`You are on your way`))
    default:
      return job('coming', comingLine(minutes))
  }
}

/** The errand that a rider has running; none while nothing needs them. */
export function jobOfRoad({request, bids = [], ride}: RoadState): LiveJob | null {
  if (isLiveRide(ride)) return rideJob(ride.status, ride.eta_min ?? 0)
  if (request?.status !== 'open') return null
  return bids.length > 0 ? offersJob(bids.length) : searchingJob()
}
