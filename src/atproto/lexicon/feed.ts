/*
 * Describes posts and the records around them, the views a service builds from them, and the calls
 * that read feeds. An author writes `Post`, `Like`, `Repost` and the two gate records; a service
 * answers with `PostView`, which keeps the original under `record` and adds counts, the embed view
 * and the reader's own state. Feeds return `FeedPage`, whose entries wrap a `PostView` with the
 * reply context and the reason it appears. `FeedTypes` and `FeedMethods` map names to these
 * shapes. They are compile-time types alone, so `$type` has to be looked at on real data.
 */
import type {ActorViewerState, ProfileView, ProfileViewBasic} from './actor'
import type {Embed, EmbedView} from './embed'
import type {ListViewBasic} from './graph'
import type {Label, SelfLabels} from './label'
import type {Nothing, Paging, Procedure, Query} from './method'
import type {BlobRef, StrongRef} from './repo'
import type {Facet} from './richtext'

/**
 * Both ends are required. For a direct answer to a thread's first post, `root` and `parent` are
 * the same reference; deeper down, `root` stays and `parent` changes.
 */
export interface ReplyRef {
  root: StrongRef
  parent: StrongRef
}

export interface Post {
  $type: 'app.zudi.feed.post'
  text: string
  facets?: Facet[]
  reply?: ReplyRef
  /**
   * Holds one embed at most. Media together with a quote needs the combined
   * `RecordWithMediaEmbed`.
   */
  embed?: Embed
  langs?: string[]
  labels?: SelfLabels
  tags?: string[]
  createdAt: string
}

export interface Like {
  $type: 'app.zudi.feed.like'
  subject: StrongRef
  /** The repost through which the subject was seen. */
  via?: StrongRef
  createdAt: string
}

export interface Repost {
  $type: 'app.zudi.feed.repost'
  subject: StrongRef
  via?: StrongRef
  createdAt: string
}

/**
 * Each rule is told apart by `$type`; only the list rule carries data, the address of the list
 * whose members are meant.
 */
export type ThreadgateRule =
  | {$type: 'app.zudi.feed.threadgate#mentionRule'}
  | {$type: 'app.zudi.feed.threadgate#followingRule'}
  | {$type: 'app.zudi.feed.threadgate#followerRule'}
  | {$type: 'app.zudi.feed.threadgate#listRule'; list: string}

/** Who may reply to a thread. It has the record key of the thread's first post. */
export interface Threadgate {
  $type: 'app.zudi.feed.threadgate'
  post: string
  /** Absent: everybody may reply; empty: nobody. */
  allow?: ThreadgateRule[]
  /**
   * Addresses of replies, stored in the gate of the thread's owner; the reply records themselves
   * are not changed by this.
   */
  hiddenReplies?: string[]
  createdAt: string
}

/**
 * The rules come from two namespaces. Only `#disableRule` has an entry in `FeedTypes`, so the
 * other two cannot be looked up there by name.
 */
export type PostgateRule =
  | {$type: 'app.zudi.feed.postgate#disableRule'}
  | {$type: 'app.mirvak.feed.postgate#disableStitchRule'}
  | {$type: 'app.mirvak.feed.postgate#disableDuetRule'}

/** Who may quote a post. It has the post's record key. */
export interface Postgate {
  $type: 'app.zudi.feed.postgate'
  post: string
  /**
   * Addresses of the quoting posts from which this post was taken out; a reader then meets it as
   * `ViewDetached`.
   */
  detachedEmbeddingUris?: string[]
  embeddingRules?: PostgateRule[]
  createdAt: string
}

type ContentMode =
  | 'app.zudi.feed.defs#contentModeUnspecified'
  | 'app.zudi.feed.defs#contentModeVideo'
  | (string & {})

export interface Generator {
  $type: 'app.zudi.feed.generator'
  /**
   * The DID of the service that produces the feed, which need not be the account that holds this
   * record.
   */
  did: string
  displayName: string
  description?: string
  descriptionFacets?: Facet[]
  avatar?: BlobRef
  acceptsInteractions?: boolean
  labels?: SelfLabels
  contentMode?: ContentMode
  createdAt: string
}

export interface PostViewerState {
  $type?: 'app.zudi.feed.defs#viewerState'
  /** The address of the account's own like record. */
  like?: string
  /**
   * Address of the reader's own repost record, absent when there is none. Undoing a repost means
   * deleting that record, so a boolean would not be enough.
   */
  repost?: string
  bookmarked?: boolean
  threadMuted?: boolean
  replyDisabled?: boolean
  embeddingDisabled?: boolean
  pinned?: boolean
}

