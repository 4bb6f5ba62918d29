import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {lostIntentOf} from '@/state/kept-intents'

const EARLIER = msg`Your earlier payout was requested, so nothing more was sent now. If you want another one, try again.`

/**
 * Fails once where money was asked for, the answer was lost and the app ended: whoever asks for another sum then
 * may not know of the first one. `timesOf` gives when the backend was asked for any.
 */
export async function checkEarlier(
  lost: ReturnType<typeof lostIntentOf>,
  timesOf: () => Promise<string[]>,
) {
  if (!lost) return
  const isMade = (await timesOf()).some(time => Date.parse(time) > lost.since)
  lost.end()
  if (isMade) throw new MirvakApiError(i18n._(EARLIER), 409, 'ASKED_BEFORE')
}
