import {
  getThreadPostNoUnauthenticatedUI,
  getThreadPostUI,
  getTraversalMetadata,
  storeTraversalMetadata,
} from '../traversal'
import type {
  AnyThreadItem,
  ThreadListItem,
  ThreadPostBlockedItem,
  ThreadPostItem,
  ThreadPostNotFoundItem,
  ThreadPostNoUnauthenticatedItem,
  ThreadView,
  TraversalMetadata,
} from '../types'
import {readMore, readMoreUp} from './rows'

export interface Entry {
  item: AnyThreadItem
  row:
    | ThreadPostItem
    | ThreadPostNoUnauthenticatedItem
    | ThreadPostNotFoundItem
    | ThreadPostBlockedItem
}

/** Gives each row what it needs to draw its lines, and puts in the rows that lead to what is left out. */
export function annotate(entries: Entry[], view: ThreadView): ThreadListItem[] {
  const posts = traverse(entries)
  const list: ThreadListItem[] = []
  /** Posts above the current one with replies that are left out: their row follows the last one shown. */
  const unfinished: TraversalMetadata[] = []
  const finish = (depth: number) => {
    while (unfinished.length && unfinished[unfinished.length - 1].depth >= depth) {
      const post = unfinished.pop()!
      list.push(readMore({...post, skippedIndentIndices: columnsEndedBy(post)}))
    }
  }

  for (const {row} of entries) {
    finish(row.depth)
    const post = posts.get(row.uri)
    if (post && row.type === 'threadPost') {
      if (!list.length && post.depth <= 0 && row.value.moreParents) {
        list.push(readMoreUp(post))
        post.followsReadMoreUp = true
      }
      place(post, view)
      if (post.precedesChildReadMore) unfinished.push(post)
      row.ui = getThreadPostUI(post)
      if (view === 'linear') joinLine(list.at(-1), row, post)
    }
    list.push(row)
  }
  finish(Number.NEGATIVE_INFINITY)
  return list
}

/**
 * The linear view shows one line of replies under each direct one. A second answer to the same post stands
 * in that line, too: it tells whom it answers, since that is not the post above it.
 */
function joinLine(
  above: ThreadListItem | undefined,
  row: ThreadPostItem,
  {depth, parentMetadata}: TraversalMetadata,
) {
  if (depth < 2 || above?.type !== 'threadPost' || above.depth < depth || !parentMetadata) return
  above.ui.showChildReplyLine = true
  row.ui.showParentReplyLine = true
  row.ui.answeredUri = parentMetadata.postData.uri
}

/** Who answers whom, and how many replies of each post are there. */
function traverse(entries: Entry[]): Map<string, TraversalMetadata> {
  const posts = new Map<string, TraversalMetadata>()
  const latestAt = new Map<number, TraversalMetadata | undefined>()
  const lastReplies = new Map<TraversalMetadata, TraversalMetadata>()
  entries.forEach(({item, row}, i) => {
    const prevItem = entries[i - 1]?.item
    if (row.type !== 'threadPost') {
      latestAt.set(item.depth, undefined)
      if (row.type === 'threadPostNoUnauthenticated') {
        const place = {depth: item.depth, prevItemDepth: prevItem?.depth}
        row.ui = getThreadPostNoUnauthenticatedUI(place)
      }
      return
    }
    const parentMetadata = latestAt.get(item.depth - 1)
    const nextItem = entries[i + 1]?.item
    const post = getTraversalMetadata({item, prevItem, nextItem, parentMetadata})
    if (parentMetadata) {
      post.replyIndex = parentMetadata.repliesSeenCounter++
      lastReplies.set(parentMetadata, post)
    }
    latestAt.set(item.depth, post)
    storeTraversalMetadata(posts, post)
  })
  for (const post of lastReplies.values()) post.isLastSibling = true
  return posts
}

/**
 * Fills in what depends on the posts above, which are complete by now. The linear view shows one line of
 * replies: there only the end of a line leads on.
 */
function place(post: TraversalMetadata, view: ThreadView) {
  const {depth, parentMetadata: parent} = post
  if (depth < 1) return
  post.precedesChildReadMore =
    post.repliesUnhydrated > 0 && (view === 'tree' || !post.repliesSeenCounter)
  post.isLastChild = post.isLastSibling && !parent?.precedesChildReadMore
  if (depth === 1 || !parent) return
  post.skippedIndentIndices = columnsEndedBy(parent)
  if (post.isLastChild) {
    post.isPartOfLastBranchFromDepth = parent.isPartOfLastBranchFromDepth ?? depth
  }
}

/** The columns that no line passes any more under a post. Direct replies hang on no line. */
function columnsEndedBy({depth, isLastChild, skippedIndentIndices}: TraversalMetadata) {
  const ended = new Set(skippedIndentIndices)
  if (isLastChild && depth > 1) ended.add(depth - 1)
  return ended
}
