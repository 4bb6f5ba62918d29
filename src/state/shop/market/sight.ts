import {type InfiniteData, type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useEffect} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {BROWSE, searchProducts} from '@/lib/shop/api/products'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'

/**
 * An order changes what is left of a thing, and the street is read anew. Whoever has scrolled far down would wait for
 * every page above: only those in sight are asked for, and the others once somebody comes back to them.
 */

export const STREET_KEY = [KEYS.productSearch, BROWSE, 'street']

type StreetPage = Awaited<ReturnType<typeof searchProducts>>
type Cursor = string | undefined
type Kept = InfiniteData<StreetPage, Cursor>

const PAGE = 40

/** How many cards show a product, by its id. */
const drawn = new Map<string, number>()
/** Where the pages begin that are still to be asked for anew. */
const old = new Set<Cursor>()

registerAccountReset('pages of the street', () => old.clear())

const keptIn = (queryClient: QueryClient) => queryClient.getQueryData<Kept>(STREET_KEY)

export function readStreetPage(queryClient: QueryClient, cursor: Cursor) {
  const {pages = [], pageParams = []} = keptIn(queryClient) ?? {}
  if (cursor === pageParams[0] && queryClient.getQueryState(STREET_KEY)?.isInvalidated) {
    for (const param of pageParams) old.add(param)
  }
  const kept = pages[pageParams.indexOf(cursor)]
  // Above the only one there is nothing to spare: whoever pulls wants what is new, also where no card is of this page.
  const isInSight =
    pages.length < 2 || !kept?.products.length || kept.products.some(({id}) => drawn.has(id))
  if (kept && !(old.has(cursor) && isInSight)) return Promise.resolve(kept)
  const page = searchProducts({q: BROWSE, cursor, limit: PAGE})
  old.delete(cursor)
  if (kept) page.catch(() => old.add(cursor))
  return page
}

function isOld(queryClient: QueryClient, id: string) {
  const {pages = [], pageParams = []} = keptIn(queryClient) ?? {}
  const at = pages.findIndex(({products}) => products.some(one => one.id === id))
  return at >= 0 && old.has(pageParams[at])
}

async function catchUp(queryClient: QueryClient, id: string) {
  // The first look can be one that was under way, and had left the page out already.
  for (let looks = 0; looks < 2 && drawn.has(id) && isOld(queryClient, id); looks++) {
    await queryClient.refetchQueries({queryKey: STREET_KEY, exact: true}, {cancelRefetch: false})
  }
}

/** For a card of the street: tells that this product can be seen. */
export function useInStreetSight(id: string | undefined) {
  const queryClient = useQueryClient()
  useEffect(() => {
    if (!id) return
    drawn.set(id, (drawn.get(id) ?? 0) + 1)
    if (old.size) void catchUp(queryClient, id)
    return () => {
      const left = drawn.get(id)! - 1
      if (left) drawn.set(id, left)
      else drawn.delete(id)
    }
  }, [id, queryClient])
}
