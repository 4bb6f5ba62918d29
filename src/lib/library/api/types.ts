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

export interface LibraryTopic {
  slug: string
  name: string
  name_ar?: string | null
  description?: string | null
  description_ar?: string | null
  icon?: string | null
  document_count: number
}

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

export interface EntityDetail {
  name: string
  wikipedia_summary: string | null
}

export interface DocumentTimestamp {
  text: string
  start_sec: number
}

/** What the library shows first, and what a search finds. */
export interface LibrarySelection {
  documents: LibraryDocument[]
  authors: LibraryAuthor[]
  topics: LibraryTopic[]
}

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
