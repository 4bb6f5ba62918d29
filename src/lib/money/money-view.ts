import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Booking} from '@/lib/bookings/api/record'
import {roundMoney} from '@/lib/currency/sums'
import {addDays} from '@/lib/days'
import {cashOf, emptyLine, type LedgerLine, ledgerOf} from '@/lib/orders/ledger'
import {DATE_LOCALES, messageLang} from '@/lib/orders/message-language'
import {mergeSales, type Sale, type SalePay} from '@/lib/orders/sale'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {dateFormat} from '@/locale/date-format'
import type {ServerMoney} from './server-money'

/** How a sale is paid other than by card, in the order in which shares are listed. */
export const PAY_METHODS = ['delivery', 'visit', 'prepaid'] as const satisfies SalePay[]

export type PayMethod = (typeof PAY_METHODS)[number]

/** Stands for a figure that can't be told. */
export const UNKNOWN = '—'

export interface MethodShare {
  method: PayMethod
  amount: number
  count: number
}

/** The cash of one currency that came in this week. */
export interface WeekLine {
  currency: string
  collected: number
  count: number
  byMethod: MethodShare[]
}

/** What the ledger covers: all that ever was, or the sales since a day. */
export type MoneyPeriod = {kind: 'all'} | {kind: 'since'; from: Date}

export interface MoneyView {
  /** One line a currency, and never none. */
  ledger: LedgerLine[]
  week: WeekLine[]
  /** There is nothing to tell of: the ledger's one line is made up. */
  empty: boolean
  period: MoneyPeriod
}

type Maps = {orders: Map<string, CommerceOrder>; bookings: Map<string, Booking>}

const byId = <T extends {id: string}>(list: T[]) => new Map(list.map(one => [one.id, one]))

function salesOf(orders: CommerceOrder[], bookings: Booking[]): Maps & {sales: Sale[]} {
  const maps = {orders: byId(orders), bookings: byId(bookings)}
  return {...maps, sales: mergeSales([...maps.orders.values()], [...maps.bookings.values()])}
}

const codeOf = (currency?: string | null) => (currency ?? '').trim().toUpperCase()

/** The shop's own currency before all others. */
const homeFirst = <T extends {currency: string}>(lines: T[], home: string) =>
  lines.toSorted(
    (a, b) =>
      Number(b.currency === home) - Number(a.currency === home) ||
      a.currency.localeCompare(b.currency),
  )

const timeOf = (time?: string | null) => {
  const at = Date.parse(time ?? '')
  return Number.isNaN(at) ? null : at
}

/** When a sale was paid; null while it isn't, or where nobody knows. */
export function paidAtOf(
  {state, orderId, bookingId}: Sale,
  orderById: Maps['orders'],
  bookingById: Maps['bookings'],
): number | null {
  if (state !== 'paid') return null
  const paidAt = timeOf(orderById.get(orderId ?? '')?.paidAt)
  return paidAt ?? (bookingId ? timeOf(bookingById.get(bookingId)?.completedAt) : null)
}

/** Mondays at midnight, by the phone's clock. */
export function weekStart(now: Date): Date {
  const today = new Date(now.getFullYear(), now.getMonth(), now.getDate())
  return addDays(today, -((today.getDay() + 6) % 7))
}

const weekLine = (currency: string): WeekLine => ({currency, collected: 0, count: 0, byMethod: []})

function weekLinesOf(sales: Sale[], {orders, bookings}: Maps, start: Date): WeekLine[] {
  const lines = new Map<string, WeekLine>()
  for (const sale of sales) {
    const {pay, currency} = sale
    const cash = cashOf(sale)
    const paidAt = paidAtOf(sale, orders, bookings)
    if (pay === 'card' || paidAt === null || paidAt < start.getTime()) continue
    const line = lines.get(currency) ?? weekLine(currency)
    lines.set(currency, line)
    line.collected = roundMoney(line.collected + cash, currency)
    line.count++
    const known = line.byMethod.find(({method}) => method === pay)
    const share = known ?? {method: pay, amount: 0, count: 0}
    if (!known) line.byMethod.push(share)
    share.amount = roundMoney(share.amount + cash, currency)
    share.count++
  }
  const place = ({method}: MethodShare) => PAY_METHODS.indexOf(method)
  for (const {byMethod} of lines.values()) byMethod.sort((a, b) => place(a) - place(b))
  return [...lines.values()]
}

interface Told {
  orders: CommerceOrder[]
  bookings: Booking[]
  shopCurrency?: string | null
}

/** Summed up on the phone, from the sales since a day. */
export function moneyOf({
  orders,
  bookings,
  now,
  since,
  shopCurrency,
}: Told & {now: Date; since: Date}): MoneyView {
  const home = codeOf(shopCurrency)
  const {sales, ...maps} = salesOf(orders, bookings)
  const kept = sales.filter(({at}) => (timeOf(at) ?? Number.NEGATIVE_INFINITY) >= since.getTime())
  const ledger = homeFirst(ledgerOf(kept), home)
  const week = homeFirst(weekLinesOf(kept, maps, weekStart(now)), home)
  return {
    ledger: ledger.length ? ledger : [emptyLine(home)],
    week: week.length ? week : [weekLine(home || (ledger[0]?.currency ?? ''))],
    empty: !ledger.length,
    period: {kind: 'since', from: since},
  }
}

/** The backend's own sums, with the ways of paying from the sales that the phone knows, where they agree. */
export function moneyFromServer({
  server,
  orders,
  bookings,
  shopCurrency,
}: Told & {server: ServerMoney}): MoneyView {
  const {weekCash, ledger} = server
  const home = codeOf(shopCurrency) || (weekCash[0]?.currency ?? ledger[0]?.currency ?? '')
  const {sales, ...maps} = salesOf(orders, bookings)
  const known = weekLinesOf(sales, maps, server.week.start)
  const week = weekCash.map(({currency, amount, count}): WeekLine => {
    const own = known.find(line => line.currency === currency)
    const agrees = own?.count === count && own.collected === roundMoney(amount, currency)
    return {currency, collected: amount, count, byMethod: agrees ? own.byMethod : []}
  })
  return {
    ledger: ledger.length ? ledger : [emptyLine(home)],
    week: week.length ? week : [weekLine(home)],
    empty: !ledger.length,
    period: {kind: 'all'},
  }
}

/** Whether a list that is read page by page, the newest first, stops before it reaches back so far. */
export const cutSince = (list: {createdAt?: string}[], hasMore: boolean, since: Date): boolean =>
  hasMore && !((timeOf(list.at(-1)?.createdAt) ?? Number.NaN) < since.getTime())

/** "25 September", in the language of the seller's messages. */
export function dayText(date: Date, locale: string): string {
  try {
    return dateFormat(DATE_LOCALES[messageLang(locale)], {
      day: 'numeric',
      month: 'long',
    }).format(date)
  } catch {
    return date.toISOString().slice(0, 10)
  }
}

export function periodText(
  translate: (message: MessageDescriptor) => string,
  period: MoneyPeriod,
  locale: string,
): string {
  if (period.kind === 'all') return translate(msg`All your sales so far, without cards`)
  const day = dayText(period.from, locale)
  return translate(msg`Sales since ${day}, without cards`)
}
