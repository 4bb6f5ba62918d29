import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useSession} = await import('@/state/session')
const {getBasketSummary} = await import('@/lib/orders/api/basket')
const {BROWSE} = await import('@/lib/shop/api/products')
const basket = await import('./basket')
const disputes = await import('./disputes')
const orders = await import('./orders')
const products = await import('@/state/shop/queries/products')
const {useProductByPostUri} = await import('@/state/shop/queries/product-by-post')
const {useStoreProfileQuery} = await import('@/state/shop/queries/store')
const {useStallsQuery} = await import('@/state/shop/queries/stalls')

const {amina, karim, lea} = sandbox.accounts
const ROOT = '/api/v1/commerce'

/** The paths that were asked for, in their order. */
const asked = (path: string) =>
  sandbox.requests.filter(request => request.path.startsWith(ROOT + path))

beforeEach(() => {
  sandbox.requests.length = 0
})
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

function useWindowShopping() {
  useBackend()
  const all = products.useProductSearchQuery(BROWSE)
  const [first] = all.data?.pages[0]?.products ?? []
  return {
    all,
    short: products.useProductSearchQuery('a'),
    product: products.useProductQuery(first?.id ?? ''),
    store: useStoreProfileQuery(first?.sellerDid ?? ''),
    shelf: products.useSellerProductsQuery(first?.sellerDid ?? ''),
    stalls: useStallsQuery(' '),
    sales: orders.useSellerOrdersQuery('paid'),
  }
}

test('guests look around at once; nothing is asked for that is only for members', async () => {
  const start = Date.now()
  const app = await openApp(undefined, useWindowShopping)
  const shown = await app.find(now => now.shelf.data && now.store.data && now.stalls.data && now)
  expect(Date.now() - start).toBeLessThan(5000)
  expect(shown.product.data?.images).toBeInstanceOf(Array)
  expect(shown.store.data?.storeName).toBeTruthy()
  expect(asked('/orders')).toEqual([])
  expect(asked('/products/search')).toHaveLength(1)

  const {all} = shown
  expect(all.data?.pages[0]?.products).toHaveLength(20)
  await all.fetchNextPage()
  const pages = await app.find(now => now.all.data?.pages.length === 2 && now.all.data.pages)
  const ids = pages.flatMap(page => page.products.map(({id}) => id))
  expect(new Set(ids).size).toBe(40)
})

function useShopping() {
  useBackend()
  return {
    lines: basket.useBasketQuery().data?.items,
    summary: basket.useBasketSummaryQuery().data,
    add: basket.useAddToBasketMutation().mutateAsync,
    change: basket.useUpdateBasketQuantityMutation().mutateAsync,
    remove: basket.useRemoveFromBasketMutation().mutateAsync,
  }
}

test('the basket and its count follow each change, and keep what was refused', async () => {
  const app = await openApp(karim, useShopping)
  await app.find(({summary}) => summary?.itemCount === 0)
  await app.now.add({productId: 'pierced-lamp', quantity: 2})
  const [line] = await app.find(({lines, summary}) => summary?.itemCount === 2 && lines)
  expect(line).toMatchObject({quantity: 2, product: {id: 'pierced-lamp'}})
  await expect(app.now.change({itemId: line!.id, quantity: 10_000})).rejects.toThrow()
  expect(app.now.lines).toMatchObject([{quantity: 2}])
  await app.now.change({itemId: line!.id, quantity: 1})
  await app.find(({summary}) => summary?.itemCount === 1)
  await app.now.remove(line!.id)
  await app.find(({lines, summary}) => summary?.itemCount === 0 && lines?.length === 0)
})

test('a piece whose answer was lost lies in the basket once; the next one is added to it', async () => {
  const app = await openApp(karim, useShopping)
  await app.find(({summary}) => summary?.itemCount === 0)
  const lamp = {productId: 'pierced-lamp'}
  const held = async () => (await getBasketSummary()).itemCount
  sandbox.faults.next('*/commerce/basket', {lose: true, method: 'POST', times: 2})
  await expect(app.now.add(lamp)).rejects.toMatchObject({status: 0})
  // Nobody has to reload the page to see that it went through.
  await app.find(({summary}) => summary?.itemCount === 1)
  await app.now.add(lamp)
  expect(await held()).toBe(1)
  await app.now.add(lamp)
  expect(await held()).toBe(2)

  // Whoever says how many there are to be knows what lies in it.
  sandbox.faults.next('*/commerce/basket', {lose: true, method: 'POST', times: 2})
  await expect(app.now.add(lamp)).rejects.toMatchObject({status: 0})
  await app.now.add({...lamp, quantity: 1, mode: 'set'})
  await app.now.add(lamp)
  expect(await held()).toBe(2)
})

