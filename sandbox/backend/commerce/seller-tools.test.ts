import {afterAll, beforeAll, expect, test} from 'vitest'
import {backendToken} from '../../http/backend'
import {type Sandbox, startSandbox} from '../../server'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
})
afterAll(() => sandbox.close())

function as(name: string) {
  const ask = async (method: string, path: string, body?: object) => {
    const root = path.startsWith('/food') ? '/api/v1' : '/api/v1/commerce'
    const response = await fetch(sandbox.settings.MIRVAK_API_URL + root + path, {
      method,
      headers: {
        authorization: `Bearer ${backendToken(sandbox.accounts[name].did)}`,
        'content-type': 'application/json',
      },
      body: body && JSON.stringify(body),
    })
    return {status: response.status, ...(await response.json())}
  }
  return {
    get: async (path: string) => (await ask('GET', path)).data,
    post: (path: string, body: object = {}) => ask('POST', path, body),
    patch: (path: string, body: object) => ask('PATCH', path, body),
    put: (path: string, body: object) => ask('PUT', path, body),
    ask,
  }
}
const [amina, lea] = ['amina', 'lea'].map(as)

const buy = async (more: object = {}) => {
  const shippingAddress = {
    name: 'Léa',
    line1: '12 rue',
    city: 'Lyon',
    country: 'FR',
    phone: '0639980104',
  }
  const order = {productId: 'small-plate', quantity: 1, paymentMethod: 'cod', source: 'app'}
  return (await lea.post('/checkout', {...order, shippingAddress, ...more})).data.orderId as string
}

test('Amina’s shop has something in every state, and four sales to confirm', async () => {
  const {orders} = await amina.get('/orders/seller?limit=100')
  expect(orders).toHaveLength(47)
  const statuses = new Set(orders.map(({status}: {status: string}) => status))
  expect(statuses.size).toBe(18)
  expect(orders.at(-1)).toMatchObject({status: 'pending'})
  const waiting = await amina.get('/orders/seller?status=pending,paid,received')
  // One of them is not paid yet, which makes it no sale.
  expect(waiting.orders).toHaveLength(5)
})

const OVER = ['delivered', 'completed', 'disputed', 'dispute_won', 'partially_refunded']

/** The platform keeps a tenth of what came by card. */
const takeOf = (amount: number) => Math.round(amount * 90) / 100

test('what buyers have paid by card is owed, on its way, or paid out', async () => {
  const {did} = sandbox.accounts.amina
  const orders = sandbox.orders.filter(({sellerDid}) => sellerDid === did)
  const {byCurrency} = await amina.get('/payouts')
  for (const {currency, owed, inFlight, paid} of byCurrency) {
    let sum = 0
    for (const one of orders) {
      if (one.currency !== currency || one.paymentMethod !== 'stripe') continue
      if (OVER.includes(one.status)) sum += takeOf(one.total - (one.refunded ?? 0))
    }
    expect([currency, owed + inFlight + paid]).toEqual([currency, sum])
  }
})

test('card money waits as long as the sale says, comes from visits too, and goes back with a refund', async () => {
  const {did} = sandbox.accounts.amina
  const till = async () => (await amina.get('/payouts')).byCurrency[0]
  const before = await till()
  const booking = sandbox.diary.bookings.get('booking-wheel-deposit')!
  const visit = {...booking}
  Object.assign(booking, {status: 'completed', ends_at: new Date().toISOString()})
  const held = {owed: before.owed + takeOf(100), available: before.available}
  expect(await till()).toMatchObject(held)

  const order = sandbox.orders.find(
    ({sellerDid, paymentMethod, status, currency, deliveredAt = ''}) =>
      sellerDid === did &&
      paymentMethod === 'stripe' &&
      status === 'completed' &&
      currency === 'MAD' &&
      Date.now() - Date.parse(deliveredAt) > 8 * 24 * 3600_000,
  )!
  const sale = {...order}
  Object.assign(order, {status: 'refunded', refunded: order.total})
  expect(await till()).toMatchObject({
    owed: held.owed - takeOf(sale.total),
    available: held.available - takeOf(sale.total),
  })
  Object.assign(booking, visit)
  Object.assign(order, {refunded: undefined}, sale)
})

