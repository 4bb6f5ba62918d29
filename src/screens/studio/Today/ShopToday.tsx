import {useLingui} from '@lingui/react/macro'
import {Suspense} from 'react'
import {late} from '@/components/late'
import {type Sale, saleDetailParams} from '@/lib/orders/sale'
import {stayWhen} from '@/state/business/doors/stay'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {ORDERS_LIST} from '@/state/shell/navigation/orders-list'
import {useOpenDisputes} from '@/state/studio/duties/disputes'
import type {Figure, TodayState} from '@/state/studio/today'
import {useSaleLine} from './lines'
import {
  type BodyProps,
  Coming,
  NextStep,
  Numbers,
  Section,
  type TodayLine,
  type TodayNumber,
} from './parts'

const WhatNext = late(() => import('./WhatNext'), 'WhatNext')

type Day = Extract<TodayState, {kind: 'shop'}>

/** The day of somebody who sells. */
export function ShopToday({today, isRTL, locale, handle, now}: BodyProps<Day>) {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine()
  const {currency: own} = useStoreCurrency()
  const {toConfirm, takings, week, coming, stay} = today
  const [dispute] = useOpenDisputes().items
  const openOrders = () => navigation.navigate(...ORDERS_LIST)
  const openSale = (sales: Sale[]) => (line: TodayLine) => {
    const sale = sales.find(({kind, id}) => line.id === `${kind}:${id}`)!
    navigation.navigate('SaleDetail', saleDetailParams(sale))
  }

  /** The shop's own currency goes without saying: a box has little room. */
  const money = (key: string, figure: Figure | null | undefined, label: string): TodayNumber[] => {
    if (figure === null) return []
    const {amount = 0, currency = '', isMore} = figure ?? {}
    const value = i18n.number(amount, {
      notation: amount >= 10_000 ? 'compact' : 'standard',
      maximumFractionDigits: amount >= 10_000 ? 1 : 0,
    })
    const isOwn = !figure || currency === own
    const unit = isMore ? t`${currency} and more` : !isOwn && currency
    return [
      {
        key,
        label: unit ? `${label} · ${unit}` : label,
        value: figure && value,
        hint: t`Opens your money`,
        onPress: () => navigation.navigate('MoneyHub'),
      },
    ]
  }

  const orders = toConfirm.filter(({kind}) => kind === 'order')
  const bookings = toConfirm.filter(({kind}) => kind === 'booking')
  const section = (testID: string, title: string, sales: Sale[]) => (
    <Section
      testID={testID}
      title={title}
      lines={sales.map(lineOf)}
      isRTL={isRTL}
      onOpen={openSale(sales)}
      onMore={openOrders}
    />
  )
  const isComingKnown = coming !== undefined
  const isWhole = isComingKnown && stay !== undefined
  return (
    <>
      <Numbers
        isRTL={isRTL}
        items={[
          {
            key: 'waiting',
            label: t`To confirm`,
            value: i18n.number(toConfirm.length),
            hint: t`Opens your orders`,
            onPress: openOrders,
          },
          ...money('takings', takings, t`Sold today`),
          ...money('week', week, t({message: 'Cash this week', context: 'In a narrow box'})),
        ]}
      />
      {section('todayOrders', t`Orders to confirm`, orders)}
      {section('todayBookings', t`Bookings to confirm`, bookings)}
      {coming && section('todayComing', t`Who comes today`, coming)}
      {isComingKnown && stay && (
        <Section
          testID="todayStay"
          title={t`Where you sleep next`}
          lines={[
            {
              id: stay.id,
              title: stay.serviceTitle || t`Your stay`,
              detail: stayWhen(stay, t, locale, now.getTime()),
            },
          ]}
          isRTL={isRTL}
          onOpen={({id}) => navigation.navigate('MyBookingDetail', {bookingId: id})}
        />
      )}
      {!isWhole && <Coming />}
      {isWhole && dispute && (
        <NextStep
          testID="todayDispute"
          title={t`A buyer has complained`}
          body={dispute.description ?? ''}
          action={t`Answer`}
          onPress={() =>
            navigation.navigate('Dispute', {orderId: dispute.orderId, disputeId: dispute.id})
          }
          isRTL={isRTL}
        />
      )}
      {isWhole && !dispute && !toConfirm.length && !coming?.length && (
        <Suspense fallback={null}>
          <WhatNext isRTL={isRTL} handle={handle} />
        </Suspense>
      )}
    </>
  )
}
