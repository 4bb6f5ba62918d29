import {anything, having, orNone} from '@/atproto/lexicon/read'
import {getMirvakApiClient, promised} from '@/lib/api/mirvak/client'
import {apiCall} from '@/lib/api/mirvak/request'
import {MOST_LISTING_PHOTOS} from '@/lib/assistant/limits'
import {type AssistantLimit, aiLimitOf} from '@/lib/assistant/used-up'
import {ensureCloudConsent} from './consent'

/** An uploaded photo's address, or the picture itself with its address once it has one. */
type ListingImage = string | {media: 'image/jpeg'; data: string; url?: string}

/** What the assistant makes of photos of something to sell. */
export interface ListingDraft {
  title?: string
  description?: string
  price?: number
  currency?: string
  images?: string[]
  confidence?: string
  priceReason?: string
}

export type DraftOutcome =
  | {ok: true; draft: ListingDraft}
  | {ok: false; reason: 'no-consent' | 'failed'}
  | {ok: false; reason: 'limit'; limit: AssistantLimit}

interface Input {
  prepare: () => Promise<ListingImage[]>
  note?: string
  language?: string
}

const LONGEST_NOTE = 400
const TIMEOUT_MS = 60_000

/** Has the assistant write a listing from photos. It never fails: the outcome tells what became of it. */
export async function draftListingFromPhotos({
  prepare,
  note,
  language,
}: Input): Promise<DraftOutcome> {
  const checkAccount = getMirvakApiClient().staysAccount()
  if (!(await ensureCloudConsent())) return {ok: false, reason: 'no-consent'}
  try {
    const images = (await prepare()).slice(0, MOST_LISTING_PHOTOS)
    // Making photos small takes a while.
    checkAccount()
    if (!images.length) return {ok: false, reason: 'failed'}
    const words = {...(note && {note: note.slice(0, LONGEST_NOTE)}), ...(language && {language})}
    const body = {images, ...words}
    const reply = await apiCall('POST', '/api/v1/ai/list-it', body, {
      timeoutMs: TIMEOUT_MS,
    }).then(promised(orNone(having({draft: anything}))))
    const draft = reply?.draft
    const isDraft = typeof draft === 'object' && draft !== null && !Array.isArray(draft)
    return isDraft ? {ok: true, draft} : {ok: false, reason: 'failed'}
  } catch (error) {
    const limit = aiLimitOf(error)
    return limit ? {ok: false, reason: 'limit', limit} : {ok: false, reason: 'failed'}
  }
}
