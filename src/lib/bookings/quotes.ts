import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Quote, QuoteRequest} from '@/lib/api/mirvak/quotes/quotes'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'

/** What the buyer's list looks at in a request. */
export type MyQuote = Pick<QuoteRequest, 'id' | 'status' | 'createdAt'> &
  Partial<
    Pick<QuoteRequest, 'serviceTitle' | 'sellerDisplayName' | 'sellerHandle' | 'bookingId'>
  > & {quote?: Pick<Quote, 'amountCents' | 'currency'> | null}

/** Those with a price come first, then those that wait for one, and the newest of each. */
export function sortQuoteRequests<Request extends Pick<QuoteRequest, 'status' | 'createdAt'>>(
  requests: readonly Request[],
): Request[] {
  const rank = ({status}: Request) => (status === 'quoted' ? 0 : status === 'requested' ? 1 : 2)
  const age = ({createdAt}: Request) => Date.parse(createdAt) || 0
  return [...requests].sort((a, b) => rank(a) - rank(b) || age(b) - age(a))
}

/** Nothing for a seller whose name is not known. */
export const quoteSellerName = ({sellerDisplayName, sellerHandle}: MyQuote): string =>
  sanitizeDisplayName(sellerDisplayName ?? '') || (sellerHandle ? displayHandle(sellerHandle) : '')

/** How a request stands, for whoever asked. */
export function buyerQuoteStatus({status, bookingId}: MyQuote, i18n: I18n) {
  switch (status) {
    case 'requested':
      return {label: i18n._(msg`Asked`), tone: 'warning'} as const
    case 'quoted':
      return {label: i18n._(msg`Your answer`), tone: 'accent'} as const
    case 'accepted':
      return bookingId
        ? ({label: i18n._(msg`Booked`), tone: 'positive'} as const)
        : ({label: i18n._(msg`To be paid`), tone: 'accent'} as const)
    case 'declined':
      return {label: i18n._(msg`Declined`), tone: 'muted'} as const
    case 'expired':
      return {label: i18n._(msg`Expired`), tone: 'muted'} as const
    default:
      return {label: i18n._(msg`Withdrawn`), tone: 'muted'} as const
  }
}
