import {createTyped} from '@/base/account-scope'
import {listingNeeds, type Need, newListing} from '@/lib/composer/listing/listing'
import type {Thing} from '@/lib/composer/listing/thing'
import {resolveStoreCurrency} from '@/lib/currency/currency'
import {keepIntent} from '@/state/kept-intents'
import {hasContent} from '../readiness'
import type {Written} from '../written'
import {createSale} from './sale'

/** Whether a post shows what it sells. */
const SHOWS = ['images', 'video']

/** What a post that sells something still lacks. */
export function missingForSale({
  listing,
  title = '',
  state,
}: Pick<Written, 'listing' | 'title' | 'state'>): Need[] {
  if (!listing) return []
  const first = state.thread.posts[0]!
  const media = first.embed.media?.type ?? ''
  const needs = listingNeeds(listing, {title, hasMedia: SHOWS.includes(media)})
  // What is linked shows in this app alone: for everybody else the post would be empty.
  return needs.length || title.trim() || hasContent(first) ? needs : ['words']
}

interface Wanted {
  kind: 'product' | 'service'
  projectId?: string
}

/** Something new to sell: it wants a title. Its currency becomes that of the store once that is known. */
export const beginSale = (
  {title = ''}: Pick<Written, 'title'>,
  {kind, projectId}: Wanted = {kind: 'product'},
): Pick<Written, 'listing' | 'title'> => ({
  listing: newListing(kind, resolveStoreCurrency(), projectId),
  title,
})

type Sale = ReturnType<typeof createSale<Thing>>

/** How far each sale has come, under the key of what is written. */
const sales = createTyped(() => new Map<string, Sale>())

const keep = keepIntent('sale')

export function saleOf(key: string): Sale {
  const known = sales.get().get(key) ?? createSale<Thing>(kind => keep({kind}, key))
  sales.get().set(key, known)
  return known
}

/** The next sale under this key begins anew. Gives the one before, if there was any. */
export function takeSale(key: string): Sale | undefined {
  const known = sales.get().get(key)
  sales.get().delete(key)
  return known
}
