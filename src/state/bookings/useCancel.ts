import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useOnce} from '@/base/useOnce'
import {getBooking} from '@/lib/bookings/api/bookings'
import type {Booking} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'
import {capturedCents} from '@/lib/bookings/cancellation'
import {cancelOutcomeSentence} from '@/lib/bookings/words'
import {writePrice} from '@/lib/currency/currency'
import {showAlert} from '@/platform/alert'
import {invalidateBookingsScope, useCancelBookingMutation} from '@/state/bookings/queries/bookings'
import {forgetDone} from '@/state/home/explore/action'
import {useHaptics} from '@/state/preferences/useHaptics'
import * as Toast from '@/state/shell/toasts'

/** Cancels a booking after it has told what that costs. */
export function useCancel(booking: Booking, service: Service | undefined, currency?: string) {
  const {t, i18n} = useLingui()
  const playHaptic = useHaptics()
  const queryClient = useQueryClient()
  const {isBusy, once} = useOnce()
  const {mutateAsync} = useCancelBookingMutation()

  const onCancelConfirmed = async () => {
    playHaptic('Light')
    try {
      const {policy} = await mutateAsync({id: booking.id})
      forgetDone(booking.id)
      const refund = currency && writePrice(policy.refundCents / 100, currency)
      Toast.show(
        policy.refundCents > 0 && refund
          ? t`The booking is cancelled. You get ${refund} back.`
          : t`The booking is cancelled.`,
        {type: 'success'},
      )
    } catch (error) {
      // Its answer may be lost, and the booking cancelled.
      const {status = ''} = (await getBooking(booking.id).catch(() => undefined)) ?? {}
      if (status.startsWith('cancelled')) {
        forgetDone(booking.id)
        Toast.show(t`The booking is cancelled.`, {type: 'success'})
      } else Toast.showError(error)
      // Cancelled or refused: what the page shows of it is old.
      invalidateBookingsScope(queryClient)
    }
  }

  /** Whether a deposit comes back only its service knows, and that one may be gone. */
  const isSettled =
    service !== undefined || booking.paymentMode !== 'deposit' || capturedCents(booking) === 0
  const outcome = () =>
    isSettled
      ? cancelOutcomeSentence(service, booking, currency, message => i18n._(message))
      : t`How much of your deposit you get back depends on the seller’s terms.`

  const ask = () => {
    const told = outcome()
    showAlert(t`Cancel this booking?`, told, [
      {text: t`Keep it`, style: 'cancel'},
      {
        text: t`Cancel the booking`,
        style: 'destructive',
        // What was free as they were asked can cost something by now.
        onPress: () => (outcome() === told ? once(onCancelConfirmed) : ask()),
      },
    ])
  }
  return {isBusy, ask}
}
