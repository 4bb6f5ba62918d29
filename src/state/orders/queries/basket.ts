import {i18n} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {list, need, number, row, text} from '@/atproto/lexicon/read'
import {createKeyed} from '@/lib/api/mirvak/request'
import {kindOf} from '@/lib/errors/kinds'
import {
  addToBasket,
  type BasketAddition,
  getBasket,
  getBasketSummary,
  getCheckoutCapabilities,
  removeFromBasket,
  updateBasketQuantity,
} from '@/lib/orders/api/basket'
import {isCounted} from '@/lib/shop/stock'
import type {Basket} from '@/lib/trade/api/types'
import {keepIntent} from '@/state/kept-intents'
import {ownerNow} from '@/state/session/current-account'
import {PRODUCT_LISTS} from '@/state/shop/queries/products'
import {
  orLook,
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {stands, surely, useSureMutation} from '@/state/trade/queries/sure'
import {account} from '@/storage'

const {basket, basketSummary} = COMMERCE_QUERY_KEYS

/** The lines that are in an order which its buyer has begun to pay for, also when the app was closed since. */
const heldAt = () => [ownerNow(), 'orderedLines']
const readHeld = row<{ids: string[]; until: number}>({ids: need(list(text)), until: need(number)})
/** A shop keeps nothing for longer without being paid. */
const HELD_MS = 60 * 60_000

/** The last pieces can be in it: nobody else can buy them meanwhile, and their buyer still can. */
export const holdLines = (ids: readonly string[]) =>
  account.set(heldAt(), {ids, until: Date.now() + HELD_MS})

async function readBasket(): Promise<Basket> {
  const read = await getBasket()
  const held = account.get(heldAt(), readHeld)
  const isHeld = (id: string) => !!held && Date.now() < held.until && held.ids.includes(id)
  const items = read.items.map(item => {
    const {id, quantity, product} = item
    const isLast = isHeld(id) && isCounted(product.stock) && product.stock < quantity
    return isLast ? {...item, product: {...product, stock: quantity}} : item
  })
  return {...read, items}
}

export const useBasketQuery = () => useCommerceQuery([basket], readBasket, {isOwn: true})

/** The basket as it stands now, also for the pages that show it. */
export const fetchBasket = (queryClient: QueryClient) =>
  queryClient.fetchQuery({queryKey: [basket], queryFn: readBasket})

export const useBasketSummaryQuery = (enabled = true) =>
  useCommerceQuery([basketSummary], getBasketSummary, {staleTime: 15_000, enabled, isOwn: true})

const CHECKOUT_CAPABILITIES = 'commerce-checkout-capabilities'

/** How the basket can be paid for. What was known of another one says nothing of this: `contents` tells them apart. */
export const useCheckoutCapabilitiesQuery = (contents: string) =>
  useCommerceQuery([CHECKOUT_CAPABILITIES, contents], getCheckoutCapabilities, {
    staleTime: 60_000,
    // Without it nobody could pay by card, nor see why.
    retry: 2,
  })

type Wanted = BasketAddition & {productId: string}

const put = surely(({productId, ...addition}: Wanted) => addToBasket(productId, addition))

const lineOf = ({productId, variantId = ''}: Pick<Wanted, 'productId' | 'variantId'>) =>
  `${productId} ${variantId}`

/** Pieces whose answer was lost are not added once more by the next try. */
const add = createKeyed(put, keepIntent('added piece'), lineOf)

/** After one, whoever adds a piece has seen the basket, and means another piece. */
let changes = 0

/** Another number of pieces would come on top of those that were heard without an answer: their buyer reads that first. */
async function tellLine(line: string) {
  const {items} = await getBasket()
  const there = items.find(
    ({product, variantId}) => lineOf({productId: product.id, variantId}) === line,
  )
  if (!there) return undefined
  changes++
  const {quantity} = there
  return stands(
    i18n._(
      msg`${plural(quantity, {
        one: '# of these is in your basket already. Change the number there, or tap again to add more.',
        other:
          '# of these are in your basket already. Change the number there, or tap again to add more.',
      })}`,
    ),
  )
}

/** For an order of the basket: it takes the lines out. */
export function basketOrdered() {
  changes++
}

export function useAddToBasketMutation() {
  const queryClient = useQueryClient()
  // Whoever opens the product anew can have seen what lies in the basket, and means another piece.
  const [seen] = useState(Date.now)
  // By line, how many pieces may lie there although no answer came.
  const [unheard] = useState(() => new Map<string, number>())
  const putOrAdd = async (wanted: Omit<Wanted, 'requestKey'>, line: string) => {
    if (wanted.mode === 'set') {
      // What makes it a certain number can be done twice.
      await put(wanted)
      changes++
      return
    }
    const {quantity = 1} = wanted
    if ((unheard.get(line) ?? quantity) !== quantity) {
      const told = await tellLine(line)
      unheard.delete(line)
      if (told) throw told
    }
    unheard.set(line, quantity)
    await add({...wanted, seen: seen + changes})
  }
  return useSettlingMutation(
    async (wanted: Omit<Wanted, 'requestKey'>) => {
      const line = lineOf(wanted)
      try {
        // What was refused can be sold out.
        await orLook(queryClient, PRODUCT_LISTS, putOrAdd(wanted, line))
        unheard.delete(line)
      } catch (error) {
        if (kindOf(error) === 'refused') unheard.delete(line)
        throw error
      }
      // The next page that shows the basket must not begin with one that lacks this.
      queryClient.removeQueries({queryKey: [basket], type: 'inactive'})
    },
    () => [basket, basketSummary],
  )
}

/** Whether the basket has come to hold so many of a line: none of one that was taken out. */
async function holds(itemId: string, pieces: number) {
  const {items} = await getBasket()
  const isSo = (items.find(({id}) => id === itemId)?.quantity ?? 0) === pieces
  if (isSo) changes++
  return isSo
}

/** Takes the id of the line. */
export const useRemoveFromBasketMutation = () =>
  useCommerceMutation(
    async (itemId: string) => {
      await removeFromBasket(itemId)
      changes++
    },
    [basket, basketSummary],
  )

export const useSureRemoveFromBasketMutation = () =>
  useSureMutation(useRemoveFromBasketMutation(), itemId => holds(itemId, 0), [
    basket,
    basketSummary,
  ])

export const useUpdateBasketQuantityMutation = () =>
  useCommerceMutation(
    async ({itemId, quantity}: {itemId: string; quantity: number}) => {
      await updateBasketQuantity(itemId, quantity)
      changes++
    },
    [basket, basketSummary],
  )

export const useSureUpdateBasketQuantityMutation = () =>
  useSureMutation(
    useUpdateBasketQuantityMutation(),
    ({itemId, quantity}) => holds(itemId, quantity),
    [basket, basketSummary],
  )
