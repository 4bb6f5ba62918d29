import type {ThreadgateView} from '@/atproto/lexicon/feed'
import type {
  OtherThreadItem,
  ThreadItem,
  ThreadItemBlocked,
  ThreadItemNotFound,
  ThreadItemNoUnauthenticated,
  ThreadItemPost,
} from '@/atproto/lexicon/unspecced'
import type {ModerationDecision} from '@/atproto/moderation/decision'

export type ThreadSort = 'top' | 'newest' | 'oldest'
export type ThreadView = 'linear' | 'tree'

/** What is cached of a thread: its items as the protocol has them, in display order. */
export interface ThreadQueryData {
  thread: ThreadItem[]
  threadgate?: ThreadgateView
  hasOtherReplies: boolean
}

/** The two answers name their items differently; they are alike. */
export type AnyThreadItem = ThreadItem | OtherThreadItem

/** What is cached of the replies that the service keeps apart. */
export interface OtherThreadQueryData {
  thread: OtherThreadItem[]
}

/** From these flags a row draws the lines and indents that tie it to its neighbours. */
export interface ThreadPostUI {
  isAnchor: boolean
  showParentReplyLine: boolean
  showChildReplyLine: boolean
  indent: number
  isLastChild: boolean
  skippedIndentIndices: Set<number>
  precedesChildReadMore: boolean
  /** The post that it answers, where another one stands above it. */
  answeredUri?: string
}

interface Place {
  key: string
  uri: string
  depth: number
}

export interface ThreadPostItem extends Place {
  type: 'threadPost'
  value: ThreadItemPost
  /** Muted, covered or filtered by moderation, or hidden by the thread's author; never the own post. */
  isBlurred: boolean
  moderation: ModerationDecision
  ui: Partial<ThreadPostUI>
}

export interface ThreadPostNoUnauthenticatedItem extends Place {
  type: 'threadPostNoUnauthenticated'
  value: ThreadItemNoUnauthenticated
  ui: Partial<Pick<ThreadPostUI, 'showParentReplyLine' | 'showChildReplyLine'>>
}

export interface ThreadPostNotFoundItem extends Place {
  type: 'threadPostNotFound'
  value: ThreadItemNotFound
}

export interface ThreadPostBlockedItem extends Place {
  type: 'threadPostBlocked'
  value: ThreadItemBlocked
}

export interface ReadMoreItem {
  type: 'readMore'
  key: string
  href: string
  /** Replies that were not loaded. */
  moreReplies: number
  /** Of the post whose replies they are. */
  depth: number
  skippedIndentIndices: Set<number>
}

export interface ReadMoreUpItem {
  type: 'readMoreUp'
  key: string
  href: string
}

export interface SkeletonItem {
  type: 'skeleton'
  key: string
  item: 'anchor' | 'reply' | 'replyComposer'
}

export interface ReplyComposerItem {
  type: 'replyComposer'
  key: 'replyComposer'
}

interface ShowOtherRepliesItem {
  type: 'showOtherReplies'
  key: 'showOtherReplies'
  onPress: () => void
}

/** One row of a thread. */
export type ThreadListItem =
  | ThreadPostItem
  | ThreadPostNoUnauthenticatedItem
  | ThreadPostNotFoundItem
  | ThreadPostBlockedItem
  | ReadMoreItem
  | ReadMoreUpItem
  | SkeletonItem
  | ReplyComposerItem
  | ShowOtherRepliesItem

/** What is known of a post while its thread is turned into rows. */
export interface TraversalMetadata {
  depth: number
  /** The last row under its parent, with nothing left out after it. */
  isLastChild: boolean
  /** The last of its parent's replies that are shown. */
  isLastSibling: boolean
  /** From this depth down to the post, each post is the last child of the one before. */
  isPartOfLastBranchFromDepth?: number
  nextItemDepth?: number
  prevItemDepth?: number
  parentMetadata?: TraversalMetadata
  precedesChildReadMore: boolean
  followsReadMoreUp: boolean
  postData: {uri: string; authorHandle: string; text?: string}
  repliesCount: number
  /** Replies that the answer leaves out. */
  repliesUnhydrated: number
  repliesSeenCounter: number
  replyIndex: number
  /**
   * Columns of the tree in which no line passes this row; column 1 lies under the avatars of direct
   * replies. A line ends with the last child of the post that it comes from.
   */
  skippedIndentIndices: Set<number>
}