test('a step that leaves one out is refused, and money goes back once', async () => {
  const id = await buy()
  const move = (status: string) => amina.patch(`/orders/${id}/status`, {status})
  expect(await move('shipped')).toMatchObject({status: 409, error: {message: /^Cannot/}})
  await move('confirmed')
  expect((await move('delivered')).data).toMatchObject({paidAt: expect.any(String)})
  const asked = {orderId: id, reason: 'Too big', reasonCategory: 'changed_mind'}
  const {data} = await lea.post('/returns', asked)
  expect((await lea.post('/returns', asked)).error.message).toContain('already')
  await amina.post(`/returns/${data.id}/approve`)
  const refund = (requestKey: string) => amina.post(`/returns/${data.id}/refund`, {requestKey})
  expect([await refund('a'), await refund('a')]).toMatchObject([{status: 200}, {status: 200}])
  expect(await refund('b')).toMatchObject({status: 409})
  expect((await amina.get(`/orders/${id}`)).status).toBe('refunded')
})

test('nobody decides a dispute for themselves, and staff need the right role', async () => {
  const id = await buy()
  const {data} = await lea.post('/disputes', {orderId: id, reason: 'damaged'})
  const end = (who: typeof lea, outcome: string) =>
    who.post(`/disputes/${data.id}/resolve`, {outcome})
  expect(await end(lea, 'full_refund')).toMatchObject({status: 403})
  expect(await end(amina, 'rejected')).toMatchObject({status: 403})
  expect(await end(lea, 'withdrawn')).toMatchObject({data: {resolution: 'withdrawn'}})
  expect((await lea.get(`/orders/${id}`)).status).toBe('pending')

  const staff = {
    id: 's',
    storeDid: sandbox.accounts.amina.did,
    staffDid: sandbox.accounts.tom.did,
    role: 'stylist',
    isActive: true,
    acceptedAt: new Date().toISOString(),
    displayName: 'Tom',
  }
  const move = () => as('tom').patch(`/orders/${id}/status`, {status: 'confirmed'})
  expect(await move()).toMatchObject({status: 404})
  sandbox.diary.staff.push({...staff, resourceId: null} as never)
  expect(await move()).toMatchObject({status: 403})
  Object.assign(sandbox.diary.staff.at(-1)!, {role: 'orders_manager'})
  expect(await move()).toMatchObject({status: 200})
})

test('shelf, orders and market tell the same number', async () => {
  type Level = {locationId: string; onHand: number; committed: number; available: number}
  const levels = (): Promise<Level[]> => amina.get('/inventory/levels/small-plate')
  const [shop, workshop] = await levels()
  const id = await buy({quantity: 2})
  const [after] = await levels()
  expect(after).toMatchObject({onHand: shop.onHand, available: shop.available - 2})
  await amina.patch(`/orders/${id}/status`, {status: 'confirmed'})
  await amina.patch(`/orders/${id}/status`, {status: 'shipped'})
  expect((await levels())[0]).toMatchObject({onHand: shop.onHand - 2})
  const places = {fromLocationId: shop.locationId, toLocationId: workshop.locationId}
  await amina.post('/inventory/transfer', {productId: 'small-plate', quantity: 3, ...places})
  expect((await levels())[1]).toMatchObject({onHand: 3})
  expect((await amina.get('/products/small-plate')).stock).toBe(after.available)

  // Another place becomes the default: nothing is carried there by that.
  const free = async () => (await levels()).map(({available}) => available)
  const lay = await free()
  for (const {locationId} of [workshop, shop]) {
    await amina.patch(`/inventory/locations/${locationId}`, {isDefault: true})
    expect(await free()).toEqual(lay)
  }
})

