/*
 * Turns a report reason, which comes in as a plain string, into translated words. A string that is
 * no own key of the table, even one like `toString`, gives undefined instead of a message.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {GamesReportReason} from '@/lib/games/report-reasons'
import type {Translate} from '../words/call'

const WORDS: Record<GamesReportReason, MessageDescriptor> = {
  harassment: msg`Insults or threats`,
  hate_speech: msg`Hate against a group`,
  sexual: msg`Sexual remarks`,
  offensive_name: msg`Offensive name or picture`,
  cheating: msg`Cheating`,
  spam: msg`Spam`,
  other: msg`Something else`,
}

export const reasonWords = (reason: string, translate: Translate) =>
  Object.hasOwn(WORDS, reason) ? translate(WORDS[reason as GamesReportReason]) : undefined
