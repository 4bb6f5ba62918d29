/*
 * Drives the card and cash checkout of an order through the app's hooks against a sandbox server,
 * with only the notice sheet mocked. A test opens the app, sets preview.cardSheet to decide how
 * the card sheet ends, plans lost or dropped requests with sandbox.faults, and presses through
 * app.now. It then judges by the request keys, the card confirmations and the orders that show up.
 * One server serves the whole file, so orders are counted from what a test found at its start.
 */
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Has to be set before the app's modules load. That is why they come in below through await
// import: static imports would run ahead of this line.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * vi.mock is moved to the top of the file, so its factory can only use something hoisted as well.
 * Unless a test says otherwise the buyer agrees to a notice with 'continue'; null stands for one
 * that was dismissed.
 */
const showNotice = vi.hoisted(() =>
  vi.fn(async (_: {title: string; body: string | string[]}): Promise<string | null> => 'continue'),
)
vi.mock('@/components/NoticeSheet', () => ({showNotice}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {addToBasket, createCheckoutSession, getBasket} = await import(
  '@/lib/api/mirvak/commerce/basket'
)
const {useBuyerOrdersQuery} = await import('@/state/queries/commerce/orders')
const {useBulkPaymentSheet, usePaymentSheet} = await import('./card-payment')
const {useOrderProduct} = await import('./ordering')
const {keepOrder} = await import('./keep-order')
const {account} = await import('@/storage')
const {resetAccountData} = await import('@/base/account-scope')
const {queryClient} = await import('@/state/queries/client')
const {refresh} = await import('@/state/queries/commerce/hooks')

const GOOD_CARD = '4242424242424242'
const shippingAddress = {
  ...{name: 'Samir', line1: 'Rue Souika 5', city: 'Rabat', country: 'MA', phone: '0612345678'},
}

// The mocks are cleared, not reset, so showNotice keeps answering 'continue'. onSuccess and
// onError are declared further down, which works because this body first runs after the whole
// module has.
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

/**
 * Mounts the checkout hooks together with the buyer's orders and waits until those have loaded, so
 * that a test can count them right away. product reports to the two callbacks, spoken has none.
 */
async function open() {
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    const orders = useBuyerOrdersQuery().data?.pages.flatMap(page => page.orders)
    return {
      ...{basket: useBulkPaymentSheet(), product: usePaymentSheet({onSuccess, onError}), orders},
      ...{spoken: usePaymentSheet(), cash: useOrderProduct()},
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

/**
 * The key of each checkout request, repeats included, in the order in which they were recorded.
 * Presses that share a key ask for the same order, so the number of distinct keys is the number of
 * orders meant.
 */
const keys = () =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && /\/checkout(\/bulk)?$/.test(path))
    .map(({body}) => (body as {requestKey: string}).requestKey)
/**
 * Counts confirmations sent to the card processor, also one whose answer was lost: the card may
 * have been charged by it.
 */
const charges = () =>
  sandbox.requests.filter(({path}) => /card-processor.*confirm$/.test(path)).length

test('a sheet that is closed ten times leaves basket and stock as they were; then one order is paid', async () => {
  const app = await open()
  const known = app.now.orders!.length
  const purchase = await fill('pierced-lamp', 'thyme-honey')
  preview.cardSheet = 'close'
  for (let press = 0; press < 10; press++) {
    expect(await app.now.basket.bulkCheckout(purchase)).toEqual({
      ...{success: false, error: 'cancelled'},
    })
  }
  expect((await getBasket()).items).toHaveLength(2)
  preview.cardSheet = GOOD_CARD
  const [first, second] = await Promise.all([
    app.now.basket.bulkCheckout(purchase),
    app.now.basket.bulkCheckout(purchase),
  ])
  expect(first.orderIds).toHaveLength(2)
  expect(second.orderIds).toEqual(first.orderIds)
  // Twelve presses in all, ten closed and two at once, come to one key and one charge.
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
  expect(await app.now.basket.bulkCheckout(purchase)).toMatchObject({success: true})

  const again = await fill('thyme-honey')
  sandbox.faults.next('*/confirm', {lose: true})
  const isAsked = sandbox.faults.hold('*/card-processor/intents/*', {method: 'GET'})
  const answer = app.now.basket.bulkCheckout(again)
  await isAsked.arrived
  // Now the order cannot be checked either, so all the buyer can get is a warning.
  sandbox.faults.next('*/checkout/bulk', {drop: true})
  isAsked.letGo()
  expect(await answer).toMatchObject({success: false, error: expect.stringMatching(/pay twice/)})
  const before = charges()
  // A changed address must not hide the payment in doubt: it is found first, and the press
  // succeeds without a new charge.
  const changed = {...again, shippingAddress: {...shippingAddress, line1: 'Rue Souika 7'}}
  expect(await app.now.basket.bulkCheckout(changed)).toMatchObject({success: true})
  expect(charges()).toBe(before)
})

test('a refused address comes back as the error that it is, and the next press is a new order', async () => {
  const app = await open()
  const purchase = await fill('amlou')
  const nowhere = {...purchase, shippingAddress: {...shippingAddress, city: '?'}}
  const {error, refusal} = await app.now.basket.bulkCheckout(nowhere)
  expect(error).toBe('Please check the address')
  expect(refusal).toMatchObject({details: [{path: ['shippingAddress', 'city']}]})
  preview.cardSheet = GOOD_CARD
  expect(await app.now.basket.bulkCheckout(purchase)).toMatchObject({success: true})
  // The refused request had one key, the corrected one has another.
  expect(new Set(keys()).size).toBe(2)
})

test('whoever closed the sheet and paid in cash can pay the next one by card', async () => {
  const app = await open()
  const lamp = {productId: 'pierced-lamp', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = 'close'
  await app.now.product.checkout(lamp)
  await createCheckoutSession({...lamp, paymentMethod: 'cod'})
  preview.cardSheet = GOOD_CARD
  await app.now.product.checkout(lamp)
  expect(onError).not.toHaveBeenCalled()
  expect(charges()).toBe(1)
})

test('an order that was heard is the one that is paid, also when the app was closed over its lost answer', async () => {
  const app = await open()
  const honey = {productId: 'thyme-honey', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  sandbox.faults.next('*/commerce/checkout', {lose: true})
  await app.now.product.checkout(honey)
  expect([onError.mock.calls.length, charges()]).toEqual([1, 0])
  // Nothing is left of it in memory.
  resetAccountData()
  // Where the buyer came from is no part of what makes an order the same, so this press repeats
  // the lost one's key.
  await app.now.product.checkout({...honey, attributionSource: 'search'})
  // That one is paid: whoever buys the same again pays again.
  await app.now.product.checkout(honey)
  const sent = keys()
  expect([new Set(sent).size, charges()]).toEqual([2, 2])
  // The last key must not have occurred before. Keys A, A, B pass, as B is first found at index 2
  // of 3; A, B, B would fail, found at 1.
  expect(sent.indexOf(sent.at(-1)!)).toBe(sent.length - 1)
})

/** The card is charged, and then there is no network. */
async function payUnseen(pay: () => Promise<unknown>) {
  sandbox.faults.next('*/confirm', {lose: true})
  const isAsked = sandbox.faults.hold('*/card-processor/intents/*', {method: 'GET'})
  const answer = pay()
  await isAsked.arrived
  // Can only be set once the question about the payment is waiting. Set before pay(), it would hit
  // the request that opens the order, and no card would be charged.
  sandbox.faults.next('*/commerce/checkout', {drop: true})
  isAsked.letGo()
  await answer
}

test('a thing that a card has paid for unseen is not ordered once more in cash', async () => {
  const app = await open()
  const known = app.now.orders!.length
  const lamp = {productId: 'pierced-lamp', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  await payUnseen(() => app.now.product.checkout(lamp))
  // Meant for the first try in cash: unable to learn whether the card has paid, it has to reject
  // and not order. The second try gets through and finds the paid order.
  sandbox.faults.next('*/commerce/checkout', {drop: true})
  expect(onError).toHaveBeenCalledWith(expect.stringMatching(/pay twice/), undefined)
  const inCash = {...lamp, paymentMethod: 'cod'} as const
  await expect(app.now.cash(inCash)).rejects.toThrow()
  expect(await app.now.cash(inCash)).toEqual({isEarlier: true})
  const orders = await app.find(({orders}) => orders!.length > known && orders)
  expect([orders.length - known, orders[0].status]).toEqual([1, 'paid'])
})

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
  // The first press only reports the order that stands, so the count stays at one more than known.
  // The second press adds the other.
  expect(await app.now.cash(inCash)).toMatchObject({isEarlier: true})
  expect(await app.now.cash(inCash)).not.toHaveProperty('isEarlier')
  await app.find(({orders}) => orders!.length === known + 2)
})

test('something else that turns out to be paid does not pass for what is bought now', async () => {
  const app = await open()
  const known = app.now.orders!.length
  const more = {quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  await payUnseen(() => app.now.product.checkout({productId: 'thyme-honey', ...more}))
  // Buying the soap brings the paid honey to light. That is told in a notice, and the soap is
  // still charged for itself.
  await app.now.product.checkout({productId: 'blossom-soap', ...more})
  expect(charges()).toBe(2)
  expect(showNotice.mock.calls.map(([{title}]) => title)).toEqual(['Your payment has arrived'])
  await app.find(({orders}) => orders!.length === known + 2)
})

test('another currency is asked about first, and "Cancel" is quiet', async () => {
  const app = await open()
  const basket = {productId: 'oyster-basket', quantity: 2, shippingAddress, source: 'app'} as const
  preview.cardSheet = GOOD_CARD
  showNotice.mockResolvedValueOnce(null)
  await app.now.product.checkout(basket)
  expect(showNotice.mock.calls[0][0].body).toContain('USD 70.00')
  expect(charges()).toBe(0)
  expect(onSuccess).not.toHaveBeenCalled()
  expect(onError).not.toHaveBeenCalled()
  await app.now.product.checkout(basket)
  // The order stays in its own currency: MRU 2800 was announced as USD 70.00, which is 40 to one.
  expect(onSuccess).toHaveBeenCalledWith(expect.objectContaining({currency: 'MRU', total: 2800}))
})

test('a page that listens hears what failed, and for any other a notice speaks', async () => {
  const app = await open()
  const lamp = {productId: 'pierced-lamp', quantity: 1, shippingAddress, source: 'app'} as const
  preview.cardSheet = 'fail'
  await app.now.product.checkout(lamp)
  expect(onError).toHaveBeenCalledWith('The payment could not be made', undefined)
  await app.now.spoken.checkout(lamp)
  preview.cardSheet = GOOD_CARD
  await app.now.spoken.checkout(lamp)
  expect(showNotice.mock.calls.map(([{title}]) => title)).toEqual([
    'The payment failed',
    'Your payment has arrived',
  ])
})
