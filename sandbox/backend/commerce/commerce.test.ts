import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import {backendToken} from '../../http/backend'
import {type Sandbox, startSandbox} from '../../server'
import {callsTo} from '../../test-calls'
import {type Addresses, World} from '../../world/world'
import {commerce} from './commerce'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
})
beforeEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

/** Asks the marketplace as one of the seeded people, or as a guest. */
function as(name?: string) {
  const ask = async (method: string, path: string, body?: object | FormData) => {
    const isForm = body instanceof FormData
    const response = await fetch(`${sandbox.settings.MIRVAK_API_URL}/api/v1/commerce${path}`, {
      method,
      headers: {
        ...(name && {authorization: `Bearer ${backendToken(sandbox.accounts[name].did)}`}),
        ...(body && !isForm && {'content-type': 'application/json'}),
      },
      body: isForm ? body : body && JSON.stringify(body),
    })
    return {status: response.status, ...(await response.json())}
  }
  return {
    get: (path: string) => ask('GET', path),
    post: (path: string, body: object = {}) => ask('POST', path, body),
    patch: (path: string, body: object) => ask('PATCH', path, body),
    delete: (path: string) => ask('DELETE', path),
    ask,
  }
}

const shippingAddress = {
  name: 'Léa Martin',
  line1: '12 rue Longue',
  city: 'Lyon',
  country: 'FR',
  phone: '+33639980104',
}
const buy = (productId: string, more = {}) => ({
  productId,
  quantity: 1,
  paymentMethod: 'cod',
  source: 'app',
  shippingAddress,
  ...more,
})
const stockOf = async (id: string) => (await as().get(`/products/${id}`)).data.stock

test('an order whose answer was lost is made once, and takes its pieces once', async () => {
  const lea = as('lea')
  const before = await stockOf('pierced-lamp')
  const order = buy('pierced-lamp', {quantity: 2, requestKey: 'one-intent'})
  sandbox.faults.next('*/checkout', {lose: true})
  await expect(lea.post('/checkout', order)).rejects.toThrow()
  const [again, twice] = await Promise.all([
    lea.post('/checkout', order),
    lea.post('/checkout', order),
  ])
  expect(again.data).toMatchObject({total: 1780, currency: 'MAD'})
  expect(twice.data.orderId).toBe(again.data.orderId)
  expect(await stockOf('pierced-lamp')).toBe(before - 2)
  const {data} = await lea.get('/orders/buyer?limit=1')
  expect(data.orders).toMatchObject([{id: again.data.orderId, quantity: 2}])
})

test.each([
  ['more than there are', 'thyme-honey', {quantity: 17}, 409, 'OUT_OF_STOCK'],
  ['a thing in no size', 'exit-rug', {}, 400, 'VARIANT_REQUIRED'],
  ['a size that is sold out', 'exit-rug', {variantId: 'exit-rug-4'}, 409, 'OUT_OF_STOCK'],
  ['a draft', 'moon-vase', {}, 409, 'UNAVAILABLE'],
  ['half a thing', 'thyme-honey', {quantity: 0.5}, 400, 'VALIDATION_ERROR'],
  ['with cash where the shop takes none', 'dunes-print', {}, 400, 'COD_UNAVAILABLE'],
  ['a file with cash', 'glaze-notes', {}, 400, 'COD_UNAVAILABLE'],
])('nobody buys %s', async (_, id, more, status, code) => {
  const refusal = await as('lea').post('/checkout', buy(id, more))
  expect(refusal).toMatchObject({status, error: {code}})
})

test('nobody buys their own things, and a refused address says which field', async () => {
  expect((await as('amina').post('/checkout', buy('tea-bowl'))).error.code).toBe('OWN_PRODUCT')
  const nowhere = buy('thyme-honey', {shippingAddress: {...shippingAddress, city: '?'}})
  expect((await as('lea').post('/checkout', nowhere)).error.details).toEqual([
    {path: ['shippingAddress', 'city'], message: expect.any(String)},
  ])
})

