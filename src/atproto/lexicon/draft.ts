/*
 * Describes unpublished posts kept by the service, and saved bookmarks, with the calls that manage
 * both. A `Draft` goes in through `createDraft`, which answers with an id; `getDrafts` returns it
 * inside a `DraftView`, and that id is what updating and deleting take. Media is held as paths on
 * a device and not as uploaded blobs, so a draft opened elsewhere may have media that cannot be
 * read.
 */
import type {PostgateRule, PostView, ThreadgateRule} from './feed'
import type {SelfLabels} from './label'
import type {Paging, Procedure, Query} from './method'
import type {StrongRef} from './repo'

/** A file that stays on the device that saved the draft. */
export interface DraftLocalRef {
  $type?: 'app.zudi.draft.defs#draftEmbedLocalRef'
  path: string
}

export interface DraftImage {
  $type?: 'app.zudi.draft.defs#draftEmbedImage'
  localRef: DraftLocalRef
  alt?: string
}

export interface DraftCaption {
  $type?: 'app.zudi.draft.defs#draftEmbedCaption'
  lang: string
  content: string
}

export interface DraftVideo {
  $type?: 'app.zudi.draft.defs#draftEmbedVideo'
  localRef: DraftLocalRef
  alt?: string
  /**
   * Caption text is held inline in `content`, whereas a published `VideoEmbed` refers to a caption
   * file as a blob.
   */
  captions?: DraftCaption[]
}

export interface DraftExternal {
  $type?: 'app.zudi.draft.defs#draftEmbedExternal'
  uri: string
}

export interface DraftRecord {
  $type?: 'app.zudi.draft.defs#draftEmbedRecord'
  record: StrongRef
}

export interface DraftPost {
  $type?: 'app.zudi.draft.defs#draftPost'
  text: string
  labels?: SelfLabels
  /**
   * The four embed lists are independent, while a `Post` has a single `embed`. Publishing has to
   * fold them into one: two images and one record, for example, fit a `RecordWithMediaEmbed`.
   */
  embedImages?: DraftImage[]
  embedVideos?: DraftVideo[]
  embedExternals?: DraftExternal[]
  embedRecords?: DraftRecord[]
}

export interface Draft {
  $type?: 'app.zudi.draft.defs#draft'
  /**
   * Lets a reader compare devices before trying the paths in `DraftLocalRef`. It is optional, so a
   * draft may not say where it was saved.
   */
  deviceId?: string
  deviceName?: string
  posts: DraftPost[]
  langs?: string[]
  /**
   * `Threadgate.allow` gives an absent list and an empty one opposite meanings, so keep that
   * difference when carrying this field over.
   */
  threadgateAllow?: ThreadgateRule[]
  postgateEmbeddingRules?: PostgateRule[]
}

/**
 * The id stands beside the draft and not inside it, because the service assigns it on creation.
 */
export interface DraftView {
  id: string
  draft: Draft
  createdAt: string
  updatedAt: string
}

export interface DraftTypes {
  'app.zudi.draft.defs#draft': Draft
  'app.zudi.draft.defs#draftPost': DraftPost
}

/**
 * `updateDraft` nests the word twice: the input is `{draft: {id, draft}}`, the outer one naming
 * the entry and the inner one holding its content.
 */
export interface DraftMethods {
  'app.zudi.draft.getDrafts': Query<Paging, {cursor?: string; drafts: DraftView[]}>
  /** Fails with "DraftLimitReached" when the account has as many as it may. */
  'app.zudi.draft.createDraft': Procedure<{draft: Draft}, {id: string}>
  'app.zudi.draft.updateDraft': Procedure<{draft: {id: string; draft: Draft}}>
  'app.zudi.draft.deleteDraft': Procedure<{id: string}>
}

export interface BookmarkView {
  subject: StrongRef
  createdAt?: string
  item: PostView
}

/**
 * Creating takes both address and `cid`, but deleting takes the address alone.
 */
export interface BookmarkMethods {
  'app.zudi.bookmark.createBookmark': Procedure<{uri: string; cid: string}>
  'app.zudi.bookmark.deleteBookmark': Procedure<{uri: string}>
  'app.zudi.bookmark.getBookmarks': Query<Paging, {cursor?: string; bookmarks: BookmarkView[]}>
}