export interface ThreadgateView {
  $type?: 'app.zudi.feed.defs#threadgateView'
  uri?: string
  cid?: string
  /**
   * Of unknown shape, as with a post's record: check `$type` before treating it as a `Threadgate`.
   */
  record?: unknown
  lists?: ListViewBasic[]
}

/** What the reader can buy, book or look at through a post. Only the own services tell. */
export interface PostOffer {
  sellerDid: string
  /**
   * Can arrive as a number or as text. Convert before calculating, since `'12' + 1` gives `'121'`.
   */
  price?: number | string
  currency?: string
  /** "buy", "book", "order", "ride", "view", "earnings" or another. */
  flow: string
  /** Further offers of the same post. */
  also?: unknown[]
}

export interface PostView {
  $type?: 'app.zudi.feed.defs#postView'
  uri: string
  cid: string
  author: ProfileViewBasic
  /** A post record as its author wrote it: look at its `$type`, or validate it, before use. */
  record: unknown
  embed?: EmbedView
  bookmarkCount?: number
  /**
   * Counts are optional, so an absent one means the service did not tell, which differs from zero.
   */
  replyCount?: number
  repostCount?: number
  likeCount?: number
  quoteCount?: number
  indexedAt: string
  /**
   * State that depends on who asks. A view fetched for one account must not be shown to another
   * from a shared cache.
   */
  viewer?: PostViewerState
  labels?: Label[]
  threadgate?: ThreadgateView
  mirvakOffer?: PostOffer
  /** Whose shop it is from, as the own service knows it. */
  mirvakSellerDid?: string
}

export interface BlockedAuthor {
  $type?: 'app.zudi.feed.defs#blockedAuthor'
  did: string
  viewer?: ActorViewerState
}

export interface NotFoundPost {
  $type: 'app.zudi.feed.defs#notFoundPost'
  uri: string
  notFound: true
}

export interface BlockedPost {
  $type: 'app.zudi.feed.defs#blockedPost'
  uri: string
  blocked: true
  author: BlockedAuthor
}

/**
 * A post in a reply context may be missing or blocked. `$type` is required in each member, so
 * check it before reading `author` or `record`; `NotFoundPost` has neither.
 */
export type ReplyPostView =
  (Omit<PostView, '$type'> & {$type: 'app.zudi.feed.defs#postView'}) | NotFoundPost | BlockedPost

export interface FeedReply {
  $type?: 'app.zudi.feed.defs#replyRef'
  root: ReplyPostView
  parent: ReplyPostView
  /**
   * The author of the post that `parent` itself answers; just the profile is given, not that post.
   */
  grandparentAuthor?: ProfileViewBasic
}

export interface ReasonRepost {
  $type: 'app.zudi.feed.defs#reasonRepost'
  by: ProfileViewBasic
  uri?: string
  cid?: string
  indexedAt: string
}

interface ReasonPin {
  $type: 'app.zudi.feed.defs#reasonPin'
}

export interface FeedViewPost {
  $type?: 'app.zudi.feed.defs#feedViewPost'
  post: PostView
  reply?: FeedReply
  /**
   * Absent for an entry that stands in the feed on its own account. Narrow by `$type` before
   * reading `by`, because a pin has no such field.
   */
  reason?: ReasonRepost | ReasonPin
  /**
   * `feedContext` and `reqId` have counterparts in `Interaction`, so they can be handed back
   * unchanged through `sendInteractions`. Treat them as opaque.
   */
  feedContext?: string
  reqId?: string
}

export interface GeneratorViewerState {
  like?: string
}

export interface GeneratorView {
  $type?: 'app.zudi.feed.defs#generatorView'
  uri: string
  cid: string
  did: string
  creator: ProfileView
  displayName: string
  description?: string
  descriptionFacets?: Facet[]
  avatar?: string
  likeCount?: number
  acceptsInteractions?: boolean
  labels?: Label[]
  viewer?: GeneratorViewerState
  contentMode?: ContentMode
  indexedAt: string
}

export interface Interaction {
  $type?: 'app.zudi.feed.defs#interaction'
  item?: string
  /**
   * Any text after the prefix is accepted: `app.zudi.feed.defs#x` compiles, while a bare `x` does
   * not.
   */
  event?: `app.zudi.feed.defs#${string}`
  feedContext?: string
  reqId?: string
}

export interface FeedPage {
  /**
   * Pass it back unchanged to get the next page; when it is absent there is no further page. An
   * empty `feed` with a cursor is not yet the end.
   */
  cursor?: string
  feed: FeedViewPost[]
}

export interface LikeView {
  indexedAt: string
  createdAt: string
  actor: ProfileView
}

