import type {Booking} from '@/lib/bookings/api/record'
import {groupMyBookings} from '@/lib/bookings/bookings'
import {isKitchen} from '@/lib/business/kind'
import {localDateKey} from '@/lib/days'
import {isOpenDispute} from '@/lib/orders/api/disputes'
import type {OrderReturn} from '@/lib/orders/api/returns'
import {beginsAt, mergeSales, type Sale, stepOf} from '@/lib/orders/sale'
import {groupSales} from '@/lib/orders/stages'
import type {QuoteRequest} from '@/lib/quotes/api/quotes'
import {waitsForBuyer} from '@/lib/quotes/quotes'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {doesSell} from '@/state/business/doors/sells'
import {isStay, nextStay} from '@/state/business/doors/stay'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useMoney} from '@/state/money/queries/money'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useDisputesQuery} from '@/state/orders/queries/disputes'
import {useBuyerOrdersFlat} from '@/state/orders/queries/orders'
import {useWaitingReturns} from '@/state/orders/queries/returns'
import {useAllSellerBookings, useAllSellerOrders} from '@/state/orders/queries/sales/lists'
import {UNDER_WAY} from '@/state/orders/useSales'
import {useSoldToday} from '@/state/orders/useSoldToday'
import {useQuoteRequestsQuery} from '@/state/quotes/queries/quotes'
import {useBroughtCash} from '@/state/studio/duties/cash'

/** The sum of one currency. `isMore`: there are others besides. */
export interface Figure {
  amount: number
  currency: string
  isMore?: boolean
}

interface Gathered {
  /** Gathers the day again. Settles when all of it was told. */
  retry: () => Promise<unknown>
  /** Something could not be loaded; the rest stands. */
  isPartial: boolean
  /** What sellers want for what the user has asked for: each waits for their answer. */
  prices?: QuoteRequest[] | null
}

/**
 * What the page tells of a day. A part that is still on its way is missing, and so is all that stands
 * below it: nothing moves when it comes. One that failed is null.
 */
export type TodayState =
  | {kind: 'loading'; retry?: undefined}
  | {kind: 'failed'; retry: Gathered['retry']}
  | ({kind: 'shop'} & Gathered & ShopDay)
  | ({kind: 'person'} & Gathered & PersonDay)

interface ShopDay {
  toConfirm: Sale[]
  takings?: Figure | null
  week?: Figure | null
  /** What buyers want to give back. */
  returns?: OrderReturn[] | null
  /** Who waits for a price. */
  asked?: QuoteRequest[] | null
  /** Of which somebody else has the money. */
  brought?: Sale[] | null
  /** What is confirmed, and not on its way yet. */
  toSend?: Sale[]
  /** Who comes today. */
  coming?: Sale[] | null
  /** Who came before, is still there, or still has to pay. */
  unfinished?: Sale[] | null
  /** Where the seller goes themselves today. */
  booked?: Booking[] | null
  /** Where the seller sleeps next themselves. */
  stay?: Booking | null
}

interface PersonDay {
  bookings?: Booking[] | null
  orders?: Sale[] | null
}

/** What somebody has brought already waits for its cash alone. */
function stillHere(orders: CommerceOrder[], brought: readonly Sale[], now: Date) {
  const gone = new Set(brought.map(({id}) => id))
  return groupSales(mergeSales(orders, []), now).today.filter(({id}) => !gone.has(id))
}

export const openSales = (bookings: Booking[], isMeant: (day: string) => boolean) =>
  mergeSales([], bookings)
    .filter(sale => sale.state === 'open' && isMeant(localDateKey(new Date(beginsAt(sale)))))
    .sort((a, b) => Date.parse(a.at) - Date.parse(b.at))

/** A seller's own errands of the day. Where they sleep stands by itself. */
const bookedToday = (bookings: Booking[], now: Date) =>
  groupMyBookings(bookings, now.getTime()).upcoming.filter(
    one => !isStay(one) && localDateKey(new Date(one.startsAt)) === localDateKey(now),
  )

/** What somebody has ordered and still waits for. */
export const onTheirWay = (orders: CommerceOrder[]) =>
  mergeSales(orders, []).filter(({state}) => state === 'to_confirm' || state === 'open')

/** Of sums in several currencies, the first in which something came in. */
export function figureOf(lines: readonly {currency: string; amount: number}[]): Figure | null {
  const some = lines.filter(({amount}) => amount > 0)
  const line = some[0] ?? lines[0]
  return line ? {...line, isMore: some.length > 1} : null
}

interface Answer<Data> {
  data?: Data
  isError: boolean
}

