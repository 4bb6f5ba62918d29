import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {MirvakApiClient} from '@/lib/api/mirvak/client'
import {getSellerPayouts} from '@/lib/money/api/payouts'
import {getAffiliateLinks, getAffiliateMarketplace} from '@/lib/shop/api/affiliates'
import {getInventoryLevels, getLowStockProducts} from '@/lib/shop/api/inventory'
import {getStorefrontAnalytics, getTopProducts} from '@/lib/studio/api/shop-analytics'
import {unsaidReason} from '../return-reasons'
import {getCustomers} from './customers'
import {getReturns} from './returns'
import {readZones} from './shipping'
import {getMySubscriptions} from './subscriptions'

const ROOT = 'https://backend.example'
let seen: string[]
let answers: Record<string, unknown>
vi.stubGlobal('fetch', async (url: string) => {
  const path = url.replace(`${ROOT}/api/v1/commerce`, '')
  seen.push(path)
  return Response.json({success: true, data: answers[path]})
})
afterAll(() => vi.unstubAllGlobals())

let api: MirvakApiClient
beforeEach(() => {
  seen = []
  answers = {}
  api = new MirvakApiClient(ROOT)
  api.setAuth('did:plc:me', 'token')
})

test.each<[string, () => Promise<unknown>]>([
  ['/payouts?limit=20', () => getSellerPayouts({limit: 20, offset: 0}, api)],
  [
    '/returns?role=seller&limit=20&offset=0',
    () => getReturns('seller', '', api, {limit: 20, offset: 0}),
  ],
  ['/analytics/top-products?', () => getTopProducts({}, api)],
  [
    '/analytics/top-products?sort=revenue&days=7',
    () => getTopProducts({days: 7, sort: 'revenue'}, api),
  ],
  ['/affiliate/links?', () => getAffiliateLinks({}, api)],
  ['/affiliate/marketplace?limit=50', () => getAffiliateMarketplace({limit: 50, offset: 0}, api)],
  ['/inventory/low-stock?threshold=0', () => getLowStockProducts(0, api)],
  ['/inventory/low-stock', () => getLowStockProducts(undefined, api)],
  ['/inventory/levels/at:1', () => getInventoryLevels('at:1', undefined, api)],
  ['/subscriptions/buyer', () => getMySubscriptions(undefined, api)],
  [
    '/customers?page=2&segment=at_risk',
    () => getCustomers({page: 2, search: '', segment: 'at_risk'}, api),
  ],
])('asks for %s', async (path, call) => {
  answers[path] = /marketplace|payouts|returns|customers/.test(path) ? {} : []
  await call()
  expect(seen).toEqual([path])
})

test('a reason is what the buyer wrote, and no name of a kind in their language', async () => {
  const back = {status: 'pending', reasonCategory: 'changed_mind'}
  const reasons = [unsaidReason('changed_mind'), 'Too big']
  const returns = reasons.map((reason, i) => ({...back, id: `${i}`, orderId: `${i}`, reason}))
  answers['/returns?role=seller'] = {returns}
  const {returns: read = []} = await getReturns('seller', '', api)
  expect(read.map(({reason}) => reason)).toEqual([undefined, 'Too big'])
})

test('a shop’s figures come from two reports', async () => {
  const steps = [{count: 200}, {count: 90}, {}, {count: 8}, {count: 3}]
  answers['/analytics/funnel?days=7'] = {funnel: steps}
  answers['/analytics/revenue?days=7'] = {totals: {total: 12.345, orders: 3}}
  expect(await getStorefrontAnalytics(7, api)).toMatchObject({
    period: '7d',
    funnel: {pageViews: 200, addToCart: 0, purchases: 3, overallConversion: '1.50'},
    revenue: {total: 1235, orders: 3},
  })
  answers['/analytics/funnel?days=30'] = {}
  answers['/analytics/revenue?days=30'] = {period: 'month'}
  expect(await getStorefrontAnalytics(undefined, api)).toMatchObject({
    period: 'month',
    funnel: {pageViews: 0, overallConversion: '0.00'},
    revenue: {total: 0, orders: 0},
  })
})

test('shipping zones are read in both spellings', () => {
  const price = {rateAmount: 30, currency: 'MAD', freeThreshold: 500}
  const rate = {rateName: 'Post', rateType: 'free_above', ...price, estimatedDaysMin: 2}
  const zone = {id: 'z', zoneName: 'Home', isRestOfWorld: false, isActive: true, countries: ['MA']}
  const older = {
    id: 'z',
    zone_name: 'Home',
    is_rest_of_world: false,
    is_active: true,
    countries: ['MA'],
    rates: [
      {
        rate_name: 'Post',
        rate_type: 'free_above',
        rate_amount: 30,
        currency: 'MAD',
        free_threshold: 500,
        estimated_days_min: 2,
      },
    ],
  }
  expect(readZones([older])).toEqual(readZones([{...zone, rates: [rate]}]))
  expect(readZones([older])).toEqual([{...zone, rates: [rate]}])
  expect(readZones(undefined)).toEqual([])
})
