import {useState} from 'react'
import {DISCOVER_FEED_URI} from '@/atproto/built-in-feeds'
import {bothFeeds} from '@/state/feeds/queries/grids/discover'
import {type GridFeed, useFeedGridPosts} from '@/state/feeds/queries/grids/grid-feed'
import {usePlaceMemory} from '@/state/places/memory'
import {useSearchGridPosts} from './search-grid'
import {keptAndNew, useShown} from './shown'

const DAYS = 30
/** So many posts of a town need no others beside them. */
const ENOUGH = 18
const NONE: ReadonlySet<string> = new Set()

function monthAgo() {
  const day = new Date()
  day.setHours(0, 0, 0, 0)
  day.setDate(day.getDate() - DAYS)
  return day.toISOString()
}

/** What was posted about the reader's town lately. */
export function useTownGridPosts(enabled: boolean): GridFeed & {town: string | undefined} {
  const town = usePlaceMemory().city
  const [since] = useState(monthAgo)
  const feed = useSearchGridPosts({query: town ?? '', since, enabled: enabled && Boolean(town)})
  return {...feed, town}
}

/**
 * The same, with what there is to discover after it where it is little. Once that stands there it stays, also when
 * more from the town has come.
 */
export function useCommunityGridPosts(
  enabled: boolean,
  avoid: ReadonlySet<string> = NONE,
): GridFeed {
  const {town, ...nearby} = useTownGridPosts(enabled)
  const [shortFor, setShortFor] = useState<string | null>(null)
  const isShort = !town || shortFor === town || (!nearby.isLoading && nearby.items.length < ENOUGH)
  if (town && isShort && shortFor !== town) setShortFor(town)
  const discover = useFeedGridPosts(`feedgen|${DISCOVER_FEED_URI}`, undefined, enabled && isShort)
  const feed = isShort ? toppedUp(town ? nearby : undefined, discover, avoid) : nearby
  const {items, begin} = useShown(town ?? '', shown => {
    const {kept, isNew} = keptAndNew(shown, feed.items)
    return [...kept, ...feed.items.filter(isNew)]
  })
  return {
    ...feed,
    items,
    async refetch() {
      const isRead = await feed.refetch()
      setShortFor(null)
      begin()
      return isRead
    },
  }
}

/** What the second feed adds to the first, which may have nothing to say at all. */
function toppedUp(
  first: GridFeed | undefined,
  second: GridFeed,
  avoid: ReadonlySet<string> = NONE,
): GridFeed {
  if (!first) return {...second, items: second.items.filter(({uri}) => !avoid.has(uri))}
  const added = {...second, items: second.items.filter(({uri}) => !avoid.has(uri))}
  return {...bothFeeds(first, added), isLoading: first.isLoading || second.isLoading}
}

/** The posts of a town, and once the reader asks for more, those of any date after them. */
export function useWiderNearby(
  feed: GridFeed,
  town: string | undefined,
  isWider: boolean,
): GridFeed {
  const enabled = isWider && Boolean(town)
  const older = useSearchGridPosts({query: town ?? '', enabled})
  if (!enabled) return feed
  const hasItems = feed.items.length > 0
  return {
    ...toppedUp(feed, older),
    isLoading: feed.isLoading || (!hasItems && older.isLoading),
    isFetchingNextPage:
      feed.isFetchingNextPage || older.isFetchingNextPage || (hasItems && older.isLoading),
  }
}
