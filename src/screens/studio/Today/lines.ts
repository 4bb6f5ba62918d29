import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {saleIcon} from '@/components/shop/seller-list/sale-icon'
import {useSaleTitle} from '@/components/shop/seller-list/sale-state'
import {moneyText} from '@/components/studio-kit/Money'
import {bookedZone} from '@/lib/bookings/booked-zone'
import {buyerBookingStatus} from '@/lib/bookings/words'
import {beginsAt, type Sale} from '@/lib/orders/sale'
import {whenText} from '@/lib/orders/when'
import {soonText} from '@/lib/strings/dates'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import type {TodayLine} from './parts'

/** A sale as a line: it reads as in the list of orders. `isMine` are what the reader has bought and booked. */
export function useSaleLine({isMine = false} = {}) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const titleOf = useSaleTitle()
  const getTimeAgo = useGetTimeAgo()
  const minute = useTickEveryMinute()
  const whenOf = (sale: Sale) => {
    const {timezone, unit, unitCount, state, status} = sale
    const booked = {startsAt: sale.at, timezone, bookingUnit: unit}
    const {timeZone, zoneNote} = isMine ? bookedZone(booked, i18n) : {}
    const when = whenText(i18n.locale, beginsAt(sale), timeZone, unit, unitCount)
    // Nobody sets out for what may never come about.
    const stands = isMine && state === 'to_confirm' && buyerBookingStatus(status, t).label
    return [when, zoneNote, stands].filter(Boolean).join(' · ')
  }
  const orderedOf = ({at, scheduledFor}: Sale) => {
    const time = scheduledFor && soonText(i18n, scheduledFor)
    return time ? t`For ${time}` : t`Ordered ${getTimeAgo(at, new Date(minute))}`
  }
  const visitOf = ({visits}: Sale) => {
    const place = visits && isolated(visits)
    return place && t`You go to ${place}`
  }
  return (sale: Sale): TodayLine => ({
    id: `${sale.kind}:${sale.id}`,
    title: titleOf(sale),
    detail: inLine(
      !isMine && sanitizeDisplayName(sale.buyerName),
      sale.kind === 'order' ? orderedOf(sale) : whenOf(sale),
      !isMine && visitOf(sale),
    ),
    // A table that costs nothing has no price.
    figure: sale.total ? moneyText(sale.total, sale.currency, i18n.locale).shown : undefined,
    image: sale.image,
    icon: saleIcon(sale),
  })
}
