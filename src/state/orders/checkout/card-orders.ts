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
import {ownerNow} from '@/state/session/current-account'
import {
  type CardEvent,
  type CardState,
  isInDoubt,
  isOver,
  keyOf,
  next,
  type OpenOrder,
} from './card-order'
import {endComing, noteComing, orderIdsOf} from './coming'
import {keepOrder} from './keep-order'
import {keepStage, keptOrder} from './unseen'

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

/** How an open payment stands, for whoever follows them all. */
type OpenPayment = 'arrived' | 'changed' | 'waits' | undefined

/** For a backend that says nothing of it with the checkout. An order that is not paid yet need not be there. */
async function isOrderPaid(session: CheckoutSession) {
  const [first] = orderIdsOf(session)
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
  type Order = OpenOrder<Purchase>
  let state: CardState<Purchase> = {}
  const change = (event: CardEvent<Purchase>) => {
    const before = state.order
    state = next(state, event)
    const {order} = state
    const isSame = before && (!order || keyOf(order) === keyOf(before))
    if (isSame && event.is !== 'account changes') keepStage(form, before, order, keptOf)
  }
  registerAccountReset(`card orders: ${form}`, () => change({is: 'account changes'}))

  /** As it stands by now; nothing once it is over, or another one has taken its place. */
  const now = (order: Order) =>
    state.order && keyOf(state.order) === keyOf(order) ? state.order : undefined
  /** The one that is open, also when the app was closed over it. */
  const current = () => {
    const kept = state.order ? undefined : keptOrder<Purchase>(form)
    if (kept) change({is: 'begins', order: kept})
    return state.order
  }
  const keep = keepOrder(`card ${form}`)
  const begin = (contents: string, purchase: Omit<Purchase, 'requestKey'>, seen: string): Order => {
    const {requestKey, isAgain} = keep({...purchase, seen})
    const keyed = {...purchase, requestKey} as Purchase
    const order: Order = {did: ownerNow(), contents, purchase: keyed, isAgain, stage: 'begun'}
    change({is: 'begins', order})
    return order
  }
  const forget = (order: Order, isHeard = false) => {
    const key = keyOf(order)
    change({is: 'ends', key})
    endIntent(order.did, key)
    endComing(order.did, key, isHeard)
  }
  const once = createOnceEach<OrderPayment>()

  /** Asks about one that is open, and forgets it when it is known how it ended. */
  async function look(order: Order, isTaken = order.stage === 'thanked') {
    const ask = async () => {
      const told = await send(order.purchase)
      return {...told, paid: told.paid ?? (await isOrderPaid(told))}
    }
    const news = await hearOfPayment(ask, isTaken)
    const isKnown = !isInDoubt(now(order))
    if (isOver(news.is, isTaken)) forget(order, news.is === 'heard')
    else change({is: 'news', key: keyOf(order), news: news.is})
    if (news.is === 'coming' && news.told) noteComing(order.did, keyOf(order), news.told)
    return {...news, isKnown}
  }

  /** Whoever has paid is thanked, however late the backend hears of it. */
  const thank = (order: Order, session: CheckoutSession): OrderPayment => {
    if (isInDoubt(now(order))) {
      change({is: 'buyer is thanked', key: keyOf(order)})
      noteComing(order.did, keyOf(order), session)
    }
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
    if (state.busy === 'sheet' || !mine || !isInDoubt(mine) || !isMeant(mine.purchase)) return
    const wasThanked = mine.stage === 'thanked'
    change({is: 'busy', by: 'press'})
    const news = await look(mine).finally(() => change({is: 'rests', from: 'press'}))
    if (news.is === 'heard') return wasThanked ? undefined : {is: 'paid', session: news.told}
    if (news.is === 'coming' && news.told && !wasThanked) return thank(mine, news.told)
    if (news.is === 'coming' || news.is === 'unsure') {
      return {is: 'failed', refusal: news.error ?? unheard()}
    }
    // A new order takes the place of one that only a bank could still have paid.
  }

  /** The same for whoever has no page open: a press may have found out meanwhile, and told it. */
  async function follow(): Promise<OpenPayment> {
    const mine = current()
    if (state.busy === 'sheet' || !mine || !isInDoubt(mine)) return undefined
    const {is, isKnown} = await look(mine)
    if (isKnown) return undefined
    if (is === 'heard') {
      return mine.stage === 'thanked' || state.busy === 'press' ? 'changed' : 'arrived'
    }
    return is === 'unpaid' || is === 'gone' ? undefined : 'waits'
  }

  /** Shows the sheet, and believes the backend and the processor rather than its answer. */
  async function payOpen(
    order: Order,
    session: CheckoutSession,
    show: Steps['show'],
  ): Promise<OrderPayment> {
    const {clientSecret = '', ephemeralKey, customerId} = session
    change({is: 'sheet opens', key: keyOf(order)})
    const sheet = await show({clientSecret, ephemeralKey, customerId})
    // Whoever has left hears of it when they are back: nobody else can ask about it.
    if (ownerNow() !== order.did) return {is: 'cancelled'}
    // Whoever left and is back has it from the phone alone: what is heard now must count there, too.
    current()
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
    const isPaid = earlier?.stage === 'thanked'
    // One that is paid holds up only whoever buys the same.
    const thing = thingOf(purchase)
    const before = await settle(one => !isPaid || thingOf(one) === thing)
    if (before?.is === 'paid' && earlier && thingOf(earlier.purchase) !== thing) {
      await tellPaid?.()
      if (ownerNow() !== earlier.did) return {is: 'cancelled'}
    } else if (before) return before
    const isSame = earlier?.contents === contents && !isPaid
    const mine = (isSame && now(earlier)) || begin(contents, purchase, seen)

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
    if (session.paid) {
      forget(mine)
      return {is: 'paid', session}
    }
    if (session.presentment && !(await agrees(session))) return {is: 'cancelled'}
    if (!session.clientSecret) return {is: 'failed', session}
    change({is: 'busy', by: 'sheet'})
    return payOpen(mine, session, show).finally(() => {
      change({is: 'rests', from: 'sheet'})
      if (ownerNow() !== mine.did || isInDoubt(now(mine))) emitUnheard()
    })
  }

  return {
    follow,
    /** What came of an earlier payment for a purchase that begins now: what else was bought says nothing of it. */
    settleSame: (purchase: Omit<Purchase, 'requestKey'>) =>
      settle(earlier => thingOf(earlier) === thingOf(purchase)),
    /** The order stands, and is paid elsewhere: the same purchase is a new one from now on. */
    letGo: () => state.order && forget(state.order),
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
