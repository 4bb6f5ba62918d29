import {createSlot} from '@/base/slot'
import {createStore} from '@/base/store'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {resolveAppLanguageCode} from '@/state/language/app-language'
import {answerState} from './conversations/answer'
import {missingAnswer} from './conversations/missing'
import {ask, stopAsk} from './engine/ask'

/** The window over the bar, with its short thread of questions and answers. */
export interface AskWindow {
  isOpen: () => boolean
  /** Adds the words, and an answer to come; there is none where the thread refuses the question. */
  askThought: (words: string) => {answer?: string}
  /** With `whole` nothing more comes. */
  answerThought: (
    answer: string,
    text: string,
    whole?: {cards: readonly AnswerCard[]; failed: boolean},
  ) => void
  /** Hears when nobody waits for the answer any more. Returns what ends that. */
  onClose: (listener: () => void) => () => void
  /** The user keeps the question from the cloud. */
  onDeclined: (words: string) => void
}

export const askWindow = createSlot<[], AskWindow | undefined>(
  'askWindow',
  undefined,
  'the window over the bar',
)

const asking = createStore(false)

/**
 * A question of the window is being answered. Both are for a button outside the window; the window itself follows
 * `askWindow`.
 */
export const isAsking = asking.get
export const useIsAsking = () => asking.useValue()

/**
 * Puts a question into the window and its answer below it, as it comes in. One at a time: what is asked
 * meanwhile is dropped. Without an answer stands the `fallback`.
 */
export async function askMirvak(
  words: string,
  fallback: string,
  {hiddenContext}: {hiddenContext?: string} = {},
) {
  const question = words.trim()
  const window = askWindow.isFilled() ? askWindow() : undefined
  if (!question || asking.get() || !window?.isOpen()) return
  const {answer: place} = window.askThought(question)
  if (!place) return
  asking.set(true)

  // A closed window ends it at once, so that the next one can ask again.
  let isOver = false
  const end = () => {
    if (isOver) return
    isOver = true
    unwatch()
    asking.set(false)
  }
  const unwatch = window.onClose(() => {
    end()
    void stopAsk()
  })

  let soFar = ''
  const lang = resolveAppLanguageCode()
  const answer = await ask({
    words: question,
    source: 'ask-mirvak',
    lang,
    mode: 'quick',
    ...(hiddenContext && {hiddenContext}),
    onToken(piece) {
      soFar += piece
      if (!isOver) window.answerThought(place, soFar)
    },
  })
  if (isOver) return
  if (answer.declined) {
    end()
    return window.onDeclined(question)
  }
  const {text, cards} = answer
  const failed = !text && !cards.length
  const line = failed ? missingAnswer(answerState(answer, soFar), fallback).text : text
  window.answerThought(place, line, {cards, failed})
  end()
}
