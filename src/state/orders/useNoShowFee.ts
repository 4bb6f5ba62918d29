import {useQueryClient} from '@tanstack/react-query'
import {getBooking} from '@/lib/bookings/api/bookings'
import type {Sale} from '@/lib/orders/sale'
import {settleWithin} from '@/platform/settle'
import {fetchService} from '@/state/bookings/queries/services/services'

const PATIENCE_MS = 3000

/** What is taken from the card of a buyer who doesn't come; 0 where there is nothing to take, or nobody can tell. */
export function useNoShowFee() {
  const queryClient = useQueryClient()
  const ask = async (bookingId: string) => {
    const {serviceId, paymentMode, noShowFeeCents: agreed} = await getBooking(bookingId)
    // Nobody has asked them for a card.
    if (!paymentMode || paymentMode === 'on_arrival') return 0
    if (agreed !== undefined) return agreed / 100
    const {noShowFeeCents = 0} = await fetchService(queryClient, serviceId)
    return noShowFeeCents / 100
  }
  return ({kind, id}: Sale): Promise<number> =>
    kind === 'booking' ? settleWithin(PATIENCE_MS, ask(id), 0) : Promise.resolve(0)
}
