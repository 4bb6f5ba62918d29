import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

// More than a page of orders.
const sandbox = await startSandbox({port: 0, orders: 25})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {getSellerOrders} = await import('@/lib/orders/api/orders')
const data = await import('./data')

const {amina, zineb} = sandbox.accounts

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

/** Each view that has a path of its own, by the word that its answer is kept under. */
const OWN: Record<string, [path: string, useData: () => {data?: unknown}]> = {
  'scheduled-content': ['creator/scheduled-posts', data.useScheduledContentData],
  'cohost-invites': ['streaming/cohost/invites', data.useCohostData],
  'content-perf': ['creator/content-performance', data.useContentPerfData],
  customers: ['commerce/customers', data.useCustomerData],
  'cart-abandonment': ['commerce/analytics/cart-abandonment', data.useCartAbandonmentData],
  payout: ['commerce/payouts/summary', data.usePayoutData],
  'store-health': ['commerce/store-health', data.useStoreHealthData],
  'live-shopping': ['commerce/live-shopping/recap', data.useLiveShoppingData],
  attribution: ['commerce/analytics/attribution', data.useAttributionData],
  affiliates: ['commerce/affiliates/performance', data.useAffiliatesData],
  'stream-recap': ['streaming/recap', data.useStreamRecapData],
  'gift-income': ['wallet/gift-income', data.useGiftIncomeData],
  subscriptions: ['streaming/subscriptions/stats', data.useSubscriptionsData],
  'replay-perf': ['streaming/replay/performance', data.useReplayData],
  'story-recap': ['creator/story-recap', data.useStoryRecapData],
  'sound-virality': ['creator/sounds/performance', data.useSoundData],
  'algorithm-attribution': ['creator/algorithm-attribution', data.useAlgorithmData],
  broadcast: ['broadcast/channels', data.useBroadcastData],
  stitches: ['creator/stitches', data.useStitchData],
  'social-recap': ['creator/social-recap', data.useSocialRecapData],
  'profile-views': ['creator/profile-views', data.useProfileViewsData],
  milestones: ['creator/milestones', data.useMilestonesData],
  wallet: ['wallet/balance', data.useWalletData],
  domain: ['store/domains', data.useDomainData],
  'battle-result': ['streaming/battles/recent', data.useBattleResultData],
  'battle-upcoming': ['streaming/battles/upcoming', data.useBattleUpcomingData],
  'battle-live': ['streaming/battles/live', data.useBattleLiveData],
  setup: ['cockpit/setup-progress', data.useSetupData],
}

function useAll() {
  useBackend()
  const all = Object.entries(OWN).map(([name, [, read]]) => [name, read()] as const)
  return Object.fromEntries(all) as Record<string, ReturnType<typeof data.useWalletData>>
}
type All = ReturnType<typeof useAll>
const isThere = (all: All) => Object.values(all).every(({isLoading}) => !isLoading)
const namesOf = (all: All, isMeant: (one: All[string]) => unknown) =>
  Object.keys(all).filter(name => isMeant(all[name]))

test('every view reads its own path, once, and keeps the answer under its own name', async () => {
  sandbox.requests.length = 0
  const app = await openApp(amina, useAll)
  const all = await app.find(now => isThere(now) && now)
  expect(namesOf(all, ({error}) => error)).toEqual([])
  // Nobody is in a battle, asks her to a live, pays her monthly, or has used a part of her videos.
  expect(namesOf(all, one => !one.data)).toEqual([
    'cohost-invites',
    'subscriptions',
    'stitches',
    'battle-result',
    'battle-upcoming',
    'battle-live',
  ])
  for (const [name, [path]] of Object.entries(OWN)) {
    const asked = sandbox.requests.filter(one => one.path === `/api/v1/${path}`)
    expect(asked, path).toHaveLength(1)
    expect(asked[0].query ?? {}, path).toEqual({})
    expect(queryClient.getQueryState(['focused', name])?.status, name).toBe('success')
  }
})

