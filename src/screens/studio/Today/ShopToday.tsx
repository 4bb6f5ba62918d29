import {useLingui} from '@lingui/react/macro'
import {Suspense} from 'react'
import {Calendar_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/Calendar'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {late} from '@/components/late'
import {currencySign, moneyText} from '@/components/studio-kit/Money'
import {buyerBookingStatus} from '@/lib/bookings/words'
import {complainantOf, type Dispute} from '@/lib/orders/api/disputes'
import {summarizeReturn} from '@/lib/orders/return-summary'
import {type Sale, saleDetailParams} from '@/lib/orders/sale'
import {quoteCustomerName} from '@/lib/quotes/quotes'
import {stayWhen} from '@/state/business/doors/stay'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {openOrdersList} from '@/state/shell/navigation/orders-list'
import {useOpenDisputes} from '@/state/studio/duties/disputes'
import type {Figure, TodayState} from '@/state/studio/today'
import {type Around, DayParts, hasSome} from './DayParts'
import {useSaleLine} from './lines'
import {type BodyProps, Numbers, type SectionProps, type TodayLine, type TodayNumber} from './parts'
import {useBooked} from './useBooked'

const WhatNext = late(() => import('./WhatNext'), 'WhatNext')

type Day = Extract<TodayState, {kind: 'shop'}>

/** The day of somebody who sells. */
export function ShopToday({
  today,
  before,
  after,
  isRTL,
  locale,
  handle,
  now,
  isPulled,
}: BodyProps<Day> & Around) {
  const {t, i18n} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine()
  const {currency: own} = useStoreCurrency()
  const {toConfirm, takings, week, returns, asked, brought, coming, booked, stay} = today
  const {toSend, unfinished} = today
  const ownBookings = useBooked(booked, isRTL)
  const disputes = useOpenDisputes()
  const openSale = (sales: Sale[]) => (line: TodayLine) => {
    const sale = sales.find(({kind, id}) => line.id === `${kind}:${id}`)!
    navigation.navigate('SaleDetail', saleDetailParams(sale))
  }

  const money = (key: string, figure: Figure | null | undefined, label: string): TodayNumber[] => {
    if (figure === null) return []
    const {amount = 0, currency = own, isMore} = figure ?? {}
    const isLong = amount >= 10_000
    const value = i18n.number(amount, {
      notation: isLong ? 'compact' : 'standard',
      maximumFractionDigits: isLong ? 1 : 0,
    })
    return [
      {
        key,
        label: isMore ? `${label} · ${t`${currency} and more`}` : label,
        ...(figure && {
          value,
          unit: currencySign(currency, i18n.locale),
          spoken: moneyText(Math.round(amount), currency, i18n.locale).shown,
        }),
        hint: t`Opens your money`,
        onPress: () => navigation.navigate('MoneyHub'),
      },
    ]
  }

  const complaintLine = (dispute: Dispute): TodayLine => ({
    id: dispute.id,
    title: complainantOf(dispute) || t`Customer`,
    detail: dispute.description ?? '',
    image: dispute.buyerAvatar,
    icon: Person,
  })

  const orders = toConfirm.filter(({kind}) => kind === 'order')
  const bookings = toConfirm.filter(({kind}) => kind === 'booking')
  const section = (testID: string, title: string, sales: Sale[]): SectionProps => ({
    testID,
    title,
    lines: sales.map(lineOf),
    isRTL,
    onOpen: openSale(sales),
    onMore: openOrdersList,
  })
  const numbers = (
    <Numbers
      isRTL={isRTL}
      items={[
        {
          key: 'waiting',
          label: t`To confirm`,
          value: i18n.number(toConfirm.length),
          hint: t`Opens your orders`,
          onPress: openOrdersList,
        },
        ...money('takings', takings, t`Sold today`),
        ...money('week', week, t({message: 'Cash this week', context: 'In a narrow box'})),
      ]}
    />
  )
  const complaints: SectionProps = {
    testID: 'todayDispute',
    title: t`A buyer has complained`,
    lines: disputes.items.map(complaintLine),
    isRTL,
    onOpen: ({id}) => {
      const {orderId} = disputes.items.find(one => one.id === id)!
      navigation.navigate('Dispute', {orderId, disputeId: id})
    },
  }
  const givenBack: SectionProps = {
    testID: 'todayReturns',
    title: t`Returns to answer`,
    lines: (returns ?? []).map(one => {
      const {title, buyerName} = summarizeReturn(one)
      return {
        id: one.id,
        title: buyerName || t`Customer`,
        detail: title || one.reason || '',
        image: one.buyerAvatar,
        icon: Person,
      }
    }),
    isRTL,
    onOpen: () => navigation.navigate('ReturnsManagement'),
    onMore: () => navigation.navigate('ReturnsManagement'),
  }
  const prices: SectionProps = {
    testID: 'todayQuotes',
    title: t`Quotes to answer`,
    lines: (asked ?? []).map(request => ({
      id: request.id,
      title: quoteCustomerName(request, i18n),
      detail: request.serviceTitle || request.description,
      image: request.customerAvatar ?? undefined,
      icon: Person,
    })),
    isRTL,
    onOpen: () => navigation.navigate('SellerQuotes'),
    onMore: () => navigation.navigate('SellerQuotes'),
  }
  const waits = stay?.status === 'pending_confirmation' && buyerBookingStatus(stay.status, t).label
  const sleeps: SectionProps | undefined = stay
    ? {
        testID: 'todayStay',
        title: t`Where you sleep next`,
        lines: [
          {
            id: stay.id,
            title: stay.serviceTitle || t`Your stay`,
            detail: [stayWhen(stay, t, locale, now.getTime()), waits].filter(Boolean).join(' · '),
            icon: Calendar,
          },
        ],
        isRTL,
        onOpen: ({id}) => navigation.navigate('MyBookingDetail', {bookingId: id}),
      }
    : undefined
  const next = (
    <Suspense fallback={null}>
      <WhatNext isRTL={isRTL} handle={handle} />
    </Suspense>
  )
  const others = [returns, asked, brought, toSend, coming, unfinished, booked]
  const isWhole = !disputes.isLoading && others.every(list => list !== undefined)
  // Where an answer was lost, something may wait all the same.
  const isQuiet =
    !disputes.isError &&
    [disputes.items, toConfirm, ...others].every(list => list?.length === 0) &&
    before.every(({isThere}) => !isThere)
  return (
    <DayParts
      isPulled={isPulled}
      parts={[
        ...before,
        {key: 'numbers', isThere: true, node: numbers},
        {
          key: 'complaints',
          isThere: disputes.isLoading ? undefined : hasSome(disputes.items),
          section: complaints,
        },
        {
          key: 'orders',
          isThere: hasSome(orders),
          section: section('todayOrders', t`Orders to confirm`, orders),
        },
        {
          key: 'bookings',
          isThere: hasSome(bookings),
          section: section('todayBookings', t`Bookings to confirm`, bookings),
        },
        {key: 'returns', isThere: hasSome(returns), section: givenBack},
        {key: 'quotes', isThere: hasSome(asked), section: prices},
        {
          key: 'cash',
          isThere: hasSome(brought),
          section: section('todayCash', t`Cash to confirm`, brought ?? []),
        },
        {
          key: 'toSend',
          isThere: hasSome(toSend),
          section: section('todayToSend', t`To send or hand over`, toSend ?? []),
        },
        {
          key: 'coming',
          isThere: hasSome(coming),
          section: section('todayComing', t`Who comes today`, coming ?? []),
        },
        {
          key: 'unfinished',
          isThere: hasSome(unfinished),
          section: section('todayUnfinished', t`Not finished yet`, unfinished ?? []),
        },
        {key: 'booked', isThere: hasSome(booked), section: ownBookings},
        {key: 'stay', isThere: stay === undefined ? undefined : stay !== null, section: sleeps},
        {key: 'next', isThere: isWhole ? isQuiet : undefined, node: next},
        ...after,
      ]}
    />
  )
}
