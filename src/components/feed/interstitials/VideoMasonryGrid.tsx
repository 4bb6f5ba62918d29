import {GridTiles} from '@/components/masonry/GridTiles'
import {MasonryGridSkeleton} from '@/components/masonry/MasonryGridSkeleton'
import {useAnalytics} from '@/state/analytics/analytics'
import type {GridItem} from '../rows'

/** A page of a feed that is looked at more than read. */
export function PostFeedVideoMasonryGrid({items}: {items: readonly GridItem[]}) {
  const {metric} = useAnalytics()
  return <GridTiles items={items} onInteract={() => metric('videoCard:click', {context: 'feed'})} />
}

/** The first page on its way. */
export const LoadingGrid = () => <MasonryGridSkeleton />

/** The next page on its way. */
export const PostFeedVideoMasonryGridPlaceholder = () => <MasonryGridSkeleton height={500} />
