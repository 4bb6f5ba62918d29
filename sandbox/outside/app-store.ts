import {createHash, randomUUID} from 'node:crypto'
import {Hono} from 'hono'
import {COIN_PACKS} from '@/lib/money/store-catalogue'
import {SUBSCRIPTION_PRODUCTS} from '@/lib/subscriptions/store-products'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'

type Purchase = {
  productId: string
  type: string
  transactionId: string
  purchaseToken: string
  purchaseState: 'purchased' | 'pending'
  account?: string
  /** A pack that is used up can be bought again, and so can a subscription that has ended. */
  isOver: boolean
}

const PRODUCTS = new Map(
  [...COIN_PACKS, ...SUBSCRIPTION_PRODUCTS].map(({googleProductId, priceUsd}) => [
    googleProductId,
    priceUsd,
  ]),
)

/** How the app calls an account in front of the store. */
export const accountFor = (did: string) => createHash('sha256').update(did).digest('hex')

/** One account of the store, on however many phones. */
export class AppStore {
  readonly purchases = new Map<string, Purchase>()

  open = () => [...this.purchases.values()].filter(({isOver}) => !isOver)

  /** What a receipt proves, when its purchase is paid and belongs to the account. */
  paidBy(did: string, token: string) {
    const found = this.purchases.get(token)
    const isTheirs = found?.account === accountFor(did)
    return found?.purchaseState === 'purchased' && isTheirs ? found : undefined
  }

  /** For tests: whatever waits for its money, as at a shop's till, is paid now. */
  payPending() {
    for (const purchase of this.purchases.values()) purchase.purchaseState = 'purchased'
  }
}

export const storeOf = perWorld(() => new AppStore())

/** What the store's own dialog asks it. */
export function appStore(world: World) {
  const store = storeOf(world)
  const app = new Hono()

  app.get('/products', c => {
    const {ids = '', type} = c.req.query()
    const found = ids.split(',').flatMap(id => {
      const price = PRODUCTS.get(id)
      if (!price) return []
      // In the money of whoever owns the phone.
      const displayPrice = `MAD ${(price * 10).toFixed(2)}`
      return {id, displayPrice, ...(type === 'subs' && {offerToken: `offer_${id}`})}
    })
    return c.json(found)
  })

  app.get('/purchases', c => c.json(store.open()))

  app.post('/purchases', async c => {
    const {productId, type, offerToken, account, isPending} = await c.req.json()
    const refuse = (status: 404 | 409, code: string) => c.json({code, message: code}, status)
    if (!PRODUCTS.has(productId)) return refuse(404, 'item-unavailable')
    if (type === 'subs' && !offerToken) return refuse(404, 'sku-offer-mismatch')
    if (store.open().some(one => one.productId === productId)) return refuse(409, 'already-owned')
    const purchase: Purchase = {
      productId,
      type,
      account,
      isOver: false,
      transactionId: `GPA.${randomUUID()}`,
      purchaseToken: `token_${randomUUID()}`,
      purchaseState: isPending ? 'pending' : 'purchased',
    }
    store.purchases.set(purchase.purchaseToken, purchase)
    return c.json(purchase)
  })

  for (const step of ['consume', 'acknowledge']) {
    app.post(`/purchases/:token/${step}`, c => {
      const purchase = store.purchases.get(c.req.param('token'))
      if (!purchase) return c.json({code: 'item-not-owned', message: 'item-not-owned'}, 404)
      if (step === 'consume') purchase.isOver = true
      return c.json({})
    })
  }

  return app
}
