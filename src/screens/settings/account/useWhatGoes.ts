import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {useOnce} from '@/base/useOnce'
import {moneyText} from '@/components/studio-kit/Money'
import {useInTime} from '@/lib/async/slow-values'
import {groupMyBookings} from '@/lib/bookings/bookings'
import {settleWithin} from '@/platform/settle'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useTickEveryMinute} from '@/state/device/tick'
import {useMyOpenFoodOrdersQuery, useOpenMeals} from '@/state/food/queries/orders'
import {useCardMoney} from '@/state/money/queries/card-money'
import {useSellerPayoutsQuery} from '@/state/money/queries/payouts'
import {useWalletQuery} from '@/state/money/queries/wallet/wallet'
import {useBuyerOrdersFlat} from '@/state/orders/queries/orders'
import {isIncomplete} from '@/state/orders/queries/sales/lists'
import {useMySubscriptionsQuery as useShopSubscriptionsQuery} from '@/state/orders/queries/subscriptions'
import {useOpenSales} from '@/state/orders/useSales'
import {useBookedRides} from '@/state/rides/booked'
import {onTheirWay} from '@/state/studio/today'
import {useMySubscriptionsQuery} from '@/state/subscriptions/queries/creators'
import {isUnread} from '@/state/trade/queries/hooks'

/** Whoever wants to go on waits no longer for lists that say nothing. */
const PATIENCE_MS = 4000

/** Who sells nothing may not have such a list: that is no gap. */
const hasGap = (list: Parameters<typeof isIncomplete>[0] & {error: unknown}) =>
  isUnread(list) || (list.data !== undefined && isIncomplete(list))

/** Money and orders that hang on the account, a line for each kind. `isError`: some of it can't be read. */
export function useWhatGoes() {
  const {t, i18n} = useLingui()
  const wallet = useWalletQuery()
  const card = useCardMoney()
  const payouts = useSellerPayoutsQuery()
  const open = useOpenSales(new Date(useTickEveryMinute()))
  const {stages} = open
  const bought = useBuyerOrdersFlat()
  const meals = useMyOpenFoodOrdersQuery(false)
  const visits = useMyBookingsQuery()
  const people = useMySubscriptionsQuery()
  const shops = useShopSubscriptionsQuery()
  const gaps = [
    ...[wallet, payouts, bought, meals, visits, people, shops].filter(isUnread),
    ...open.parts.filter(hasGap),
  ]
  const {isBusy, once} = useOnce()
  // Lists that failed are read again by themselves. Nobody waits for that: until it ends, the last word stands.
  const [isError, settle] = useState<boolean>()
  const hasFailed = gaps.length > 0
  const isSettled = gaps.every(one => one.isError)
  if (isSettled && isError !== hasFailed) settle(hasFailed)
  const isLate = useInTime(isSettled, PATIENCE_MS) === false

  const coins = wallet.data?.coins ?? 0
  const diamonds = wallet.data?.diamonds ?? 0
  // A meal can stand in both lists.
  const ordered = [...onTheirWay(bought.orders), ...useOpenMeals(false)]
  const orders = new Set(ordered.map(({id}) => id)).size
  const booked = groupMyBookings(visits.data ?? []).upcoming.length + useBookedRides().length
  const sales = stages.to_confirm.length + stages.today.length + stages.upcoming.length
  const running = shops.data?.filter(({status}) => status !== 'cancelled') ?? []
  const subscriptions = (people.data?.length ?? 0) + running.length

  const owed = card.lines.flatMap(({owed, currency}) => {
    const {shown} = moneyText(owed, currency, i18n.locale)
    return owed > 0 ? t`${shown} that is still owed to you` : []
  })
  const lines = [
    ...(coins ? [t`${plural(coins, {one: '# coin', other: '# coins'})}`] : []),
    ...(diamonds ? [t`${plural(diamonds, {one: '# diamond', other: '# diamonds'})}`] : []),
    ...owed,
    ...(orders
      ? [
          t`${plural(orders, {
            one: '# order that isn’t done',
            other: '# orders that aren’t done',
          })}`,
        ]
      : []),
    ...(booked
      ? [t`${plural(booked, {one: '# booking to come', other: '# bookings to come'})}`]
      : []),
    ...(sales
      ? [t`${plural(sales, {one: '# sale that isn’t done', other: '# sales that aren’t done'})}`]
      : []),
    ...(subscriptions
      ? [
          t`${plural(subscriptions, {
            one: '# subscription, which will end',
            other: '# subscriptions, which will end',
          })}`,
        ]
      : []),
  ]
  return {
    lines,
    isPending: isBusy || (isError === undefined && !isLate),
    isError: isError ?? isLate,
    refetch: () =>
      once(() =>
        settleWithin(PATIENCE_MS, Promise.all(gaps.map(({refetch}) => refetch())), undefined),
      ),
  }
}
