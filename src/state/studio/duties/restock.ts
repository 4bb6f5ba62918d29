import {useQueryClient} from '@tanstack/react-query'
import {registerAccountReset} from '@/base/account-scope'
import {createKeyed} from '@/lib/api/mirvak/request'
import {latinDigits} from '@/lib/numbers/read'
import {getProduct, type NewProduct, updateProduct} from '@/lib/shop/api/products'
import {keepIntent} from '@/state/kept-intents'
import {PRODUCT_LISTS, putProduct} from '@/state/shop/queries/products'
import {useSettlingMutation} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {surely} from '@/state/trade/queries/sure'
import {stockIn} from './low-stock'

/** Blanks, and the direction marks that keyboards bring along. */
const WHOLE = /^[\s\u200E\u200F\u061C\u2066-\u2069]*\+?(\d+)/

/** How many are to be added: the whole number that a text begins with, where it is above 0. */
export const quantityIn = (typed: string): number | undefined =>
  Number(WHOLE.exec(latinDigits(typed))?.[1]) || undefined

export interface Restock {
  productId: string
  quantity: number
  /** How many lay there when the form was opened: the same quantity after that is another delivery. */
  seen?: number
  requestKey?: string
}

/** The same number can be sent twice. */
const setStock = surely(({productId, ...change}: {productId: string} & Partial<NewProduct>) =>
  updateProduct(productId, change),
)

/** For each product and form: how many lay there before a try without an answer, by how many it was to leave there. */
const sent = new Map<string, Map<number, number>>()
registerAccountReset('restocks', () => sent.clear())

/**
 * Adds to what lies there now: something may have been sold since the list was read. Where the last try was heard
 * although its answer was lost, the same number is not added again, and another one takes its place.
 */
async function addStock({productId, quantity, seen, requestKey}: Restock) {
  const product = await getProduct(productId)
  const now = stockIn(product) ?? 0
  if (now < 0) throw new Error('Nobody counts this product')
  const form = `${productId} ${seen}`
  const tries = sent.get(form) ?? new Map<number, number>()
  const before = tries.get(now) ?? now
  const stock = before + quantity
  sent.set(form, tries.set(stock, before))
  const filled = stock === now ? product : await setStock({productId, stock, requestKey})
  sent.delete(form)
  return filled
}

/** A try whose answer was lost is asked for again by the same key, and fills the shelf once. */
const restock = createKeyed(addStock, keepIntent('restock'), ({productId}) => productId)

export function useRestockMutation() {
  const queryClient = useQueryClient()
  return useSettlingMutation(
    async (wish: Omit<Restock, 'requestKey'>) => {
      const product = await restock(wish)
      putProduct(queryClient, product)
      return product
    },
    ({productId}) => [
      ...PRODUCT_LISTS,
      [KEYS.inventoryLevels, productId],
      KEYS.inventoryAdjustments,
    ],
  )
}
