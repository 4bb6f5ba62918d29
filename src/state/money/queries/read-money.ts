import {listBookings} from '@/lib/bookings/api/bookings'
import type {Booking} from '@/lib/bookings/api/record'
import {getMoneySummary} from '@/lib/money/api/payouts'
import {cutSince} from '@/lib/money/money-view'
import {type ServerMoney, serverMoneyOf} from '@/lib/money/server-money'
import {getSellerOrders} from '@/lib/orders/api/orders'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {settleWithin} from '@/platform/settle'

const PAGE_SIZE = 100
const MOST_PAGES = 10
/** Without the backend's own sums, the phone looks back so far. */
const DAYS = 90
/** Shares are only added to the backend's sums: nobody waits long for them. */
const PATIENCE = 2000

interface Part<Row> {
  rows: Row[]
  readOn?: () => Promise<Part<Row>>
}

async function readOrders(cursor?: string): Promise<Part<CommerceOrder>> {
  const page = await getSellerOrders({limit: String(PAGE_SIZE), cursor})
  const goesOn = page.hasMore && page.cursor
  return {rows: page.orders, readOn: goesOn ? () => readOrders(page.cursor) : undefined}
}

async function readBookings(page = 1): Promise<Part<Booking>> {
  const {bookings, hasMore} = await listBookings({role: 'seller', page, limit: PAGE_SIZE})
  return {rows: bookings, readOn: hasMore ? () => readBookings(page + 1) : undefined}
}

/** All of a list since a day, or `isCut` where that is more than can be read. */
async function readBack<Row>(first: Promise<Part<Row>>, since: Date, timeOf: (row: Row) => string) {
  let {rows, readOn} = await first
  const isCut = () =>
    cutSince(
      rows.slice(-1).map(row => ({createdAt: timeOf(row)})),
      Boolean(readOn),
      since,
    )
  for (let pages = 1; readOn && pages < MOST_PAGES && isCut(); pages++) {
    const next = await readOn()
    rows = rows.concat(next.rows)
    readOn = next.readOn
  }
  return {rows, isCut: isCut()}
}

/** What a seller's money is worked out from. */
interface MoneySources {
  server: ServerMoney | null
  orders: CommerceOrder[]
  bookings: Booking[]
  /** Where the lists begin. */
  since: Date
  /** The lists stop before they get there. */
  isCut: boolean
}

export async function readMoney(now: Date): Promise<MoneySources> {
  const lists = [readOrders(), readBookings()] as const
  // Their failure is of interest only once the summary is there.
  for (const list of lists) list.catch(() => {})
  const server = await getMoneySummary().then(serverMoneyOf, () => null)
  const since =
    server?.week.start ?? new Date(now.getFullYear(), now.getMonth(), now.getDate() - DAYS)
  const sources = Promise.all([
    readBack(lists[0], since, ({createdAt}) => createdAt),
    readBack(lists[1], since, ({startsAt}) => startsAt),
  ]).then(([orders, bookings]) => ({
    server,
    orders: orders.rows,
    bookings: bookings.rows,
    since,
    isCut: orders.isCut || bookings.isCut,
  }))
  if (!server) return sources
  const alone = {server, orders: [], bookings: [], since, isCut: false}
  return settleWithin(PATIENCE, sources, alone)
}
