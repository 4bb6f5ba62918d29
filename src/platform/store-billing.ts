import type {Purchase} from 'expo-iap'

/** Things that are bought again and again, and subscriptions. */
export type StoreProductType = 'in-app' | 'subs'

export interface StoreProduct {
  id: string
  /** As the store writes it, in the money of the store's account. */
  displayPrice: string
  /** The terms of a subscription, which its purchase has to name. */
  offerToken?: string
}

export interface StorePurchase {
  productId: string
  transactionId?: string
  /** Proves the purchase, and finishes it. It reaches no log. */
  purchaseToken?: string
  /** "pending" is bought and not paid yet. */
  purchaseState: 'purchased' | 'pending' | 'unknown'
  /** What `StoreOrder` called the buyer. */
  account?: string
}

export interface StoreOrder {
  productId: string
  type: StoreProductType
  offerToken?: string
  /** Who buys, in a form that names nobody. */
  account?: string
}

/** Codes: "user-cancelled", "already-owned", "item-unavailable", "network-error" and others. */
export interface StoreError {
  code?: string
  message?: string
  productId?: string
}

/** The app store's own billing, whose dialogs lie over the app. */
export interface StoreBilling {
  connect: () => Promise<boolean>
  disconnect: () => Promise<void>
  products: (ids: string[], type: StoreProductType) => Promise<StoreProduct[]>
  /** Asks the buyer. What is bought can also come later, to `onPurchase`, and what failed to `onError`. */
  buy: (order: StoreOrder) => Promise<StorePurchase[]>
  /** What the store's account holds: all that is not finished, and running subscriptions. */
  purchases: () => Promise<StorePurchase[]>
  /** Finishes what can be bought again. */
  consume: (purchaseToken: string) => Promise<void>
  /** Finishes a subscription. */
  acknowledge: (purchaseToken: string) => Promise<void>
  onPurchase: (listener: (purchase: StorePurchase) => void) => () => void
  onError: (listener: (error: StoreError) => void) => () => void
}

function purchaseOf(purchase: Purchase): StorePurchase {
  const {productId, purchaseToken, purchaseState} = purchase
  const android = 'obfuscatedAccountIdAndroid' in purchase ? purchase : undefined
  return {
    productId,
    transactionId: purchase.transactionId ?? undefined,
    purchaseToken: purchaseToken ?? undefined,
    purchaseState,
    account: android?.obfuscatedAccountIdAndroid ?? undefined,
  }
}

function checkFinished(isFinished: boolean) {
  if (!isFinished) throw new Error('The store did not finish a purchase')
}

/** Nothing where the phone has no such store. The address is the browser's alone. */
export async function loadStoreBilling(_address: string): Promise<StoreBilling | undefined> {
  const store = await import('expo-iap').catch(() => undefined)
  if (!store) return undefined
  return {
    connect: () => store.initConnection(),
    async disconnect() {
      await store.endConnection()
    },
    async products(skus, type) {
      const found = (await store.fetchProducts({skus, type})) ?? []
      return found.map(product => {
        const [offer] = product.subscriptionOffers ?? []
        const offerToken = offer?.offerTokenAndroid ?? undefined
        return {id: product.id, displayPrice: product.displayPrice, offerToken}
      })
    },
    async buy({productId, type, offerToken, account}) {
      const google = {skus: [productId], obfuscatedAccountId: account}
      const subscriptionOffers = offerToken ? [{sku: productId, offerToken}] : undefined
      const bought = await store.requestPurchase(
        type === 'subs'
          ? {type, request: {google: {...google, subscriptionOffers}}}
          : {type, request: {google}},
      )
      return (Array.isArray(bought) ? bought : bought ? [bought] : []).map(purchaseOf)
    },
    purchases: async () => (await store.getAvailablePurchases()).map(purchaseOf),
    consume: async token => checkFinished(await store.consumePurchaseAndroid(token)),
    acknowledge: async token => checkFinished(await store.acknowledgePurchaseAndroid(token)),
    onPurchase(listener) {
      const updates = store.purchaseUpdatedListener(purchase => listener(purchaseOf(purchase)))
      return () => updates.remove()
    },
    onError(listener) {
      const errors = store.purchaseErrorListener(({code, message, productId}) =>
        listener({code, message, productId: productId ?? undefined}),
      )
      return () => errors.remove()
    },
  }
}