function useSelling() {
  useBackend()
  const did = useSession().currentAccount?.did ?? ''
  const shelf = products.useSellerProductsQuery(did, 'draft')
  return {
    drafts: shelf.data?.pages.flatMap(page => page.products),
    create: products.useCreateProductMutation().mutateAsync,
    change: products.useUpdateProductMutation().mutateAsync,
    make: products.useMakeProduct(),
  }
}

test('a listing whose answer was lost is made once', async () => {
  const app = await openApp(amina, useSelling)
  const before = await app.find(({drafts}) => drafts)
  const jug = {title: 'A jug', price: 12.5, currency: 'MAD', status: 'draft'} as const
  sandbox.faults.next('*/commerce/products', {lose: true, method: 'POST'})
  await expect(app.now.create(jug)).rejects.toMatchObject({status: 0})
  const {id} = await app.now.create(jug)
  const drafts = await app.find(({drafts}) => drafts?.some(one => one.id === id) && drafts)
  expect(drafts).toHaveLength(before.length + 1)
  await app.now.change({productId: id, input: {title: 'A tall jug'}})
  await app.find(({drafts}) => drafts?.some(one => one.title === 'A tall jug'))
})

test('a listing that is corrected after its answer was lost, or it was refused, is one', async () => {
  const app = await openApp(amina, useSelling)
  const pot = {title: 'A pott', price: 12.5, currency: 'MAD', status: 'draft'} as const
  const tries = [{...pot, price: -1}, pot, {...pot, title: 'A pot'}, {...pot, title: 'A red pot'}]
  await expect(app.now.make(tries[0]!)).rejects.toMatchObject({status: 400})
  sandbox.faults.next('*/commerce/products', {lose: true, method: 'POST'})
  sandbox.faults.next('*/commerce/products', {drop: true, method: 'GET', times: 99})
  await expect(app.now.make(tries[1]!)).rejects.toMatchObject({status: 0})
  sandbox.faults.clear()
  sandbox.faults.next('*/commerce/products/*', {lose: true, method: 'PATCH'})
  await expect(app.now.make(tries[2]!)).rejects.toMatchObject({status: 0})
  await app.now.make(tries[3]!)
  const pots = await app.find(({drafts}) => {
    const found = drafts?.filter(({title}) => /^A (red )?pott?$/.test(title))
    return found?.some(({title}) => title === 'A red pot') && found
  })
  expect(pots).toHaveLength(1)
})

test('what a post sells is asked for again after a failure, and as its seller changes it', async () => {
  // Signing in asks for it once more.
  sandbox.faults.next('*/by-post/bulk', {status: 500, times: Number.POSITIVE_INFINITY})
  const app = await openApp(amina, () => {
    useBackend()
    const {postUri} = products.useProductQuery('tea-bowl').data ?? {}
    return {
      offer: useProductByPostUri(postUri),
      change: products.useUpdateProductMutation().mutateAsync,
    }
  })
  await app.find(({offer}) => offer.isError)
  sandbox.faults.clear()
  await app.now.change({productId: 'tea-bowl', input: {title: 'Renamed'}})
  await app.find(({offer}) => offer.data?.title === 'Renamed')
})

function useHistory() {
  useBackend()
  return {
    seen: products.useRecentlyViewedProductsQuery().data,
    look: products.useTrackProductViewMutation().mutateAsync,
  }
}

test('nobody sees what another account on this phone has looked at', async () => {
  const app = await openApp(lea, useHistory)
  await app.find(({seen}) => seen)
  await app.now.look('pierced-lamp')
  await app.find(({seen}) => seen?.[0]?.id === 'pierced-lamp')
  closeApp()
  const other = await openApp(karim, useHistory)
  expect(await other.find(({seen}) => seen)).toEqual([])
})

function useDisputed() {
  useBackend()
  const [open] = disputes.useDisputesQuery().data ?? []
  return {
    open,
    order: orders.useOrderQuery(open?.orderId ?? '').data,
    dispute: disputes.useDisputeQuery(open?.id ?? ''),
  }
}

test('once the shop has given in, its order is in dispute no more', async () => {
  const app = await openApp(amina, useDisputed)
  const {open, dispute} = await app.find(
    now => now.order?.status === 'disputed' && now.dispute.data && now,
  )
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('copper')
  const body = {outcome: 'full_refund'}
  await ask(`${ROOT}/disputes/${open!.id}/resolve`, {token, body})
  await dispute.refetch()
  await app.find(now => now.order?.status === 'refunded' && now.open?.status === 'resolved')
})
