import {afterAll, expect, test, vi} from 'vitest'
import {MirvakApiClient} from '@/lib/api/mirvak/client'
import {uploadProductImage} from '@/lib/api/mirvak/pictures'
import {getLiveShoppingPins, pinProduct, unpinProduct} from '@/lib/live/api/live-shopping'
import {getAdminPendingPayouts} from '@/lib/money/api/admin-payouts'
import {
  createDiscount,
  deleteDiscount,
  getMyDiscounts,
  getStoreDiscounts,
  updateDiscount,
} from '@/lib/shop/api/discounts'
import {
  createProduct,
  deleteProduct,
  getFeaturedProducts,
  getProductVariants,
  getTrendingProducts,
  saveProductVariants,
  updateProduct,
} from '@/lib/shop/api/products'
import {
  createReview,
  getPendingReviews,
  getProductReviews,
  replyToReview,
  voteReview,
} from '@/lib/shop/api/reviews'
import {
  getCategories,
  getCities,
  getCollectionProducts,
  getProjectStore,
  getSellerCollections,
  getStoreProfile,
  getStripeAccountStatus,
  getStripeOnboardingUrl,
  updateStoreProfile,
} from '@/lib/shop/api/store'
import {deleteDigitalAsset, listDigitalAssets, uploadDigitalAsset} from '@/lib/trade/api/uploads'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'
import {createAddress, deleteAddress, getSavedAddresses, updateAddress} from './addresses'
import {
  addToBasket,
  createBulkCheckout,
  createCheckoutSession,
  getBasket,
  getCheckoutCapabilities,
  getShippingRates,
  validateDiscount,
} from './basket'
import {
  createDispute,
  getDispute,
  getDisputes,
  isOpenDispute,
  isUnsettled,
  resolveDispute,
  respondToDispute,
} from './disputes'
import {cancelOrder, getOrder, getSalesSummary, getSellerOrders, updateOrderStatus} from './orders'

const PICTURE =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='
vi.mock('@/base/send-form', () => import('@/base/testing'))
vi.mock('@/platform/files', () => ({
  filePart: async ({mime, name}: {mime: string; name: string}) =>
    new File([Buffer.from(PICTURE, 'base64')], name, {type: mime}),
}))

const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())

function as(name: string) {
  const client = new MirvakApiClient(String(sandbox.settings.MIRVAK_API_URL))
  const {did} = sandbox.accounts[name]!
  client.setAuth(did, backendToken(did))
  return client
}
const seller = as('amina')
const buyer = as('lea')
const guest = new MirvakApiClient(as('lea').baseUrl)
const shop = sandbox.accounts.amina!.did

const address = {
  name: 'Léa Martin',
  line1: '12 rue Longue',
  city: 'Lyon',
  country: 'FR',
  phone: '+33639980104',
}
const order = {shippingAddress: address, paymentMethod: 'cod', source: 'app'} as const

async function putOnSale(more = {}) {
  const {full} = await uploadProductImage('file:///jug.png', {mimeType: 'image/png'}, seller)
  const jug = {title: 'A jug', price: 12.5, currency: 'MAD', images: [full], stock: 5}
  return createProduct({...jug, status: 'active', ...more}, seller)
}

test('from the picture to the review: a thing is sold, sent and praised', async () => {
  const {id, images} = await putOnSale()
  expect((await fetch(images[0]!)).headers.get('content-type')).toContain('image/')

  const options = [
    {isActive: true, stock: 2, optionValues: [{optionName: 'Size', value: 'S'}]},
    {isActive: true, stock: 0, price: 20, optionValues: [{optionName: 'Size', value: 'L'}]},
  ]
  const [small, large] = await saveProductVariants(id, options, seller)
  expect(await getProductVariants(id, guest)).toEqual([small, large])
  const buy = (variantId?: string) =>
    createCheckoutSession({...order, productId: id, quantity: 1, variantId}, buyer)
  await expect(buy()).rejects.toMatchObject({status: 400})
  await expect(buy(large!.id)).rejects.toThrow()
  const {orderId, total} = await buy(small!.id)
  expect(total).toBe(12.5)

  const {orders} = await getSellerOrders({status: 'pending'}, seller)
  expect(orders).toContainEqual(expect.objectContaining({id: orderId, total: 12.5, productId: id}))
  await updateOrderStatus(orderId!, {status: 'confirmed'}, seller)
  await updateOrderStatus(orderId!, {status: 'shipped', trackingNumber: 'MV1'}, seller)
  await expect(cancelOrder(orderId!, buyer)).rejects.toMatchObject({status: 409})
  await updateOrderStatus(orderId!, {status: 'delivered'}, seller)
  expect(await getOrder(orderId!, buyer)).toMatchObject({status: 'delivered'})
  expect((await getSalesSummary(seller)).todayRevenue).toBeGreaterThanOrEqual(12.5)

  expect(await getPendingReviews(buyer)).toContainEqual(expect.objectContaining({productId: id}))
  await createReview({productId: id, rating: 5, text: 'It pours.'}, buyer)
  const {reviews} = await getProductReviews(id, {}, guest)
  await replyToReview(reviews[0]!.id, 'As it should.', seller)
  await voteReview(reviews[0]!.id, seller)
  expect(await getProductReviews(id, {sort: 'newest'}, guest)).toMatchObject({
    distribution: {5: 1},
    reviews: [{text: 'It pours.', reply: 'As it should.', helpful: 1}],
  })
  expect(await deleteProduct(id, seller)).toEqual({deleted: true})
})