/** Nothing yet, what came, or null once it failed. */
const told = <Data, Told>({data, isError}: Answer<Data>, tell: (data: Data) => Told) =>
  data !== undefined ? tell(data) : isError ? null : undefined

export function useToday(now: Date): TodayState {
  const store = useOwnStoreQuery()
  const projects = useProjectsQuery()
  const needs = useNeedsYou()

  const isAsked = [store, projects].every(isTold)
  // Where that can't be read, the phone remembers.
  const hasShop = doesSell(projects.data, store.data) ?? (isAsked && needs.isSeller)
  const mayWait = hasShop || needs.isSeller
  const sold = useSoldToday(now, mayWait)
  const coming = useAllSellerBookings('confirmed,in_progress', mayWait)
  const disputes = useDisputesQuery('seller', mayWait)
  const returns = useWaitingReturns(mayWait && !needs.isPending)
  // Who has sold something without a shop has a seller's day while somebody waits for it, and else a buyer's.
  const sales = needs.isSeller ? [...needs.parts, coming, disputes, returns] : []
  const complaints = disputes.data?.filter(isOpenDispute)
  const waiting = [needs.orders, needs.bookings, coming.data, complaints, returns.returns]
  const sells = hasShop || waiting.some(list => list?.length)
  const isPerson = !sells && isAsked && sales.every(isTold)
  const isReady = sells && !needs.isPending

  const mine = useMyBookingsQuery({enabled: isReady || isPerson})
  const bought = useBuyerOrdersFlat(undefined, isPerson)
  const priced = useQuoteRequestsQuery({role: 'customer', enabled: isReady || isPerson})
  const asked = useQuoteRequestsQuery({role: 'seller', enabled: isReady})
  const brought = useBroughtCash(needs, isReady)
  // Only a meal has steps between its cook's yes and the way to its buyer.
  const cooks = isReady && !!projects.data?.some(isKitchen)
  const cooking = useAllSellerOrders(UNDER_WAY, cooks)
  const stillToSend = cooks ? [brought, cooking] : [brought]
  // It reads long lists: what is waited for goes first.
  const money = useMoney(now, isReady)

  const retry = () => {
    const others = [disputes, returns, asked, ...stillToSend]
    const parts = sells ? [needs, sold, coming, money, ...others] : [bought, ...sales]
    return Promise.all(
      [store, projects, mine, priced, ...parts].map(part =>
        'retry' in part ? part.retry() : part.refetch(),
      ),
    )
  }

  const prices = told(priced, requests => requests.filter(waitsForBuyer))
  if (sells) {
    if (needs.isError) return {kind: 'failed', retry}
    if (needs.isPending) return {kind: 'loading'}
    const week =
      money.kind === 'ready'
        ? figureOf(money.view.week.map(({currency, collected: amount}) => ({currency, amount})))
        : money.kind === 'error'
          ? null
          : undefined
    const today = localDateKey(now)
    const toSend = [...needs.orders, ...cooking.orders.filter(one => stepOf(one) === 'send')]
    const isKnown = stillToSend.every(one => one.data || one.isError)
    const day: ShopDay = {
      toConfirm: toConfirmOf(needs, now).sales,
      takings: told(sold, figureOf),
      week,
      returns: told(returns, () => returns.returns),
      asked: told(asked, requests => requests.filter(({status}) => status === 'requested')),
      brought: told(brought, sales => sales),
      toSend: isKnown ? stillHere(toSend, brought.data ?? [], now) : undefined,
      coming: told(coming, bookings => openSales(bookings, day => day === today)),
      unfinished: told(coming, bookings => openSales(bookings, day => day < today)),
      booked: told(mine, bookings => bookedToday(bookings, now)),
      stay: told(mine, bookings => nextStay(bookings, now.getTime()) ?? null),
    }
    const isPartial =
      [projects, sold, coming, mine, returns, asked, brought, cooking].some(isLost) ||
      money.kind === 'error'
    return {kind: 'shop', retry, isPartial, prices, ...day}
  }
  if (store.isError && !store.data) return {kind: 'failed', retry}
  if (!isPerson) return {kind: 'loading'}
  return {
    kind: 'person',
    retry,
    isPartial: [projects, mine, bought, ...sales].some(isLost),
    prices,
    bookings: told(mine, bookings => groupMyBookings(bookings, now.getTime()).upcoming),
    orders: told(bought, () => onTheirWay(bought.orders)),
  }
}

const isTold = ({data, isError}: Answer<unknown>) => data !== undefined || isError
const isLost = ({data, isError}: Answer<unknown>) => isError && data === undefined
