import {getBookableSummary} from '@/lib/bookings/api/services/storefront'
import {settleWithin} from '@/platform/settle'

/** Whoever has just saved something waits for it. */
const LOOKS_FOR_MS = 2000

/** Whether anything of a seller's can be booked at any time; a shop may have no hours yet. */
export const hasTimes = (sellerDid: string) =>
  settleWithin(
    LOOKS_FOR_MS,
    getBookableSummary(sellerDid).then(({hasAvailability}) => hasAvailability),
    true,
  )
