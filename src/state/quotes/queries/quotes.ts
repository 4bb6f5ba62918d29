import {useState} from 'react'
import {MINUTE} from '@/base/time'
import {backendNow} from '@/lib/api/mirvak/clock'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  type AcceptInput,
  acceptQuote,
  createQuoteRequest,
  declineQuote,
  getQuoteRequest,
  listQuoteRequests,
  type QuoteInput,
  type QuoteRequestInput,
  type QuoteRole,
  sellerDeclineQuoteRequest,
  sendQuote,
  withdrawQuoteRequest,
} from '@/lib/quotes/api/quotes'
import {hasQuote} from '@/lib/quotes/offer'
import {BOOKINGS_SCOPE} from '@/state/bookings/queries/bookings'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {anew, useSureCreation, useSureMutation} from '@/state/trade/queries/sure'

export const quoteKeys = {
  all: ['quote-requests'] as const,
  list: (role: QuoteRole) => ['quote-requests', 'list', role] as const,
  detail: (id: string) => ['quote-requests', 'detail', id] as const,
}

const WHEN = {staleTime: STALE.SECONDS.FIFTEEN, isOwn: true, refetchOnWindowFocus: true}
const MOST = 200

export const useQuoteRequestsQuery = ({role, enabled}: {role: QuoteRole; enabled?: boolean}) =>
  useCommerceQuery(quoteKeys.list(role), () => listQuoteRequests({role, limit: MOST}), {
    ...WHEN,
    enabled,
  })

/** The app's own road is the list of them; after a lost answer `useAccept` looks once. */
export const useQuoteRequestQuery = (id = '') =>
  useCommerceQuery(quoteKeys.detail(id), () => getQuoteRequest(id), {...WHEN, enabled: id})

const ALL = [quoteKeys.all]
const WAITS = {waits: true}

interface Asked {
  serviceId: string
  input: QuoteRequestInput
}

/** One whose answer was lost is not made a second time. */
const ask = createKeyed(
  ({serviceId, input, requestKey}: Asked & {requestKey?: string}) =>
    createQuoteRequest(serviceId, {...input, requestKey}),
  keepIntent('quote'),
  ({serviceId}) => serviceId,
)

export const useCreateQuoteRequestMutation = () => useCommerceMutation(ask, ALL, WAITS)

/** For the form that asks for a price. */
export function useSureCreateQuoteRequestMutation() {
  const [openedAt] = useState(backendNow)
  const {mutateAsync: withdraw} = useWithdrawQuoteMutation()
  return useSureCreation(
    'asked price',
    useCreateQuoteRequestMutation(),
    ask.looks(async ({serviceId, input}: Asked, sentAt = openedAt) =>
      (await listQuoteRequests({role: 'customer', limit: MOST})).find(
        one =>
          one.serviceId === serviceId &&
          one.description === input.description &&
          ['requested', 'quoted'].includes(one.status) &&
          Date.parse(one.createdAt) > sentAt - MINUTE,
      ),
    ),
    anew(({id}) => withdraw(id)),
    ALL,
  )
}

export const useSendQuoteMutation = () =>
  useCommerceMutation(
    ({id, input}: {id: string; input: QuoteInput}) => sendQuote(id, input),
    ALL,
    WAITS,
  )

export const useSureSendQuoteMutation = () =>
  useSureMutation(
    useSendQuoteMutation(),
    async ({id, input}) => hasQuote(await getQuoteRequest(id), input),
    ALL,
  )

export const useAcceptQuoteMutation = () =>
  useCommerceMutation(
    ({id, input}: {id: string; input?: AcceptInput}) => acceptQuote(id, input),
    [quoteKeys.all, ...BOOKINGS_SCOPE],
  )

interface Declined {
  id: string
  reason?: string | null
}

const isOffTheTable = async (id: string) =>
  ['declined', 'cancelled'].includes((await getQuoteRequest(id)).status)

/** As the buyer. */
export const useDeclineQuoteMutation = () =>
  useCommerceMutation(({id, reason}: Declined) => declineQuote(id, reason), ALL, WAITS)

export const useSureDeclineQuoteMutation = () =>
  useSureMutation(useDeclineQuoteMutation(), ({id}) => isOffTheTable(id), ALL)

export const useSellerDeclineQuoteMutation = () =>
  useCommerceMutation(({id, reason}: Declined) => sellerDeclineQuoteRequest(id, reason), ALL, WAITS)

export const useSureSellerDeclineQuoteMutation = () =>
  useSureMutation(
    useSellerDeclineQuoteMutation(),
    async ({id}) => (await getQuoteRequest(id)).status === 'declined',
    ALL,
  )

export const useWithdrawQuoteMutation = () =>
  useCommerceMutation((id: string) => withdrawQuoteRequest(id), ALL, WAITS)

export const useSureWithdrawQuoteMutation = () =>
  useSureMutation(useWithdrawQuoteMutation(), isOffTheTable, ALL)
