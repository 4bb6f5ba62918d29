import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** The errand in progress, for whatever shows it while its page is closed. */
export interface LiveJob {
  kind: 'ride'
  /** As it is shown. */
  line: string
  stage: 'searching' | 'offers' | 'coming' | 'waiting' | 'on_trip'
}

const store = createStore<LiveJob | null>(null, 'always')

export const setLiveJob = (job: LiveJob | null) => store.set(job)
export const getLiveJob = store.get
export const useLiveJob = () => store.useValue()

/** A ride for later: nothing runs until then. */
export interface BookedRide {
  id: string
  at: string
}
const booked = createStore<BookedRide | null>(null)

export const setBookedRide = (ride: BookedRide | null) => booked.set(ride)
export const getBookedRide = booked.get
export const useBookedRide = () => booked.useValue()

registerAccountReset('live job', () => {
  setLiveJob(null)
  setBookedRide(null)
})
