import {cleanup} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
sandbox.cards.newsMs = 0

const showNotice = vi.hoisted(() =>
  vi.fn(async (_: {title: string; body: string | string[]}): Promise<string | null> => 'continue'),
)
vi.mock('@/state/shell/notices', () => ({showNotice}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {addToBasket, createCheckoutSession, getBasket, updateBasketQuantity} = await import(
  '@/lib/orders/api/basket'
)
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {useAddToBasketMutation} = await import('@/state/orders/queries/basket')
const {useBuyerOrdersQuery} = await import('@/state/orders/queries/orders')
const {useBulkPaymentSheet, usePaymentSheet} = await import('./card-payment')
const {useOrderBasket, useOrderProduct} = await import('./ordering')
const {keepOrder} = await import('./keep-order')
const {finishUnseen} = await import('./finish-unseen')
const {useComing} = await import('./coming')
const {listenUnheard} = await import('@/state/money/cards/news')
const {account} = await import('@/storage')
const {resetAccountData} = await import('@/base/account-scope')
const {queryClient} = await import('@/state/queries/client')
const {refresh} = await import('@/state/trade/queries/hooks')

const GOOD_CARD = '4242424242424242'
/** What the page says of the price. */
const SEEN = 'as before'
const shippingAddress = {
  name: 'Samir',
  line1: 'Rue Souika 5',
  city: 'Rabat',
  country: 'MA',
  phone: '0612345678',
}

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  account.removeAll()
  sandbox.requests.length = 0
  showNotice.mockClear()
  onSuccess.mockClear()
  onError.mockClear()
  preview.cardSheet = 'ask'
})
afterAll(() => sandbox.close())

const onSuccess = vi.fn()
const onError = vi.fn()

async function open() {
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    const orders = useBuyerOrdersQuery().data?.pages.flatMap(page => page.orders)
    return {
      basket: useBulkPaymentSheet(),
      product: usePaymentSheet({onSuccess, onError}),
      orders,
      spoken: usePaymentSheet(),
      cash: useOrderProduct(),
      cashBasket: useOrderBasket(),
      add: useAddToBasketMutation().mutateAsync,
      ...useComing(),
    }
  })
  await app.find(({orders}) => orders)
  return app
}

async function fill(...ids: string[]) {
  for (const id of ids) await addToBasket(id)
  const {items} = await getBasket()
  const basketItemIds = items.map(({id}) => id)
  return {basketItemIds, shippingAddress, source: 'app' as const, shippingCost: 0}
}

const keys = () =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && /\/checkout(\/bulk)?$/.test(path))
    .map(({body}) => (body as {requestKey: string}).requestKey)
const charges = () =>
  sandbox.requests.filter(({path}) => /card-processor.*confirm$/.test(path)).length

test('a sheet that is closed ten times leaves basket and stock as they were; then one order is paid', async () => {
  const app = await open()
  const known = app.now.orders!.length
  const purchase = await fill('pierced-lamp', 'thyme-honey')
  preview.cardSheet = 'close'
  for (let press = 0; press < 10; press++) {
    expect(await app.now.basket.bulkCheckout(purchase, SEEN)).toEqual({
      success: false,
      error: 'cancelled',
    })
  }
  expect((await getBasket()).items).toHaveLength(2)
  preview.cardSheet = GOOD_CARD
  const [first, second] = await Promise.all([
    app.now.basket.bulkCheckout(purchase, SEEN),
    app.now.basket.bulkCheckout(purchase, SEEN),
  ])
  expect(first.orderIds).toHaveLength(2)
  expect(second.orderIds).toEqual(first.orderIds)
  expect([new Set(keys()).size, charges()]).toEqual([1, 1])
  expect((await getBasket()).items).toEqual([])
  const orders = await app.find(({orders}) => orders!.length === known + 2 && orders)
  expect(orders.slice(0, 2).map(({status}) => status)).toEqual(['paid', 'paid'])
  expect(showNotice).not.toHaveBeenCalled()
})

