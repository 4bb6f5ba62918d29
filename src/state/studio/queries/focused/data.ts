import {useLingui} from '@lingui/react'
import {isRecord} from '@/base/values'
import type {Wire} from '@/lib/api/mirvak/wire'
import type {Customer} from '@/lib/orders/api/customers'
import {useScheduledStreamsQuery} from '@/state/live/queries/schedule'
import {useSellerOrdersFlat} from '@/state/orders/queries/orders'
import {STALE} from '@/state/queries'
import {useSession} from '@/state/session'
import {useMyDiscountsQuery} from '@/state/shop/queries/discounts'
import {useOpenDisputes} from '@/state/studio/duties/disputes'
import {useLowStockProducts} from '@/state/studio/duties/low-stock'
import {usePendingReturns} from '@/state/studio/duties/returns'
import {useCommerceQuery} from '@/state/trade/queries/hooks'
import {useToLastPage} from '@/state/trade/queries/pages'
import * as audience from './dashboards/audience'
import * as live from './dashboards/live'
import * as shop from './dashboards/shop'
import {type Dashboard, figuresOf} from './figures'
import {type PipelineData, pipelineOf} from './pipeline'
import type {
  Battle,
  BroadcastChannel,
  CohostInvite,
  ConnectedDomain,
  PlannedPost,
  PostFigures,
  RunningBattle,
  StitchFigures,
} from './records'
import {type FocusedDashboardData, type FocusedListData, type FocusedResult, listOf} from './result'
import {safeApiGet} from './safe-api-get'

const {ONE: MINUTE} = STALE.MINUTES
const TWO_MINUTES = 2 * MINUTE
const QUARTER_MINUTE = STALE.SECONDS.FIFTEEN

interface Options {
  staleTime?: number
  refetchInterval?: number
}

/** What the backend keeps for one view alone. */
const useReply = <Reply extends object | null>(
  name: string,
  path: string,
  fallback: Reply,
  {staleTime = TWO_MINUTES, refetchInterval}: Options = {},
) =>
  useCommerceQuery(['focused', name], safeApiGet(`/api/v1/${path}`, fallback), {
    staleTime,
    refetchInterval,
    isOwn: true,
  })

interface Asked<Reply> {
  data: Reply | undefined
  isLoading: boolean
  error: unknown
  refetch: () => Promise<unknown>
}

const resultOf = <Reply, Data>(
  {data, isLoading, error, refetch}: Asked<Reply>,
  read: (reply: NonNullable<Reply>) => Data | undefined,
): FocusedResult<Data> => ({
  data: data ? read(data) : undefined,
  isLoading,
  error: error ?? undefined,
  refetch,
})

function useDashboard(
  name: string,
  path: string,
  read: Dashboard,
  options?: Options,
): FocusedResult<FocusedDashboardData> {
  const language = useLingui()
  const reply = useReply<Wire | null>(name, path, null, options)
  return resultOf(reply, data => read(figuresOf(data, language)))
}

function useList<Item>(
  name: string,
  path: string,
  field: string,
  options?: Options & {fallback?: Wire},
): FocusedResult<FocusedListData<Item>> {
  const fallback: Wire = options?.fallback ?? {[field]: []}
  return resultOf(useReply(name, path, fallback, options), reply => {
    const list = reply[field]
    return listOf(Array.isArray(list) ? (list.filter(isRecord) as Item[]) : [])
  })
}

interface Waiting<Item> {
  items: readonly Item[]
  isLoading: boolean
  /** Some of it is missing. */
  isError: boolean
  refetch: () => Promise<unknown>
}

const MISSING = new Error('Some of it could not be read')

const waitingOf = <Item>({items, isLoading, isError, refetch}: Waiting<Item>) => ({
  data: listOf(items),
  isLoading,
  error: isError ? MISSING : undefined,
  refetch,
})

// What waits for the seller is the same here as in the list of duties.

export const useLowStockData = () => waitingOf(useLowStockProducts({toEnd: true}))
export const useOpenDisputesData = () => waitingOf(useOpenDisputes())
export const usePendingReturnsData = () => waitingOf(usePendingReturns())

