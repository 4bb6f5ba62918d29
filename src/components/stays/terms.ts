import type {MessageDescriptor} from '@lingui/core'
import {termsOf} from '@/components/bookings/service/facts'
import type {Stay} from '@/lib/stays/stay'

/** What cancelling a stay costs, and not coming. A row of a search doesn't tell it for certain. */
export const stayTerms = (stay: Stay): MessageDescriptor[] =>
  stay.termsKnown
    ? termsOf({
        cancellationWindowHours: stay.cancelHours,
        nonRefundableDeposit: stay.nonRefundable,
        noShowFeeCents: stay.noShowFeeCents,
        currency: stay.currency,
        paymentMode: stay.paymentMode,
      })
    : []
