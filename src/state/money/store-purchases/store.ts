import {createSerial} from '@/base/serial'
import {IAP_ENABLED} from '@/env'
import {setting} from '@/env/settings'
import {unwrap} from '@/lib/api/mirvak/client'
import {type ReceiptCheck, type StoreReceipt, sendReceipt} from '@/lib/money/api/gifts'
import {COIN_PACKS, type CoinPack} from '@/lib/money/store-catalogue'
import {SUBSCRIPTION_PRODUCTS, type SubscriptionProduct} from '@/lib/subscriptions/store-products'
import {logger} from '@/logger'
import {sha256, toHex} from '@/platform/sha256'
import {
  loadStoreBilling,
  type StoreBilling,
  type StoreError,
  type StoreProductType,
  type StorePurchase,
} from '@/platform/store-billing'
import {currentAccount} from '@/state/session/current-account'
import {whileUnderSheet} from '@/state/under-sheet'
import {noteBegunPurchase} from './begun'

export type PurchaseErrorCode =
  'CANCELLED' | 'ALREADY_OWNED' | 'PRODUCT_NOT_FOUND' | 'PAYMENT_FAILED'

export interface PurchaseError {
  code: PurchaseErrorCode
  /** In English: people read `purchaseWords`. */
  message: string
}

export type PurchaseOutcome =
  {receipt: StoreReceipt; error?: undefined} | {receipt?: undefined; error: PurchaseError}

let loading: Promise<StoreBilling | undefined> | undefined

/** The phone's app store; nothing where there is none, or where a development build does without it. */
export function getBilling(): Promise<StoreBilling | undefined> {
  if (!IAP_ENABLED) return Promise.resolve(undefined)
  loading ??= loadStoreBilling(setting('APP_STORE_URL')).catch(error => {
    logger.error('[IAP] The store could not be loaded', {safeMessage: String(error)})
    return undefined
  })
  return loading
}

const inTurn = createSerial()
/** Screens and purchases that need the store. The last one to leave closes the connection. */
let users = 0
let isOpen = false
const listeners = new Set<() => void>()

/** Tells whenever the store can be asked, for whatever waited for it. */
export function onStoreOpen(listener: () => void) {
  listeners.add(listener)
  return () => listeners.delete(listener)
}

/** Opens the connection to the store, and tells whether it is open. Each call is answered by one `endIAP`. */
export function initIAP(): Promise<boolean> {
  users++
  return inTurn('connection', async () => {
    if (isOpen || !users) return isOpen
    const billing = await getBilling()
    isOpen = (await billing?.connect().catch(() => false)) ?? false
    if (isOpen) for (const listener of listeners) listener()
    return isOpen
  })
}

export function endIAP() {
  users--
  void inTurn('connection', async () => {
    if (users > 0 || !isOpen) return
    isOpen = false
    const billing = await getBilling()
    await billing?.disconnect().catch(() => {})
  })
}

type Priced = {googleProductId: string; priceUsd: number; localizedPrice?: string}

/** The list with the store's own prices, as far as it tells them. */
async function withPrices<Product extends Priced>(
  list: readonly Product[],
  type: StoreProductType,
): Promise<readonly Product[]> {
  try {
    // The page that shows them opens the connection in the same moment.
    await null
    await inTurn('connection', async () => {})
    const billing = isOpen ? await getBilling() : undefined
    if (!billing) return list
    const ids = list.map(({googleProductId}) => googleProductId)
    const prices = new Map(
      (await billing.products(ids, type)).map(({id, displayPrice}) => [id, displayPrice]),
    )
    return list.map(product => {
      const price = prices.get(product.googleProductId)
      return price === undefined
        ? product
        : {...product, localizedPrice: price || dollars(product.priceUsd)}
    })
  } catch {
    return list
  }
}

export const dollars = (amount: number) => `$${amount.toFixed(2)}`

/** What stands on a product: the store's price, else the one in dollars. */
export const priceText = ({localizedPrice, priceUsd}: Omit<Priced, 'googleProductId'>) =>
  localizedPrice ?? dollars(priceUsd)

export const loadProducts = (): Promise<readonly CoinPack[]> => withPrices(COIN_PACKS, 'in-app')

export const loadSubscriptions = (): Promise<readonly SubscriptionProduct[]> =>
  withPrices(SUBSCRIPTION_PRODUCTS, 'subs')

/** How the store calls an account: it ties purchases to it, and names nobody. */
export const storeAccountOf = (did: string) => toHex(sha256(new TextEncoder().encode(did)))

