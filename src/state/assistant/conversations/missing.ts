import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {aiLimitLine} from '@/lib/assistant/used-up'
import type {AnswerState} from './answer'

interface MissingAnswer {
  /** What had come of it, and the line that tells what became of the rest. */
  text: string
  /** "again" where another try can help. */
  failed: 'again' | 'later'
}

function lineFor({error, limit, isOffline, begun}: AnswerState, otherwise?: string): string {
  if (!error) return i18n._(msg`This question needs our servers. Nothing was sent.`)
  const used = limit && aiLimitLine(limit === 'daily' ? 'questions' : limit)
  if (used) return used
  if (isOffline) {
    return i18n._(msg`We can’t reach the network. Check your connection and try again.`)
  }
  if (begun) return i18n._(msg`The rest of the answer did not come. Try again?`)
  return otherwise ?? i18n._(msg`No answer came. Try again?`)
}

/** What stands in the place of an answer without words and cards. */
export function missingAnswer(state: AnswerState, otherwise?: string): MissingAnswer {
  const line = lineFor(state, otherwise)
  return {
    text: state.begun ? `${state.begun}\n\n${line}` : line,
    failed: state.limit === 'daily' ? 'later' : 'again',
  }
}
