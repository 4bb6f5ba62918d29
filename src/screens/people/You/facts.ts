import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {moneyText} from '@/components/studio-kit/Money'
import {groupMyBookings} from '@/lib/bookings/bookings'
import type {Sum} from '@/lib/currency/sums'
import {buyerLabel} from '@/lib/orders/buyer-label'
import {saleFromBooking} from '@/lib/orders/sale'
import {MOST_LINES} from '@/screens/studio/Today/late-lines'
import {useSaleLine} from '@/screens/studio/Today/lines'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useSellsYet} from '@/state/business/doors/sells'
import {startBusiness} from '@/state/business/pill/start'
import {useTickEveryMinute} from '@/state/device/tick'
import {openAskRoom} from '@/state/home/explore/ask'
import {useCardMoney} from '@/state/money/queries/card-money'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useBuyerOrdersFlat} from '@/state/orders/queries/orders'
import {useSoldToday} from '@/state/orders/useSoldToday'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {openOrdersList} from '@/state/shell/navigation/orders-list'
import {onTheirWay} from '@/state/studio/today'
import type {Fact} from './sections'

interface Facts {
  facts: Fact[]
  /** Nothing more is on its way. */
  isWhole: boolean
}

/** The next booking, and the purchases that are under way. */
export function useLivingFacts(): Facts {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine({isMine: true})
  const {data: bookings = [], isLoading: isBookingLate} = useMyBookingsQuery()
  const {orders, isLoading: isOrderLate} = useBuyerOrdersFlat()
  const [booking] = groupMyBookings(bookings, useTickEveryMinute()).upcoming
  const hint = t`Shows how it is doing`
  const facts: Fact[] = []
  if (booking) {
    const {title, detail} = lineOf(saleFromBooking(booking))
    const open = () => navigation.navigate('MyBookingDetail', {bookingId: booking.id})
    facts.push({key: 'booking', title, what: detail, hint, open})
  }
  for (const order of onTheirWay(orders).slice(0, MOST_LINES)) {
    const {title, detail} = lineOf(order)
    const open = () => navigation.navigate('OrderDetail', {orderId: order.id})
    const known = buyerLabel(order)
    const what = known ? t(known) : detail
    facts.push({key: `order-${order.id}`, title, what, hint, open})
  }
  return {facts, isWhole: !isBookingLate && !isOrderLate}
}

/** What waits for the seller and what came in; for all others the way to begin. */
export function useWorkFacts(): Facts {
  const {t} = useLingui()
  const sells = useSellsYet()
  const toConfirm = useToConfirm()
  const money = useMoneyFacts(sells === true)
  const facts = [...toConfirm.facts, ...money.facts]
  // Nobody who has a shop is asked to open one while it loads.
  if (sells === false)
    facts.push({
      key: 'sell',
      title: t`Sell something`,
      what: t`A craft, a room, a lesson, a meal: a few answers are enough.`,
      hint: t`Begins a business of your own`,
      open: () => startBusiness('you'),
    })
  return {facts, isWhole: sells !== undefined && toConfirm.isWhole && money.isWhole}
}

function useToConfirm(): Facts {
  const {t} = useLingui()
  const lineOf = useSaleLine()
  const needs = useNeedsYou()
  const {sales} = toConfirmOf(needs)
  const [first] = sales
  const isWhole = !needs.isPending
  if (!first) return {facts: [], isWhole}
  const title = t`${plural(sales.length, {one: '# sale to confirm', other: '# sales to confirm'})}`
  const hint = t`Shows what is waiting for you`
  return {
    facts: [{key: 'confirm', title, what: lineOf(first).title, hint, open: openOrdersList}],
    isWhole,
  }
}

function useMoneyFacts(sells: boolean): Facts {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const {data: sold, isError} = useSoldToday(new Date(useTickEveryMinute()), sells)
  const {lines, known, failed} = useCardMoney(sells)
  const money = (sum: Sum) => moneyText(sum.amount, sum.currency, i18n.locale).shown
  const facts: Fact[] = []
  if (sells && sold) {
    const some = sold.filter(({amount}) => amount > 0)
    const taken = (some.length ? some : sold.slice(0, 1)).map(money).join(' · ')
    facts.push({
      key: 'money',
      title: t`${taken} today`,
      hint: t`Opens your money`,
      open: () => openAskRoom(t`Money`, {name: 'money'}),
    })
  }
  const free = lines
    .flatMap(({available: amount, currency}) => (amount > 0 ? money({amount, currency}) : []))
    .join(' · ')
  if (free) {
    facts.push({
      key: 'payout',
      title: t`${free} can be paid out`,
      hint: t`Opens your payouts`,
      open: () => navigation.navigate('PayoutHistory'),
    })
  }
  return {facts, isWhole: !sells || ((sold !== undefined || isError) && (known || failed))}
}
