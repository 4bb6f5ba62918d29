import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import type {FeedReply, Post, PostView, ReplyPostView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {validate} from '@/atproto/lexicon/validate'
import {isPostView} from '@/lib/records/post'
import {FALLBACK_MARKER_POST} from '../fallback-marker'
import type {FeedItem} from '../types'
import type {SliceAuthors} from './following'

export interface SliceItem {
  post: PostView
  record: Post
  parentAuthor?: ProfileViewBasic
  isParentBlocked: boolean
  isParentNotFound: boolean
}

/** What a feed item shows: its post, below as much of the thread as the item carries. */
interface Cut {
  items: SliceItem[]
  isOrphan: boolean
  isIncompleteThread: boolean
}

/** A feed is cut again whenever a page is added to it, and its records never change. */
const readable = new WeakMap<object, boolean>()

function readRecord({record}: PostView): Post | undefined {
  if (typeof record !== 'object' || record === null) return
  let isPost = readable.get(record)
  if (isPost === undefined) {
    isPost = validate('app.zudi.feed.post', record).success
    readable.set(record, isPost)
  }
  return isPost ? (record as Post) : undefined
}

const authorOf = (view: ReplyPostView | undefined) => (isPostView(view) ? view.author : undefined)

const sliceItem = (
  post: PostView,
  record: Post,
  parent?: ReplyPostView,
  parentAuthor = authorOf(parent),
): SliceItem => ({
  post,
  record,
  parentAuthor,
  isParentBlocked: isType(parent, 'app.zudi.feed.defs#blockedPost'),
  isParentNotFound: isType(parent, 'app.zudi.feed.defs#notFoundPost'),
})

function cut({post, reply, reason}: FeedItem): Cut {
  const record = readRecord(post)
  if (!record) return {items: [], isOrphan: false, isIncompleteThread: false}
  const own = sliceItem(post, record, reply?.parent)
  // What somebody reposts or pins is that one post.
  if (reason || !record.reply) return {items: [own], isOrphan: false, isIncompleteThread: false}
  const above = reply ? cutAbove(reply) : undefined
  if (!above) return {items: [own], isOrphan: true, isIncompleteThread: false}
  return {...above, items: [...above.items, own]}
}

function cutAbove({root, parent, grandparentAuthor}: FeedReply): Cut | undefined {
  if (!isPostView(parent)) return
  const parentRecord = readRecord(parent)
  if (!parentRecord) return
  if (parent.uri === root.uri) {
    return {items: [sliceItem(parent, parentRecord)], isOrphan: false, isIncompleteThread: false}
  }
  const hangsOnRoot = parentRecord.reply?.parent.uri === root.uri
  const under = sliceItem(
    parent,
    parentRecord,
    hangsOnRoot ? root : undefined,
    grandparentAuthor ?? (hangsOnRoot ? authorOf(root) : undefined),
  )
  const rootRecord = isPostView(root) ? readRecord(root) : undefined
  if (!isPostView(root) || !rootRecord) {
    return {items: [under], isOrphan: true, isIncompleteThread: !hangsOnRoot}
  }
  return {
    items: [sliceItem(root, rootRecord), under],
    isOrphan: false,
    isIncompleteThread: !hangsOnRoot,
  }
}

/** One item of a feed, as it is shown: the feed's post with the thread above it. */
export class FeedViewPostsSlice {
  readonly _reactKey: string
  /** From the thread's root down to the feed's own post. */
  readonly items: SliceItem[]
  readonly isOrphan: boolean
  readonly isIncompleteThread: boolean
  readonly isFallbackMarker: boolean
  readonly isReply: boolean
  readonly isRepost: boolean
  readonly rootUri: string

  constructor(readonly _feedPost: FeedItem) {
    const {post, reply, reason} = _feedPost
    const {items, isOrphan, isIncompleteThread} = cut(_feedPost)
    this.items = items
    this.isOrphan = isOrphan
    this.isIncompleteThread = isIncompleteThread
    this.isFallbackMarker = post.uri === FALLBACK_MARKER_POST.post.uri
    this.isRepost = reason?.$type === 'app.zudi.feed.defs#reasonRepost'
    const record = items.at(-1)?.record
    this.isReply = Boolean(record?.reply)
    this.rootUri = record?.reply?.root.uri ?? reply?.root.uri ?? post.uri
    const by = reason?.$type === 'app.zudi.feed.defs#reasonRepost' ? reason : undefined
    this._reactKey = `slice-${post.uri}${by ? `-${by.by.did}-${by.indexedAt}` : ''}`
  }

  get isQuotePost() {
    const kind = this._feedPost.post.embed?.$type
    return kind === 'app.zudi.embed.record#view' || kind === 'app.zudi.embed.recordWithMedia#view'
  }

  get isThreadMuted() {
    return Boolean(this._feedPost.post.viewer?.threadMuted)
  }

  /** Where an item was mixed in from says more than who reposted it there. */
  get reason() {
    return this._feedPost.__source ?? this._feedPost.reason
  }

  get feedPostUri() {
    return this._feedPost.post.uri
  }

  get feedContext() {
    return this._feedPost.feedContext
  }

  get reqId() {
    return this._feedPost.reqId
  }

  getAuthors(): SliceAuthors {
    const {post, reply} = this._feedPost
    return {
      author: post.author,
      parentAuthor: authorOf(reply?.parent),
      grandparentAuthor: reply?.grandparentAuthor,
      rootAuthor: authorOf(reply?.root),
    }
  }
}
