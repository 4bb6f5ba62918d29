/*
 * Runs the purchase hooks, the crediting code and the store module together against a sandbox
 * backend and a preview store, whose `preview.store` sets how it answers. Most tests open the app
 * for an account, note its coins, buy, and compare the wallet with that first count. Where
 * crediting is made to fail, the purchase stays in the store, and a later pass has to bring it to
 * its buyer. The sandbox is shared by all tests, so coins add up from one to the next, and
 * expectations are differences, not fixed balances.
 */
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// Set before the app's modules load: static imports are hoisted above this line, which is why the
// modules below come through `await import`.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {useWalletQuery} = await import('@/state/money/queries/wallet/wallet')
const {account} = await import('@/storage')
const {COIN_PACKS} = await import('@/lib/money/store-catalogue')
const {SUBSCRIPTION_PRODUCTS} = await import('@/lib/subscriptions/store-products')
const {listenUnheard} = await import('@/state/money/cards/news')
const {creditWaiting, finishStorePurchases, keepMeant} = await import('./credit')
const {
  useCoinPacksQuery,
  useIAPConnection,
  usePurchaseCoinPackMutation,
  useRestorePurchasesMutation,
} = await import('./hooks')
const {getBilling, purchaseCoinPack, purchaseSubscription} = await import('./store')
const {tellCredited} = await import('./tell-credited')

const [small, pack] = COIN_PACKS
const RECEIPTS = '*/gifts/wallet/receipts'
const told = vi.fn()
// Called by `creditWaiting` with the sum of coins it added, not by a direct purchase. So `told`
// shows which of the two paths credited something.
tellCredited.fill(told)

beforeEach(() => {
  sandbox.appStore.purchases.clear()
  preview.store = 'buy'
})
// Clearing the account storage also drops the notes of begun purchases and of whom a subscription
// is meant for, which would otherwise steer the next test.
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  account.removeAll()
  told.mockClear()
})
afterAll(() => sandbox.close())

async function open(name = 'amina') {
  const app = await openApp(sandbox.accounts[name], () => {
    useBackend()
    useIAPConnection()
    return {
      wallet: useWalletQuery().data,
      packs: useCoinPacksQuery().data,
      purchase: usePurchaseCoinPackMutation(),
      restore: useRestorePurchasesMutation(),
    }
  })
  const {coins} = await app.find(({wallet}) => wallet)
  return {app, coins}
}

test('packs show the store’s prices, and one pack can be bought again and again', async () => {
  const {app, coins} = await open()
  const packs = await app.find(({packs}) => packs?.[1].localizedPrice && packs)
  expect(packs[1]).toMatchObject({coins: 500, localizedPrice: 'MAD 49.90'})
  // Both taps share one purchase through `onceEachPack`, so both get the same wallet, 525 higher.
  // The third call starts after that one settled and buys anew: 2 × 525 = 1050.
  const [first, second] = await Promise.all([
    app.now.purchase.mutateAsync(pack),
    app.now.purchase.mutateAsync(pack),
  ])
  expect([first?.coins, second?.coins]).toEqual([coins + 525, coins + 525])
  await app.now.purchase.mutateAsync(pack)
  await app.find(({wallet}) => wallet?.coins === coins + 1050)
  expect(app.now.purchase.purchaseStatus).toBe('completed')
})

test('a purchase that only comes as an update is waited for, and others are not mistaken for it', async () => {
  const {app, coins} = await open()
  preview.store = 'late'
  const wallets = await Promise.all([
    app.now.purchase.mutateAsync(small),
    app.now.purchase.mutateAsync(pack),
  ])
  // Either pack may be credited first, so only the higher balance holds both: 100 + 525 = 625.
  // Each wait picks its own update by product id.
  expect(Math.max(...wallets.map(wallet => wallet!.coins))).toBe(coins + 625)
})

test('a purchase waits for a store that is slow to connect', async () => {
  // Without `useIAPConnection`, the purchase's own `initIAP` is the first to connect, and it has
  // to sit out the 50 ms before it asks to buy.
  await openApp(sandbox.accounts.amina, useBackend)
  const billing = (await getBilling())!
  const {connect} = billing
  vi.spyOn(billing, 'connect').mockImplementationOnce(async () => {
    await new Promise(resolve => setTimeout(resolve, 50))
    return connect()
  })
  expect(await purchaseCoinPack(small)).toMatchObject({receipt: {productId: small.id}})
})

test.each([
  ['close', 'CANCELLED'],
  ['unavailable', 'PRODUCT_NOT_FOUND'],
  ['offline', 'PAYMENT_FAILED'],
  // Paid later, at a shop: the receipt proves nothing yet.
  ['pending', 'VALIDATION_FAILED'],
] as const)('a store that answers "%s" is %s, and no coin comes of it', async (mood, code) => {
  const {app, coins} = await open()
  preview.store = mood
  await expect(app.now.purchase.mutateAsync(pack)).rejects.toMatchObject({code})
  await app.find(({purchase}) => purchase.purchaseError?.code === code)
  expect(app.now.wallet?.coins).toBe(coins)
  // The other moods leave nothing bought. A pending purchase stays in the store, and
  // `creditWaiting` sends it once its state is "purchased".
  if (mood !== 'pending') return
  sandbox.appStore.payPending()
  await creditWaiting()
  expect(told).toHaveBeenCalledWith(525)
  await app.find(({wallet}) => wallet?.coins === coins + 525)
})