test('money that moved although the sheet says no is found, also when the form has changed since', async () => {
  const app = await open()
  const purchase = await fill('thyme-honey')
  preview.cardSheet = GOOD_CARD
  sandbox.faults.next('*/confirm', {lose: true})
  expect(await app.now.basket.bulkCheckout(purchase, SEEN)).toMatchObject({success: true})

  const again = await fill('thyme-honey')
  sandbox.faults.next('*/confirm', {lose: true})
  const isAsked = sandbox.faults.hold('*/card-processor/intents/*', {method: 'GET'})
  const answer = app.now.basket.bulkCheckout(again, SEEN)
  await isAsked.arrived
  sandbox.faults.next('*/checkout/bulk', {drop: true})
  isAsked.letGo()
  expect(await answer).toMatchObject({success: false, error: expect.stringMatching(/pay twice/)})
  const before = charges()
  const changed = {...again, shippingAddress: {...shippingAddress, line1: 'Rue Souika 7'}}
  expect(await app.now.basket.bulkCheckout(changed, SEEN)).toMatchObject({success: true})
  expect(charges()).toBe(before)
})

test('a refused address comes back as the error that it is, and the next press is a new order', async () => {
  const app = await open()
  const purchase = await fill('amlou')
  const nowhere = {...purchase, shippingAddress: {...shippingAddress, city: '?'}}
  const {error, refusal} = await app.now.basket.bulkCheckout(nowhere, SEEN)
  expect(error).toBe('Please check the address')
  expect(refusal).toMatchObject({details: [{path: ['shippingAddress', 'city']}]})
  preview.cardSheet = GOOD_CARD
  expect(await app.now.basket.bulkCheckout(purchase, SEEN)).toMatchObject({success: true})
  expect(new Set(keys()).size).toBe(2)
})

