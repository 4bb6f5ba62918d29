import {VideoPostCard} from '@/components/video-card/VideoPostCard'
import type {FeedDisplayItem} from '@/state/queries/post-feed/types'
import {Columns, useMeasures} from './Columns'
import {dealTiles, estimateTileHeight, getClampedAspectRatio} from './layout'

interface Props {
  /** Posts with a picture or a video. */
  items: readonly FeedDisplayItem[]
  onInteract?: () => void
}

/** Posts as tiles of their own heights, in columns. What is around them scrolls. */
export function GridTiles({items, onInteract}: Props) {
  const {columns, width, ...scales} = useMeasures()
  const dealt = dealTiles(items, columns, ({post}) => estimateTileHeight(post, width, scales))
  return (
    <Columns
      columns={dealt}
      width={width}
      render={({uri, post, moderation}) => (
        <VideoPostCard
          key={uri}
          post={post}
          moderation={moderation}
          width={width}
          tileAspectRatio={getClampedAspectRatio(post)}
          onInteract={onInteract}
        />
      )}
    />
  )
}
