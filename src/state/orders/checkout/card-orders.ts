import {i18n} from '@lingui/core'
import {registerAccountReset} from '@/base/account-scope'
import {createOnceEach} from '@/base/once'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {kindOf} from '@/lib/errors/kinds'
import {PAYMENT_UNSURE} from '@/lib/money/payment-words'
import {getOrder} from '@/lib/orders/api/orders'
import type {CheckoutSession} from '@/lib/trade/api/types'
import {endIntent} from '@/state/kept-intents'
import {emitUnheard, hearOfPayment} from '@/state/money/cards/news'
import type {CardFailure, CardOutcome, CardSecrets} from '@/state/money/cards/sheet'
import {keepOrder} from './keep-order'
import {keepUnseen, payer, unseenOf} from './unseen'

export type OrderPayment =
  | {is: 'paid'; session: CheckoutSession}
  /** The buyer closed the sheet. */
  | {is: 'cancelled'}
  /**
   * `refusal` is the error of the order itself, `session` one that the phone's sheet can't take a payment for.
   * `isUnsure`: nobody could tell whether it was paid all the same.
   */
  | {
      is: 'failed'
      refusal?: unknown
      sheet?: CardFailure
      isUnsure?: boolean
      session?: CheckoutSession
    }

interface Steps {
  /** Whether the buyer agrees to what `session` says of the currency. */
  agrees: (session: CheckoutSession) => Promise<boolean>
  show: (secrets: CardSecrets) => Promise<CardOutcome>
  /** Something else that nobody saw paid turns out to be. What is wanted now comes after that. */
  tellPaid?: () => Promise<unknown>
}

interface Open<Purchase> {
  did: string
  contents: string
  purchase: Purchase
  /** Its key was used before, so that it may be an order which exists no more. */
  isAgain?: boolean
  /** Its card sheet was open, and the backend has not told yet what became of it. */
  isUnsure?: boolean
  /** The sheet took the money, and its buyer was thanked. */
  isThanked?: boolean
}

/** How an open payment stands, for whoever follows them all. */
export type OpenPayment = 'arrived' | 'changed' | 'waits' | undefined

/** For a backend that says nothing of it with the checkout. An order that is not paid yet need not be there. */
async function isOrderPaid({orderId, id, orderIds, orders}: CheckoutSession) {
  const first = orderId ?? id ?? orderIds?.[0] ?? orders?.[0]?.id
  return (
    !!first &&
    getOrder(first).then(
      ({paidAt}) => !!paidAt,
      () => false,
    )
  )
}

const unheard = () => new MirvakApiError(i18n._(PAYMENT_UNSURE), 409, 'PAYMENT_UNHEARD')

/**
 * Orders that are paid by card. One that is not paid yet stays open, also when its page is left: the same
 * purchase takes it up again with the same payment, so that nobody pays twice. `form` is where they come from,
 * and `thingOf` tells what is bought, wherever it goes and however many of it.
 */
