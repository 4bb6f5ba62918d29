import {useLingui} from '@lingui/react/macro'
import {buyerLabel} from '@/lib/orders/buyer-label'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {TodayState} from '@/state/studio/today'
import {type Around, DayParts, hasSome} from './DayParts'
import {useSaleLine} from './lines'
import {type BodyProps, NextStep, type SectionProps} from './parts'
import {useBooked} from './useBooked'
import {useWaitingWork, WorkStep} from './WorkStep'

type Day = Extract<TodayState, {kind: 'person'}>

/** The day of somebody who sells nothing: what they look forward to. */
export function PersonToday({today, before, after, isRTL, isPulled}: BodyProps<Day> & Around) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const lineOf = useSaleLine({isMine: true})
  const {bookings, orders} = today
  const booked = useBooked(bookings, isRTL)
  const work = useWaitingWork()
  const ordered: SectionProps = {
    testID: 'todayOrdered',
    title: t`Your orders`,
    lines: (orders ?? []).map(order => {
      const line = lineOf(order)
      const known = buyerLabel(order)
      return known ? {...line, detail: t(known)} : line
    }),
    isRTL,
    onOpen: ({id}) => navigation.navigate('OrderDetail', {orderId: id.slice(id.indexOf(':') + 1)}),
    onMore: () => navigation.navigate('MyPurchases'),
  }
  const find = work ? (
    <WorkStep work={work} isRTL={isRTL} />
  ) : (
    <NextStep
      testID="todayFind"
      title={t`See what there is`}
      body={t`Bowls made by hand, bread from next door, a lesson by the sea: all shops in one street.`}
      action={t`Go to the market`}
      onPress={() => navigation.navigate('Market')}
      isRTL={isRTL}
      compact
    />
  )
  return (
    <DayParts
      isPulled={isPulled}
      parts={[
        ...before,
        {key: 'booked', isThere: hasSome(bookings), section: booked},
        {key: 'ordered', isThere: hasSome(orders), section: ordered},
        {key: 'find', isThere: true, node: find},
        ...after,
      ]}
    />
  )
}
