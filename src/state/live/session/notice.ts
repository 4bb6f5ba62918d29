import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {IS_GAMES_APP} from '@/env'
import {logger} from '@/logger'
import {hideTalkNotice, showTalkNotice, type TalkNotice} from '@/platform/talk-notice'
import {textOf} from './on-server'
import type {Run} from './run'

/** With a notice the run goes on in a pocket. A later one takes the place of the first. */
export function goOnInPocket(run: Run, notice: Omit<TalkNotice, 'channel'>) {
  // The games edition does without the service that this takes.
  if (IS_GAMES_APP) return
  showTalkNotice({...notice, channel: i18n._(msg`Talks`)}).catch(error =>
    logger.warn('live: no notice', {safeMessage: textOf(error)}),
  )
  run.onEnd(hideTalkNotice)
}
