import type {SetupStep} from '@/lib/assistant/api/setup'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import type {ProjectAbout} from '@/state/assistant/ask/intent'
import type {AskEntry} from './entry'
import type {SetupTurn} from './setup'

/** A photo that the user has chosen. */
export interface Chosen {
  uri: string
  width?: number
}

interface Loading {
  id: string
  title: string
  about: ProjectAbout | null
  hasFailed?: boolean
}

/** A message that can only be kept once the user has allowed the cloud. */
interface Unkept {
  title: string
  role: AskEntry['role']
  text: string
  cards?: AnswerCard[]
}

export interface TalkState {
  thread: AskEntry[]
  /** Empty as long as nothing was said. */
  title: string
  about: ProjectAbout | null
  /** Of the conversation that the backend keeps. */
  chatId: string | null
  /** The kept conversation that is on its way. */
  loading: Loading | null
  /** What is worked on beside an answer: the steps of a set-up, or a listing from photos. */
  work: {steps: SetupStep[]; canStop?: boolean} | null
  /** A business is being set up: what is typed belongs to that. */
  isInSetup: boolean
  /** Of the row in which an answer comes in, and in which it stays. */
  answerKey: string
  /** Rises with every new conversation. */
  number: number
  /** The words of the last question, where they ask for a shop. */
  start: string | null
  unkept: Unkept | null
  /** The last turn of a set-up: it can be sent once more. */
  turn: SetupTurn | null
  /** The last photos, where they could not be read: they can be looked at once more. */
  photos: readonly Chosen[] | null
}

export const NOTHING: TalkState = {
  thread: [],
  title: '',
  about: null,
  chatId: null,
  loading: null,
  work: null,
  isInSetup: false,
  answerKey: '',
  number: 0,
  start: null,
  unkept: null,
  turn: null,
  photos: null,
}

type Said = Omit<AskEntry, 'key' | 'role'>

/** What has happened in the conversation. */
export type TalkEvent =
  /** Another one takes its place. */
  | {is: 'begun'; as?: Partial<TalkState>}
  | {is: 'said'; entry: AskEntry; title?: string}
  /** A question to the assistant; with `start` it asks for a shop. */
  | {is: 'asked'; entry: AskEntry; title: string; start: string | null}
  /** An answer comes into the row with this key. */
  | {is: 'answering'; key: string}
  | {is: 'answered'; said: Said; unkept?: Unkept}
  /** The last question is asked anew, in the place of the answer that did not come. */
  | {is: 'again'}
  /** Something was made on the cards of the last answer. */
  | {is: 'made'; cards: AnswerCard[]}
  /** The backend has nothing of this conversation, or can't be reached. */
  | {is: 'not loaded'}

/** Where the last question stands in the thread, or -1. */
export const lastQuestion = (thread: readonly AskEntry[]) =>
  thread.findLastIndex(({role}) => role === 'user')

function noted(thread: AskEntry[], cards: AnswerCard[]) {
  const at = thread.findLastIndex(({role}) => role === 'assistant')
  const entry = thread[at]
  return entry ? thread.with(at, {...entry, made: [...(entry.made ?? []), ...cards]}) : thread
}

/** The conversation after an event. */
export function next(state: TalkState, event: TalkEvent): TalkState {
  const {thread, title} = state
  switch (event.is) {
    case 'begun':
      return {...NOTHING, number: state.number + 1, ...event.as}
    case 'said':
      return {...state, thread: [...thread, event.entry], title: title || event.title || ''}
    case 'asked':
      return {
        ...state,
        thread: [...thread, event.entry],
        title: title || event.title,
        start: event.start,
        unkept: null,
        photos: null,
      }
    case 'answering':
      return {...state, answerKey: event.key}
    case 'answered': {
      const entry: AskEntry = {key: state.answerKey, role: 'assistant', ...event.said}
      const unkept = event.unkept ?? state.unkept
      return {...state, thread: [...thread, entry], start: null, unkept}
    }
    case 'again':
      return {...state, thread: thread.slice(0, lastQuestion(thread) + 1)}
    case 'made':
      return {...state, thread: noted(thread, event.cards)}
    case 'not loaded':
      // What is asked next begins a conversation of its own.
      return {...state, chatId: null, loading: state.loading && {...state.loading, hasFailed: true}}
  }
}
