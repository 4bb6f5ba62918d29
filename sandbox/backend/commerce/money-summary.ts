import {Hono} from 'hono'
import {REFUSED_REASON} from '@/lib/orders/refused'
import {ok, type Signed, signedIn} from '../../http/backend'
import type {World} from '../../world/world'
import {diaryOf} from '../bookings/diary'
import {dayIn, SHOPS_ZONE, shiftDay, timeIn} from '../bookings/zones'
import {deliveriesOf} from '../food/deliveries'
import {purseOf} from '../wallet/purse'
import {missing} from './requests'
import {cents} from './selling'

type Bucket = 'collected' | 'owed' | 'lost'
type Sale = {currency: string; total: number; bucket?: Bucket; paidAt?: string | null}

const ORDERS: Record<string, Bucket> = {
  confirmed: 'owed',
  shipped: 'owed',
  preparing: 'owed',
  ready: 'owed',
  out_for_delivery: 'owed',
  delivered: 'collected',
  completed: 'collected',
  picked_up: 'collected',
  partially_refunded: 'collected',
  dispute_won: 'collected',
}
const BOOKINGS: Record<string, Bucket> = {
  confirmed: 'owed',
  in_progress: 'owed',
  completed: 'collected',
  no_show: 'lost',
}

function salesOf(world: World, did: string): Sale[] {
  // A courier keeps what bringing it costs.
  const brought = new Map(
    deliveriesOf(world).flatMap(({orderId, status, settle}) =>
      status === 'picked_up' || status === 'delivered' ? [[orderId, settle] as const] : [],
    ),
  )
  const orders = world.market.orders
    .filter(
      one =>
        one.sellerDid === did &&
        one.paymentMethod !== 'stripe' &&
        one.fulfillmentType !== 'service',
    )
    .map(({id, currency = 'USD', total, refunded = 0, status, before, paidAt, sellerNotes}) => ({
      currency,
      total: (brought.get(id) ?? total) - refunded,
      paidAt,
      // Nothing is decided yet while the two quarrel.
      bucket:
        sellerNotes === REFUSED_REASON
          ? 'lost'
          : ORDERS[status === 'disputed' ? (before ?? 'delivered') : status],
    }))
  const bookings = [...diaryOf(world).bookings.values()].filter(one => {
    const captured = one.deposit_captured_cents + one.balance_captured_cents
    return one.seller_did === did && !(captured > 0 && captured >= one.total_cents)
  })
  const visits = bookings.map(({currency, total_cents, status, completed_at, ...one}) => {
    const isRefused = one.cancelled_reason === REFUSED_REASON
    // A deposit came by card, and went back to whom nobody served.
    const byCard = isRefused ? 0 : one.deposit_captured_cents + one.balance_captured_cents
    return {
      currency,
      total: (total_cents - byCard) / 100,
      paidAt: completed_at,
      bucket: isRefused ? 'lost' : BOOKINGS[status],
    }
  })
  return [...orders, ...visits]
}

/** A seller's cash of this week, which begins on Monday, and all that ever came in. */
export function moneySummary(world: World) {
  const app = new Hono<Signed>()
  app.use(signedIn(world))
  app.get('/', c => {
    if (!purseOf(world).hasMoneySummary) throw missing('Summary')
    const today = dayIn(Date.now(), SHOPS_ZONE)
    const weekday = (new Date(`${today}T12:00Z`).getUTCDay() + 6) % 7
    const start = timeIn(shiftDay(today, -weekday), 0, SHOPS_ZONE)
    const sales = salesOf(world, c.get('did')).filter(({bucket}) => bucket)
    const currencies = [...new Set(sales.map(({currency}) => currency))].toSorted()
    const sumOf = (some: Sale[]) => cents(some.reduce((sum, {total}) => sum + total, 0))
    const weekCash = currencies.flatMap(currency => {
      const its = sales.filter(
        one =>
          one.currency === currency &&
          one.bucket === 'collected' &&
          Date.parse(one.paidAt ?? '') >= start,
      )
      return its.length ? {currency, amount: sumOf(its), count: its.length} : []
    })
    const ledger = currencies.map(currency => {
      const of = (bucket: Bucket) =>
        sales.filter(one => one.currency === currency && one.bucket === bucket)
      const collected = of('collected')
      const owed = of('owed')
      const lost = of('lost')
      return {
        currency,
        collected: sumOf(collected),
        owed: sumOf(owed),
        lost: sumOf(lost),
        counts: {collected: collected.length, owed: owed.length, lost: lost.length},
      }
    })
    const week = {start: new Date(start).toISOString(), timezone: SHOPS_ZONE}
    return ok(c, {weekCash, ledger, week})
  })
  return app
}
