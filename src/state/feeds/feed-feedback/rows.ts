import type {PostView} from '@/atproto/lexicon/feed'

/** A post as a feed's generator served it. */
interface ServedPost {
  item: PostView
  feedContext?: string
  reqId?: string
}

interface Context {
  feedContext?: string
  reqId?: string
}

/** The rows of a feed list, as far as they show posts. */
export interface FeedRow {
  type: string
  slice?: Context & {items: readonly {post: PostView}[]}
  indexInSlice?: number
  items?: readonly (Context & {post: PostView})[]
}

export function getItemsForFeedback(row: FeedRow): ServedPost[] {
  const {type, slice, indexInSlice = 0, items = []} = row
  if (type === 'sliceItem' && slice) {
    const shown = slice.items[indexInSlice]
    const {feedContext, reqId} = slice
    return shown ? [{item: shown.post, feedContext, reqId}] : []
  }
  if (type !== 'videoMasonryGrid') return []
  return items.map(({post, feedContext, reqId}) => ({item: post, feedContext, reqId}))
}
