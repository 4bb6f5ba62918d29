/*
 * Plays the app store's billing in a browser, with a server at the given address that takes the
 * purchases. `buy` gets its outcome from `preview.store`, or from a sheet that asks the buyer,
 * then sends the order and tells the purchase listeners. `connect` has to come first, as `ask`
 * refuses requests while the store is closed.
 */
import {fetchWithin} from '@/base/fetch-within'
import {drawButton, drawText, openOutsideSheet} from './outside-sheet'
import {preview, type StoreMood} from './preview'
import type {
  StoreBilling,
  StoreError,
  StoreOrder,
  StoreProduct,
  StoreProductType,
  StorePurchase,
} from './store-billing'

const LATE_MS = 300

/**
 * A mood without an entry, such as "buy", "pending" or "late", lets the purchase go ahead.
 */
const ERRORS: {[Mood in StoreMood]?: StoreError} = {
  close: {code: 'user-cancelled', message: 'User cancelled the purchase flow'},
  owned: {code: 'already-owned', message: 'Item already owned'},
  unavailable: {code: 'item-unavailable', message: 'Item unavailable'},
  offline: {code: 'network-error', message: 'Network error'},
}

/** The app store as a browser can show it. Without an address there is none on this phone. */
export async function loadStoreBilling(address: string): Promise<StoreBilling | undefined> {
  if (!address) return undefined
  const purchases = new Set<(purchase: StorePurchase) => void>()
  const errors = new Set<(error: StoreError) => void>()
  let isOpen = false

  // Throws in the shape of `StoreError`, which lets `buy` hand failures on to the error listeners.
  async function ask<T>(path: string, body?: object): Promise<T> {
    if (!isOpen) throw {code: 'not-prepared', message: 'The store is not connected'}
    const reply = await fetchWithin(
      `${address}${path}`,
      async answer => ({status: answer.status, data: (await answer.json()) as T & StoreError}),
      body && {
        method: 'POST',
        headers: {'Content-Type': 'application/json'},
        body: JSON.stringify(body),
      },
    ).catch(() => undefined)
    // Whatever makes `fetchWithin` reject counts as being offline.
    if (!reply) throw ERRORS.offline
    if (reply.status >= 400) throw {code: reply.data.code, message: reply.data.message}
    return reply.data
  }

  async function buy(order: StoreOrder): Promise<StorePurchase[]> {
    const mood = preview.store === 'ask' ? await askBuyer(order) : preview.store
    const refusal = ERRORS[mood]
    // The copy keeps this product out of the shared entry in `ERRORS`.
    if (refusal) throw {...refusal, productId: order.productId}
    const isPending = mood === 'pending'
    const purchase = await ask<StorePurchase>('/purchases', {...order, isPending})
    const tell = () => {
      for (const listener of purchases) listener(purchase)
    }
    // A late purchase has already been sent to the server. The caller gets an empty list, and the
    // listeners hear of it after `LATE_MS`.
    if (mood === 'late') setTimeout(tell, LATE_MS)
    else tell()
    return mood === 'late' ? [] : [purchase]
  }

  const priceOf = async ({productId, type}: StoreOrder) =>
    (await products([productId], type))[0]?.displayPrice ?? ''

  const products = (ids: string[], type: StoreProductType) =>
    ask<StoreProduct[]>(`/products?${new URLSearchParams({ids: ids.join(), type})}`)

  // Putting the sheet away counts as "close", which `ERRORS` turns into a cancelled purchase.
  async function askBuyer(order: StoreOrder): Promise<StoreMood> {
    const price = await priceOf(order)
    const {promise, resolve} = Promise.withResolvers<StoreMood>()
    const sheet = openOutsideSheet('App store', () => resolve('close'))
    sheet.show(
      drawText('App store', {fontSize: '13px', opacity: '0.7'}),
      drawText(`${order.productId} · ${price}`, {fontSize: '18px', fontWeight: '700'}),
      drawButton(order.type === 'subs' ? 'Subscribe' : '1-tap buy', () => resolve('buy')),
      drawButton('Cancel', () => resolve('close'), false),
    )
    // The sheet goes once there is an answer. A promise settles only once, so a later `resolve`
    // changes nothing.
    return promise.finally(sheet.close)
  }

  return {
    async connect() {
      isOpen = true
      return true
    },
    async disconnect() {
      isOpen = false
    },
    products,
    async buy(order) {
      try {
        return await buy(order)
      } catch (error) {
        // The listeners hear of the failure before the caller's promise rejects with the same
        // error.
        for (const listener of errors) listener(error as StoreError)
        throw error
      }
    },
    purchases: () => ask('/purchases'),
    // The empty body is what makes this a POST.
    consume: token => ask(`/purchases/${encodeURIComponent(token)}/consume`, {}),
    acknowledge: token => ask(`/purchases/${encodeURIComponent(token)}/acknowledge`, {}),
    onPurchase(listener) {
      purchases.add(listener)
      return () => purchases.delete(listener)
    },
    onError(listener) {
      errors.add(listener)
      return () => errors.delete(listener)
    },
  }
}