const withoutAnswer = (status: number) => {
  for (const [path] of Object.values(OWN))
    sandbox.faults.next(`/api/v1/${path}`, {status, method: 'GET'})
}

test('what the backend does not have is nothing to show, and what fails is a failure', async () => {
  withoutAnswer(404)
  const app = await openApp(amina, useAll)
  const none = await app.find(now => isThere(now) && now)
  expect(namesOf(none, ({data, error}) => data || error)).toEqual([])
  closeApp()

  withoutAnswer(500)
  const other = await openApp(amina, useAll)
  const failed = await other.find(now => isThere(now) && now)
  expect(namesOf(failed, ({data, error}) => data || !error)).toEqual([])
  await failed.wallet.refetch()
  await other.find(({wallet}) => wallet.data && !wallet.error)
})

test.each<[string, unknown]>([
  ['a text', 'soon'],
  ['a record', {id: 'd1'}],
  ['nothing', null],
  ['no entries', [null, 'clay.example']],
])('a list that is %s has nothing to show', async (_, domains) => {
  const body = {success: true, data: {domains}}
  sandbox.faults.next('/api/v1/store/domains', {status: 200, body})
  const app = await openApp(amina, () => {
    useBackend()
    return data.useDomainData()
  })
  const {data: shown, error} = await app.find(now => !now.isLoading && now)
  expect([shown, error]).toEqual([undefined, undefined])
})

test('a refusal inside of a good reply is a failure, too', async () => {
  const body = {success: false, error: {message: 'Not today'}}
  sandbox.faults.next('/api/v1/wallet/balance', {status: 200, body})
  const app = await openApp(amina, () => {
    useBackend()
    return data.useWalletData()
  })
  await app.find(({error}) => error)
})

const useShop = () => {
  useBackend()
  return {
    low: data.useLowStockData(),
    disputes: data.useOpenDisputesData(),
    returns: data.usePendingReturnsData(),
    discounts: data.useDiscountPerfData(),
    pipeline: data.usePipelineData(),
    planned: data.useScheduledStreamFocusedData(),
  }
}

test('the shop’s own lists are read to their ends', async () => {
  const app = await openApp(amina, useShop)
  const {value} = await app.find(({pipeline, low}) => {
    const {hero} = pipeline.data ?? {}
    return low.data?.count === 4 && hero && !hero.value.endsWith('+') && hero
  })
  const {pipeline, disputes, returns, discounts, planned} = app.now
  const {orders} = await getSellerOrders({limit: 100})
  expect(orders.length).toBeGreaterThan(40)
  expect(value).toBe(String(orders.length))
  const counts = pipeline.data?.metrics.map(({value}) => Number(value)) ?? []
  expect(counts.reduce((sum, count) => sum + count)).toBe(orders.length)
  expect([disputes, returns].map(({data}) => data?.count)).toEqual([2, 2])
  expect(discounts.data?.count).toBeGreaterThan(0)
  expect(planned.data).toBeUndefined()
})

test('who has no shop sees nothing, and no failure', async () => {
  const app = await openApp(zineb, useShop)
  const now = await app.find(all => Object.values(all).every(one => !one.isLoading) && all)
  expect(Object.values(now).flatMap(({data, error}) => data ?? error ?? [])).toEqual([])
})

test('a battle that runs is asked for every 15 seconds, for as long as it is shown', async () => {
  vi.useFakeTimers({shouldAdvanceTime: true})
  try {
    const asked = () =>
      sandbox.requests.filter(({path}) => path.endsWith('/streaming/battles/live')).length
    const app = await openApp(amina, () => {
      useBackend()
      return data.useBattleLiveData()
    })
    await app.find(({isLoading}) => !isLoading && asked())
    const before = asked()
    await vi.advanceTimersByTimeAsync(15_000)
    await vi.waitFor(() => expect(asked()).toBe(before + 1))
    closeApp()
    await vi.advanceTimersByTimeAsync(60_000)
    expect(asked()).toBe(before + 1)
  } finally {
    vi.useRealTimers()
  }
})
