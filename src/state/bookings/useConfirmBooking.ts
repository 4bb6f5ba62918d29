import {PLACED, useOnce} from '@/base/useOnce'
import {getBooking} from '@/lib/bookings/api/bookings'
import {BOOKINGS_SCOPE, useConfirmBookingMutation} from '@/state/bookings/queries/bookings'
import {RESTS_MS, useKeptConfirm} from '@/state/orders/kept-confirm'
import * as Toast from '@/state/shell/toasts'
import {useSureChange} from '@/state/trade/queries/sure'

/**
 * The seller's yes to a booking. Once it is given, the button rests until the list knows. While it waits for
 * the network, the next press withdraws it.
 */
export function useConfirmBooking(id: string) {
  const {mutateAsync} = useConfirmBookingMutation()
  const {isBusy, once} = useOnce({rests: RESTS_MS})
  const makeSure = useSureChange(BOOKINGS_SCOPE)
  const {isWaiting, send, withdraw} = useKeptConfirm('booking', id)
  const isConfirmed = async () => (await getBooking(id)).status === 'confirmed'
  const confirm = () =>
    send(() => makeSure(() => mutateAsync(id), isConfirmed)).then(
      outcome => (outcome === 'kept' ? undefined : PLACED),
      Toast.showError,
    )
  return {isBusy, isWaiting, confirm: () => once(isWaiting ? withdraw : confirm)}
}
