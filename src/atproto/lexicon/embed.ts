/*
 * Describes what a post can embed, in two parallel families. The record family (`Embed`) is what
 * an author writes, with blobs and strong references; the view family (`EmbedView`) is what a
 * service answers, with strings for images and resolved records. Names ending in `#view` mark the
 * second family, and `$type` is what tells the members of each union apart. These types and those
 * of the feed, graph and labeler modules refer to each other in a circle, which is harmless
 * because `import type` leaves nothing to load at run time.
 */
import type {ProfileViewBasic} from './actor'
import type {BlockedAuthor, GeneratorView} from './feed'
import type {ListView, StarterPackViewBasic} from './graph'
import type {Label} from './label'
import type {LabelerView} from './labeler'
import type {BlobRef, StrongRef} from './repo'

export interface AspectRatio {
  width: number
  height: number
}

export interface ImagesEmbed {
  $type: 'app.zudi.embed.images'
  /**
   * `alt` is required for an image, so one without a description needs an empty string; for a
   * video the field may be left out.
   */
  images: {image: BlobRef; alt: string; aspectRatio?: AspectRatio}[]
}

export interface VideoEmbed {
  $type: 'app.zudi.embed.video'
  video: BlobRef
  captions?: {lang: string; file: BlobRef}[]
  alt?: string
  aspectRatio?: AspectRatio
  presentation?: 'default' | 'gif' | (string & {})
}

export interface ExternalEmbed {
  $type: 'app.zudi.embed.external'
  /**
   * `thumb` is a blob here but a string in `ExternalView`, so the two `external` objects are not
   * interchangeable.
   */
  external: {uri: string; title: string; description: string; thumb?: BlobRef}
}

export interface RecordEmbed {
  $type: 'app.zudi.embed.record'
  record: StrongRef
}

export type MediaEmbed = ImagesEmbed | VideoEmbed | ExternalEmbed

/**
 * Pairs a record with one media embed. `record` is a whole `RecordEmbed`, so the reference itself
 * sits at `record.record`.
 */
export interface RecordWithMediaEmbed {
  $type: 'app.zudi.embed.recordWithMedia'
  record: RecordEmbed
  media: MediaEmbed
}

/** What a post record embeds. */
export type Embed = MediaEmbed | RecordEmbed | RecordWithMediaEmbed

export interface ImageView {
  thumb: string
  fullsize: string
  alt: string
  aspectRatio?: AspectRatio
}

export interface ImagesView {
  $type: 'app.zudi.embed.images#view'
  images: ImageView[]
}

export interface VideoView {
  $type: 'app.zudi.embed.video#view'
  cid: string
  playlist: string
  thumbnail?: string
  alt?: string
  aspectRatio?: AspectRatio
  presentation?: 'default' | 'gif' | (string & {})
}

export interface ExternalView {
  $type: 'app.zudi.embed.external#view'
  external: {uri: string; title: string; description: string; thumb?: string}
}

/** A quoted post. */
export interface ViewRecord {
  $type: 'app.zudi.embed.record#viewRecord'
  uri: string
  cid: string
  author: ProfileViewBasic
  /**
   * The quoted record as data of unknown shape; test its `$type` before reading fields. A
   * `PostView` keeps the same thing under `record`, not `value`.
   */
  value: unknown
  labels?: Label[]
  replyCount?: number
  repostCount?: number
  likeCount?: number
  quoteCount?: number
  /**
   * A list, unlike the single `embed` of a `PostView`. It can contain further record views, so
   * code that walks it recursively should limit its depth.
   */
  embeds?: EmbedView[]
  indexedAt: string
}

interface ViewNotFound {
  $type: 'app.zudi.embed.record#viewNotFound'
  uri: string
  /**
   * The literal `true` lets code narrow the union with `'notFound' in view` as well as by `$type`.
   */
  notFound: true
}

interface ViewBlocked {
  $type: 'app.zudi.embed.record#viewBlocked'
  uri: string
  blocked: true
  author: BlockedAuthor
}

/** The quoted post's author took it out of this quote. */
interface ViewDetached {
  $type: 'app.zudi.embed.record#viewDetached'
  uri: string
  detached: true
}

/**
 * Makes `$type` required. The generator, list, labeler and starter pack views declare it as
 * optional, which is not enough to tell them apart inside a union.
 */
type Typed<T, Name extends string> = Omit<T, '$type'> & {$type: Name}

export type EmbeddedRecordView =
  | ViewRecord
  | ViewNotFound
  | ViewBlocked
  | ViewDetached
  | Typed<GeneratorView, 'app.zudi.feed.defs#generatorView'>
  | Typed<ListView, 'app.zudi.graph.defs#listView'>
  | Typed<LabelerView, 'app.zudi.labeler.defs#labelerView'>
  | Typed<StarterPackViewBasic, 'app.zudi.graph.defs#starterPackViewBasic'>

/**
 * Wraps whatever the reference led to, including the cases where there is nothing to show. Narrow
 * `record.$type` before reading an author or a value.
 */
export interface RecordView {
  $type: 'app.zudi.embed.record#view'
  record: EmbeddedRecordView
}

export type MediaView = ImagesView | VideoView | ExternalView

export interface RecordWithMediaView {
  $type: 'app.zudi.embed.recordWithMedia#view'
  /**
   * `$type` is optional on this inner view, so do not depend on it here. The embedded record is
   * one level further down, at `record.record`.
   */
  record: Omit<RecordView, '$type'> & {$type?: 'app.zudi.embed.record#view'}
  media: MediaView
}

/** What a post view shows of its embed. */
export type EmbedView = MediaView | RecordView | RecordWithMediaView

/**
 * Lists both families side by side: `app.zudi.embed.images` leads to the record shape, and the
 * same name with `#view` to the answer shape.
 */
export interface EmbedTypes {
  'app.zudi.embed.images': ImagesEmbed
  'app.zudi.embed.images#view': ImagesView
  'app.zudi.embed.video': VideoEmbed
  'app.zudi.embed.video#view': VideoView
  'app.zudi.embed.external': ExternalEmbed
  'app.zudi.embed.external#view': ExternalView
  'app.zudi.embed.record': RecordEmbed
  'app.zudi.embed.record#view': RecordView
  'app.zudi.embed.record#viewRecord': ViewRecord
  'app.zudi.embed.record#viewNotFound': ViewNotFound
  'app.zudi.embed.record#viewBlocked': ViewBlocked
  'app.zudi.embed.record#viewDetached': ViewDetached
  'app.zudi.embed.recordWithMedia': RecordWithMediaEmbed
  'app.zudi.embed.recordWithMedia#view': RecordWithMediaView
}
