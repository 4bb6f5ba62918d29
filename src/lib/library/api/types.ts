import {
  anything,
  date,
  flag,
  id,
  list,
  need,
  number,
  or,
  type Reader,
  row,
  text,
} from '@/atproto/lexicon/read'

/** Records of the library keep the names that they have on the wire. */
export interface LibraryDocument {
  id: string
  /** Names it in routes, cached queries and the addresses of its sound. */
  slug: string
  title: string
  title_ar?: string | null
  subtitle?: string | null
  subtitle_ar?: string | null
  author_slug: string
  author_name: string
  author_avatar_url?: string | null
  date_published?: string | null
  /** Of its sound, as it is shown. */
  duration?: string | null
  word_count: number
  content_type: string
  source_url?: string | null
  summary?: string | null
  summary_ar?: string | null
  additional_info?: unknown
  content_md?: string
  content_md_ar?: string | null
  reading_time_min: number
  status: string
  topics?: LibraryTopic[]
  audio_url?: string | null
  audio_url_ar?: string | null
  has_translation?: boolean
  youtube_url?: string | null
  video_url?: string | null
  created_at: string
  updated_at: string
  // Only a document that was asked for alone has these.
  author?: LibraryAuthor
  related?: LibraryDocument[]
  isBookmarked?: boolean
  /** Null: nothing was read of it. Some answers don't tell. */
  progress?: ReadingProgress | null
}

export interface LibraryAuthor {
  slug: string
  name: string
  name_ar?: string | null
  bio?: string | null
  bio_ar?: string | null
  avatar_url?: string | null
  document_count: number
  created_at?: string
}

export const readLibraryAuthor = row<LibraryAuthor>({
  slug: need(text),
  name: or(text, ''),
  name_ar: text,
  bio: text,
  bio_ar: text,
  avatar_url: text,
  document_count: or(number, 0),
  created_at: date,
})

export interface LibraryTopic {
  slug: string
  name: string
  name_ar?: string | null
  description?: string | null
  description_ar?: string | null
  icon?: string | null
  document_count: number
}

export const readLibraryTopic = row<LibraryTopic>({
  slug: need(text),
  name: or(text, ''),
  name_ar: text,
  description: text,
  description_ar: text,
  icon: text,
  document_count: or(number, 0),
})

export interface TopicDetail {
  topic: Pick<LibraryTopic, 'slug' | 'name' | 'description' | 'icon' | 'document_count'>
  documents: LibraryPage<LibraryDocument>
}

export interface LibraryPage<Item> {
  data: Item[]
  /** Where the next page begins. */
  cursor: string | null
  hasMore: boolean
}

export interface LibraryQuote {
  text_en: string
  document_slug: string
  /** May be empty. */
  document_title: string
  author_name: string
  author_slug: string
  audio_url?: string | null
  /** Where the quote stands in that sound. */
  audio_start_sec?: number | null
  audio_end_sec?: number | null
}

export const readLibraryQuote = row<LibraryQuote>({
  text_en: need(text),
  document_slug: need(text),
  document_title: or(text, ''),
  author_name: or(text, ''),
  author_slug: or(text, ''),
  audio_url: text,
  audio_start_sec: number,
  audio_end_sec: number,
})

export interface ReadingProgress {
  document_id: string
  document_slug: string
  document_title: string
  author_slug: string
  author_name: string
  author_avatar_url?: string | null
  word_count: number
  content_type: string
  reading_time_min: number
  /** The share that was read, from 0 to 1. */
  scroll_pct: number
  is_completed: boolean
  time_spent_sec: number
  updated_at: string
}

export const readReadingProgress = row<ReadingProgress>({
  document_id: need(id),
  document_slug: need(text),
  document_title: or(text, ''),
  author_slug: or(text, ''),
  author_name: or(text, ''),
  author_avatar_url: text,
  word_count: or(number, 0),
  content_type: or(text, ''),
  reading_time_min: or(number, 0),
  scroll_pct: or(number, 0),
  is_completed: or(flag, false),
  time_spent_sec: or(number, 0),
  updated_at: or(date, ''),
})

/** How far somebody is in a document that names itself. */
const readOwnProgress = row<ReadingProgress>({
  ...readReadingProgress.fields,
  document_id: or(id, ''),
  document_slug: or(text, ''),
})

export const readLibraryDocument: Reader<LibraryDocument> = row<LibraryDocument>({
  id: or(id, ''),
  slug: need(text),
  title: or(text, ''),
  title_ar: text,
  subtitle: text,
  subtitle_ar: text,
  author_slug: or(text, ''),
  author_name: or(text, ''),
  author_avatar_url: text,
  date_published: date,
  duration: text,
  word_count: or(number, 0),
  content_type: or(text, ''),
  source_url: text,
  summary: text,
  summary_ar: text,
  additional_info: anything,
  content_md: text,
  content_md_ar: text,
  reading_time_min: or(number, 0),
  status: or(text, ''),
  topics: list(readLibraryTopic),
  audio_url: text,
  audio_url_ar: text,
  has_translation: flag,
  youtube_url: text,
  video_url: text,
  created_at: or(date, ''),
  updated_at: or(date, ''),
  author: readLibraryAuthor,
  related: list(value => readLibraryDocument(value)),
  isBookmarked: flag,
  progress: value => (value === null ? null : readOwnProgress(value)),
})

export interface ProgressReport {
  documentSlug: string
  scrollPct: number
  /** Whole seconds since the report before. */
  timeSpentSec: number
  /** Never false: going back undoes no completion. */
  isCompleted?: true
}

export interface DocumentEntity {
  slug: string
  /** The words that name it in the text. */
  text_in_doc: string
}

export const readDocumentEntity = row<DocumentEntity>({
  slug: need(text),
  text_in_doc: need(text),
})

export interface EntityDetail {
  name: string
  wikipedia_summary: string | null
}

export const readEntityDetail = row<EntityDetail>({
  name: or(text, ''),
  wikipedia_summary: or(text, null),
})

export interface DocumentTimestamp {
  text: string
  start_sec: number
}

export const readDocumentTimestamp = row<DocumentTimestamp>({
  text: need(text),
  start_sec: need(number),
})

/** What the library shows first, and what a search finds. */
interface LibrarySelection {
  documents: LibraryDocument[]
  authors: LibraryAuthor[]
  topics: LibraryTopic[]
}

export const readLibrarySelection = row<LibrarySelection>({
  documents: or(list(readLibraryDocument), []),
  authors: or(list(readLibraryAuthor), []),
  topics: or(list(readLibraryTopic), []),
})

/** A digital thing that somebody bought. */
export interface DigitalPurchase {
  downloadId: string
  assetId: unknown
  orderId: string
  orderNumber: unknown
  productId: unknown
  productTitle: string
  productImage: string | null
  sellerDid: string | null
  sellerHandle: string | null
  sellerDisplayName: string | null
  sellerStoreName: string | null
  fileName: string | null
  fileType: string | null
  fileSizeBytes: number | null
  downloadUrl: string | null
  downloadCount: number
  /** Null: as often as one likes. */
  maxDownloads: number | null
  expiresAt: string | null
  purchasedAt: string | null
}

export interface PurchasesPage {
  items: DigitalPurchase[]
  cursor: string | null
  hasMore: boolean
  /** A backend without a shelf shows none. */
  supported: boolean
}
