import {id, need, row, text} from '@/atproto/lexicon/read'
import {createOnce, createOnceEach} from '@/base/once'
import {unwrap} from '@/lib/api/mirvak/client'
import type {ReceiptCheck, StoreReceipt, Wallet} from '@/lib/money/api/gifts'
import {COIN_PACK_BY_STORE_ID} from '@/lib/money/store-catalogue'
import {subscribeTo} from '@/lib/subscriptions/api/subscriptions'
import {logger} from '@/logger'
import type {StorePurchase} from '@/platform/store-billing'
import {COIN_PURCHASES_RQKEY, WALLET_RQKEY} from '@/state/money/queries/wallet/wallet'
import {queryClient} from '@/state/queries/client'
import {currentAccount, ownerNow} from '@/state/session/current-account'
import {SUBSCRIPTIONS_RQKEY} from '@/state/subscriptions/queries/creators'
import {refresh} from '@/state/trade/queries/hooks'
import {account} from '@/storage'
import {begunPurchase, forgetBegunPurchase} from './begun'
import {
  endIAP,
  finishSubscriptionTransaction,
  finishTransaction,
  getBilling,
  initIAP,
  receiptOf,
  storeAccountOf,
  validateReceipt,
} from './store'
import {tellCredited} from './tell-credited'

const finish = (finishing: Promise<void>) =>
  // It is still open at the next connection, and is finished then.
  finishing.catch(error =>
    logger.error('[IAP] A purchase was credited and not finished', {code: error?.code}),
  )

export const showWallet = (wallet: Wallet) => queryClient.setQueryData(WALLET_RQKEY, wallet)

const onceEachReceipt = createOnceEach<ReceiptCheck>()

/** Has a pack of coins credited, and finishes it in the store. Whoever asks meanwhile gets the same answer. */
export const creditCoins = (receipt: StoreReceipt): Promise<ReceiptCheck> =>
  onceEachReceipt(receipt.transactionId, async () => {
    const check = await validateReceipt(receipt)
    if (!check.success) return check
    if (check.wallet) showWallet(check.wallet)
    await finish(finishTransaction(receipt.transactionId))
    return check
  })

/** For whom a subscription is bought. The store doesn't know, and the phone may end the app meanwhile. */
interface Meant {
  creatorDid: string
  tierId: string
}

const readMeant = row<Meant>({creatorDid: need(text), tierId: need(id)})

const pathOf = (did: string, productId: string) => [did, 'subscriptionsMeant', productId]
const ownPathOf = (productId: string) => pathOf(ownerNow(), productId)

/**
 * Call it before the store's dialog opens. What it gives takes it back, for when nothing was bought: an
 * earlier purchase of the same product may still wait for its own note.
 */
export function keepMeant(productId: string, meant: Meant) {
  const path = ownPathOf(productId)
  const before = account.get(path, readMeant)
  account.set(path, meant)
  return () => account.set(path, before)
}

/** Finishes one in the store that the backend knows of. Until that is done it is sent again, with its note. */
export const finishSubscription = ({productId, transactionId}: StoreReceipt) => {
  const path = ownPathOf(productId)
  return finish(
    finishSubscriptionTransaction(transactionId).then(() => account.set(path, undefined)),
  )
}

/** Tells the backend of a subscription that was bought, and finishes it in the store. */
async function creditSubscription(receipt: StoreReceipt, {creatorDid, tierId}: Meant) {
  const {platform, receiptData, transactionId} = receipt
  const made = unwrap(
    await subscribeTo({
      creatorDid,
      tierId,
      platform,
      receiptData,
      storeTransactionId: transactionId,
      storeOriginalTransactionId: receipt.originalTransactionId ?? transactionId,
    }),
  )
  await finishSubscription(receipt)
  return made
}

/** Sends a purchase that lies in the store once more, and tells what it brought. */
export async function creditAgain(purchase: StorePurchase): Promise<ReceiptCheck | undefined> {
  const {productId, purchaseToken} = purchase
  if (!purchaseToken) return undefined
  if (COIN_PACK_BY_STORE_ID.has(productId)) return creditCoins(receiptOf(purchase))
  const meant = account.get(ownPathOf(productId), readMeant)
  if (meant) await creditSubscription(receiptOf(purchase), meant)
}

/**
 * What was paid and never credited, as when the answer was lost. Only the account that bought it gets it. Tells
 * whether something still waits, also for its money.
 */
export const creditWaiting = createOnce(async (): Promise<boolean> => {
  const did = currentAccount.get()?.did
  const billing = await getBilling()
  if (!did || !billing) return false
  const begun = begunPurchase()
  const purchases = await billing.purchases().catch(() => undefined)
  if (!purchases) return true
  const mine = purchases.filter(one => one.account === storeAccountOf(did))
  const paid = mine.filter(one => one.purchaseState === 'purchased')
  let waits = paid.length < mine.length
  let coins = 0
  const isTheirs = () => currentAccount.get()?.did === did
  for (const purchase of paid) {
    // Whoever has the phone by now has bought nothing of it.
    if (!isTheirs()) return false
    try {
      const check = await creditAgain(purchase)
      coins += check?.coinsAdded ?? 0
      if (check?.success === false) waits = true
    } catch (error) {
      logger.warn('[IAP] A purchase could not be credited yet', {safeMessage: String(error)})
      waits = true
    }
  }
  if (!isTheirs()) return false
  if (!waits && begunPurchase() === begun) forgetBegunPurchase()
  if (paid.length) void refresh(queryClient, [COIN_PURCHASES_RQKEY, SUBSCRIPTIONS_RQKEY])
  if (coins > 0) tellCredited(coins)
  return waits
})

/** The same where no page has the store open. */
export async function finishStorePurchases(): Promise<boolean> {
  await initIAP()
  return creditWaiting().finally(endIAP)
}