export function createCardOrders<Purchase extends {requestKey?: string}>(
  form: string,
  send: (purchase: Purchase) => Promise<CheckoutSession>,
  thingOf: (purchase: Omit<Purchase, 'requestKey'>) => string,
  /** What the phone may keep of a purchase; its key is enough to ask about it. */
  keptOf: (purchase: Purchase) => Purchase = purchase => purchase,
) {
  let open: Open<Purchase> | undefined
  let isPaying = false
  /** Whoever presses hears of it on their page, and needs no notice of it. */
  let isPressed = false
  registerAccountReset(`card orders: ${form}`, () => {
    open = undefined
  })
  /** The one that is open, also when the app was closed over it. */
  const current = () => {
    open ??= unseenOf<Open<Purchase>>(form)
    return open
  }
  const note = (order: Open<Purchase>, isUnsure: boolean, isThanked = false) => {
    if (!!order.isUnsure === isUnsure && !!order.isThanked === isThanked) return
    Object.assign(order, {isUnsure, isThanked})
    const purchase = keptOf(order.purchase)
    const contents = purchase === order.purchase ? order.contents : ''
    keepUnseen(order.did, form, isUnsure && {...order, purchase, contents})
  }
  const keep = keepOrder(`card ${form}`)
  const begin = (
    contents: string,
    purchase: Omit<Purchase, 'requestKey'>,
    seen: string,
  ): Open<Purchase> => {
    const {requestKey, isAgain} = keep({...purchase, seen})
    return {did: payer(), contents, purchase: {...purchase, requestKey} as Purchase, isAgain}
  }
  const forget = (order: Open<Purchase>) => {
    note(order, false)
    endIntent(order.did, order.purchase.requestKey)
    if (open === order) open = undefined
  }
  const paid = (order: Open<Purchase>, session: CheckoutSession): OrderPayment => {
    forget(order)
    return {is: 'paid', session}
  }
  const once = createOnceEach<OrderPayment>()

  /** Asks about one that is open, and forgets it when it is known how it ended. */
  async function look(order: Open<Purchase>, isTaken = order.isThanked) {
    const ask = async () => {
      const told = await send(order.purchase)
      return {...told, paid: told.paid ?? (await isOrderPaid(told))}
    }
    const news = await hearOfPayment(ask, isTaken)
    const isKnown = !order.isUnsure
    const isUnpaid = news.is === 'unpaid' || news.is === 'gone'
    if (news.is === 'heard' || (isUnpaid && isTaken)) forget(order)
    else if (isUnpaid) note(order, false)
    return {...news, isKnown}
  }

  /** Whoever has paid is thanked, however late the backend hears of it. */
  const thank = (order: Open<Purchase>, session: CheckoutSession): OrderPayment => {
    if (order.isUnsure) note(order, true, true)
    return {is: 'paid', session}
  }

  /**
   * What came of a payment that nobody saw end. Nothing new begins before that is known, in cash neither.
   * It gives nothing when there is none, or when it turns out that no money was taken.
   */
  async function settle(
    isMeant = (_: Purchase): boolean => true,
  ): Promise<OrderPayment | undefined> {
    const mine = current()
    if (isPaying || !mine?.isUnsure || !isMeant(mine.purchase)) return undefined
    const {isThanked} = mine
    isPressed = true
    const news = await look(mine).finally(() => {
      isPressed = false
    })
    if (news.is === 'heard') return isThanked ? undefined : {is: 'paid', session: news.told}
    if (news.is === 'coming' && news.told && !isThanked) return thank(mine, news.told)
    if (news.is === 'coming' || news.is === 'unsure') {
      return {is: 'failed', refusal: news.error ?? unheard()}
    }
    // A new order takes the place of one that only a bank could still have paid.
    return undefined
  }

  /** The same for whoever has no page open: a press may have found out meanwhile, and told it. */
  async function follow(): Promise<OpenPayment> {
    const mine = current()
    if (isPaying || !mine?.isUnsure) return undefined
    const {isThanked} = mine
    const {is, isKnown} = await look(mine)
    if (isKnown) return undefined
    if (is === 'heard') return isThanked || isPressed ? 'changed' : 'arrived'
    return is === 'unpaid' || is === 'gone' ? undefined : 'waits'
  }

  /** Shows the sheet, and believes the backend and the processor rather than its answer. */
  async function payOpen(
    order: Open<Purchase>,
    session: CheckoutSession,
    show: Steps['show'],
  ): Promise<OrderPayment> {
    const {clientSecret = '', ephemeralKey, customerId} = session
    note(order, true)
    const sheet = await show({clientSecret, ephemeralKey, customerId})
    // Whoever has left hears of it when they are back: nobody else can ask about it.
    if (payer() !== order.did) return {is: 'cancelled'}
    const isTaken = sheet.is === 'paid'
    const {is} = await look(order, isTaken)
    if (isTaken || is === 'heard' || is === 'coming') return thank(order, session)
    const isUnsure = is === 'asking' || is === 'unsure'
    if (sheet.is === 'failed') return {is: 'failed', sheet, isUnsure}
    return isUnsure ? {is: 'failed', isUnsure} : {is: 'cancelled'}
  }

  async function pay(
    contents: string,
    purchase: Omit<Purchase, 'requestKey'>,
    seen: string,
    steps: Steps,
  ): Promise<OrderPayment> {
    const {agrees, show, tellPaid} = steps
    const earlier = current()
    const isSame = earlier?.contents === contents && !earlier.isThanked
    // One that is paid holds up only whoever buys the same.
    const thing = thingOf(purchase)
    const before = await settle(one => !earlier?.isThanked || thingOf(one) === thing)
    if (before?.is === 'paid' && earlier && thingOf(earlier.purchase) !== thing) {
      await tellPaid?.()
      if (payer() !== earlier.did) return {is: 'cancelled'}
    } else if (before) return before
    const mine = isSame && open === earlier ? earlier : begin(contents, purchase, seen)
    open = mine

    let session: CheckoutSession
    try {
      session = await send(mine.purchase)
    } catch (error) {
      if (kindOf(error) !== 'refused') return {is: 'failed', refusal: error}
      forget(mine)
      // The earlier order is gone, as when the buyer paid in cash instead: this is another one.
      if (isSame || mine.isAgain) return pay(contents, purchase, seen, steps)
      return {is: 'failed', refusal: error}
    }
    if (session.paid) return paid(mine, session)
    if (session.presentment && !(await agrees(session))) return {is: 'cancelled'}
    if (!session.clientSecret) return {is: 'failed', session}
    isPaying = true
    return payOpen(mine, session, show).finally(() => {
      isPaying = false
      if (mine.isUnsure) emitUnheard()
    })
  }

  return {
    follow,
    /** What came of an earlier payment for a purchase that begins now: what else was bought says nothing of it. */
    settleSame: (purchase: Omit<Purchase, 'requestKey'>) =>
      settle(earlier => thingOf(earlier) === thingOf(purchase)),
    /** The order stands, and is paid elsewhere: the same purchase is a new one from now on. */
    letGo: () => open && forget(open),
    /**
     * `seen` is what the page says of it beyond the purchase, such as its price: the backend keeps an order as
     * it was made, and what costs something else by now is another one.
     */
    pay(purchase: Omit<Purchase, 'requestKey'>, seen: string, steps: Steps): Promise<OrderPayment> {
      const contents = JSON.stringify([purchase, seen])
      return once(contents, () => pay(contents, purchase, seen, steps))
    },
  }
}
