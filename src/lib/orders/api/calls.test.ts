import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {MirvakApiClient} from '@/lib/api/mirvak/client'
import {uploadProductImage} from '@/lib/api/mirvak/pictures'
import {apiCall} from '@/lib/api/mirvak/request'
import {getMyDiscounts} from '@/lib/shop/api/discounts'
import {
  getFeaturedProducts,
  getProduct,
  getProductByPostUri,
  getSellerProducts,
  getTrendingProducts,
  searchProducts,
} from '@/lib/shop/api/products'
import {getProductReviews, getSellerReviews} from '@/lib/shop/api/reviews'
import {getStoreProfile} from '@/lib/shop/api/store'
import {uploadDigitalAsset} from '@/lib/trade/api/uploads'
import {type BasketPurchase, createBulkCheckout} from './basket'
import {getBuyerOrders, getSellerOrders} from './orders'

vi.mock('@/base/send-form', () => import('@/base/testing'))
vi.mock('@/platform/files', () => ({
  filePart: async ({mime, name}: {mime: string; name: string}) =>
    new File(['bytes'], name, {type: mime}),
}))

interface Seen {
  path: string
  token: string | undefined
  body: unknown
}

const HOST = 'https://backend.example'
const ROOT = '/api/v1/commerce'
let seen: Seen[]
let answer: (request: Seen) => unknown
vi.stubGlobal('fetch', async (url: string, {headers, body}: RequestInit) => {
  const request = {
    path: url.replace(HOST, '').replace(ROOT, ''),
    token: (headers as Record<string, string>).Authorization,
    body: typeof body === 'string' ? JSON.parse(body) : body,
  }
  seen.push(request)
  const reply = answer(request)
  return reply instanceof Response ? reply : Response.json({success: true, data: reply})
})
afterAll(() => vi.unstubAllGlobals())

let api: MirvakApiClient
beforeEach(() => {
  seen = []
  answer = () => undefined
  api = new MirvakApiClient(HOST)
  api.setAuth('did:plc:me', 'token')
})

const lamp = {id: 'lamp', title: 'Lamp', price: 240, currency: 'MAD', images: ['a.jpg']}

test.each<[string, () => Promise<unknown>]>([
  [
    '/products?seller=did%3Aplc%3Ashop&status=active&limit=20&projectId=p1',
    () =>
      getSellerProducts(
        'did:plc:shop',
        {projectId: 'p1', limit: '20', cursor: '', status: 'active'},
        api,
      ),
  ],
  [
    '/products/search?q=blue+bowl+%26+co&minPrice=0&limit=20',
    () => searchProducts({q: 'blue bowl & co', category: '', minPrice: 0, limit: 20}, api),
  ],
  ['/products/featured', () => getFeaturedProducts({}, api)],
  ['/products/trending?limit=12&days=7', () => getTrendingProducts({days: 7, limit: 12}, api)],
  ['/orders/seller', () => getSellerOrders({}, api)],
  ['/orders/buyer?status=paid&limit=20', () => getBuyerOrders({status: 'paid', limit: '20'}, api)],
  ['/discounts?active=false', () => getMyDiscounts({active: false}, api)],
  ['/discounts', () => getMyDiscounts({}, api)],
  ['/reviews/product/at:1', () => getProductReviews('at:1', {}, api)],
  [
    '/reviews/product/a%2F..%3Fb%20c?limit=20',
    () => getProductReviews('a/..?b c', {limit: 20}, api),
  ],
  [
    '/reviews/seller/did%3Aplc%3Ashop?rating=5',
    () => getSellerReviews('did:plc:shop', {rating: 5}, api),
  ],
])('asks for %s', async (path, call) => {
  await call()
  expect(seen.map(request => request.path)).toEqual([path])
})

test.each(['', '.', '..'])('the id %j leads nowhere', async id => {
  await expect(getProduct(id, api)).rejects.toMatchObject({status: 400})
  await expect(getProductReviews(id, {}, api)).rejects.toMatchObject({status: 400})
  expect(seen).toEqual([])
})

test('guests read at once, members with their token, and a shop window is the same for both', async () => {
  answer = () => lamp
  await getProduct('lamp', api)
  answer = () => ({products: []})
  await getSellerProducts('did:plc:shop', {public: true}, api)
  const guest = new MirvakApiClient(HOST)
  await Promise.all([searchProducts({q: 'lamp'}, guest), getStoreProfile('did:plc:shop', guest)])
  expect(seen.map(({token}) => token)).toEqual(['Bearer token', ...Array(3).fill(undefined)])
})