test('whoever closed the sheet and paid in cash can pay the next one by card', async () => {
  const app = await open()
  const lamp = {productId: 'pierced-lamp', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = 'close'
  await app.now.product.checkout(lamp, SEEN)
  await createCheckoutSession({...lamp, paymentMethod: 'cod'})
  preview.cardSheet = GOOD_CARD
  await app.now.product.checkout(lamp, SEEN)
  expect(onError).not.toHaveBeenCalled()
  expect(charges()).toBe(1)
})

test('an order that was heard is the one that is paid, also when the app was closed over its lost answer', async () => {
  const app = await open()
  const honey = {productId: 'thyme-honey', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  sandbox.faults.next('*/commerce/checkout', {lose: true})
  await app.now.product.checkout(honey, SEEN)
  expect([onError.mock.calls.length, charges()]).toEqual([1, 0])
  // Nothing is left of it in memory.
  const client = getMirvakApiClient()
  const token = client.getJwtToken()!
  resetAccountData()
  client.setAuth(sandbox.accounts.samir.did, token)
  await app.now.product.checkout({...honey, attributionSource: 'search'}, SEEN)
  // That one is paid: whoever buys the same again pays again.
  await app.now.product.checkout(honey, SEEN)
  const sent = keys()
  expect([new Set(sent).size, charges()]).toEqual([2, 2])
  expect(sent.indexOf(sent.at(-1)!)).toBeGreaterThan(1)
})

/** The card is charged, and then there is no network. */
async function payUnseen(pay: () => Promise<unknown>) {
  sandbox.faults.next('*/confirm', {lose: true})
  const isAsked = sandbox.faults.hold('*/card-processor/intents/*', {method: 'GET'})
  const answer = pay()
  await isAsked.arrived
  sandbox.faults.next('*/commerce/checkout', {drop: true})
  isAsked.letGo()
  await answer
}

test('a thing that a card has paid for unseen is not ordered once more in cash', async () => {
  const app = await open()
  const known = app.now.orders!.length
  const lamp = {productId: 'pierced-lamp', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  await payUnseen(() => app.now.product.checkout(lamp, SEEN))
  sandbox.faults.next('*/commerce/checkout', {drop: true})
  expect(onError).toHaveBeenCalledWith(expect.stringMatching(/pay twice/), undefined)
  const inCash = {...lamp, paymentMethod: 'cod'} as const
  await expect(app.now.cash.order(inCash)).rejects.toThrow()
  expect(await app.now.cash.order(inCash)).toEqual({isEarlier: true})
  const orders = await app.find(({orders}) => orders!.length > known && orders)
  expect([orders.length - known, orders[0].status]).toEqual([1, 'paid'])
})

test('a payment that nobody saw end is asked about without another press', async () => {
  const app = await open()
  const stop = listenUnheard(() => void finishUnseen())
  const amlou = {productId: 'amlou', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  sandbox.cards.newsMs = 3600_000
  await payUnseen(() => app.now.product.checkout(amlou, SEEN))
  const titles = () => showNotice.mock.calls.map(([{title}]) => title)
  expect([await finishUnseen(), titles()]).toEqual([true, []])
  // Who looks for it among the purchases reads that it is on its way.
  await app.find(({isComing}) => isComing)
  sandbox.cards.newsMs = 0
  sandbox.cards.tellNow()
  await finishUnseen()
  expect(titles()).toEqual(['Your payment has arrived'])
  stop()
}, 40_000)

test('whoever wants a second one after a lost answer hears that the first one stands, and then gets it', async () => {
  const app = await open()
  const known = app.now.orders!.length
  const soap = {productId: 'blossom-soap', quantity: 1, shippingAddress, source: 'app'} as const
  const inCash = {...soap, paymentMethod: 'cod'} as const
  // The app ended before the answer came. Its buyer looks through their purchases.
  const {requestKey} = keepOrder('order')(inCash, soap.productId)
  await createCheckoutSession({...inCash, requestKey})
  await refresh(queryClient, ['commerce-buyer-orders'])
  await app.find(({orders}) => orders!.length === known + 1)
  expect(await app.now.cash.order(inCash)).toMatchObject({isEarlier: true})
  expect(await app.now.cash.order(inCash)).not.toHaveProperty('isEarlier')
  await app.find(({orders}) => orders!.length === known + 2)
})

test('something else that turns out to be paid does not pass for what is bought now', async () => {
  const app = await open()
  const known = app.now.orders!.length
  const more = {quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  await payUnseen(() => app.now.product.checkout({productId: 'thyme-honey', ...more}, SEEN))
  await app.now.product.checkout({productId: 'blossom-soap', ...more}, SEEN)
  expect(charges()).toBe(2)
  expect(showNotice.mock.calls.map(([{title}]) => title)).toEqual(['Your payment has arrived'])
  await app.find(({orders}) => orders!.length === known + 2)
})

test('another currency is asked about first, and "Cancel" is quiet', async () => {
  const app = await open()
  const basket = {productId: 'oyster-basket', quantity: 2, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  showNotice.mockResolvedValueOnce(null)
  await app.now.product.checkout(basket, SEEN)
  expect(showNotice.mock.calls[0][0].body).toContain('USD 70.00')
  expect(charges()).toBe(0)
  expect(onSuccess).not.toHaveBeenCalled()
  expect(onError).not.toHaveBeenCalled()
  await app.now.product.checkout(basket, SEEN)
  expect(onSuccess).toHaveBeenCalledWith(expect.objectContaining({currency: 'MRU', total: 2800}))

  // Nobody is asked over another page.
  showNotice.mockClear()
  const isOrdered = sandbox.faults.hold('*/commerce/checkout')
  const left = app.now.product.checkout(basket, SEEN)
  await isOrdered.arrived
  cleanup()
  isOrdered.letGo()
  expect(await left).toBe('cancelled')
  expect(showNotice).not.toHaveBeenCalled()
})

test('a page that listens hears what failed, and for any other a notice speaks', async () => {
  const app = await open()
  const lamp = {productId: 'pierced-lamp', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = 'fail'
  await app.now.product.checkout(lamp, SEEN)
  expect(onError).toHaveBeenCalledWith('The payment could not be made', undefined)
  await app.now.spoken.checkout(lamp, SEEN)
  preview.cardSheet = GOOD_CARD
  await app.now.spoken.checkout(lamp, SEEN)
  expect(showNotice.mock.calls.map(([{title}]) => title)).toEqual([
    'The payment failed',
    'Your payment has arrived',
  ])
})

test('what is another order by now is not taken up again: more pieces, or another price', async () => {
  const app = await open()
  const purchase = await fill('thyme-honey')
  preview.cardSheet = 'close'
  await app.now.basket.bulkCheckout(purchase, 'one')
  const [line] = (await getBasket()).items
  await updateBasketQuantity(line.id, 3)
  preview.cardSheet = GOOD_CARD
  const {orders} = await app.now.basket.bulkCheckout(purchase, 'three')
  expect(orders).toMatchObject([{total: Number(line.product.price) * 3}])

  const lamp = {productId: 'pierced-lamp', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = 'close'
  for (const price of ['149 MAD', '149 MAD', '119 MAD']) {
    await app.now.product.checkout(lamp, price)
  }
  expect(new Set(keys()).size).toBe(4)
})

test('a sheet that the phone closed while the bank was asked has taken the money', async () => {
  const app = await open()
  const purchase = await fill('thyme-honey')
  preview.cardSheet = 'close'
  const isOpen = sandbox.faults.hold('*/card-processor/intents/*', {method: 'GET'})
  const answer = app.now.basket.bulkCheckout(purchase, SEEN)
  await isOpen.arrived
  const {path} = sandbox.requests.findLast(one => one.path.includes('/card-processor/intents/'))!
  const address = new URL(`${path}/confirm`, sandbox.settings.CARD_PROCESSOR_URL as string)
  await fetch(address, {method: 'POST', body: JSON.stringify({card: GOOD_CARD})})
  isOpen.letGo()
  expect(await answer).toMatchObject({success: true})
})

test('whoever closed the sheet hears when nobody can tell whether it was paid, and nothing of an order that is gone', async () => {
  const app = await open()
  const purchase = await fill('thyme-honey')
  preview.cardSheet = 'close'
  sandbox.faults.next('*/checkout/bulk', {after: 1, drop: true})
  const {error} = await app.now.basket.bulkCheckout(purchase, SEEN)
  expect(error).toMatch(/pay twice/)
  sandbox.faults.next('*/checkout/bulk', {after: 1, status: 409})
  expect((await app.now.basket.bulkCheckout(purchase, SEEN)).error).toBe('cancelled')
})

test('whoever ordered in cash, and heard nothing, does not buy it once more by card', async () => {
  const app = await open()
  const soap = {productId: 'blossom-soap', quantity: 1, shippingAddress, source: 'app'} as const
  // What was bought before is not known just now: the press asks for it first.
  await queryClient.invalidateQueries({refetchType: 'none'})
  sandbox.faults.next('*/commerce/checkout', {lose: true})
  sandbox.faults.next('*/commerce/orders/buyer', {after: 1, drop: true})
  await expect(app.now.cash.order({...soap, paymentMethod: 'cod'})).rejects.toThrow()
  expect(await app.now.cash.wasOrdered(soap)).toBe(true)
  // The next one is another one.
  expect(await app.now.cash.wasOrdered(soap)).toBe(false)
  expect(keys()).toHaveLength(1)
})

test.each(['card', 'cash'])(
  'whoever pays by %s for a piece whose answer was lost can add the next one',
  async way => {
    const app = await open()
    const honey = {productId: 'thyme-honey'}
    sandbox.faults.next('*/commerce/basket', {lose: true, method: 'POST', times: 2})
    await expect(app.now.add(honey)).rejects.toMatchObject({status: 0})
    const purchase = await fill()
    preview.cardSheet = GOOD_CARD
    if (way === 'card') await app.now.basket.bulkCheckout(purchase, SEEN)
    else await app.now.cashBasket.order({...purchase, paymentMethod: 'cod'})
    expect((await getBasket()).items).toEqual([])
    await app.now.add(honey)
    expect((await getBasket()).items).toMatchObject([{quantity: 1}])
  },
)

test('whoever has paid is thanked, however late the backend hears of it, and pays for nothing twice', async () => {
  const app = await open()
  const [{id: newest}] = app.now.orders!
  const honey = {productId: 'thyme-honey', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  sandbox.cards.newsMs = 3600_000
  await app.now.product.checkout(honey, SEEN)
  expect([onSuccess.mock.calls.length, charges()]).toEqual([1, 1])
  await app.now.product.checkout(honey, SEEN)
  expect(onError).toHaveBeenCalledWith(expect.stringMatching(/pay twice/), expect.anything())
  expect([await finishUnseen(), charges()]).toEqual([true, 1])

  sandbox.cards.newsMs = 0
  sandbox.cards.tellNow()
  expect(await finishUnseen()).toBe(false)
  expect(showNotice).not.toHaveBeenCalled()
  // Its page goes on asking until it has seen it.
  expect(app.now.isOneComing(onSuccess.mock.calls[0][0].orderId)).toBe(true)
  await app.find(({orders}) => orders![1].id === newest)
  await app.now.product.checkout(honey, SEEN)
  expect(charges()).toBe(2)
}, 40_000)

test('whoever changes the account and comes back while the card is charged hears once that it was', async () => {
  const app = await open()
  const lamp = {productId: 'pierced-lamp', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  const isCharged = sandbox.faults.hold('*/confirm')
  const answer = app.now.spoken.checkout(lamp, SEEN)
  await isCharged.arrived
  const client = getMirvakApiClient()
  const token = client.getJwtToken()!
  resetAccountData()
  client.setAuth(sandbox.accounts.samir.did, token)
  isCharged.letGo()
  await answer
  expect(await finishUnseen()).toBe(false)
  expect(showNotice.mock.calls.map(([{title}]) => title)).toEqual(['Your payment has arrived'])
})
