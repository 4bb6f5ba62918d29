import {useContext} from 'react'
import {EmbeddedInsetContext} from '@/components/search/inset'
import {VideoPostCard} from '@/components/video-card/VideoPostCard'
import type {FeedDisplayItem} from '@/state/queries/post-feed/types'
import type {VideoFeedSource} from '@/state/video-feed/source'
import {useMeasures} from './Columns'
import {GRID_GAP, getClampedAspectRatio} from './layout'
import {MasonryList} from './MasonryList'

interface Props {
  items: readonly FeedDisplayItem[]
  onEndReached?: () => void
  isFetchingNext?: boolean
}

/** Posts as tiles of their own heights that scroll. */
export function PostMasonryGrid({items, onEndReached}: Props) {
  const {columns, width} = useMeasures()
  const paddingBottom = useContext(EmbeddedInsetContext)
  const source = (): VideoFeedSource => ({
    type: 'uris',
    uris: items.map(({uri}) => uri),
    posts: items.map(({post}) => post),
  })
  return (
    <MasonryList
      data={items as FeedDisplayItem[]}
      keyExtractor={({uri}) => uri}
      columns={columns}
      gap={GRID_GAP}
      onEndReached={onEndReached}
      contentContainerStyle={{padding: GRID_GAP / 2, paddingBottom}}
      renderTile={({post, moderation}) => (
        <VideoPostCard
          post={post}
          moderation={moderation}
          width={width}
          tileAspectRatio={getClampedAspectRatio(post)}
          imagesOpenThread
          sourceContext={source}
        />
      )}
    />
  )
}
