import type {SetupReply} from '@/lib/assistant/api/setup'
import {cardRefs} from '@/lib/assistant/cards/buyer'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import type {AssistantTurn} from '@/state/assistant/engine/question'
import type {ListingDraft} from '@/state/assistant/list-it'

/** What the set-up of a business says beside its words. */
interface SetupBlock extends Pick<SetupReply, 'steps' | 'ask' | 'failed'> {
  /** The businesses that were there before it began. */
  before?: readonly string[]
}

export interface AskEntry {
  key: string
  role: 'user' | 'assistant'
  text: string
  /** The user's own pictures. */
  images?: string[]
  cards?: AnswerCard[]
  /** What was made on its cards. */
  made?: AnswerCard[]
  /** The words with which somebody asked for a shop: one can be opened from here. */
  start?: string
  /** No answer has come of it: other ways lead on from here. */
  doors?: 'again' | 'later'
  setup?: SetupBlock
  listing?: ListingDraft
}

let made = 0
export const newKey = () => `entry-${++made}`

/** The conversation as a further question recalls it. */
export const historyOf = (thread: readonly AskEntry[]): AssistantTurn[] =>
  thread.map(({role, text, cards, made}) => {
    const refs = role === 'assistant' ? [...cardRefs(cards), ...cardRefs(made)] : []
    return {role, text, ...(refs.length > 0 && {refs})}
  })