test('an order has one currency: what its shop asks, or takes off, in another one stays out of it', async () => {
  const houda = as('houda')
  const omar = as('omar')
  const rates = [
    {rateName: 'Poste', rateAmount: 9, currency: 'MAD'},
    {rateName: 'Poste', rateAmount: 12, currency: 'EUR'},
  ]
  await houda.post('/shipping/zones', {zoneName: 'Partout', isRestOfWorld: true, rates})
  const code = {discountType: 'percentage', discountValue: 100}
  await houda.post('/discounts', {...code, code: 'GIFT'})
  const fixed = {discountType: 'fixed', discountValue: 50, currency: 'MAD'}
  await houda.post('/discounts', {...fixed, code: 'FIFTY'})
  const fill = async (...ids: string[]) => {
    for (const productId of ids) await omar.post('/basket', {productId})
    const {items} = (await omar.get('/basket')).data
    return items.map(({id}: {id: string}) => id)
  }
  const order = async (more: object) =>
    (await omar.post('/checkout/bulk', {shippingAddress, source: 'app', ...more})).data

  const basketItemIds = await fill('safi-dish', 'harbour-etching')
  const ways = (await omar.post('/shipping/rates', {basketItemIds, country: 'MA'})).data
  expect(ways).toMatchObject([{rateAmount: 12}])
  const told = {basketItemIds, shippingRateId: ways[0].id, discountCode: 'FIFTY'}
  expect((await order({...told, paymentMethod: 'cod'})).orders).toMatchObject([
    {total: 57, currency: 'EUR'},
    {total: 190, currency: 'MAD'},
  ])

  // Nothing is left to pay, and no card is asked for.
  const free = {basketItemIds: await fill('harbour-etching'), discountCode: 'GIFT'}
  expect(await order({...free, paymentMethod: 'stripe'})).toMatchObject({paid: true})
})

test('a basket is bought whole or not at all, at the price that its reply tells', async () => {
  const tom = as('tom')
  const omar = as('omar')
  await tom.post('/basket', {productId: 'night-lantern', variantId: 'night-lantern-2'})
  await tom.post('/basket', {productId: 'night-lantern', variantId: 'night-lantern-2', quantity: 1})
  await tom.post('/basket', {productId: 'irrigation'})
  const {items} = (await tom.get('/basket')).data
  expect(items).toMatchObject([{quantity: 1}, {quantity: 2, product: {price: 560, stock: 8}}])
  const basketItemIds = items.map(({id}: {id: string}) => id)
  const body = {
    basketItemIds,
    shippingAddress,
    paymentMethod: 'cod',
    source: 'app',
    discountCode: 'marhaba',
    shippingRateId: 'courier',
  }

  // Somebody else was faster.
  await omar.patch('/products/irrigation', {stock: 0})
  expect(await tom.post('/checkout/bulk', body)).toMatchObject({status: 409})
  expect((await tom.get('/basket/summary')).data.itemCount).toBe(3)
  const variants = async () => (await as().get('/products/night-lantern/variants')).data
  expect((await variants())[1].stock).toBe(8)

  await omar.patch('/products/irrigation', {stock: 1})
  const {orders} = (await tom.post('/checkout/bulk', body)).data
  const total = orders.reduce((sum: number, one: {total: number}) => sum + one.total, 0)
  // 60 and twice 560 less a tenth, and a courier to France.
  expect(total).toBe(60 + 1120 - 112 + 180)
  expect((await tom.get('/basket/summary')).data).toEqual({itemCount: 0, totals: []})
  expect((await variants())[1].stock).toBe(6)

  const {id} = orders[0]
  await tom.post(`/orders/${id}/cancel`)
  expect(await stockOf('irrigation')).toBe(1)
  expect(await tom.post(`/orders/${id}/cancel`)).toMatchObject({status: 409})
})

test('an order is its buyer’s and its seller’s, and each has their own part in it', async () => {
  const {orderId} = (await as('lea').post('/checkout', buy('thyme-honey'))).data
  const path = `/orders/${orderId}`
  expect((await as('fatima').get(path)).data.shippingAddress.city).toBe('Lyon')
  for (const [name, status] of [
    ['tom', 404],
    ['lea', 403],
  ] as const) {
    const shipped = await as(name).patch(`${path}/status`, {status: 'shipped'})
    expect(shipped, name).toMatchObject({status})
  }
  expect(await as('tom').get(path)).toMatchObject({status: 404})
  expect(await as('fatima').post(`${path}/cancel`)).toMatchObject({status: 403})
  const move = (status: string) => as('fatima').patch(`${path}/status`, {status})
  expect((await move('shipped')).error.message).toMatch(/^Cannot /)
  await move('confirmed')
  await move('shipped')
  expect(await as('lea').post(`${path}/cancel`)).toMatchObject({error: {code: 'TOO_LATE'}})
})

