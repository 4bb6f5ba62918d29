import {isStripeAvailable} from '@/lib/money/card-key'
import {logger} from '@/logger'
import {type CardFailure, type CardSecrets, runCardSheet, useSafeStripe} from './sheet'

/** Whether a meal can be paid by card in this build. */
export const CARD_SHEET_AVAILABLE = isStripeAvailable

export type FoodPaymentResult =
  | {ok: true}
  | {ok: false; reason: 'unavailable' | 'cancelled'}
  | {ok: false; reason: 'failed'; message?: string}

/** The step that an error is of, for the log. */
const stepOf = ({hasThrown, hasBegun}: CardFailure) =>
  hasThrown ? 'error' : hasBegun ? 'present error' : 'init error'

/** Shows the card sheet for a meal. It never throws. */
export function useFoodPaymentSheet() {
  const stripe = useSafeStripe()
  return async (secrets: CardSecrets): Promise<FoodPaymentResult> => {
    if (!CARD_SHEET_AVAILABLE) return {ok: false, reason: 'unavailable'}
    const outcome = await runCardSheet(stripe, secrets)
    if (outcome.is === 'paid') return {ok: true}
    if (outcome.is === 'cancelled') return {ok: false, reason: 'cancelled'}
    const {code, message} = outcome
    logger.error(`Food PaymentSheet ${stepOf(outcome)}`, {code, safeMessage: message})
    return {ok: false, reason: 'failed', message}
  }
}