export function usePipelineData(): FocusedResult<PipelineData> {
  const language = useLingui()
  const query = useSellerOrdersFlat()
  useToLastPage(query)
  const {orders, hasNextPage, isLoading, error, refetch} = query
  return {
    data: pipelineOf(orders, language, !hasNextPage),
    isLoading,
    error: error ?? undefined,
    refetch,
  }
}

export const useDiscountPerfData = () => resultOf(useMyDiscountsQuery(false), listOf)

export const useScheduledStreamFocusedData = () =>
  resultOf(useScheduledStreamsQuery(useSession().currentAccount?.did), listOf)

export const useCustomerData = () =>
  useList<Customer>('customers', 'commerce/customers', 'customers', {
    fallback: {customers: [], segments: {}},
  })

export const useScheduledContentData = () =>
  useList<PlannedPost>('scheduled-content', 'creator/scheduled-posts', 'posts', {
    staleTime: MINUTE,
  })

export const useCohostData = () =>
  useList<CohostInvite>('cohost-invites', 'streaming/cohost/invites', 'invites', {
    staleTime: MINUTE,
  })

export const useContentPerfData = () =>
  useList<PostFigures>('content-perf', 'creator/content-performance', 'posts')

export const useBroadcastData = () =>
  useList<BroadcastChannel>('broadcast', 'broadcast/channels', 'channels', {staleTime: MINUTE})

export const useStitchData = () =>
  useList<StitchFigures>('stitches', 'creator/stitches', 'stitches')

export const useDomainData = () => useList<ConnectedDomain>('domain', 'store/domains', 'domains')

export const useCartAbandonmentData = () =>
  useDashboard('cart-abandonment', 'commerce/analytics/cart-abandonment', shop.cartAbandonment)
export const usePayoutData = () => useDashboard('payout', 'commerce/payouts/summary', shop.payout)
export const useStoreHealthData = () =>
  useDashboard('store-health', 'commerce/store-health', shop.storeHealth)
export const useLiveShoppingData = () =>
  useDashboard('live-shopping', 'commerce/live-shopping/recap', shop.liveShopping)
export const useAttributionData = () =>
  useDashboard('attribution', 'commerce/analytics/attribution', shop.attribution)
export const useAffiliatesData = () =>
  useDashboard('affiliates', 'commerce/affiliates/performance', shop.affiliates)
export const useSetupData = () =>
  useDashboard('setup', 'cockpit/setup-progress', shop.setup, {staleTime: MINUTE})

export const useStreamRecapData = () =>
  useDashboard('stream-recap', 'streaming/recap', live.streamRecap)
export const useGiftIncomeData = () =>
  useDashboard('gift-income', 'wallet/gift-income', live.giftIncome)
export const useSubscriptionsData = () =>
  useDashboard('subscriptions', 'streaming/subscriptions/stats', live.subscriptions)
export const useReplayData = () =>
  useDashboard('replay-perf', 'streaming/replay/performance', live.replays)
export const useWalletData = () =>
  useDashboard('wallet', 'wallet/balance', live.wallet, {staleTime: MINUTE})
export const useBattleResultData = () =>
  useDashboard('battle-result', 'streaming/battles/recent', live.battleResult)

export const useStoryRecapData = () =>
  useDashboard('story-recap', 'creator/story-recap', audience.storyRecap)
export const useSoundData = () =>
  useDashboard('sound-virality', 'creator/sounds/performance', audience.sounds)
export const useAlgorithmData = () =>
  useDashboard('algorithm-attribution', 'creator/algorithm-attribution', audience.algorithm)
export const useSocialRecapData = () =>
  useDashboard('social-recap', 'creator/social-recap', audience.socialRecap)
export const useProfileViewsData = () =>
  useDashboard('profile-views', 'creator/profile-views', audience.profileViews)
export const useMilestonesData = () =>
  useDashboard('milestones', 'creator/milestones', audience.milestones)

const same = <Reply>(reply: Reply) => reply

export const useBattleUpcomingData = () =>
  resultOf(
    useReply<Battle | null>('battle-upcoming', 'streaming/battles/upcoming', null, {
      staleTime: MINUTE,
    }),
    same,
  )

export const useBattleLiveData = () =>
  resultOf(
    useReply<RunningBattle | null>('battle-live', 'streaming/battles/live', null, {
      staleTime: QUARTER_MINUTE,
      refetchInterval: QUARTER_MINUTE,
    }),
    same,
  )
