import {registerAccountReset} from '@/base/account-scope'
import {activeLive, endOwnLive} from '../active'
import {LiveEngine} from './engine'
import {operationsOf} from './useLiveSession'

/** Leads the live that goes on over the app, whatever page is open: each room of it is a view of this. */
export const live = new LiveEngine(activeLive)

endOwnLive.fill(live.end)

export const operations = operationsOf(live)

/** Out of it, and nothing of it stays: who listens leaves, and with its host it ends. */
export function quitLive() {
  if (activeLive.get().role === 'host') void live.end()
  live.leave()
}

registerAccountReset('active live', quitLive)