test('products come with a list of pictures, and only those that can be shown', async () => {
  const images = [['a.jpg', null], '["a.jpg","b.mp4"]', 'a.jpg', '[broken', null, {0: 'a.jpg'}]
  const rows = images.map((given, at) => ({...lamp, id: String(at), images: given, price: '12.5'}))
  answer = () => ({
    products: [...rows, null, {...lamp, price: 'free'}, {...lamp, price: -5}],
    cursor: 'c',
  })
  const {products, ...page} = await searchProducts({q: 'lamp'}, api)
  expect(products.map(one => [one.price, one.images])).toEqual(
    [['a.jpg'], ['a.jpg', 'b.mp4'], ['a.jpg'], [], [], []].map(list => [12.5, list]),
  )
  expect(page).toEqual({cursor: 'c', hasMore: true})

  answer = () => ({products: 'none'})
  await expect(searchProducts({q: 'lamp'}, api)).rejects.toMatchObject({status: 0})
  answer = () => undefined
  expect(await searchProducts({q: 'lamp'}, api)).toEqual({products: [], hasMore: false})
})

test('40 posts of a thread are looked up in two requests', async () => {
  answer = ({body}) => {
    const {uris} = body as {uris: string[]}
    const sells = uris.filter(uri => !uri.endsWith('0'))
    return {products: Object.fromEntries(sells.map(uri => [uri, {...lamp, id: uri}]))}
  }
  const uris = Array.from({length: 40}, (_, at) => `at://did:plc:a/app.zudi.feed.post/${at}`)
  const found = await Promise.all(uris.map(uri => getProductByPostUri(uri, api)))
  expect(found.map(product => product?.id ?? null)).toEqual(
    uris.map(uri => (uri.endsWith('0') ? null : uri)),
  )
  expect(seen.map(({body}) => (body as {uris: string[]}).uris.length)).toEqual([25, 15])
})

test('a refusal tells which fields it speaks of, whatever its status', async () => {
  const details = [{path: ['shippingAddress', 'city'], message: 'No such city'}]
  const refusal = {success: false, error: {message: 'Check the address', details}}
  const purchase: BasketPurchase = {
    basketItemIds: ['1'],
    shippingAddress: {},
    paymentMethod: 'cod',
    source: 'app',
  }
  for (const status of [200, 400]) {
    answer = () => Response.json(refusal, {status})
    await expect(createBulkCheckout(purchase, api)).rejects.toMatchObject({
      message: 'Check the address',
      status: 400,
      details,
    })
  }
})

test('pictures and files go up as forms', async () => {
  const urls = {full: 'urls.full', thumb: 'urls.thumb'}
  answer = () => ({urls, full: 'full', medium: 'medium', width: 300, height: 200, id: 'i1'})
  expect(await uploadProductImage('file:///a', {}, api)).toMatchObject({
    full: 'urls.full',
    medium: 'medium',
    thumb: 'urls.thumb',
    aspectRatio: 1.5,
    id: 'i1',
  })
  answer = () => ({width: 300})
  const bare = await uploadProductImage(
    'file:///a',
    {mimeType: 'image/png', fileName: 'a.png'},
    api,
  )
  expect([bare.full, bare.aspectRatio]).toEqual(['', undefined])

  answer = () => ({id: 'f1', fileName: 'a.pdf', size: 3})
  await uploadDigitalAsset('lamp', {uri: 'file:///a'}, {downloadLimit: 0}, api)
  await uploadDigitalAsset(
    'lamp',
    {uri: 'file:///a', fileName: 'a.pdf'},
    {downloadLimit: null},
    api,
  )
  const forms = seen.map(({body}) =>
    [...(body as FormData)].map(([name, part]) =>
      part instanceof File ? `${name}: ${part.name} ${part.type}` : `${name}: ${part}`,
    ),
  )
  expect(forms).toEqual([
    ['image: product.jpg image/jpeg'],
    ['image: a.png image/png'],
    ['downloadLimit: 0', 'file: download application/octet-stream'],
    ['file: a.pdf application/octet-stream'],
  ])
})

test('a request with a method that nobody knows is not sent', async () => {
  expect(await apiCall('HEAD' as 'GET', '/api/v1/ai/memory')).toBeUndefined()
  expect(seen).toEqual([])
})
