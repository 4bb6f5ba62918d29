import {i18n, type MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {ownWhenOf} from '@/components/bookings/booking-row/details'
import {buyerBookingStatus} from '@/lib/bookings/words'
import {MEAL_LABELS} from '@/lib/food/labels'
import {dateFormat} from '@/locale/date-format'
import {dateLocale} from '@/locale/helpers'
import {readHourCycle} from '@/platform/locales'

type OwnBooking = Parameters<typeof ownWhenOf>[0] & {status?: string}
type Translate = (message: MessageDescriptor) => string

const WAITS = msg`Waiting for the kitchen`
const COOKS = msg`The kitchen has it`
const READY = msg`Ready`
const COMES = msg`On its way to you`

/** How an order of food stands, for the one who ordered it. */
export function foodWords(status: string, translate: Translate): string {
  switch (status) {
    case 'pending':
      return translate(MEAL_LABELS.pending)
    case 'received':
      return translate(WAITS)
    case 'accepted':
    case 'confirmed':
    case 'preparing':
    case 'paid':
      return translate(COOKS)
    case 'ready':
      return translate(READY)
    case 'dispatched':
    case 'out_for_delivery':
    case 'shipped':
      return translate(COMES)
    default:
      return translate(msg`Under way`)
  }
}

/** How an open order stands, for its buyer. */
export function orderWords(status: string, translate: Translate): string {
  switch (status) {
    case 'pending':
    // Paid by card, it waits for the shop's yes all the same.
    case 'paid':
      return translate(msg`Waiting for the shop`)
    case 'shipped':
      return translate(msg`On its way to you`)
    default:
      return translate(msg`The shop is preparing it`)
  }
}

const startOfDay = (date: Date) => new Date(date.getFullYear(), date.getMonth(), date.getDate())

/** When a booking begins, for whoever made it, and that it still waits for its seller's yes. */
export function bookingWords(booking: OwnBooking, translate: Translate, now: Date): string {
  const {when, time, zoneNote} = ownWhenOf(booking, i18n)
  const {status = ''} = booking
  const stands = status === 'pending_confirmation' && buyerBookingStatus(status, translate).label
  const begins = time && !zoneNote ? whenWords(booking.startsAt, translate, now) : when
  return [begins, zoneNote, stands].filter(Boolean).join(' · ')
}

/** When something begins. */
export function whenWords(startsAt: string, translate: Translate, now = new Date()): string {
  const locale = dateLocale(i18n.locale)
  const start = new Date(startsAt)
  const time = start.toLocaleTimeString(locale, {
    hour: 'numeric',
    minute: 'numeric',
    hourCycle: readHourCycle(),
  })
  // A day may have 23 or 25 hours.
  const tomorrow = new Date(now.getFullYear(), now.getMonth(), now.getDate() + 1)
  const day = startOfDay(start).getTime()
  if (day === startOfDay(now).getTime()) return translate(msg`Today at ${time}`)
  if (day === tomorrow.getTime()) return translate(msg`Tomorrow at ${time}`)
  const date = dateFormat(locale, {weekday: 'short', day: 'numeric', month: 'short'}).format(start)
  return `${date} · ${time}`
}
