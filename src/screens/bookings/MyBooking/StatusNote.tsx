import {useLingui} from '@lingui/react/macro'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Booking} from '@/lib/bookings/api/record'
import {keptCents} from '@/lib/bookings/cancellation'
import {formatBookingDay} from '@/lib/bookings/when'
import {writePrice} from '@/lib/currency/currency'

interface Props {
  booking: Booking
  locale: string
}

/** What the status of a booking means for whoever made it. */
export function StatusNote({booking, locale}: Props) {
  const {atoms} = useTheme()
  const {textStart} = useReading()
  const note = [useNote(booking, locale), useKept(booking)].filter(Boolean).join(' ')
  if (!note) return null
  return (
    <Text style={[a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]}>{note}</Text>
  )
}

function useKept(booking: Booking) {
  const {t} = useLingui()
  const cents = keptCents(booking)
  const kept = writePrice(cents / 100, booking.currency)
  return cents > 0 && booking.currency && t`The seller keeps ${kept}.`
}

function useNote({status, cancelledAt}: Props['booking'], locale: string) {
  const {t} = useLingui()
  const day = cancelledAt && formatBookingDay(cancelledAt, locale)
  switch (status) {
    case 'pending_confirmation':
      return t`The seller still has to confirm. You will hear from them here.`
    case 'rescheduled':
      return t`This booking was moved to another time.`
    case 'cancelled_customer':
      return day && t`You cancelled it on ${day}.`
    case 'cancelled_seller':
      return day ? t`The seller cancelled it on ${day}.` : t`The seller cancelled it.`
    case 'no_show':
      return t`The seller noted that nobody came.`
    default:
      return undefined
  }
}
