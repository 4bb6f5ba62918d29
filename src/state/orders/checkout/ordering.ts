import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {registerTyped} from '@/base/account-scope'
import {createOnce} from '@/base/once'
import type {KeepIntent} from '@/lib/api/mirvak/request'
import {AbortError, kindOf} from '@/lib/errors/kinds'
import {
  type BasketPurchase,
  createBulkCheckout,
  createCheckoutSession,
  getBasket,
  type ProductPurchase,
} from '@/lib/orders/api/basket'
import {getBuyerOrders} from '@/lib/orders/api/orders'
import type {CheckoutSession, CommerceOrder} from '@/lib/trade/api/types'
import {settleWithin} from '@/platform/settle'
import {whileSignedIn} from '@/state/cache/toggle'
import {AFTER_A_SALE} from '@/state/orders/queries/after-sale'
import {basketOrdered} from '@/state/orders/queries/basket'
import {PRODUCT_LISTS} from '@/state/shop/queries/products'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import type {OrderPayment} from './card-orders'
import {keepOrder, lostOrderOf} from './keep-order'
import {basketPayments, productPayments} from './payments'

interface Road<Purchase> {
  send: (purchase: Purchase) => Promise<CheckoutSession>
  /** Notes how things stand before the order, and returns what finds out whether it was made. */
  watch: (purchase: Purchase) => () => Promise<boolean>
  /** Whether such an order was made since then: the app was ended before anybody could tell. */
  wasMadeSince?: (purchase: Purchase, since: number) => Promise<boolean>
  /** The orders that the buyer could see before this one. */
  known?: () => ReadonlySet<string> | undefined
  onOrdered: () => void
}

/** An order that stands. */
interface Placed extends CheckoutSession {
  /** It was made by an earlier press, whose answer was lost. This one has ordered nothing more. */
  isEarlier?: boolean
}

type Ordering<Purchase> = (
  purchase: Omit<Purchase, 'requestKey'>,
  /** Fails when the buyer would get something else than what the page shows. */
  check?: () => Promise<unknown>,
) => Promise<Placed | undefined>

/** Orders that are paid in cash. */
interface CashOrders<Purchase> {
  order: Ordering<Purchase>
  /** Whether an earlier press has ordered it after all. Whoever pays by card now would buy it twice. */
  wasOrdered: (purchase: Omit<Purchase, 'requestKey' | 'paymentMethod'>) => Promise<boolean>
}

/** The buyer has been waiting already. */
const LOOKS_FOR_MS = 4000

/** Without an answer nobody knows whether the order exists. */
export const isOpenQuestion = (error: unknown) =>
  ['offline', 'trouble'].includes(kindOf(error) ?? '')

/**
 * Places orders, and none of them twice. Where an answer was lost, it looks whether the order exists, at
 * once and again before the next try. What is found has no id: the buyer finds it among the purchases.
 */
export function createOrdering<Purchase extends {requestKey?: string}>(
  {send, watch, known, onOrdered}: Road<Purchase>,
  keep: (purchase: Omit<Purchase, 'requestKey'>) => ReturnType<KeepIntent>,
): Ordering<Purchase> {
  let lost: {wasMade: () => Promise<boolean>; end: () => void} | undefined
  const ordered = (end: () => void) => {
    end()
    lost = undefined
    onOrdered()
  }
  return async (purchase, check) => {
    const isCurrent = whileSignedIn()
    if (lost && (await lost.wasMade())) {
      ordered(lost.end)
      return {isEarlier: true}
    }
    await check?.()
    if (!isCurrent()) throw new AbortError('Another account is here')
    const wasMade = lost?.wasMade ?? watch(purchase as Purchase)
    const before = known?.()
    const {requestKey, end} = keep(purchase)
    try {
      const session = await send({...purchase, requestKey} as Purchase)
      ordered(end)
      return before?.has(session.orderId ?? '') ? {...session, isEarlier: true} : session
    } catch (error) {
      if (kindOf(error) === 'refused') end()
      lost = isOpenQuestion(error) ? {wasMade, end} : undefined
      if (lost && (await settleWithin(LOOKS_FOR_MS, wasMade(), false))) return void ordered(end)
      throw error
    }
  }
}

/**
 * An order that is there after that need not be the one whose answer was lost. The key of that one stays
 * longer: by it the backend knows the same order again.
 */
const LOOKS_BACK_MS = 3_600_000

/**
 * Orders that are on their way, or whose fate nobody knows, by what they buy. They outlive the page that
 * placed them: whoever closes it and buys the same thing again takes up the order that is open already.
 */
export function createOpenOrders<Purchase extends {requestKey?: string}>(
  form: string,
  subjectOf: (purchase: Omit<Purchase, 'requestKey'>) => string,
) {
  const keep = keepOrder(form)
  const lostOf = lostOrderOf(form)
  const open = new Map<string, {order: Ordering<Purchase>; at: number}>()
  registerTyped(() => {
    const orders = [...open]
    open.clear()
    return () => orders.forEach(([subject, order]) => void open.set(subject, order))
  })
  return async (
    road: Road<Purchase>,
    ...[purchase, check]: Parameters<Ordering<Purchase>>
  ): Promise<Placed | undefined> => {
    const subject = subjectOf(purchase)
    const before = open.get(subject)
    const isSame = before && Date.now() - before.at < LOOKS_BACK_MS
    const order = isSame
      ? before.order
      : createOnce(createOrdering(road, purchase => keep(purchase, subject)))
    const lost = before ? undefined : lostOf(purchase, subject)
    if (lost && (await road.wasMadeSince?.(purchase as Purchase, lost.since))) {
      lost.end()
      road.onOrdered()
      return {isEarlier: true}
    }
    open.set(subject, {order, at: Date.now()})
    // Whatever ends this press, one whose answer was lost before is still to be looked for.
    const session = await order(purchase, check)
    if (open.get(subject)?.order === order) open.delete(subject)
    return session
  }
}