export type AuthorFeedFilter =
  | 'posts_with_replies'
  | 'posts_no_replies'
  | 'posts_with_media'
  | 'posts_and_author_threads'
  | 'posts_with_video'
  | (string & {})

/**
 * `Extract` picks a rule out of its union by the end of its `$type`. `#listRule` matches one
 * member, so that entry becomes `{$type, list}`. If a rule were renamed without its pattern here,
 * the entry would quietly become `never`.
 */
export interface FeedTypes {
  'app.zudi.feed.post': Post
  'app.zudi.feed.like': Like
  'app.zudi.feed.repost': Repost
  'app.zudi.feed.threadgate': Threadgate
  'app.zudi.feed.threadgate#mentionRule': Extract<ThreadgateRule, {$type: `${string}#mentionRule`}>
  'app.zudi.feed.threadgate#followingRule': Extract<
    ThreadgateRule,
    {$type: `${string}#followingRule`}
  >
  'app.zudi.feed.threadgate#followerRule': Extract<
    ThreadgateRule,
    {$type: `${string}#followerRule`}
  >
  'app.zudi.feed.threadgate#listRule': Extract<ThreadgateRule, {$type: `${string}#listRule`}>
  'app.zudi.feed.postgate': Postgate
  'app.zudi.feed.postgate#disableRule': Extract<PostgateRule, {$type: `${string}#disableRule`}>
  'app.zudi.feed.generator': Generator
  'app.zudi.feed.defs#postView': PostView
  'app.zudi.feed.defs#feedViewPost': FeedViewPost
  'app.zudi.feed.defs#notFoundPost': NotFoundPost
  'app.zudi.feed.defs#blockedPost': BlockedPost
  'app.zudi.feed.defs#reasonRepost': ReasonRepost
  'app.zudi.feed.defs#reasonPin': ReasonPin
  'app.zudi.feed.defs#generatorView': GeneratorView
  'app.zudi.feed.defs#threadgateView': ThreadgateView
}

/**
 * Since `getPosts` leaves out posts that do not exist, match its answer by `uri` and not by
 * position. With its limit of 25, 60 addresses take three calls: 25, 25 and 10.
 */
export interface FeedMethods {
  'app.zudi.feed.getTimeline': Query<{algorithm?: string} & Paging, FeedPage>
  'app.zudi.feed.getAuthorFeed': Query<
    {actor: string; filter?: AuthorFeedFilter; includePins?: boolean} & Paging,
    FeedPage
  >
  'app.zudi.feed.getActorLikes': Query<{actor: string} & Paging, FeedPage>
  'app.zudi.feed.getFeed': Query<{feed: string} & Paging, FeedPage>
  'app.zudi.feed.getListFeed': Query<{list: string} & Paging, FeedPage>
  /** At most 25 addresses a call. Posts that do not exist are missing from the answer. */
  'app.zudi.feed.getPosts': Query<{uris: string[]}, {posts: PostView[]}>
  'app.zudi.feed.getQuotes': Query<
    {uri: string; cid?: string} & Paging,
    {uri: string; cid?: string; cursor?: string; posts: PostView[]}
  >
  'app.zudi.feed.getLikes': Query<
    {uri: string; cid?: string} & Paging,
    {uri: string; cid?: string; cursor?: string; likes: LikeView[]}
  >
  'app.zudi.feed.getRepostedBy': Query<
    {uri: string; cid?: string} & Paging,
    {uri: string; cid?: string; cursor?: string; repostedBy: ProfileView[]}
  >
  'app.zudi.feed.getFeedGenerator': Query<
    {feed: string},
    {view: GeneratorView; isOnline: boolean; isValid: boolean}
  >
  'app.zudi.feed.getFeedGenerators': Query<{feeds: string[]}, {feeds: GeneratorView[]}>
  'app.zudi.feed.getActorFeeds': Query<
    {actor: string} & Paging,
    {cursor?: string; feeds: GeneratorView[]}
  >
  'app.zudi.feed.getSuggestedFeeds': Query<Paging, {cursor?: string; feeds: GeneratorView[]}>
  'app.zudi.feed.searchPosts': Query<
    {
      /**
       * The one required field of the search; those below narrow it down and may be left out.
       */
      q: string
      sort?: 'top' | 'latest'
      since?: string
      until?: string
      mentions?: string
      author?: string
      lang?: string
      domain?: string
      url?: string
      /**
       * A list, unlike the other filters, so one search can name several tags.
       */
      tag?: string[]
    } & Paging,
    {cursor?: string; hitsTotal?: number; posts: PostView[]}
  >
  'app.zudi.feed.sendInteractions': Procedure<{feed?: string; interactions: Interaction[]}, Nothing>
}
