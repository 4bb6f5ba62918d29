import {createStore, type Store} from '@/base/store'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {randomUUID} from '@/platform/random'

/** What became of a card. */
export type CardOutcome =
  | {state: 'idle' | 'running' | 'dismissed'}
  | {state: 'done'; cards: AnswerCard[]; message?: string}
  | {state: 'failed'; message: string}

interface CardRun {
  /** Goes with every try, so that the backend does it once. */
  requestKey: string
  outcome: Store<CardOutcome>
}

/** Tries without an answer: nobody knows whether they were heard. */
const unanswered = new Set<string>()
export const isUnanswered = (requestKey: string) => unanswered.has(requestKey)
export function noteAnswered(requestKey: string, isAnswered: boolean) {
  if (isAnswered) unanswered.delete(requestKey)
  else unanswered.add(requestKey)
}

const runs = new WeakMap<object, CardRun>()

/**
 * It lives as long as the card's record, and so as long as its thread: a row that a list draws anew finds
 * it again. `card` must be the very record of the thread, not a copy.
 */
export function cardRun(card: object): CardRun {
  const known = runs.get(card)
  if (known) return known
  const run = {requestKey: randomUUID(), outcome: createStore<CardOutcome>({state: 'idle'})}
  runs.set(card, run)
  return run
}
