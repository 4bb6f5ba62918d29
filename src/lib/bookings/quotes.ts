import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'

/** Somebody asks a seller what a job would cost. */
export interface QuoteRequest {
  id: string
  status: 'requested' | 'quoted' | 'accepted' | 'declined' | 'expired' | 'cancelled'
  createdAt?: string
  serviceTitle?: string | null
  sellerDisplayName?: string | null
  sellerHandle?: string | null
  quote?: {amountCents: number; currency: string} | null
  /** The booking that an accepted quote became. */
  bookingId?: string | null
}

/** What the buyer has to answer stands first, then what is newest. */
export function sortQuoteRequests(requests: readonly QuoteRequest[]): QuoteRequest[] {
  const waits = ({status}: QuoteRequest) => Number(status === 'quoted')
  const age = ({createdAt}: QuoteRequest) => Date.parse(createdAt ?? '') || 0
  return [...requests].sort((a, b) => waits(b) - waits(a) || age(b) - age(a))
}

/** Nothing for a seller whose name is not known. */
export const quoteSellerName = ({sellerDisplayName, sellerHandle}: QuoteRequest): string =>
  sanitizeDisplayName(sellerDisplayName ?? '') || (sellerHandle ? displayHandle(sellerHandle) : '')

/** How a request stands, for whoever asked. */
export function buyerQuoteStatus({status, bookingId}: QuoteRequest, i18n: I18n) {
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