test('a shop that has set no delivery yet gives none away', async () => {
  const brahim = as('brahim')
  const images = ['https://example.com/rug.jpg']
  const rug = {title: 'A rug', price: 400, currency: 'MAD', status: 'active', images}
  const {data} = await brahim.post('/products', rug)
  await lea.post('/basket', {productId: data.id})
  const [{id}] = (await lea.get('/basket')).items
  const wanted = {basketItemIds: [id], country: 'MA'}
  expect((await lea.post('/shipping/rates', wanted)).data).toEqual([])
  await lea.ask('DELETE', `/basket/${id}`)
})

test('a shop’s own zones and codes are what its buyers get', async () => {
  await lea.post('/basket', {productId: 'teapot'})
  const {items} = await lea.get('/basket')
  const basketItemIds = items.map(({id}: {id: string}) => id)
  const rates = async () => (await lea.post('/shipping/rates', {basketItemIds, country: 'MA'})).data
  expect(await rates()).toHaveLength(2)
  const rate = {rateName: 'Moto', rateType: 'flat', rateAmount: 30, currency: 'MAD'}
  await amina.post('/shipping/zones', {
    zoneName: 'Maroc',
    isRestOfWorld: false,
    countries: ['MA'],
    rates: [rate],
  })
  expect(await rates()).toMatchObject([{rateName: 'Moto', rateAmount: 30}])
  // Past the basket nobody chooses it, and it is paid all the same.
  const {price} = await lea.get('/products/teapot')
  const shippingAddress = {
    name: 'Léa',
    line1: '12 rue',
    city: 'Fès',
    country: 'MA',
    phone: '0639980104',
  }
  const order = {productId: 'teapot', quantity: 1, paymentMethod: 'cod', shippingAddress}
  const {data} = await lea.post('/checkout', order)
  expect(data.total).toBe(price + 30)
  expect(await amina.get(`/orders/${data.orderId}`)).toMatchObject({total: price + 30})
  const check = async (code: string) =>
    (await lea.post('/discounts/validate', {basketItemIds, code})).data.valid
  expect([await check('SPRING'), await check('FIRST50'), await check('FIRSTBOWL')]).toEqual([
    false,
    false,
    true,
  ])
})

test('a flash sale is one for each size, and each has its own price afterwards', async () => {
  const variants = [260, 300, 100, undefined].map(price => ({
    price,
    optionValues: [{optionName: 'Size', value: String(price)}],
  }))
  await amina.put('/products/small-plate/variants', {variants})
  const prices = async () => {
    const sizes: {price?: number}[] = await lea.get('/products/small-plate/variants')
    return sizes.map(({price}) => price)
  }
  const {data} = await amina.post('/live-shopping/streams/a/pins', {productId: 'small-plate'})
  const {pinId, price} = data
  const flashPrice = price - 10
  const sale = {pinId, flashPrice, durationMinutes: 5}
  await amina.post('/live-shopping/streams/a/flash-sale', sale)
  expect(await prices()).toEqual([flashPrice, flashPrice, Math.min(100, flashPrice), undefined])
  // She saves it meanwhile, as her phone has read it, with one new price.
  const read = await amina.get('/products/small-plate/variants')
  await amina.put('/products/small-plate/variants', {
    variants: [{...read[0], price: 270}, ...read.slice(1)],
  })
  await amina.patch('/products/small-plate', {price: flashPrice, compareAtPrice: price})
  await amina.ask('DELETE', '/live-shopping/streams/a/pins', {pinId})
  expect(await prices()).toEqual([270, 300, 100, undefined])
  expect((await lea.get('/products/small-plate')).price).toBe(price)
})

test('sixty customers in all segments', async () => {
  const {customers, segments} = await amina.get('/customers?limit=100&sort=name&order=asc')
  expect(customers).toHaveLength(60)
  expect(Object.values(segments)).not.toContain(0)
})
