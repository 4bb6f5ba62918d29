import {PLACED, useOnce} from '@/components/controls/useOnce'
import * as Toast from '@/components/Toast'
import {getBooking} from '@/lib/api/mirvak/bookings/bookings'
import {BOOKINGS_SCOPE, useConfirmBookingMutation} from '@/state/queries/bookings/bookings'
import {useSureChange} from '@/state/queries/commerce/sure'

/** The seller's yes to a booking. Once it is given, the button rests until the list knows. */
export function useConfirmBooking(id: string) {
  const {mutateAsync} = useConfirmBookingMutation()
  const {isBusy, once} = useOnce()
  const makeSure = useSureChange(BOOKINGS_SCOPE)
  const isConfirmed = async () => (await getBooking(id)).status === 'confirmed'
  const confirm = () =>
    makeSure(() => mutateAsync(id), isConfirmed).then(() => PLACED, Toast.showError)
  return {isBusy, confirm: () => once(confirm)}
}
