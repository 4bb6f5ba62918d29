import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {moneyText} from '@/components/studio-kit/Money'
import {groupMyBookings} from '@/lib/bookings/bookings'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useTickEveryMinute} from '@/state/device/tick'
import {useOpenMeals} from '@/state/food/queries/orders'
import {useCardMoney} from '@/state/money/queries/card-money'
import {useWalletQuery} from '@/state/money/queries/wallet/wallet'
import {useBuyerOrdersFlat} from '@/state/orders/queries/orders'
import {useMySubscriptionsQuery as useShopSubscriptionsQuery} from '@/state/orders/queries/subscriptions'
import {useOpenSales} from '@/state/orders/useSales'
import {onTheirWay} from '@/state/studio/today'
import {useMySubscriptionsQuery} from '@/state/subscriptions/queries/creators'

/** Money and orders that hang on the account, a line for each kind. What can't be read is left out. */
export function useWhatGoes(): string[] {
  const {t, i18n} = useLingui()
  const {data: wallet} = useWalletQuery()
  const {lines} = useCardMoney()
  const {stages} = useOpenSales(new Date(useTickEveryMinute()))
  const bought = useBuyerOrdersFlat()
  const people = useMySubscriptionsQuery()
  const shops = useShopSubscriptionsQuery()

  const coins = wallet?.coins ?? 0
  const diamonds = wallet?.diamonds ?? 0
  // A meal can stand in both lists.
  const ordered = [...onTheirWay(bought.orders), ...useOpenMeals(false)]
  const orders = new Set(ordered.map(({id}) => id)).size
  const booked = groupMyBookings(useMyBookingsQuery().data ?? []).upcoming.length
  const sales = stages.to_confirm.length + stages.today.length + stages.upcoming.length
  const running = shops.data?.filter(({status}) => status !== 'cancelled') ?? []
  const subscriptions = (people.data?.length ?? 0) + running.length

  const owed = lines.flatMap(({owed, currency}) => {
    const {shown} = moneyText(owed, currency, i18n.locale)
    return owed > 0 ? t`${shown} that is still owed to you` : []
  })
  return [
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
}
