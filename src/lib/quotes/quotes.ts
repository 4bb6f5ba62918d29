import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Quote, QuoteRequest} from '@/lib/quotes/api/quotes'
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

const nameOf = (names: (string | null | undefined)[], handle: string | null | undefined) =>
  names.map(name => sanitizeDisplayName(name ?? '')).find(Boolean) ||
  (handle ? displayHandle(handle) : '')

export const quoteSellerName = ({sellerDisplayName, sellerHandle}: MyQuote, i18n: I18n): string =>
  nameOf([sellerDisplayName], sellerHandle) || i18n._(msg`Seller`)

/** What the customer entered comes before what the account is called. */
export const quoteCustomerName = (
  {
    customerName,
    customerDisplayName,
    customerHandle,
  }: Pick<QuoteRequest, 'customerName' | 'customerDisplayName' | 'customerHandle'>,
  i18n: I18n,
): string => nameOf([customerName, customerDisplayName], customerHandle) || i18n._(msg`Customer`)

/** Both agreed, and it still has to be paid. */
export const isAcceptedUnbooked = ({
  status,
  bookingId,
}: Pick<QuoteRequest, 'status'> & {bookingId?: string | null}): boolean =>
  status === 'accepted' && !bookingId

/** The next step is that of whoever asked: a yes or a no, or the payment. */
export const waitsForBuyer = (request: Parameters<typeof isAcceptedUnbooked>[0]): boolean =>
  request.status === 'quoted' || isAcceptedUnbooked(request)

/** How a request stands, for whoever asked. */
export function buyerQuoteStatus(request: MyQuote, i18n: I18n) {
  switch (request.status) {
    case 'requested':
      return {label: i18n._(msg`Asked`), tone: 'warning'} as const
    case 'quoted':
      return {label: i18n._(msg`Waiting for your answer`), tone: 'accent'} as const
    case 'accepted':
      return isAcceptedUnbooked(request)
        ? ({label: i18n._(msg`To be paid`), tone: 'accent'} as const)
        : ({label: i18n._(msg`Booked`), tone: 'positive'} as const)
    case 'declined':
      return {label: i18n._(msg`Declined`), tone: 'muted'} as const
    case 'expired':
      return {label: i18n._(msg`Expired`), tone: 'muted'} as const
    default:
      return {label: i18n._(msg`Withdrawn`), tone: 'muted'} as const
  }
}