/** Asks for one thing, and waits until the store has said what came of it: there is no time limit. */
async function requestAndWait(
  billing: StoreBilling,
  productId: string,
  type: StoreProductType,
): Promise<StorePurchase | undefined> {
  const did = currentAccount.get()?.did
  const stops: (() => void)[] = []
  const reported = new Promise<StorePurchase>((resolve, reject) => {
    stops.push(
      billing.onPurchase(purchase => {
        if (purchase.productId === productId) resolve(purchase)
      }),
      billing.onError(error => {
        if (!error.productId || error.productId === productId) reject(error)
      }),
    )
  })
  const ask = async () => {
    const [product] = type === 'subs' ? await billing.products([productId], type) : []
    const order = {productId, type, offerToken: product?.offerToken}
    const bought = await billing.buy({...order, account: did && storeAccountOf(did)})
    return bought.find(purchase => purchase.productId === productId) ?? reported
  }
  try {
    return await Promise.race([reported, ask()])
  } finally {
    for (const stop of stops) stop()
  }
}

const CODES: {[code: string]: Exclude<PurchaseErrorCode, 'PAYMENT_FAILED'> | undefined} = {
  'user-cancelled': 'CANCELLED',
  E_USER_CANCELLED: 'CANCELLED',
  'already-owned': 'ALREADY_OWNED',
  E_ALREADY_OWNED: 'ALREADY_OWNED',
  'item-unavailable': 'PRODUCT_NOT_FOUND',
  E_ITEM_UNAVAILABLE: 'PRODUCT_NOT_FOUND',
}

const CANCELLED = 'Purchase cancelled by user'

function coinPackError({code = '', message}: StoreError): PurchaseError {
  const known = CODES[code] ?? 'PAYMENT_FAILED'
  const messages = {
    CANCELLED,
    ALREADY_OWNED: 'This item is already owned',
    PRODUCT_NOT_FOUND: 'Product not available',
    PAYMENT_FAILED: message || 'Purchase failed',
  }
  return {code: known, message: messages[known]}
}

function subscriptionError({code = '', message}: StoreError): PurchaseError {
  const known = CODES[code]
  if (known === 'CANCELLED') return {code: known, message: CANCELLED}
  if (known === 'ALREADY_OWNED') {
    return {code: known, message: 'You already have this subscription'}
  }
  return {code: 'PAYMENT_FAILED', message: message || 'Subscription purchase failed'}
}

export function receiptOf({productId, purchaseToken = ''}: StorePurchase): StoreReceipt {
  const token = {receiptData: purchaseToken, transactionId: purchaseToken}
  return {platform: 'android', ...token, productId}
}

async function purchase(
  productId: string,
  type: StoreProductType,
  errorOf: (error: StoreError) => PurchaseError,
): Promise<PurchaseOutcome> {
  noteBegunPurchase()
  try {
    // A connection of its own: it goes on when the page that asked for it is closed.
    await initIAP()
    const billing = await getBilling()
    const bought =
      billing && (await whileUnderSheet(() => requestAndWait(billing, productId, type)))
    if (bought) return {receipt: receiptOf(bought)}
    return {error: {code: 'PAYMENT_FAILED', message: 'No purchase data returned'}}
  } catch (error) {
    const told = errorOf((error ?? {}) as StoreError)
    if (told.code !== 'CANCELLED') {
      logger.warn('[IAP] A purchase failed', {code: told.code, safeMessage: told.message})
    }
    return {error: told}
  } finally {
    endIAP()
  }
}

export async function purchaseCoinPack(pack: CoinPack): Promise<PurchaseOutcome> {
  const {id, googleProductId: productId} = pack
  if (IAP_ENABLED) return purchase(productId, 'in-app', coinPackError)
  const now = Date.now()
  const made = {receiptData: `dev_receipt_${id}_${now}`, transactionId: `dev_txn_${now}`}
  return {receipt: {platform: 'android', ...made, productId}}
}

export async function purchaseSubscription(product: SubscriptionProduct): Promise<PurchaseOutcome> {
  const {tier, googleProductId: productId} = product
  if (IAP_ENABLED) {
    const {receipt, error} = await purchase(productId, 'subs', subscriptionError)
    return error ? {error} : {receipt: {...receipt, originalTransactionId: receipt.transactionId}}
  }
  const now = Date.now()
  const made = {
    receiptData: `dev_receipt_sub_${tier}_${now}`,
    transactionId: `dev_sub_txn_${now}`,
    originalTransactionId: `dev_sub_orig_${now}`,
  }
  return {receipt: {platform: 'android', ...made, productId}}
}

/** Has the backend credit a purchase. Only it knows what somebody owns. */
export const validateReceipt = async (receipt: StoreReceipt): Promise<ReceiptCheck> =>
  unwrap(await sendReceipt(receipt)) ?? {success: false}

/** Coins are used up by it, so that the same pack can be bought again. */
export async function finishTransaction(transactionId: string): Promise<void> {
  await (await getBilling())?.consume(transactionId)
}

export async function finishSubscriptionTransaction(transactionId: string): Promise<void> {
  await (await getBilling())?.acknowledge(transactionId)
}
