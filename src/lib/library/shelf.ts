/*
 * Turns a bought download into something the library can list and open. The file's name and type
 * decide its kind, and entitlementState joins that with expiry, download count and address to say
 * whether it can be read. Its id is carried in a prefixed slug and taken out again by
 * shelfDownloadIdFromSlug. Once the text is there, buildShelfDocument wraps it in the shape of a
 * library document.
 */
import type {DigitalPurchase, LibraryDocument} from '@/lib/library/api/types'

type AssetKind = 'readable' | 'pdf' | 'audio' | 'video' | 'image' | 'other'

interface EntitlementState {
  /**
   * "expired" also stands for used up downloads and for a purchase without an address; "file" is
   * one that is still available but of a kind other than readable.
   */
  state: 'readable' | 'file' | 'expired'
  kind: AssetKind
}

/** One row of the shelf. */
export interface ShelfEntry {
  state: EntitlementState['state']
  entitlement?: DigitalPurchase
}

type Reason = 'missing' | 'not_readable' | 'fetch_failed' | 'too_large'

/** Why a bought file can't be read in the app. */
export class ShelfAssetError extends Error {
  override name = 'ShelfAssetError'

  constructor(
    message: string,
    readonly reason: Reason,
  ) {
    super(message)
  }
}

/** No slug of the library has a colon. */
const PREFIX = 'shelf:'
const WORDS_A_MINUTE = 200

export const shelfDocumentSlug = (downloadId: string) => PREFIX + encodeURIComponent(downloadId)
export const isShelfSlug = (slug: string) => slug.startsWith(PREFIX)
/**
 * Expects a slug for which isShelfSlug is true: the prefix is cut off by length, unchecked. Broken
 * escapes such as "shelf:%" make decodeURIComponent throw, and give an empty id.
 */
export function shelfDownloadIdFromSlug(slug: string): string {
  try {
    return decodeURIComponent(slug.slice(PREFIX.length))
  } catch {
    return ''
  }
}

/** What stands behind the last point, in small letters. */
export const assetExtension = (fileName: string | null) =>
  /\.([^.]+)$/.exec(fileName ?? '')?.[1].toLowerCase() ?? ''

const READABLE = ['txt', 'md', 'markdown']
const READABLE_TYPES = ['text/plain', 'text/markdown']
const MEDIA = ['audio', 'video', 'image'] as const

export function classifyShelfAsset(fileName: string | null, fileType: string | null): AssetKind {
  const extension = assetExtension(fileName)
  // Drops parameters: "Text/Plain; charset=utf-8" becomes "text/plain".
  const type = (fileType ?? '').split(';')[0].trim().toLowerCase()
  // Either sign is enough, and this comes first: "notes.markdown" sent as audio/mpeg is still
  // readable.
  if (READABLE.includes(extension) || READABLE_TYPES.includes(type)) return 'readable'
  if (extension === 'pdf' || type === 'application/pdf') return 'pdf'
  return MEDIA.find(kind => type.startsWith(`${kind}/`)) ?? 'other'
}

export function shelfAssetLabel(fileName: string | null, fileType: string | null): string {
  const extension = assetExtension(fileName)
  // Longer endings, or ones with other characters, are no label: "markdown" has 8 letters, so the
  // type is asked instead.
  if (/^[a-z0-9]{1,5}$/.test(extension)) return extension.toUpperCase()
  const type = (fileType ?? '').toLowerCase()
  return MEDIA.find(kind => type.startsWith(`${kind}/`))?.toUpperCase() ?? ''
}

export function entitlementState(purchase: DigitalPurchase, now = Date.now()): EntitlementState {
  const {fileName, fileType, expiresAt, maxDownloads, downloadCount, downloadUrl} = purchase
  const kind = classifyShelfAsset(fileName, fileType)
  // A date that can't be parsed is NaN, and no comparison with it is true, so such a purchase
  // doesn't expire.
  const isOver = expiresAt !== null && Date.parse(expiresAt) < now
  // Null means no limit, while a limit of 0 is used up from the start.
  const isUsedUp = maxDownloads !== null && downloadCount >= maxDownloads
  if (isOver || isUsedUp || !downloadUrl) return {state: 'expired', kind}
  return {state: kind === 'readable' ? 'readable' : 'file', kind}
}

export function shelfSellerLabel(purchase: DigitalPurchase): string {
  const {sellerStoreName, sellerDisplayName, sellerHandle} = purchase
  return sellerStoreName || sellerDisplayName || (sellerHandle ? `@${sellerHandle}` : '')
}

export function estimateReading(text: string) {
  // Blanks at either end would leave empty parts that count as words.
  const words = text.split(/\s+/).filter(Boolean).length
  return {words, minutes: Math.max(1, Math.round(words / WORDS_A_MINUTE))}
}

/** A bought text in the form that the reader knows. */
export function buildShelfDocument(purchase: DigitalPurchase, text: string): LibraryDocument {
  const {downloadId, productTitle, purchasedAt} = purchase
  const seller = shelfSellerLabel(purchase)
  const {words, minutes} = estimateReading(text)
  const boughtAt = purchasedAt ?? new Date().toISOString()
  return {
    id: downloadId,
    slug: 'shelf',
    title: productTitle,
    subtitle: seller || null,
    author_slug: '',
    author_name: seller,
    author: {
      slug: '',
      name: seller,
      name_ar: null,
      bio: null,
      bio_ar: null,
      avatar_url: null,
      document_count: 0,
      created_at: boughtAt,
    },
    content_md: text,
    word_count: words,
    reading_time_min: minutes,
    content_type: 'text',
    status: 'published',
    date_published: purchasedAt,
    created_at: boughtAt,
    updated_at: boughtAt,
    topics: [],
    related: [],
    isBookmarked: false,
    progress: null,
    title_ar: null,
    subtitle_ar: null,
    author_avatar_url: null,
    duration: null,
    source_url: null,
    summary: null,
    summary_ar: null,
    additional_info: null,
    content_md_ar: null,
    audio_url: null,
    youtube_url: null,
    video_url: null,
  }
}
