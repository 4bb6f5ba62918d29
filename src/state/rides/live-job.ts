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

registerAccountReset('live job', () => setLiveJob(null))
