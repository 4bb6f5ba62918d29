import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {ownWhenOf} from '@/components/bookings/booking-row/details'
import {useReading} from '@/components/kit/reading'
import type {Booking} from '@/lib/bookings/api/record'
import {isolated} from '@/lib/strings/text'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {QK} from '@/state/bookings/queries/services/keys'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {tellNoticed, useChanges} from '@/state/shell/noticed'

/** A booking that its seller calls off only leaves the day: whoever would go there is told. It draws nothing. */
export function BookedWatch() {
  const {t, i18n} = useLingui()
  const {inLine, listed} = useReading()
  const queryClient = useQueryClient()
  const {data} = useMyBookingsQuery({enabled: false})
  useChanges(
    data,
    (now, before) => {
      const isNews = ({id, status}: Booking) =>
        status === 'cancelled_seller' &&
        before.some(one => one.id === id && one.status !== status) &&
        // Its own page has told it.
        queryClient.getQueryData<Booking>(QK.bookings.detail(id))?.status !== status
      const off = now.filter(isNews).map(booking => {
        const title = booking.serviceTitle || t`Service`
        const {when, zoneNote} = ownWhenOf(booking, i18n)
        return listed([isolated(title), when, zoneNote])
      })
      if (!off.length) return
      const which = inLine(...off)
      tellNoticed(t`Your booking was cancelled: ${which}`, false, {
        type: 'warning',
        duration: 8000,
      })
    },
    useIsInFront(),
  )
  return null
}
