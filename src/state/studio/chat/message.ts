import type {TurnStep as WireStep} from '@/lib/assistant/api/assistant'
import type {AnswerCard} from '@/lib/assistant/cards/card'

/** Of a turn, as it is shown. */
export interface TurnStep {
  ts: number
  /** "running" while it is worked on. */
  status: string
  /** "tool" where something was used for it. */
  kind: string
  label: string
}

export interface ChatMessage {
  /** Begins with "s" while the message streams in. */
  id: string
  /** Stays when the id changes: its row in the list does, too. */
  key?: string
  role: string
  text?: string
  images?: string[]
  /** It went out with something that the user did not type. */
  hiddenContext?: string
  cards?: AnswerCard[]
  steps?: TurnStep[]
  ts?: number
  model?: string
  /** No answer came: "again" where another try can help. */
  failed?: 'again' | 'later'
}

export const keyOf = ({id, key}: ChatMessage) => key ?? id

/** The last step is under way until the turn is over. */
export const stepsOf = (steps: readonly WireStep[], isOver: boolean): TurnStep[] =>
  steps.map(({label, tool, status}, at) => ({
    ts: at,
    label,
    kind: tool ? 'tool' : 'step',
    status: isOver ? 'done' : (status ?? (at === steps.length - 1 ? 'running' : 'done')),
  }))
