import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {AnswerCard} from '@/lib/assistant/cards/card'
import {textOf} from '@/lib/errors/texts'
import {cardRun, isUnanswered} from '@/state/assistant/card-runs'
import {executeAction} from '@/state/assistant/execute'
import * as Toast from '@/state/shell/toasts'
import {forgetTyped} from './typed'

/** False when it did not work and people know it already. */
type Send = (requestKey: string) => Promise<unknown>

const isOpen = (card: AnswerCard) => ['idle', 'failed'].includes(cardRun(card).outcome.get().state)

/**
 * Does what a card is for: once, however often its button is pressed. The outcome stays with the card,
 * and is told wherever people are by then.
 */
export async function runCard(card: AnswerCard, send: Send, done?: string) {
  if (!isOpen(card)) return
  const {outcome, requestKey} = cardRun(card)
  outcome.set({state: 'running'})
  try {
    if ((await send(requestKey)) === false) return outcome.set({state: 'idle'})
    outcome.set({state: 'done', cards: []})
    forgetTyped(card)
    if (done) Toast.show(done, {type: 'success'})
  } catch (error) {
    const message = textOf(error, i18n._(msg`That did not work. Please try again.`))
    outcome.set({state: 'failed', message})
    Toast.showError(error, message)
  }
}

export const runAction = (
  card: AnswerCard,
  action: string,
  args: Record<string, unknown>,
  done: string,
) => runCard(card, requestKey => executeAction(action, args, {requestKey}), done)

/** Closes it. Nothing is sent; what was sent before may have been done, though. */
export function dismissCard(card: AnswerCard) {
  if (!isOpen(card)) return
  const {outcome, requestKey} = cardRun(card)
  outcome.set({state: 'dismissed'})
  if (isUnanswered(requestKey)) {
    Toast.show(i18n._(msg`It may have been done already. Look in your shop.`), {type: 'warning'})
  }
  forgetTyped(card)
}

/**
 * Whether what stands on a card may not be changed: it is on its way, or may have arrived although its answer was lost.
 * Then the next press sends the same again, and no correction gets lost.
 */
export function useIsHeld(card: AnswerCard) {
  const {outcome, requestKey} = cardRun(card)
  return outcome.useValue(({state}) => state === 'running' || isUnanswered(requestKey))
}

export const useOutcome = (card: AnswerCard) => cardRun(card).outcome.useValue(({state}) => state)
