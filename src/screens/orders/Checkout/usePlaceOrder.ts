import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {PLACED, useOnce} from '@/base/useOnce'
import {useLeadOn} from '@/components/orders/checkout/useLeadOn'
import * as Toast from '@/components/Toast'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {type Sum, sumByCurrency} from '@/lib/currency/sums'
import {kindOf} from '@/lib/errors/kinds'
import {textOf} from '@/lib/errors/texts'
import {type CheckoutErrors, contentsOf, errorsOfRefusal, lineProblem} from '@/lib/orders/checkout'
import {taxWithin} from '@/lib/orders/tax'
import {validate as isEmail} from '@/lib/strings/email-address'
import type {PaymentMethod, PlacedOrder} from '@/lib/trade/api/types'
import {useBulkPaymentSheet} from '@/state/orders/checkout/card-payment'
import {forgetTypedAddress} from '@/state/orders/checkout/delivery'
import {useTellUnordered} from '@/state/orders/checkout/leaving'
import {useOrderBasket} from '@/state/orders/checkout/ordering'
import {useBuyerOrdersQuery} from '@/state/orders/queries/orders'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {navigate, push} from '@/state/shell/navigation/ref'
import {type CheckoutForm, forgetTyped} from './form'
import {OrderChangedError, useCheckOrder} from './useCheckOrder'
import {usePaymentTrouble} from './usePaymentTrouble'

interface Options {
  form: CheckoutForm
  /** Where the purchase started. */
  attributionSource: string | undefined
  /** Marks what is wrong and brings it into sight. */
  show: (errors: CheckoutErrors) => void
  forget: (fields: string[]) => void
  scrollToTop: () => void
}

/** Places the order of the whole basket, and leads on to the page that thanks for it. */
export function usePlaceOrder({form, attributionSource, show, forget, scrollToTop}: Options) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {isFocused} = useNavigation()
  const leadOn = useLeadOn()
  const playHaptic = useHaptics()
  const {isBusy, once} = useOnce({of: 'basket'})
  const problemsOf = useProblems()
  const {order, wasOrdered} = useOrderBasket()
  const {settle, bulkCheckout} = useBulkPaymentSheet()
  const purchaseOf = purchaseFrom(attributionSource)
  const {items, payment, sums} = form
  const trouble = usePaymentTrouble(payment)
  const tell = (message: string) => Toast.show(message, {type: 'error'})
  const {isHere, fail, checkHere, unpaid} = useTellUnordered(tell, {
    title: t`Your order`,
    open: () => navigate('Checkout', {attributionSource}),
  })
  const checkOrder = useCheckOrder(form, scrollToTop)
  const check = () => checkHere(checkOrder)
  // What was bought before tells a new order from an old one, if an answer is lost.
  useBuyerOrdersQuery()

  /** Whoever has left the page meanwhile keeps the one that is open now. */
  const onwards: typeof navigation.replace = (...page) => {
    if (isFocused()) navigation.replace(...page)
    else leadOn(() => push(page[0], page[1]))
  }

  const confirm = (paymentMethod: PaymentMethod, orderIds: string[], totals: Sum[]) => {
    forgetTyped()
    forgetTypedAddress()
    const [{amount: total, currency}] = totals
    const {itemCount, fileCount, fetchedCount, fetchedFrom} = form
    const goods = {itemCount, fileCount, fetchedCount, fetchedFrom}
    const told = {orderIds, total, currency, paymentMethod, ...goods}
    onwards('OrderConfirmation', totals.length > 1 ? {...told, totals} : told)
    return PLACED
  }

  /** An order that was found has no ids: its buyer finds it among the purchases. */
  const found = () => {
    Toast.show(t`Your order has been placed successfully`, {type: 'success'})
    onwards('MyPurchases')
    return PLACED
  }

  const submitCod = async () => {
    try {
      const placed = await order({...purchaseOf(form), paymentMethod: 'cod'}, check)
      if (!placed) return found()
      const {orders = []} = placed
      const ids = orders.map(({id}) => id)
      return confirm('cod', ids, totalsOf(orders, sums))
    } catch (error) {
      if (handleFailure(error) === 'fallback-cod') payment.choose('cod')
    }
  }

  /** "fallback-cod": the card can't be used, and cash can. */
  const handleFailure = (error: unknown): 'fallback-cod' | 'shown' => {
    if (error instanceof OrderChangedError) {
      fail(error, error.message)
      return 'shown'
    }
    const message = textOf(error, t`The order could not be placed. Please try again.`)
    const {code, details} = error instanceof MirvakApiError ? error : {}
    // A shop can have changed how it is paid since the page was opened.
    void payment.refetch()
    if (code === 'STRIPE_NOT_CONFIGURED') {
      show({payment: message})
      if (payment.ways.cod) {
        if (!isHere()) fail(error, message)
        return 'fallback-cod'
      }
    } else if (kindOf(error) === 'refused') {
      show(errorsOfRefusal(details, message))
    }
    fail(error, message)
    return 'shown'
  }

  const payByCard = async () => {
    const purchase = purchaseOf(form)
    const before = await settle(purchase)
    try {
      if (!before) {
        if (await wasOrdered(purchase)) return found()
        await check()
      }
    } catch (error) {
      return void handleFailure(error)
    }
    const seen = JSON.stringify([contentsOf(items), sums])
    const paid = before ?? (await bulkCheckout(purchase, seen))
    const {success, error, refusal, orderIds = [], orderId, orders = []} = paid
    if (success) {
      playHaptic('Medium')
      const ids = orderIds.length || !orderId ? orderIds : [orderId]
      return confirm('stripe', ids, totalsOf(orders, sums))
    }
    if (!error || error === 'cancelled') return unpaid()
    if (refusal) {
      if (handleFailure(refusal) === 'fallback-cod') payment.choose('cod')
      return
    }
    show({payment: error})
    if (!isHere()) fail(null, error)
    void payment.refetch()
  }

  const place = async () => {
    forget(['shipping', 'payment'])
    if (!items.length) return tell(t`Your basket is empty.`)
    if (items.some(lineProblem)) {
      scrollToTop()
      return tell(t`Some of these things can’t be bought. Change your basket first.`)
    }
    const problems = problemsOf(form)
    if (Object.keys(problems).length) {
      show(problems)
      return tell(t`Please correct the marked fields.`)
    }
    if (!payment.method) {
      show({payment: trouble})
      return tell(t`This order can’t be paid for in this way.`)
    }
    playHaptic('Medium')
    const city = form.delivery.address.city.trim()
    if (!(await form.delivery.save(t`${city} address`))) return
    return payment.method === 'stripe' ? payByCard() : submitCod()
  }
  return {isBusy, place: () => once(place)}
}

