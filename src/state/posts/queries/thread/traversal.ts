/*
 * Records where each post stands in a thread and turns that into the flags for its reply lines.
 * `getTraversalMetadata` makes a record with starting values, which the annotating step then
 * changes in place: it counts replies, marks last siblings and adds the columns that have ended.
 * `getThreadPostUI` copies the flags as they are at that moment, so it has to run after those
 * changes. The functions at the end read typed records out of posts and threadgates.
 */
import {type AtUri, parseAtUri} from '@/atproto/ids/at-uri'
import type {PostView, Threadgate, ThreadgateView} from '@/atproto/lexicon/feed'
import {isType} from '@/atproto/lexicon/types'
import {isDevMode} from '@/storage/dev-mode'
import type {
  AnyThreadItem,
  ThreadPostNoUnauthenticatedItem,
  ThreadPostUI,
  TraversalMetadata,
} from './types'

export function getTraversalMetadata({
  item,
  prevItem,
  nextItem,
  parentMetadata,
}: {
  item: AnyThreadItem
  prevItem?: AnyThreadItem
  nextItem?: AnyThreadItem
  parentMetadata?: TraversalMetadata
}): TraversalMetadata {
  const {depth, value} = item
  // Callers have to sort out blocked, missing and sign-in-only items first; one of those stops the
  // whole pass here.
  if (!isType(value, 'app.zudi.unspecced.defs#threadItemPost')) {
    throw new Error('Expected thread item to be a post')
  }
  const {post, moreReplies} = value
  return {
    depth,
    isLastChild: false,
    isLastSibling: false,
    isPartOfLastBranchFromDepth: depth === 1 ? 1 : undefined,
    nextItemDepth: nextItem?.depth,
    prevItemDepth: prevItem?.depth,
    parentMetadata,
    precedesChildReadMore: false,
    followsReadMoreUp: false,
    postData: {
      uri: post.uri,
      authorHandle: post.author.handle,
      ...(isDevMode() && {text: textOf(post)}),
    },
    repliesCount: post.replyCount ?? 0,
    repliesUnhydrated: moreReplies ?? 0,
    repliesSeenCounter: 0,
    replyIndex: 0,
    skippedIndentIndices: new Set(),
  }
}

const textOf = ({record}: PostView) =>
  isType(record, 'app.zudi.feed.post') ? record.text : undefined

/** In developer mode the records can be looked up by a post's text too, from the console. */
export function storeTraversalMetadata(
  metadatas: Map<string, TraversalMetadata>,
  metadata: TraversalMetadata,
) {
  const {uri, text} = metadata.postData
  // The map keeps the same object that later steps change, so a lookup sees the finished values.
  metadatas.set(uri, metadata)
  if (!isDevMode()) return
  // Posts with equal text share one key here, and the later one wins. The map can then hold two
  // entries for a post, so its size is no count of posts.
  if (text) metadatas.set(text, metadata)
  Object.assign(globalThis, {threadTraversal: metadatas})
}

export function getThreadPostUI(metadata: TraversalMetadata): ThreadPostUI {
  const {depth, repliesCount, repliesUnhydrated, repliesSeenCounter} = metadata
  // Decides whether something stands below for the line to reach. With 4 replies, 4 left out and 0
  // seen, 4 - 4 = 0 matches and the line runs to the read-more row. With 2 replies, 0 left out and
  // 0 seen, 2 is not 0 and no line is drawn.
  const hasRowsBelow =
    repliesSeenCounter > 0 || repliesCount - repliesUnhydrated === repliesSeenCounter
  return {
    isAnchor: depth === 0,
    showParentReplyLine: metadata.followsReadMoreUp || joinsRowAbove(metadata),
    showChildReplyLine: depth < 0 || (depth > 0 && repliesCount > 0 && hasRowsBelow),
    indent: depth,
    isLastChild: metadata.isLastChild,
    skippedIndentIndices: metadata.skippedIndentIndices,
    precedesChildReadMore: metadata.precedesChildReadMore ?? false,
  }
}

/**
 * A row above the anchor leads down towards it, so a negative depth is enough for the child line.
 */
export const getThreadPostNoUnauthenticatedUI = (
  place: Pick<TraversalMetadata, 'depth' | 'prevItemDepth'>,
): Required<ThreadPostNoUnauthenticatedItem['ui']> => ({
  showChildReplyLine: place.depth < 0,
  showParentReplyLine: joinsRowAbove(place),
})

/**
 * A previous depth of 0 counts like no previous row, so a direct reply gets no line up to the
 * anchor. Depth 0 after -1 is joined, and so is 2 after 1; 1 after 2 is not.
 */
const joinsRowAbove = ({
  depth,
  prevItemDepth,
}: Pick<TraversalMetadata, 'depth' | 'prevItemDepth'>) =>
  Boolean(prevItemDepth) && Number(prevItemDepth) < depth

/** The address of the first post of the thread that a post stands in. */
export function getRootPostAtUri(post: PostView): AtUri | undefined {
  // A reply names its root in its own record, and a post that answers nothing is the root itself.
  // Records of another type give undefined.
  if (!isType(post.record, 'app.zudi.feed.post')) return
  const {reply} = post.record
  return parseAtUri(reply ? reply.root?.uri : post.uri)
}

/** For what gets a post of any kind; the app reads `record` itself. */
export const getPostRecord = (post: PostView) => post.record

export function getThreadgateRecord(view: ThreadgateView | undefined): Threadgate | undefined {
  return isType(view?.record, 'app.zudi.feed.threadgate') ? view.record : undefined
}