/** Nobody waits for it: the order stands, whatever becomes of this. */
const afterOrder = (queryClient: QueryClient) =>
  refresh(queryClient, [KEYS.basket, KEYS.basketSummary, KEYS.savedAddresses, ...AFTER_A_SALE])

/** What was refused may be gone. Without an answer it may lie with this buyer: then it must not read as sold out. */
const orRefused = <Reply>(queryClient: QueryClient, order: Promise<Reply>) =>
  order.catch((error): never => {
    if (kindOf(error) === 'refused') void refresh(queryClient, PRODUCT_LISTS)
    throw error
  })

/** The buyer's orders as the app knows them, unless there are newer ones. */
function knownOrders(queryClient: QueryClient): Set<string> | undefined {
  const lists = queryClient
    .getQueryCache()
    .findAll({queryKey: [KEYS.buyerOrders]})
    .filter(({state}) => state.status === 'success' && !state.isInvalidated)
  const pages = lists.flatMap(
    ({state}) => (state.data as {pages: {orders: CommerceOrder[]}[]}).pages,
  )
  return pages.length ? new Set(pages.flatMap(({orders}) => orders.map(({id}) => id))) : undefined
}

/** Without them, an order whose answer is lost could not be found: they are asked for again where that failed. */
async function learnOrders(queryClient: QueryClient) {
  if (knownOrders(queryClient)) return
  const asked = queryClient.refetchQueries({queryKey: [KEYS.buyerOrders], type: 'active'})
  await settleWithin(LOOKS_FOR_MS, asked, undefined)
}

/** Orders that came after `known`. */
async function newOrders(known: Set<string>) {
  const {orders} = await getBuyerOrders()
  return orders.filter(({id}) => !known.has(id))
}

/** Whether a card has paid for it already. It fails as long as nobody knows. */
async function isPaid(asked: Promise<OrderPayment | undefined>) {
  const payment = await asked
  if (payment?.is === 'failed') throw payment.refusal
  return payment !== undefined
}

/** Ends a press that was only to look for earlier ones. */
const ONLY_LOOKS = new Error('Nothing was to be ordered')
const onlyLooks = () => Promise.reject(ONLY_LOOKS)

const isFound = (look: Promise<unknown>) =>
  look.then(
    () => true,
    error => {
      if (error !== ONLY_LOOKS) throw error
      return false
    },
  )

const orderProduct = createOpenOrders<ProductPurchase>('order', ({productId}) => productId)

/** Buys one product, past the basket. */
export function useOrderProduct(): CashOrders<ProductPurchase> {
  const queryClient = useQueryClient()
  const road: Road<ProductPurchase> = {
    send: purchase => orRefused(queryClient, createCheckoutSession(purchase)),
    watch({productId}) {
      const known = knownOrders(queryClient)
      return async () =>
        !!known && (await newOrders(known)).some(order => order.productId === productId)
    },
    async wasMadeSince({productId}, since) {
      const {orders} = await getBuyerOrders()
      return orders.some(
        order => order.productId === productId && Date.parse(order.createdAt) > since,
      )
    },
    known: () => knownOrders(queryClient),
    onOrdered: () => afterOrder(queryClient),
  }
  return {
    async order(purchase, check) {
      if (await isPaid(productPayments.settleSame(purchase))) {
        road.onOrdered()
        return {isEarlier: true}
      }
      return orderProduct(road, purchase, async () => {
        await learnOrders(queryClient)
        // Whoever leaves before its last step orders nothing: nothing may be waited for after it.
        await check?.()
      })
    },
    wasOrdered: purchase =>
      isFound(orderProduct(road, {...purchase, paymentMethod: 'cod'}, onlyLooks)),
  }
}

const orderBasket = createOpenOrders<BasketPurchase>('basket order', purchase =>
  purchase.basketItemIds.toSorted().join(),
)

/** Buys lines of the basket. An order takes them out of it. */
export function useOrderBasket(): CashOrders<BasketPurchase> {
  const queryClient = useQueryClient()
  const road: Road<BasketPurchase> = {
    send: purchase => orRefused(queryClient, createBulkCheckout(purchase)),
    watch({basketItemIds}) {
      const known = knownOrders(queryClient)
      return async () => {
        const {items} = await getBasket()
        if (items.some(({id}) => basketItemIds.includes(id))) return false
        // Another phone can have emptied the basket, too.
        return !known || (await newOrders(known)).length > 0
      }
    },
    onOrdered() {
      basketOrdered()
      void afterOrder(queryClient)
    },
  }
  return {
    async order(purchase, check) {
      if (await isPaid(basketPayments.settleSame(purchase))) return void road.onOrdered()
      const placed = await orderBasket(road, purchase, check)
      // Its lines have left the basket: nobody can have meant them twice.
      return placed?.isEarlier ? undefined : placed
    },
    wasOrdered: purchase =>
      isFound(orderBasket(road, {...purchase, paymentMethod: 'cod'}, onlyLooks)),
  }
}