test('a product is its seller’s, and public only with a photo', async () => {
  const salma = as('salma')
  const omar = as('omar')
  const bag = {title: 'Sac', price: 120, currency: 'MAD', status: 'active', requestKey: 'sac'}
  expect((await salma.post('/products', bag)).error.code).toBe('PHOTO_REQUIRED')
  const draft = {...bag, status: 'draft'}
  const {data} = await salma.post('/products', draft)
  const again = await salma.post('/products', draft)
  expect(again.data.id).toBe(data.id)
  const path = `/products/${data.id}`
  expect(await omar.get(path)).toMatchObject({status: 404})

  const form = new FormData()
  const pixel = 'R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'
  form.append('image', new File([Buffer.from(pixel, 'base64')], 'sac.gif', {type: 'image/gif'}))
  const {urls, width} = (await salma.ask('POST', '/products/upload-image', form)).data
  expect([width, (await fetch(urls.full)).status]).toEqual([1, 200])
  await salma.patch(path, {images: [urls.full], status: 'active'})
  expect((await as().get(path)).data).toMatchObject({title: 'Sac', sellerName: 'Les Onze de Fès'})
  expect(await omar.patch(path, {price: 1})).toMatchObject({status: 403})
  expect(await omar.delete(path)).toMatchObject({status: 403})
  const link = {postUri: `at://${sandbox.accounts.omar.did}/app.zudi.feed.post/1`, postCid: 'c'}
  expect(await salma.post(`${path}/post`, link)).toMatchObject({status: 403})
})

test('a post sells its author’s thing, or says who recommends somebody else’s', async () => {
  const {did} = sandbox.accounts.amina
  const {records} = await callsTo(sandbox).xrpc(
    `com.atproto.repo.listRecords?repo=${did}&collection=app.zudi.feed.post&limit=100`,
  )
  const uriOf = (words: string) =>
    records.find(({value}: {value: {text: string}}) => value.text.includes(words)).uri
  const uris = ['Opened the kiln', 'about the corner', 'harbour'].map(uriOf)
  const {products} = (await as().post('/products/by-post/bulk', {uris})).data
  expect(products).toEqual({
    [uris[0]]: expect.objectContaining({id: 'tea-bowl', sellerDid: did}),
    [uris[1]]: expect.objectContaining({
      id: 'exit-rug',
      affiliateLink: {isOwn: false, affiliateDid: did},
    }),
  })
  expect(products[uris[0]].affiliateLink).toBeUndefined()
})

const PUBLIC = [
  '/stalls',
  '/cities',
  '/categories',
  '/collections/:id/products',
  '/discounts/store/:did',
  '/products/search',
  '/products/featured',
  '/products/trending',
  '/products/:id',
  '/products/:id/variants',
  'POST /products/by-post/bulk',
  '/product-tags',
  '/store/:did',
  '/reviews/product/:id',
  '/reviews/seller/:did',
  '/services/search',
  '/services/:id',
  'POST /services/by-post/bulk',
  ...['availability', 'resources', 'reviews', 'reviews/summary'].map(end => `/services/:id/${end}`),
  ...['pins', 'purchases', 'queue'].map(name => `/live-shopping/streams/:stream/${name}`),
]

test('guests get what everybody may see, and nothing else', async () => {
  const routes = commerce(new World({} as Addresses)).routes.filter(({method}) => method !== 'ALL')
  expect(routes.length).toBeGreaterThan(120)
  const open = new Set<string>()
  for (const {method, path} of routes) {
    const body = method === 'GET' ? undefined : {}
    const {status} = await as().ask(method, path.replace(/:\w+/g, 'tea-bowl'), body)
    if (status !== 401) open.add(method === 'GET' ? path : `${method} ${path}`)
  }
  expect([...open].toSorted()).toEqual(PUBLIC.toSorted())
})
