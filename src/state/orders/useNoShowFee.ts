import {useQueryClient} from '@tanstack/react-query'
import {getBooking} from '@/lib/bookings/api/bookings'
import type {Sale} from '@/lib/orders/sale'
import {settleWithin} from '@/platform/settle'
import {fetchService} from '@/state/bookings/queries/services/services'

const PATIENCE_MS = 3000

/** What is taken from the card of a buyer who doesn't come; nothing where nobody can tell, which is not 0. */
export function useNoShowFee() {
  const queryClient = useQueryClient()
  const ask = async (bookingId: string) => {
    const {serviceId} = await getBooking(bookingId)
    const {noShowFeeCents = 0} = await fetchService(queryClient, serviceId)
    return noShowFeeCents / 100
  }
  return async ({kind, id, agreedFee}: Sale): Promise<number | undefined> =>
    kind === 'booking' ? (agreedFee ?? settleWithin(PATIENCE_MS, ask(id), undefined)) : 0
}