test('a refused receipt is credited by "Restore", once', async () => {
  const {app, coins} = await open()
  sandbox.faults.next(RECEIPTS, {body: {success: true, data: {success: false}}})
  await expect(app.now.purchase.mutateAsync(pack)).rejects.toMatchObject({
    code: 'VALIDATION_FAILED',
  })
  expect(await app.now.restore.mutateAsync()).toMatchObject({
    restoredCoins: 525,
    restoredCount: 1,
    wallet: {coins: coins + 525},
  })
  // The restore also consumed the pack, so the store no longer lists it.
  await expect(app.now.restore.mutateAsync()).rejects.toMatchObject({code: 'NO_PURCHASES'})
})

test('what was paid as the network went comes with the next opening, to its buyer alone', async () => {
  const {app, coins} = await open()
  sandbox.faults.next(RECEIPTS, {drop: true})
  await expect(app.now.purchase.mutateAsync(pack)).rejects.toThrow()
  closeApp()
  const {app: other, coins: before} = await open('youssef')
  // The purchase carries the hash of its buyer's DID, so it is filtered out here. Awaiting the
  // pass makes sure that it has ended before the wallet is compared.
  await creditWaiting()
  expect(other.now.wallet?.coins).toBe(before)
  expect(told).not.toHaveBeenCalled()
  closeApp()
  const {app: back} = await open()
  // No explicit call this time: opening the connection runs `creditWaiting` by itself.
  await back.find(({wallet}) => wallet?.coins === coins + 525)
  expect(told).toHaveBeenCalledWith(525)
})

test('who takes the phone while the store is asked gets none of it, nor by “Restore”', async () => {
  const {coins: others} = await open('youssef')
  closeApp()
  const {app, coins} = await open()
  preview.store = 'late'
  // The handler is attached at once, since the purchase may reject while the sign-in is still
  // awaited.
  const bought = app.now.purchase.mutateAsync(pack).catch(error => error)
  await signIn(sandbox.accounts.youssef)
  expect(await bought).toMatchObject({name: 'AbortError'})
  await expect(app.now.restore.mutateAsync()).rejects.toMatchObject({code: 'NO_PURCHASES'})
  await app.find(({wallet}) => wallet?.coins === others)
  await signIn(sandbox.accounts.amina)
  await creditWaiting()
  await app.find(({wallet}) => wallet?.coins === coins + 525)
})

test('a receipt that the backend refused once is sent again while the app stays open', async () => {
  const {app, coins} = await open()
  // A failed validation calls `emitUnheard`, which sets off this listener; nobody has to tap
  // "Restore".
  const stop = listenUnheard(finishStorePurchases)
  sandbox.faults.next(RECEIPTS, {status: 503})
  await expect(app.now.purchase.mutateAsync(pack)).rejects.toMatchObject({
    code: 'VALIDATION_FAILED',
  })
  await app.find(({wallet}) => wallet?.coins === coins + 525)
  stop()
})

test('credited and not finished is no failure for the buyer, and is finished later', async () => {
  const {app, coins} = await open()
  sandbox.faults.next('*/consume', {drop: true})
  expect((await app.now.purchase.mutateAsync(pack))?.coins).toBe(coins + 525)
  expect(sandbox.appStore.open()).toHaveLength(1)
  await creditWaiting()
  expect(sandbox.appStore.open()).toEqual([])
  // The second sending added no coins, so the sum stays 0 and nothing is announced.
  expect(told).not.toHaveBeenCalled()
})

test('a paid subscription finds its creator although the backend was away', async () => {
  await open()
  const {did: creatorDid} = sandbox.accounts.nadia
  const [product] = SUBSCRIPTION_PRODUCTS
  keepMeant(product.googleProductId, {creatorDid, tierId: 'nadia-1'})
  const {receipt} = await purchaseSubscription(product)
  expect(receipt).toMatchObject({originalTransactionId: receipt?.transactionId})
  const mine = () => sandbox.purse.subscriptions.of(sandbox.accounts.amina.did)
  // `purchaseSubscription` talks to the store alone. The backend hears of it in `creditWaiting`,
  // which takes creator and tier from the kept note.
  expect(mine()).toEqual([])
  await creditWaiting()
  expect(mine()).toMatchObject([{creatorDid, status: 'active'}])
  preview.store = 'buy'
  expect(await purchaseSubscription(product)).toMatchObject({error: {code: 'ALREADY_OWNED'}})
})

test('a tier that is paid for one creator is never given to the next who is tried', async () => {
  await open()
  const [, product] = SUBSCRIPTION_PRODUCTS
  const {nadia, amina} = sandbox.accounts
  keepMeant(product.googleProductId, {creatorDid: nadia.did, tierId: 'nadia-2'})
  await purchaseSubscription(product)
  const takeBack = keepMeant(product.googleProductId, {creatorDid: 'did:plc:other', tierId: 'x'})
  expect(await purchaseSubscription(product)).toMatchObject({error: {code: 'ALREADY_OWNED'}})
  // Puts Nadia's note back over that of the failed try. Otherwise the waiting purchase would be
  // sent with "did:plc:other" and tier "x".
  takeBack()
  await creditWaiting()
  const tiers = sandbox.purse.subscriptions.of(amina.did).map(({tier}) => tier.id)
  expect(tiers).toContain('nadia-2')
})
