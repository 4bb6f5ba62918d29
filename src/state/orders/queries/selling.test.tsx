import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {cardMoneyOf} = await import('@/lib/money/card-money')
const addresses = await import('./addresses')
const affiliates = await import('@/state/shop/queries/affiliates')
const analytics = await import('@/state/studio/queries/shop-analytics')
const collections = await import('@/state/shop/queries/collections')
const customers = await import('./customers')
const disputes = await import('./disputes')
const drafts = await import('./draft-orders')
const inventory = await import('@/state/shop/queries/inventory')
const labels = await import('@/state/shop/queries/labels')
const live = await import('@/state/live/queries/live-shopping')
const moves = await import('./sales/move-order')
const orders = await import('./orders')
const payments = await import('@/state/money/queries/payments')
const payouts = await import('@/state/money/queries/payouts')
const products = await import('@/state/shop/queries/products')
const returns = await import('./returns')
const shipping = await import('./shipping')
const subscriptions = await import('./subscriptions')
const {useSoldToday} = await import('@/state/orders/useSoldToday')

const {amina, lea} = sandbox.accounts

afterEach(closeApp)
afterAll(() => sandbox.close())

const useLists = () => ({
  addresses: addresses.useSavedAddressesQuery(),
  links: affiliates.useAffiliateLinksQuery(),
  earnings: affiliates.useAffiliateEarningsQuery(),
  affiliates: affiliates.useSellerAffiliatesQuery(),
  promotable: affiliates.useAffiliateMarketplaceQuery(),
  applications: affiliates.useAffiliateApplicationsQuery(''),
  funnel: analytics.useAnalyticsFunnelQuery(),
  top: analytics.useTopProductsQuery(),
  storefront: analytics.useStorefrontAnalyticsQuery(),
  attribution: analytics.useAttributionOverviewQuery(),
  health: analytics.useSellerHealthScoreQuery(),
  collections: collections.useSellerCollectionsQuery(amina.did),
  customers: customers.useCustomersQuery(),
  segments: customers.useCustomerSegmentSummaryQuery(),
  drafts: drafts.useDraftOrdersQuery(),
  locations: inventory.useInventoryLocationsQuery(),
  dashboard: inventory.useInventoryDashboardQuery(),
  adjustments: inventory.useInventoryAdjustmentsQuery(),
  low: inventory.useLowStockProductsQuery(),
  suggested: labels.useLabelSuggestionsQuery('c'),
  email: payments.useEmailVerificationQuery(),
  cards: payments.useSavedPaymentMethodsQuery(),
  kyc: payments.useKycStatusQuery(),
  paymentLinks: payments.useSellerPaymentLinksQuery(),
  payouts: payouts.useSellerPayoutsQuery(),
  history: payouts.useSellerPayoutsInfiniteQuery(),
  method: payouts.usePayoutMethodQuery(),
  recovery: payouts.usePayoutRecoveryQuery(),
  returns: returns.useReturnsQuery(),
  zones: shipping.useShippingZonesQuery(),
  mine: subscriptions.useMySubscriptionsQuery(),
})

test('everything that a seller can look up has an answer', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return useLists()
  })
  const now = await app.find(now => Object.values(now).every(({isPending}) => !isPending) && now)
  const failed = Object.entries(now).flatMap(([name, {error}]) =>
    error ? `${name}: ${error.message}` : [],
  )
  expect(failed).toEqual([])
})

test('on a slow line an order’s page does not offer once more what was just done', async () => {
  const app = await openApp(amina, () => {
    useBackend()
    return {order: orders.useOrderQuery('sale-7').data, move: moves.useMoveOrderMutation()}
  })
  const order = await app.find(({order}) => order?.status === 'paid' && order)
  const reading = sandbox.faults.hold('*/orders/sale-7', {method: 'GET'})
  await app.now.move.mutateAsync({order, status: 'confirmed'})
  await reading.arrived
  await app.find(({order}) => order?.status === 'confirmed' && order.confirmedAt)
  reading.letGo()
})

test('a day that fills several pages of orders is summed up whole', async () => {
  const [one] = sandbox.orders.filter(({sellerDid}) => sellerDid === amina.did)
  const sold = {...one!, status: 'confirmed' as const, total: 10, currency: 'TND'}
  const createdAt = new Date().toISOString()
  const day = Array.from({length: 45}, (_, at) => ({...sold, id: `today-${at}`, createdAt}))
  sandbox.orders.unshift(...day)
  const app = await openApp(amina, () => {
    useBackend()
    return useSoldToday(new Date()).data
  })
  await app.find(sums => sums?.some(({amount, currency}) => currency === 'TND' && amount === 450))
  sandbox.orders.splice(0, day.length)
})

