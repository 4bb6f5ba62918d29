import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {askBeforeChange, registerAccountReset} from '@/base/account-scope'
import {activeLive, endOwnLive} from '../active'
import {mayLeaveOwn} from '../may-leave-own'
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
askBeforeChange(() =>
  mayLeaveOwn(
    i18n._(msg`It is over for everybody when you leave this account.`),
    i18n._(msg`End it and go on`),
  ),
)
