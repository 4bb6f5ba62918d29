import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {aiLimitLine} from '@/lib/assistant/used-up'
import {createProduct, type NewProduct} from '@/lib/shop/api/products'
import {enforceLen} from '@/lib/strings/text'
import {cardRun} from '@/state/assistant/card-runs'
import type {DraftOutcome, ListingDraft} from '@/state/assistant/list-it'
import {queryClient} from '@/state/queries/client'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'

/** What the assistant says to a listing that it wrote. */
export function listingAnswerText(i18n: I18n, draft: ListingDraft): string {
  const {description, priceReason, confidence} = draft
  const doubt =
    confidence === 'low'
      ? i18n._(msg`I am not sure of this one. Look it over before you sell it.`)
      : confidence === 'medium' && i18n._(msg`Have a look at the price. You know it better.`)
  return [description?.trim(), priceReason?.trim(), doubt].filter(Boolean).join('\n\n')
}

/** A draft may speak of the photos as they were sent: what is kept are their addresses. */
export function withAddresses(result: DraftOutcome): DraftOutcome {
  if (!result.ok) return result
  const sent = (result.draft.images ?? []) as (string | {url?: string})[]
  const images = sent.flatMap(image => (typeof image === 'string' ? image : (image.url ?? [])))
  return {ok: true, draft: {...result.draft, images}}
}

interface PhotoAnswer {
  text: string
  listing?: ListingDraft
}

/** Nothing for somebody who did not want their photos to be sent. */
export function photoAnswerOf(i18n: I18n, result: DraftOutcome): PhotoAnswer | null {
  if (result.ok) {
    const {draft} = result
    if (draft.title?.trim()) return {text: listingAnswerText(i18n, draft), listing: draft}
    return {text: i18n._(msg`I could not tell from these photos what it is. Try others?`)}
  }
  if (result.reason === 'no-consent') return null
  const limit = result.reason === 'limit' && aiLimitLine(result.limit)
  return {text: limit || i18n._(msg`The photos could not be read. Try again?`)}
}

const LONGEST_TITLE = 200

/**
 * Keeps it among the seller's products, where nobody else sees it yet: once, however often it is tried.
 * Gives its id.
 */
export async function saveListingDraft(
  draft: ListingDraft,
  create: (product: NewProduct) => Promise<{id?: string | number} | null> = createProduct,
): Promise<string | null> {
  const {title = '', description = '', price = 0, currency, images = []} = draft
  const about = description.trim()
  try {
    const made = await create({
      title: enforceLen(title.trim(), LONGEST_TITLE),
      ...(about && {description: about}),
      price: Math.max(0, price),
      ...(currency && {currency}),
      images,
      stock: 1,
      status: 'draft',
      requestKey: cardRun(draft).requestKey,
    } as NewProduct)
    void refresh(queryClient, [KEYS.sellerProducts])
    return made?.id === undefined || made.id === '' ? null : String(made.id)
  } catch {
    return null
  }
}
