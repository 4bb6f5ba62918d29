import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const sales = await import('./sales')
const audience = await import('./audience')

const {amina} = sandbox.accounts

afterEach(closeApp)
afterAll(() => sandbox.close())

const useReports = () => ({
  revenue: sales.useRevenueAnalyticsQuery(30),
  compare: sales.useRevenueCompareQuery(),
  channels: sales.useSalesByChannelQuery(),
  repeat: sales.useRepeatCustomersQuery(),
  funnel: sales.useConversionFunnelQuery(),
  products: sales.useTopProductsQuery(),
  services: sales.useTopServicesQuery(),
  deep: sales.useProductDeepDiveQuery(),
  segments: sales.useSegmentsQuery(),
  searches: sales.useSearchAnalyticsQuery(),
  cohorts: sales.useCohortsQuery(),
  overview: audience.useAnalyticsOverviewQuery('30d'),
  insights: audience.useAudienceInsightsQuery('30d'),
})

test('every report has something to tell of a shop with orders', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return useReports()
  })
  const now = await app.find(now => Object.values(now).every(({isPending}) => !isPending) && now)
  expect(Object.entries(now).filter(([, {error}]) => error)).toEqual([])
  expect(now.products.data?.[0]).toMatchObject({
    id: expect.any(String),
    sales: expect.any(Number),
    revenue: expect.any(Number),
  })
  const lists = [
    now.revenue.data?.daily,
    now.channels.data?.channels,
    now.funnel.data?.funnel,
    now.services.data?.services,
    now.deep.data?.products,
    now.segments.data?.segments,
    now.searches.data?.searches,
    now.cohorts.data?.cohorts,
    now.insights.data?.growth,
    now.insights.data?.countries,
    now.insights.data?.languages,
    now.insights.data?.hours,
  ]
  expect(lists.map(list => Boolean(list?.length))).toEqual(lists.map(() => true))
})

test('a default that is left out asks for the same', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return [
      sales.useRevenueCompareQuery(),
      sales.useRevenueCompareQuery(30),
      sales.useTopServicesQuery(),
      sales.useTopServicesQuery(30, 5, 'bookings'),
    ]
  })
  await app.find(now => now.every(({isSuccess}) => isSuccess))
  const keys = queryClient.getQueryCache().findAll({
    predicate: ({queryKey: [root]}) => String(root).startsWith('analytics-'),
  })
  expect(keys).toHaveLength(2)
})

test('the figures before stay until those of another period are there', async () => {
  let days = 30
  const app = await openApp(amina, () => {
    useBackend()
    return sales.useRevenueAnalyticsQuery(days)
  })
  const before = await app.find(now => now.data?.totals)
  const held = sandbox.faults.hold('*/analytics/revenue')
  days = 7
  app.redraw()
  const waiting = await app.find(now => now.isPlaceholderData && now.data)
  expect(waiting.totals).toEqual(before)
  held.letGo()
  const after = await app.find(now => !now.isPlaceholderData && now.data)
  expect(after.daily).toHaveLength(7)
})

test('nobody asks who is in the shop while the page is behind others', async () => {
  let isInFront = false
  const app = await openApp(amina, () => {
    useBackend()
    return {live: sales.useLiveVisitorsQuery(isInFront, 30), done: sales.useRevenueCompareQuery()}
  })
  const asked = () => sandbox.requests.filter(({path}) => path.endsWith('visitors-live')).length
  await app.find(({done}) => done.isSuccess)
  expect(asked()).toBe(0)
  isInFront = true
  sandbox.visitors.areComing = true
  app.redraw()
  await app.find(({live}) => (live.data?.count ?? 0) > 6)
  expect(asked()).toBeGreaterThan(2)
})