test('of all addresses one is the default, whatever is added, changed and deleted', async () => {
  const app = await openApp(lea, () => {
    useBackend()
    return {
      list: addresses.useSavedAddressesQuery().data,
      add: addresses.useCreateAddressMutation().mutateAsync,
      change: addresses.useUpdateAddressMutation().mutateAsync,
      remove: addresses.useDeleteAddressMutation().mutateAsync,
    }
  })
  await app.find(({list}) => list?.length === 0)
  const place = {name: 'Léa', line1: 'Rue 1', city: 'Lyon', country: 'FR', phone: '0612345678'}
  const home = await app.now.add({...place, line2: 'Left', isDefault: true})
  const work = await app.now.add({...place, line1: 'Rue 2', isDefault: false})
  const chosen = (id: string) =>
    app.find(({list}) => list?.filter(one => one.isDefault).every(one => one.id === id) && list)
  await app.find(({list}) => list?.length === 2)
  await chosen(home.id)
  await app.now.change({id: work.id, isDefault: true})
  await chosen(work.id)
  await app.now.change({id: home.id, line2: ''})
  await app.find(({list}) => list?.every(({line2}) => !line2))
  await app.now.remove(work.id)
  expect(await chosen(home.id)).toHaveLength(1)
})

test('an address whose answer was lost is saved once', async () => {
  const app = await openApp(lea, () => {
    useBackend()
    return {
      list: addresses.useSavedAddressesQuery().data,
      add: addresses.useSureCreateAddressMutation().mutateAsync,
    }
  })
  const before = await app.find(({list}) => list)
  const farm = {name: 'Léa', line1: 'Le Pré', city: 'Lyon', country: 'FR', phone: '0612345678'}
  sandbox.faults.next('*/commerce/addresses', {lose: true, method: 'POST'})
  sandbox.faults.next('*/commerce/addresses', {drop: true, method: 'GET'})
  await expect(app.now.add({...farm, isDefault: true})).rejects.toMatchObject({status: 0})
  await app.find(({list}) => list?.some(({line1}) => line1 === farm.line1))
  // By now it is not the first one any more.
  const {id} = await app.now.add({...farm, isDefault: false})
  const after = await app.find(({list}) => list?.some(one => one.id === id) && list)
  expect(after).toHaveLength(before.length + 1)
})

test('payouts end with a short page, and with one that only repeats', () => {
  const page = (from: number, count: number) => ({
    payouts: Array.from({length: count}, (_, at) => ({id: String(from + at)}) as never),
  })
  const next = (...pages: ReturnType<typeof page>[]) =>
    payouts.nextPayouts(pages.at(-1)!, pages, 20)
  const first = page(0, 20)
  const second = page(20, 20)
  const last = page(40, 7)
  expect([next(first), next(first, second), next(first, second, last)]).toEqual([20, 40, undefined])
  expect([next(first, first), next(first, page(0, 0)), payouts.nextPayouts({}, [{}], 20)]).toEqual(
    Array(3).fill(undefined),
  )
})

test.each([true, false])(
  'a payout whose answer is lost is made once, and the next one, too: keys ignored %s',
  async ignoresKeys => {
    sandbox.faults.ignoresKeys = ignoresKeys
    const app = await openApp(amina, () => {
      useBackend()
      const lines = cardMoneyOf(payouts.useSellerPayoutsQuery().data)
      return {
        available: lines?.find(({currency}) => currency === 'MAD')?.available,
        ask: payouts.useRequestSellerPayoutMutation().mutateAsync,
      }
    })
    const first = await app.find(({available}) => available)
    const five = {amount: 5, currency: 'MAD', seen: first}
    sandbox.faults.next('*/payouts/request', {drop: true})
    await expect(app.now.ask(five)).rejects.toThrow()
    sandbox.faults.next('*/payouts/request', {lose: true})
    await app.now.ask(five)
    // Nobody has to reload the page to see that it went through.
    await app.find(({available}) => available === first - 5)
    await app.now.ask(five)
    await app.find(({available}) => available === first - 10)
    sandbox.faults.clear()
  },
)

/** What is in the cache, by its key; each change is to reach these and leave the others alone. */
const KEYS = [
  'commerce-live-shopping A',
  'commerce-live-shopping B',
  'commerce-live-purchase-events A',
  'commerce-inventory-levels P v1',
  'commerce-inventory-levels Q',
  'commerce-inventory-adjustments',
  'commerce-low-stock 5',
  'commerce-returns seller',
  'commerce-return-detail A',
  'commerce-return-detail B',
  'commerce-order A',
  'commerce-order B',
  'commerce-shipping-label A',
  'commerce-seller-orders',
  'commerce-sales-summary',
  'commerce-money',
  'commerce-my-subscriptions',
  'commerce-seller-subscriptions',
  'commerce-seller-payouts method',
  'commerce-seller-payouts infinite 20',
  'commerce-store-profile did',
]