/** What the orders come to by the reply, where it tells it of each, else by the page. */
function totalsOf(orders: PlacedOrder[], own: Sum[]): Sum[] {
  const sums = orders.flatMap(({total: amount, currency = own[0].currency}) =>
    amount === undefined ? [] : {amount, currency},
  )
  return sums.length && sums.length === orders.length ? sumByCurrency(sums) : own
}

/** What the buyer still has to tell, or to tell otherwise. */
function useProblems() {
  const {t, i18n} = useLingui()
  return ({delivery, isSent, email, ways}: CheckoutForm): CheckoutErrors => {
    const problems: CheckoutErrors = {}
    for (const [field, words] of Object.entries(delivery.problems)) {
      problems[field as keyof CheckoutErrors] = i18n._(words)
    }
    if (isSent && delivery.isComplete && ways.isError) {
      problems.shipping = t`The ways of delivery could not be loaded.`
    }
    if (email.trim() && !isEmail(email.trim())) {
      problems.email = t`This is not an e-mail address.`
    }
    return problems
  }
}

/** The order as both ways of paying take it. */
const purchaseFrom =
  (attributionSource: string | undefined) =>
  ({items, delivery, email, ways, discount, sums, taxRate}: CheckoutForm) => {
    const {rate} = ways
    return {
      basketItemIds: items.map(({id}) => id),
      shippingAddress: delivery.told,
      source: 'app' as const,
      attributionSource,
      discountCode: discount.check?.valid ? discount.code.trim() : undefined,
      shippingRateId: rate?.id,
      shippingCost: rate?.rateAmount ?? 0,
      taxAmount: sums[0] ? taxWithin(sums[0], taxRate) : 0,
      taxRate,
      buyerEmail: email.trim() || undefined,
    }
  }
