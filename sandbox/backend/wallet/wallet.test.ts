/*
 * Tests money end to end, over HTTP, against one sandbox that is started once for all the tests
 * here. Calls go to the backend as a named person, to the app store or to the card processor, and
 * the answers are compared with the seeded amounts. Only faults are cleared between tests, so
 * balances, purchases and deleted accounts carry over: the order of the tests matters, and the one
 * that deletes accounts comes last.
 */
import {afterAll, beforeAll, beforeEach, expect, test} from 'vitest'
import {backendToken} from '../../http/backend'
import {accountFor} from '../../outside/app-store'
import {type Sandbox, startSandbox} from '../../server'
import {callsTo} from '../../test-calls'

let sandbox: Sandbox
let calls: ReturnType<typeof callsTo>
beforeAll(async () => {
  // Port 0 lets the system pick a free port, so runs side by side don't collide.
  sandbox = await startSandbox({port: 0})
  calls = callsTo(sandbox)
})
beforeEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

/**
 * Gives a caller whose requests carry the token of that person, so a test can switch between
 * people by name.
 */
function as(name: string) {
  const token = backendToken(sandbox.accounts[name].did)
  return (path: string, body?: object, method?: string) =>
    calls.ask(`/api/v1${path}`, {token, body, method})
}

const store = (path: string, body?: object) => calls.ask(`/app-store${path}`, {body})
/**
 * Buys straight from the store, for the store account that belongs to this person. What is in
 * `more` comes last and so replaces the defaults, such as the type for a subscription.
 */
const buy = (name: string, productId: string, more = {}) => {
  const account = accountFor(sandbox.accounts[name].did)
  return store('/purchases', {productId, type: 'in-app', account, ...more})
}
/**
 * The purchase token stands in as the receipt, and the backend remembers it as the one that was
 * credited.
 */
const receiptOf = ({productId, purchaseToken}: Record<string, string>) => ({
  platform: 'android',
  receiptData: purchaseToken,
  transactionId: purchaseToken,
  productId,
})

test('coins come once, for a paid receipt, to whoever bought it', async () => {
  const amina = as('amina')
  const youssef = as('youssef')
  const credit = async (who: typeof amina, bought: Record<string, string>) =>
    (await who('/gifts/wallet/receipts', receiptOf(bought))).data
  // A pending purchase has a token but is not paid, so the same receipt fails here and succeeds
  // after payPending.
  const bought = await buy('amina', 'coins_500', {isPending: true})
  expect(await credit(amina, bought)).toMatchObject({success: false, coinsAdded: 0})
  sandbox.appStore.payPending()
  // The token is paid by now, but not by Youssef: the store is asked for the purchase of the one
  // who calls.
  expect(await credit(youssef, bought)).toMatchObject({success: false})
  expect(await credit(amina, {...bought, productId: 'coins_5000'})).toMatchObject({success: false})
  // The seed gives Amina 340 coins, and 340 + 525 = 865. The failed tries above must have left no
  // trace for this sum to hold.
  expect(await credit(amina, bought)).toMatchObject({coinsAdded: 525, wallet: {coins: 865}})
  expect(await credit(amina, bought)).toMatchObject({success: true, coinsAdded: 0})

  // Crediting the coins does not use up the purchase. The store sells the same pack again only
  // after it is consumed.
  expect(await buy('amina', 'coins_500')).toMatchObject({status: 409, code: 'already-owned'})
  await store(`/purchases/${bought.purchaseToken}/consume`, {})
  expect(await buy('amina', 'coins_500')).toMatchObject({purchaseState: 'purchased'})
  const free = {productId: 'coins_100', purchaseToken: 'dev_receipt_1'}
  // Tokens that begin with dev_ count only while the purse allows free coins, which is off unless
  // a test turns it on. The same switch makes add-coins answer 403.
  expect(await credit(amina, free)).toMatchObject({success: false})
  expect(await amina('/gifts/wallet/add-coins', {amount: 100})).toMatchObject({status: 403})
})