/** What tells of goods, and how many are left. */
const GOODS = [
  'commerce-inventory-levels P v1',
  'commerce-inventory-levels Q',
  'commerce-low-stock 5',
  'commerce-store-profile did',
]
const PAYOUTS = ['commerce-seller-payouts method', 'commerce-seller-payouts infinite 20']
const SALES = [
  'commerce-seller-orders',
  'commerce-sales-summary',
  'commerce-money',
  ...PAYOUTS,
  ...GOODS,
]

/** Whatever was asked for has been done. */
const made = {id: '1', orderId: 'A', status: 'done', url: 'https://a.example/1'}

type Change = () => {mutateAsync: (variables: never) => Promise<unknown>}

test.each<[string, Change, unknown, string[]]>([
  [
    'a flash sale',
    live.useStartFlashSaleMutation,
    {streamId: 'A', pinId: '1', flashPrice: 5, durationMinutes: 5},
    ['commerce-live-shopping A'],
  ],
  [
    'a purchase in a stream',
    live.useRecordLivePurchaseEventMutation,
    {streamId: 'A', productId: 'P'},
    ['commerce-live-shopping A', 'commerce-live-purchase-events A'],
  ],
  [
    'counted stock',
    inventory.useAdjustInventoryMutation,
    {productId: 'P', locationId: '1', quantityDelta: 1},
    ['commerce-inventory-adjustments', ...GOODS],
  ],
  [
    'moved stock',
    inventory.useTransferInventoryMutation,
    {productId: 'P', fromLocationId: '1', toLocationId: '2', quantity: 1},
    ['commerce-inventory-levels P v1', 'commerce-inventory-adjustments'],
  ],
  ['variants that are taken away', products.useDeleteVariantsMutation, 'P', GOODS],
  [
    'a refund that names its order',
    returns.useRefundReturnMutation,
    {id: 'A', orderId: 'B'},
    ['commerce-returns seller', 'commerce-return-detail A', 'commerce-order B', ...SALES],
  ],
  [
    'a refund that does not',
    returns.useRefundReturnMutation,
    {id: 'A'},
    ['commerce-returns seller', 'commerce-return-detail A', ...SALES],
  ],
  [
    'a dispute that is settled',
    disputes.useResolveDisputeMutation,
    {disputeId: '1', outcome: 'refunded'},
    ['commerce-returns seller', 'commerce-order A', ...SALES],
  ],
  [
    'a draft that is an order now',
    drafts.useCompleteDraftOrderMutation,
    'A',
    ['commerce-order A', 'commerce-order B', ...SALES],
  ],
  [
    'a shipping label',
    shipping.useGenerateShippingLabelMutation,
    'A',
    ['commerce-order A', 'commerce-shipping-label A'],
  ],
  [
    'a cancelled subscription',
    subscriptions.useCancelSubscriptionMutation,
    'A',
    ['commerce-my-subscriptions', 'commerce-seller-subscriptions'],
  ],
  ['a paused one', subscriptions.usePauseSubscriptionMutation, 'A', ['commerce-my-subscriptions']],
  [
    'another way to be paid',
    payouts.useSetupPayoutMethodMutation,
    {methodPreference: 'cash'},
    [...PAYOUTS, 'commerce-store-profile did'],
  ],
  [
    'a note on an order',
    orders.useAddOrderNoteMutation,
    {orderId: 'B', text: 'Call first'},
    ['commerce-order B'],
  ],
])(
  '%s is asked for again where it shows, and nowhere when it was refused',
  async (_, useChange, variables, reached) => {
    const app = await openApp(amina, () => {
      useBackend()
      return useChange()
    })
    for (const key of KEYS) queryClient.setQueryData(key.split(' '), {})
    const stale = () => KEYS.filter(key => queryClient.getQueryState(key.split(' '))?.isInvalidated)
    const change = () => app.now.mutateAsync(variables as never)
    sandbox.faults.next('*/commerce/*', {status: 400, body: {success: false}})
    await expect(change()).rejects.toThrow()
    expect(stale()).toEqual([])
    sandbox.faults.next('*/commerce/*', {status: 200, body: {success: true, data: made}})
    await change()
    expect(stale().sort()).toEqual(reached.toSorted())
  },
)

test('an export of the customers ends with the same page, and with its own', async () => {
  await openApp(amina, useBackend)
  const page = {customers: Array.from({length: 50}, (_, at) => ({id: `customer-${at}`}))}
  const before = sandbox.requests.length
  sandbox.faults.next('*/commerce/customers', {times: 99, body: {success: true, data: page}})
  expect(await customers.allCustomers({}, () => true)).toHaveLength(50)
  let isHere = true
  const left = customers.allCustomers({}, () => isHere)
  isHere = false
  await left
  const asked = sandbox.requests
    .slice(before)
    .filter(({path}) => path.endsWith('/commerce/customers'))
  expect(asked).toHaveLength(3)
})
