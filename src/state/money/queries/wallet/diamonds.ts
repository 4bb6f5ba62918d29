import {
  type InfiniteData,
  type QueryKey,
  useInfiniteQuery,
  useMutation,
  useQueryClient,
} from '@tanstack/react-query'
import {useState} from 'react'
import {MINUTE} from '@/base/time'
import {unwrap} from '@/lib/api/mirvak/client'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  cancelPayoutRequest,
  getPayoutBalance,
  getPayoutHistory,
  getPayoutSettings,
  type PaymentDetails,
  type PayoutMethodSettings,
  type PayoutRequest,
  requestPayout,
  savePayoutSettings,
} from '@/lib/money/api/diamond-payouts'
import {settleWithin} from '@/platform/settle'
import {keepIntent, lostIntentOf} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {refresh, useCommerceQuery} from '@/state/trade/queries/hooks'
import {LOOKS_FOR_MS, useNewSince, useSureCreation} from '@/state/trade/queries/sure'
import {checkEarlier} from '../earlier'
import {WALLET_RQKEY} from './wallet'

const BALANCE = ['payouts', 'balance']
const SETTINGS = ['payouts', 'settings']
const HISTORY = ['payouts', 'history']
const own = {staleTime: STALE.MINUTES.ONE, isOwn: true}
const PAGE_SIZE = 20

export const usePayoutBalanceQuery = () =>
  useCommerceQuery(BALANCE, async () => unwrap(await getPayoutBalance()), own)

export const usePayoutSettingsQuery = () =>
  useCommerceQuery(SETTINGS, async () => unwrap(await getPayoutSettings()), own)

/** All requests that were loaded, as one list; `fetchNextPage` loads earlier ones. */
export function usePayoutHistoryQuery() {
  const {hasSession} = useSession()
  return useInfiniteQuery({
    queryKey: HISTORY,
    queryFn: async ({pageParam}) => unwrap(await getPayoutHistory(PAGE_SIZE, pageParam)).payouts,
    initialPageParam: 0,
    getNextPageParam: (last, pages) =>
      last.length < PAGE_SIZE ? undefined : pages.length * PAGE_SIZE,
    // A request that was made meanwhile moves the others on by one.
    select: ({pages}) => ({
      payouts: [...new Map(pages.flat().map(request => [request.id, request])).values()],
    }),
    staleTime: STALE.MINUTES.ONE,
    enabled: hasSession,
  })
}

function useChange<Variables>(
  change: (variables: Variables) => Promise<unknown>,
  keys: QueryKey[],
) {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: change,
    // Also when it failed: the answer may be lost, and the thing done.
    onSettled: () => void refresh(queryClient, keys),
  })
}

const MONEY = [BALANCE, HISTORY, WALLET_RQKEY]

interface Asked {
  diamondsAmount: number
  paymentMethod: string
  paymentDetails: PaymentDetails
  requestKey?: string
}

/** One intent has one key until the backend has answered, also when the app ends meanwhile. */
const ask = createKeyed(
  async ({diamondsAmount, paymentMethod, paymentDetails, requestKey}: Asked) =>
    unwrap(await requestPayout(diamondsAmount, paymentMethod, paymentDetails, requestKey)),
  keepIntent('diamonds'),
)

export function useRequestPayoutMutation() {
  const queryClient = useQueryClient()
  const [made, setMade] = useState(0)
  const isNew = useNewSince(usePayoutHistoryQuery().data?.payouts, made)
  const change = useChange(async (asked: Omit<Asked, 'requestKey'>) => {
    await checkEarlier(lostIntentOf('diamonds', asked), async () =>
      unwrap(await getPayoutHistory()).payouts.map(({createdAt}) => createdAt),
    )
    return ask(asked)
  }, MONEY)
  const {isPending, mutateAsync} = useSureCreation(
    'asked diamonds',
    change,
    ask.looks(async ({diamondsAmount}, sentAt?: number) =>
      unwrap(await getPayoutHistory()).payouts.find(
        one =>
          one.diamondsAmount === diamondsAmount &&
          (sentAt === undefined ? isNew(one) : Date.parse(one.createdAt) > sentAt - MINUTE),
      ),
    ),
    null,
    MONEY,
  )
  return {
    isPending,
    /** Over once the list has it: as many diamonds after that are another request. */
    async mutateAsync(asked: Omit<Asked, 'requestKey'>) {
      await mutateAsync(asked)
      await settleWithin(LOOKS_FOR_MS, refresh(queryClient, [HISTORY]), undefined)
      setMade(count => count + 1)
    },
  }
}

/** The note of a rejected request that its owner took back. */
export const CANCELLED_BY_USER = 'Cancelled by user'

const isCancelled = ({status, adminNotes}: PayoutRequest) =>
  status === 'rejected' && adminNotes === CANCELLED_BY_USER

/** Once it is cancelled, a second try is refused: the list tells whether the first one did it. */
async function cancel(id: string) {
  try {
    unwrap(await cancelPayoutRequest(id))
  } catch (error) {
    const list = await getPayoutHistory().then(
      reply => unwrap(reply),
      () => undefined,
    )
    const request = list?.payouts.find(one => one.id === id)
    if (!request || !isCancelled(request)) throw error
  }
}

export function useCancelPayoutMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: cancel,
    onSuccess(_, id) {
      // The list says so at once: a pending request invites to cancel it again.
      queryClient.setQueryData<InfiniteData<PayoutRequest[]>>(
        HISTORY,
        list =>
          list && {
            ...list,
            pages: list.pages.map(page =>
              page.map(request =>
                request.id === id
                  ? {...request, status: 'rejected', adminNotes: CANCELLED_BY_USER}
                  : request,
              ),
            ),
          },
      )
    },
    onSettled: () => void refresh(queryClient, MONEY),
  })
}

export const useSavePayoutSettingsMutation = () =>
  useChange(
    async ({paymentMethod, paymentDetails}: PayoutMethodSettings) =>
      unwrap(await savePayoutSettings(paymentMethod, paymentDetails)),
    [SETTINGS],
  )