test('a subscription is one of the store’s, and ends there, too', async () => {
  const samir = as('samir')
  const {did: creatorDid} = sandbox.accounts.nadia
  const {tiers} = (await samir(`/subscriptions/tiers/${creatorDid}`)).data
  const bought = await buy('samir', 'creator_tier_2', {type: 'subs', offerToken: 'x'})
  const input = (tierId: string) => ({creatorDid, tierId, receiptData: bought.purchaseToken})
  // The store sold the second tier, so its receipt can't open the third, which is at index 2. The
  // refusal must not use up the receipt, since the next line subscribes with it.
  expect((await samir('/subscriptions/subscribe', input(tiers[2].id))).status).toBe(400)
  const {subscription} = (await samir('/subscriptions/subscribe', input(tiers[1].id))).data
  const check = async () => (await samir(`/subscriptions/check/${creatorDid}`)).data
  expect(await check()).toMatchObject({subscribed: true, tier: {name: 'Super Fan'}})
  // One subscriber at the price of Super Fan, 4.99.
  expect((await as('nadia')('/subscriptions/revenue')).data).toEqual({monthUsd: 4.99})
  await samir('/subscriptions/cancel', {subscriptionId: subscription.id})
  expect(await check()).toMatchObject({subscribed: false, tier: null})
  // The store would answer already-owned if the cancellation had not reached it.
  expect((await buy('samir', 'creator_tier_2', {type: 'subs', offerToken: 'x'})).status).toBe(200)
})

test('diamonds leave with the request, once, and come back when it is cancelled', async () => {
  const amina = as('amina')
  const balance = async () => (await amina('/payouts/balance')).data.availableDiamonds
  const ask = (diamondsAmount: number, requestKey: string) =>
    amina('/payouts/request', {
      diamondsAmount,
      requestKey,
      paymentMethod: 'paypal',
      paymentDetails: {email: 'amina@clay.example'},
    })
  // One below the 1000 that is accepted further down, then one above the 2400 diamonds that Amina
  // is seeded with.
  expect((await ask(999, 'a')).status).toBe(400)
  expect((await ask(2401, 'b')).status).toBe(400)
  // Sent together with one key, as when a button is pressed twice: 2400 - 1000 leaves 1400, where
  // two payouts would leave 400.
  await Promise.all([ask(1000, 'c'), ask(1000, 'c')])
  expect(await balance()).toBe(1400)
  const [{id, usdAmount}] = (await amina('/payouts/history?limit=1&offset=0')).data.payouts
  // 1000 diamonds at 0.005 dollars each.
  expect(usdAmount).toBe(5)
  await amina(`/payouts/request/${id}`, undefined, 'DELETE')
  // The second cancellation is a conflict and gives nothing back, or the balance would end at
  // 3400.
  expect((await amina(`/payouts/request/${id}`, undefined, 'DELETE')).status).toBe(409)
  expect(await balance()).toBe(2400)
  const [{status, adminNotes}] = (await amina('/payouts/history')).data.payouts
  expect([status, adminNotes]).toEqual(['rejected', 'Cancelled by user'])
})

