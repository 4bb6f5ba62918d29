import type {Context} from 'hono'
import {currencyOfCountry} from '@/lib/currency/countries'
import {shopCurrencyOf} from '@/lib/shop/listings/rules'
import {queryOf} from '../../http/backend'
import type {Order} from '../../world/market/market'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import {refused} from './requests'
import {cents} from './selling'

const DAY = 24 * 3600_000
const LOST = ['cancelled', 'refunded', 'payment_failed', 'dispute_lost']
/** Two days, counted back from today, on which nobody counted anything. */
const UNCOUNTED = [21, 41]

/** What a shop's figures are in. */
export function currencyAt({market}: World, did: string) {
  const store = market.storeOf(did)
  return shopCurrencyOf(store) ?? currencyOfCountry(store?.country || store?.sellerCountry) ?? 'MAD'
}

/** Somebody has left at the card sheet. */
export const isUnpaid = ({paymentMethod, status}: Order) =>
  paymentMethod === 'stripe' && status === 'pending'

/** Nothing was given back, and nothing is still to be paid at the card sheet. */
export const isSold = (order: Order) => !LOST.includes(order.status) && !isUnpaid(order)

/** Visits that are over. What came with an order is among the orders already. */
export const visitsOf = (world: World, did: string) =>
  [...diaryOf(world).bookings.values()]
    .filter(one => one.seller_did === did && one.status === 'completed' && !one.order_id)
    .map(one => ({
      id: one.id,
      sellerDid: did,
      buyerDid: one.customer_did ?? `did:guest:${one.id}`,
      status: 'completed' as const,
      fulfillmentType: 'service',
      total: one.total_cents / 100,
      refunded: one.refunded_cents / 100,
      currency: one.currency,
      createdAt: one.completed_at ?? one.created_at,
    }))

/**
 * The sales that all figures of a shop are counted from, so that no two of them disagree. Amounts of
 * other currencies are never added, and a card that was not charged yet has paid nothing.
 */
export function salesOf(world: World, did: string): Order[] {
  const currency = currencyAt(world, did)
  return [...world.market.orders, ...visitsOf(world, did)].filter(
    one => one.sellerDid === did && one.currency === currency && isSold(one),
  )
}

/** What they brought, without what went back. */
export const takingsOf = (sales: Pick<Order, 'total' | 'refunded'>[]) =>
  cents(sales.reduce((sum, {total, refunded = 0}) => sum + total - refunded, 0))

/** The calendar day so many days ago. */
export const dayAgo = (days: number) => new Date(Date.now() - days * DAY).toISOString().slice(0, 10)

/** Those of so many days, the last of which lies `before` days back. */
export function within<Row extends {createdAt: string}>(rows: Row[], days: number, before = 0) {
  const from = dayAgo(before + days - 1)
  const to = dayAgo(before)
  return rows.filter(({createdAt}) => {
    const day = createdAt.slice(0, 10)
    return day >= from && day <= to
  })
}

/** The days that there are figures of, the oldest first. */
export const countedDays = (days: number) =>
  Array.from({length: days}, (_, at) => days - 1 - at)
    .filter(ago => !UNCOUNTED.includes(ago))
    .map(dayAgo)

/** How many days a report is about. */
export function daysOf(c: Context, usual = 30) {
  const days = queryOf(c).number('days', usual)
  if (!Number.isInteger(days) || days < 1 || days > 366) throw refused('Ask for 1 to 366 days')
  return days
}
