import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {textOf} from '@/lib/errors/texts'
import {
  orderedAlreadyNotice,
  PAYMENT_UNSURE,
  paymentReceivedNotice,
  paymentTroubleWords,
} from '@/lib/money/payment-words'
import {findLostMeal, sendMeal} from '@/state/food/lost-meal'
import {
  AFTER_FOOD_ORDER,
  type Meal,
  useFoodCheckoutMutation,
  useMyOpenFoodOrdersQuery,
} from '@/state/food/queries/orders'
import {type FoodPaymentResult, useFoodPaymentSheet} from '@/state/money/cards/food'
import {type CardOutcome, NOT_CONFIGURED} from '@/state/money/cards/sheet'
import type {OrderPayment} from '@/state/orders/checkout/card-orders'
import {mealPayments} from '@/state/orders/checkout/payments'
import {showNotice} from '@/state/shell/notices'
import {refresh} from '@/state/trade/queries/hooks'

/** An order that stands, or why there is none. */
type Placed =
  {is: 'placed'; orderId: string | null; sessionUrl?: string} | {is: 'not placed'; words: string}

const outcomeOf = (result: FoodPaymentResult): CardOutcome => {
  if (result.ok) return {is: 'paid'}
  if (result.reason === 'cancelled') return {is: 'cancelled'}
  const code = result.reason === 'unavailable' ? NOT_CONFIGURED : undefined
  const message = result.reason === 'failed' ? result.message : undefined
  return {is: 'failed', hasBegun: !code, code, message}
}

/**
 * Places a meal and has it paid. As long as nobody knows what became of one, the same wish is the same
 * order, and whatever is wished next waits for the answer.
 */
export function usePlaceMeal() {
  const {t, i18n} = useLingui()
  const queryClient = useQueryClient()
  const showSheet = useFoodPaymentSheet()
  const {mutateAsync: order} = useFoodCheckoutMutation()
  // What was ordered before tells a new meal from an old one, if an answer is lost.
  useMyOpenFoodOrdersQuery(false)
  const notPlaced = (words: string): Placed => ({is: 'not placed', words})
  const refused = (error: unknown) => notPlaced(textOf(error, t`The order could not be placed.`))

  const placed = (orderId: string | null = null, sessionUrl?: string): Placed => {
    void refresh(queryClient, AFTER_FOOD_ORDER)
    return {is: 'placed', orderId, sessionUrl}
  }

  const afterCard = (payment: OrderPayment): Placed => {
    if (payment.is === 'paid') return placed(payment.session.orderId)
    if (payment.is === 'cancelled') {
      return notPlaced(
        t`You closed the payment. Nothing was charged, and your basket is still here.`,
      )
    }
    const {refusal, sheet, session, isUnsure} = payment
    if (isUnsure) return notPlaced(t(PAYMENT_UNSURE))
    if (session?.sessionUrl) {
      mealPayments.letGo()
      return placed(session.orderId, session.sessionUrl)
    }
    if (session) return notPlaced(t`The card payment did not start. Please try again.`)
    if (!sheet) return refused(refusal)
    if (sheet.code === NOT_CONFIGURED) {
      return notPlaced(
        t`Card payments aren't available right now. You can pay with cash on delivery instead.`,
      )
    }
    const otherwise = t`The payment did not go through.`
    return notPlaced(paymentTroubleWords(i18n._.bind(i18n), sheet.message, otherwise))
  }

  const payByCard = async (meal: Meal, seen: string) => {
    const show = async (...secrets: Parameters<typeof showSheet>) =>
      outcomeOf(await showSheet(...secrets))
    const tellPaid = () => showNotice(paymentReceivedNotice(i18n._.bind(i18n)))
    const steps = {agrees: async () => true, show, tellPaid}
    return afterCard(await mealPayments.pay(meal, seen, steps))
  }

  /** `seen` is the sum that the page shows. */
  return async (meal: Meal, seen: string): Promise<Placed> => {
    try {
      const lost = await findLostMeal(meal)
      if (lost) {
        void showNotice(orderedAlreadyNotice(i18n._.bind(i18n)))
        return placed(lost.id)
      }
      if (meal.paymentMethod === 'stripe') return await payByCard(meal, seen)
      const earlier = await mealPayments.settleSame(meal)
      if (earlier) return afterCard(earlier)
      return placed((await sendMeal(queryClient, meal, order)).orderId)
    } catch (error) {
      return refused(error)
    }
  }
}