test('a basket is checked, reduced and bought whole', async () => {
  const {id} = await putOnSale({price: 100})
  await addToBasket(id, {quantity: 2}, buyer)
  const {items} = await getBasket(buyer)
  const ids = items.map(item => item.id)
  expect(await getCheckoutCapabilities(buyer)).toMatchObject({cod: true, codBlockedBy: null})
  const [free] = await getShippingRates(ids, 'FR', buyer)
  expect(free?.rateAmount).toBe(0)

  const tenth = {code: 'TENTH', discountType: 'percentage', discountValue: 10}
  await createDiscount(tenth, seller)
  const discount = (await getMyDiscounts({}, seller)).find(({code}) => code === 'TENTH')!
  expect(await validateDiscount('TENTH', ids, buyer)).toMatchObject({valid: true, amount: 20})
  expect(await validateDiscount('NONE', ids, buyer)).toMatchObject({valid: false})
  const purchase = {...order, basketItemIds: ids, shippingRateId: free!.id, discountCode: 'TENTH'}
  expect((await createBulkCheckout(purchase, buyer)).orders).toMatchObject([{total: 180}])
  expect((await getBasket(buyer)).items).toEqual([])

  await updateDiscount(discount.id, {active: false}, seller)
  expect(await getStoreDiscounts(shop, guest)).not.toContainEqual(
    expect.objectContaining({code: 'TENTH'}),
  )
  await deleteDiscount(discount.id, seller)
})

test('a quarrel is between two, and ends when one gives in', async () => {
  const {id} = await putOnSale()
  const {orderId = ''} = await createCheckoutSession({...order, productId: id, quantity: 1}, buyer)
  const dispute = await createDispute({orderId, reason: 'damaged'}, buyer)
  expect((await getDisputes('seller', seller))[0]).toMatchObject({id: dispute.id, orderId})
  await respondToDispute(dispute.id, 'Send it back', seller)
  await expect(getDispute(dispute.id, as('karim'))).rejects.toMatchObject({status: 404})
  expect(await resolveDispute(dispute.id, {outcome: 'full_refund'}, seller)).toMatchObject({
    status: 'resolved',
  })
})

test.each(['open', 'pending', 'escalated'])('a dispute that is %s can be answered', status => {
  const dispute = {id: 'dispute', orderId: 'order', status}
  expect([isOpenDispute(dispute), isUnsettled(dispute)]).toEqual([true, true])
})

test('files of a digital product', async () => {
  const book = {condition: 'digital', deliveryMethod: 'digital'}
  const {id} = await putOnSale(book)
  const file = await uploadDigitalAsset(id, {uri: 'file:///a.pdf', fileName: 'a.pdf'}, {}, seller)
  expect(file).toMatchObject({fileName: 'a.pdf', grantsBackfilled: 0})
  expect(await listDigitalAssets(id, seller)).toHaveLength(1)
  await deleteDigitalAsset(id, file.id, {force: true}, seller)
  expect(await listDigitalAssets(id, seller)).toEqual([])
})

test('shop windows, addresses and what is only for some', async () => {
  const lists = [getFeaturedProducts({}, guest), getTrendingProducts({}, guest)]
  for (const list of [...lists, getCategories(guest), getCities(guest)]) {
    expect((await list).length).toBeGreaterThan(3)
  }
  const [collection] = await getSellerCollections(shop, guest)
  expect((await getCollectionProducts(collection!.id, guest)).length).toBeGreaterThan(0)
  await updateStoreProfile({storeDescription: 'Bowls, and jugs'}, seller)
  expect((await getStoreProfile(shop, guest)).storeDescription).toBe('Bowls, and jugs')
  const projectId = 'amina-notes'
  expect(await getProjectStore(shop, projectId, seller)).toBeNull()
  await updateStoreProfile({storeName: 'Second shop', projectId}, seller)
  expect(await getProjectStore(shop, projectId, seller)).toMatchObject({storeName: 'Second shop'})
  // The backend answers with a 404.
  expect(await getProjectStore(shop, projectId, buyer)).toBeNull()
  expect(await getStripeAccountStatus(seller)).toMatchObject({connected: expect.any(Boolean)})
  expect((await getStripeOnboardingUrl(seller)).url).toMatch(/^https:/)
  await expect(getAdminPendingPayouts(seller)).rejects.toMatchObject({status: 403})

  const {id} = await createAddress({...address, label: 'Home'}, buyer)
  await updateAddress({id, city: 'Paris'}, buyer)
  expect(await getSavedAddresses(buyer)).toMatchObject([{id, city: 'Paris', isDefault: true}])
  await deleteAddress(id, buyer)

  const jug = await putOnSale()
  await pinProduct('stream', jug.id, seller)
  const pins = await getLiveShoppingPins('stream', guest)
  expect(pins).toMatchObject([{productId: jug.id, price: 12.5}])
  await unpinProduct('stream', pins[0]!.pinId, seller)
  expect(await updateProduct(jug.id, {status: 'archived'}, seller)).toMatchObject({title: 'A jug'})
})
