import {PLACED, useOnce} from '@/base/useOnce'
import {useSureConfirmBookingMutation} from '@/state/bookings/queries/bookings'
import {RESTS_MS, useKeptConfirm} from '@/state/orders/kept-confirm'
import * as Toast from '@/state/shell/toasts'

/**
 * The seller's yes to a booking. Once it is given, the button rests until the list knows. While it waits for
 * the network, the next press withdraws it.
 */
export function useConfirmBooking(id: string) {
  const {mutateAsync} = useSureConfirmBookingMutation()
  const {isBusy, once} = useOnce({rests: RESTS_MS})
  const {isWaiting, send, withdraw} = useKeptConfirm('booking', id)
  const confirm = () =>
    send(() => mutateAsync(id)).then(
      outcome => (outcome === 'kept' ? undefined : PLACED),
      Toast.showError,
    )
  return {isBusy, isWaiting, confirm: () => once(isWaiting ? withdraw : confirm)}
}
