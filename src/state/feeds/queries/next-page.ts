import type {FeedPageParam, FeedPageRecord} from './types'

/** After so many pages in a row without a new post a feed is over, whatever its cursor says. */
const MOST_BARREN = 10

const barren = new WeakMap<FeedPageRecord, number>()

const keyOf = ({post, reason}: FeedPageRecord['feed'][number]) =>
  `${post.uri} ${reason?.$type === 'app.zudi.feed.defs#reasonRepost' ? reason.by.did : ''}`

/** How many of the last pages held nothing that was not there before. */
function countBarren(pages: FeedPageRecord[]): number {
  const last = pages.at(-1)
  if (!last) return 0
  let count = barren.get(last)
  if (count === undefined) {
    const before = pages.slice(0, -1)
    const known = new Set(before.flatMap(({feed}) => feed.map(keyOf)))
    count = last.feed.some(item => !known.has(keyOf(item))) ? 0 : countBarren(before) + 1
    barren.set(last, count)
  }
  return count
}

/** Where the next page begins. A feed that sends one round in circles has none. */
export function nextPageParam(
  {api, cursor}: FeedPageRecord,
  pages: FeedPageRecord[],
  param?: FeedPageParam,
): FeedPageParam | undefined {
  if (!cursor || cursor === param?.cursor || countBarren(pages) >= MOST_BARREN) return
  return {api, cursor}
}
