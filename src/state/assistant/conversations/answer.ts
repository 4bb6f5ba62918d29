import {createLatest} from '@/base/latest'
import {createStore, type Store} from '@/base/store'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {hasCloudConsent} from '../consent'
import {ask, stopAsk} from '../engine/ask'
import type {AssistantAnswer, AssistantQuestion, AssistantTurn} from '../engine/question'

type AnswerLimit = 'daily' | 'budget' | 'rate'

export interface AnswerState {
  text: string
  cards: AnswerCard[]
  navigate: string | null
  usage: Record<string, unknown> | null
  /** The answer has arrived. */
  done: boolean
  /** It has neither words nor cards, although it was allowed to go out. */
  error: boolean
  /** There is no network. */
  isOffline?: boolean
  /** What had been read of it when it broke off. */
  begun?: string
  /** What has been used up. */
  limit?: AnswerLimit | null
}

const NOTHING: AnswerState = {
  text: '',
  cards: [],
  navigate: null,
  usage: null,
  done: false,
  error: false,
}

const LIMITS: Record<string, AnswerLimit> = {
  'daily-limit': 'daily',
  'ai-budget': 'budget',
  'rate-limited': 'rate',
}

/** An answer that has arrived, with the words that came while it was made. */
export function answerState(answer: AssistantAnswer, soFar: string): AnswerState {
  const {text, cards, navigate, usage = null, from, reason} = answer
  const isMissing = !text && !cards.length
  const isDeclined = reason === 'stopped' && from === 'cloud' && !hasCloudConsent()
  return {
    text,
    cards,
    navigate,
    usage,
    done: true,
    error: isMissing && !isDeclined,
    limit: LIMITS[reason] ?? null,
    isOffline: reason === 'offline',
    // What was taken back is not for reading.
    begun: isMissing && reason !== 'refused' ? soFar.trim() : '',
  }
}

/** What a question can carry beside its words. */
type AnswerMore = Pick<
  AssistantQuestion,
  'source' | 'hiddenContext' | 'images' | 'document' | 'turnId' | 'model'
>

/** Pieces come faster than anybody reads: those of a moment are shown together. */
const GATHER_MS = 40

export interface Answer {
  /** Whether one is on its way, and what became of the last. */
  store: Store<{streaming: boolean; state: AnswerState}>
  /** The words so far, while they come. Follow them in the row that shows them, and nowhere above it. */
  words: Store<string>
  send(words: string, history: AssistantTurn[], more?: AnswerMore): Promise<void>
  abort(): void
  /** The answer has been taken over. */
  reset(): void
}

/** One answer at a time, with what its conversation knows of earlier ones. */
export function createAnswer(): Answer {
  const store = createStore({streaming: false, state: NOTHING})
  const words = createStore('')
  const latest = createLatest()
  let isCloud = false
  let text = ''
  let timer: ReturnType<typeof setTimeout> | undefined

  const empty = (streaming: boolean) => {
    clearTimeout(timer)
    timer = undefined
    text = ''
    words.set('')
    store.set({streaming, state: NOTHING})
  }
  const show = () => {
    timer = undefined
    words.set(text)
  }
  return {
    store,
    words,
    async send(question, history, more) {
      const isCurrent = latest.start()
      empty(true)
      if (!history.length) isCloud = false
      const onToken = (piece: string) => {
        if (!isCurrent()) return
        text += piece
        // The first words come at once.
        if (!words.get()) show()
        else timer ??= setTimeout(show, GATHER_MS)
      }
      const answer = await ask({
        words: question,
        history,
        cloud: isCloud,
        source: 'ask-mirvak',
        mode: 'quick',
        lang: resolveAppLanguageCode(),
        onToken,
        ...more,
      })
      if (!isCurrent()) return
      if (answer.from === 'cloud' && (answer.text || answer.cards.length)) isCloud = true
      clearTimeout(timer)
      timer = undefined
      // They stand until whoever takes the answer over has said so by a reset.
      const state = answerState(answer, text)
      words.set(state.text || (state.begun ?? ''))
      store.set({streaming: false, state})
    },
    abort() {
      if (!store.get().streaming) return
      latest.cancel()
      void stopAsk()
      empty(false)
    },
    reset() {
      if (!store.get().streaming) empty(false)
    },
  }
}
