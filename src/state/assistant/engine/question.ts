import type {AnswerCard, CardRef} from '@/lib/assistant/cards/card'

export interface AssistantTurn {
  role: 'user' | 'assistant'
  text: string
  /** What the cards of this answer named. */
  refs?: CardRef[]
}

export interface AssistantQuestion {
  words: string
  /** The conversation so far, oldest first. */
  history?: AssistantTurn[]
  /** Only the backend's assistant will do. */
  cloud?: boolean
  /** Who asks; "ask-mirvak" when nobody says so. */
  source?: string
  /** The answer's language, as two letters; otherwise the app's. */
  lang?: string
  mode?: 'quick' | 'explain'
  /** Gets the answer while it is made. */
  onToken?: (piece: string) => void
  hiddenContext?: string
  /** Addresses, or the pictures themselves. Four are sent at most. */
  images?: unknown[]
  document?: {title?: string; author?: string}
  /** Under which the backend tells how it gets on. */
  turnId?: string
  /** With which of its models the backend is to answer. */
  model?: string
  /** On the phone or not at all. */
  localOnly?: boolean
}

export interface AssistantAnswer {
  text: string
  cards: AnswerCard[]
  /** A tab that the answer would open. */
  navigate: string | null
  from: 'local' | 'cloud'
  /** Why it came from there, or what stopped it. */
  reason: string
  /** The user did not let the words go to the cloud. */
  declined?: boolean
  usage?: Record<string, unknown> | null
}

export const noAnswer = (from: AssistantAnswer['from'], reason: string): AssistantAnswer => ({
  text: '',
  cards: [],
  navigate: null,
  from,
  reason,
})