test('card money is paid out once, up to what is there, and by hand by the administrator alone', async () => {
  const amina = as('amina')
  const omar = as('omar')
  const money = async () => (await amina('/commerce/payouts')).data.byCurrency[0]
  // Read first and compared by difference, so the test does not depend on the seeded amounts.
  const {available, owed} = await money()
  const ask = (amount: number, requestKey: string) =>
    amina('/commerce/payouts/request', {amount, currency: 'MAD', requestKey})
  expect((await ask(available + 1, 'a')).status).toBe(400)
  await Promise.all([ask(300, 'b'), ask(300, 'b')])
  expect(await money()).toMatchObject({available: available - 300, owed: owed - 300})

  const paid = {
    sellerDid: sandbox.accounts.amina.did,
    platformCurrency: 'MAD',
    platformAmount: 200,
    disbursementMethod: 'wise',
    requestKey: 'c',
  }
  expect((await amina('/commerce/payouts/admin/paid', paid)).status).toBe(403)
  const {data: pending} = await omar('/commerce/payouts/admin/pending')
  expect(pending).toContainEqual(expect.objectContaining({displayName: 'Amina Haddad'}))
  // Sent twice with one key and counted once: 300 asked for above and 200 here make the 500 that
  // are gone.
  await omar('/commerce/payouts/admin/paid', paid)
  await omar('/commerce/payouts/admin/paid', paid)
  expect((await money()).available).toBe(available - 500)
})

test('an order that is not paid by card keeps its pieces, shows nowhere, and gives way to cash', async () => {
  const samir = as('samir')
  const stock = async () =>
    (await calls.ask('/api/v1/commerce/products/pierced-lamp')).data.stock as number
  const before = await stock()
  const address = {name: 'S', line1: 'Rue 1', city: 'Rabat', country: 'MA', phone: '0612345678'}
  // The request key is the payment method, so a second order by card repeats the first one, while
  // cash is a request of its own.
  const order = (paymentMethod: string) =>
    samir('/commerce/checkout', {
      productId: 'pierced-lamp',
      quantity: 2,
      paymentMethod,
      shippingAddress: address,
      requestKey: paymentMethod,
    })
  const {clientSecret, orderId} = (await order('stripe')).data
  expect((await order('stripe')).data.clientSecret).toBe(clientSecret)
  // Two pieces are held though nothing is paid, and the repeated order held no more.
  expect(await stock()).toBe(before - 2)
  expect((await samir(`/commerce/orders/${orderId}`)).status).toBe(404)
  await order('cod')
  // The cash order takes over the pieces of the card order. If both held theirs, four would be
  // missing.
  expect(await stock()).toBe(before - 2)
  // Confirming the card after the cash order must fail, or the same lamps would be paid for twice.
  const late = await calls.ask(`/card-processor/intents/${clientSecret}/confirm`, {
    body: {card: '4242424242424242'},
  })
  expect(late.status).toBe('refused')
  expect((await order('stripe')).error.code).toBe('ORDER_GONE')
})

test('nothing is charged any more for an account that is gone, nor for what it sold', async () => {
  const [samir, amina, nadia] = ['samir', 'amina', 'nadia'].map(as)
  await nadia('/subscriptions/tiers/setup', {})
  const creatorDid = sandbox.accounts.nadia.did
  const [tier] = (await samir(`/subscriptions/tiers/${creatorDid}`)).data.tiers
  const pay = () => buy('samir', 'creator_tier_1', {type: 'subs', offerToken: 'x'})
  const {purchaseToken: receiptData} = await pay()
  await samir('/subscriptions/subscribe', {creatorDid, tierId: tier.id, receiptData})
  // Shows that the subscription runs in the store, so that the success after Nadia's account is
  // deleted proves it was ended there.
  expect((await pay()).code).toBe('already-owned')
  await nadia('/users/account', undefined, 'DELETE')
  expect((await samir('/subscriptions/my-subscriptions')).data.subscriptions).toEqual([])
  expect((await pay()).status).toBe(200)

  // Looks the subscription up afresh, since its status is compared before and after the seller
  // goes.
  const spice = async () =>
    (await amina('/commerce/subscriptions/buyer')).data.find(
      ({productId}: {productId: string}) => productId === 'chermoula',
    )
  expect((await spice()).status).toBe('active')
  await as('youssef')('/users/account', undefined, 'DELETE')
  const {id, status} = await spice()
  expect(status).toBe('cancelled')
  // With the seller gone, a cancelled subscription can't be taken up again.
  expect((await amina(`/commerce/subscriptions/${id}/resume`, {})).status).toBe(409)
})
