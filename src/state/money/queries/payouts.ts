import {type QueryClient, useInfiniteQuery, useQueryClient} from '@tanstack/react-query'
import {MINUTE} from '@/base/time'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  getPayoutMethod,
  getPayoutRecovery,
  getSellerPayouts,
  type Payout,
  type PayoutMethod,
  type PayoutRequest,
  type PayoutsOverview,
  type PayoutsQuery,
  requestInstantPayout,
  requestSellerPayout,
  setupPayoutMethod,
} from '@/lib/money/api/payouts'
import {keepIntent, lostIntentOf} from '@/state/kept-intents'
import {useSession} from '@/state/session'
import {
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {useNewSince, useSureCreation} from '@/state/trade/queries/sure'
import {checkEarlier} from './earlier'

const {sellerPayouts, storeProfile} = COMMERCE_QUERY_KEYS

const PAGE_SIZE = 20

export const useSellerPayoutsQuery = (query?: PayoutsQuery, enabled = true) =>
  useCommerceQuery([sellerPayouts, query], () => getSellerPayouts(query), {
    staleTime: 30_000,
    enabled,
  })

/** How it stands now, also for the balance that is on show. */
const fetchSellerPayouts = (queryClient: QueryClient) =>
  queryClient.fetchQuery({queryKey: [sellerPayouts, undefined], queryFn: () => getSellerPayouts()})

/** Where the next page begins. A short page is the last one, and so is one that only repeats. */
export function nextPayouts(
  last: PayoutsOverview,
  pages: PayoutsOverview[],
  limit: number,
): number | undefined {
  const {payouts = []} = last
  if (payouts.length < limit) return undefined
  const known = new Set(pages.slice(0, -1).flatMap(page => (page.payouts ?? []).map(({id}) => id)))
  return payouts.some(({id}) => !known.has(id)) ? pages.length * limit : undefined
}

export const useSellerPayoutsInfiniteQuery = (limit = PAGE_SIZE) =>
  useInfiniteQuery({
    queryKey: [sellerPayouts, 'infinite', limit],
    queryFn: ({pageParam}) => getSellerPayouts({limit, offset: pageParam}),
    initialPageParam: 0,
    getNextPageParam: (last, pages) => nextPayouts(last, pages, limit),
    staleTime: 30_000,
  })

/** How much there was when the form was opened. */
interface Seen {
  seen?: number
}

/** One intent has one key until the backend has answered, also when the app ends meanwhile. */
const request = createKeyed(
  ({seen: _, ...asked}: PayoutRequest & Seen) => requestSellerPayout(asked),
  keepIntent('payout'),
  ({currency}) => currency,
)
const requestNow = createKeyed(
  ({seen: _, ...asked}: PayoutRequest & Seen) => requestInstantPayout(asked),
  keepIntent('instant payout'),
  ({currency}) => currency,
)

type Asked = Parameters<typeof request>[0]

const dateOf = ({requestedAt, date}: Payout) => requestedAt ?? date ?? ''

/** After a restart only the list tells of a payout whose answer was lost. */
const afterLook = (form: string, ask: typeof request) => async (asked: Asked) => {
  const {currency} = asked
  await checkEarlier(lostIntentOf(form, asked, currency), async () => {
    const {payouts = []} = await getSellerPayouts()
    return payouts.filter(payout => payout.currency === currency).map(dateOf)
  })
  return ask(asked)
}

/**
 * Over once the balance is without it: nobody is offered the same money again. Where the answer was lost, nothing is sent
 * a second time: the list tells whether the payout is there.
 */
function usePayoutMutation(form: string, ask: typeof request) {
  const queryClient = useQueryClient()
  const isNew = useNewSince(useSellerPayoutsQuery().data?.payouts)
  return useSureCreation(
    `asked ${form}`,
    useSettlingMutation(afterLook(form, ask), () => [sellerPayouts], {waits: true}),
    ask.looks(async ({amount, currency}, sentAt?: number) => {
      const {payouts = []} = await fetchSellerPayouts(queryClient)
      return payouts.find(
        one =>
          one.amount === amount &&
          one.currency === currency &&
          one.status !== 'failed' &&
          (sentAt === undefined ? isNew(one) : Date.parse(dateOf(one)) > sentAt - MINUTE),
      )
    }),
    null,
    [sellerPayouts],
  )
}

export const useRequestSellerPayoutMutation = () => usePayoutMutation('payout', request)

export const useInstantPayoutMutation = () => usePayoutMutation('instant payout', requestNow)

/** With its owner: what one account saved while another came never fills in the form of that one. */
const useMethodKey = () => [sellerPayouts, 'method', useSession().currentAccount?.did]

export const usePayoutMethodQuery = (enabled = true) =>
  useCommerceQuery(useMethodKey(), getPayoutMethod, {staleTime: 60_000, enabled})

export function useSetupPayoutMethodMutation() {
  const queryClient = useQueryClient()
  const methodKey = useMethodKey()
  return useCommerceMutation(
    async (method: PayoutMethod) => {
      const saved = await setupPayoutMethod(method)
      // The page that somebody goes back to says so at once, and is read anew after that.
      queryClient.setQueryData(methodKey, method)
      return saved
    },
    [sellerPayouts, storeProfile],
  )
}

/** How things stand after payouts that failed. */
export const usePayoutRecoveryQuery = (enabled = true) =>
  useCommerceQuery([sellerPayouts, 'recovery'], getPayoutRecovery, {staleTime: 60_000, enabled})
