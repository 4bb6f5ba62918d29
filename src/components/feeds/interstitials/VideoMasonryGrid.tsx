import {GridTiles} from '@/components/feeds/masonry/GridTiles'
import {MasonryGridSkeleton} from '@/components/feeds/masonry/MasonryGridSkeleton'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import {useAnalytics} from '@/state/analytics/analytics'
import type {GridItem} from '../rows'

interface Props {
  items: readonly GridItem[]
  feed: FeedDescriptor
}

/** A page of a feed that is looked at more than read. */
export function PostFeedVideoMasonryGrid({items, feed}: Props) {
  const {metric} = useAnalytics()
  return (
    <GridTiles
      items={items}
      source={{type: 'feedgen', uri: parseFeed(feed).subject, sourceInterstitial: 'none'}}
      onInteract={() => metric('videoCard:click', {context: 'feed'})}
    />
  )
}

/** The first page on its way. */
export const LoadingGrid = () => <MasonryGridSkeleton />

/** The next page on its way. */
export const PostFeedVideoMasonryGridPlaceholder = () => <MasonryGridSkeleton height={500} />
