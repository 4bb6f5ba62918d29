import {VideoPostCard} from '@/components/video-card/VideoPostCard'
import type {FeedDisplayItem} from '@/state/queries/post-feed/types'
import type {VideoFeedSource} from '@/state/video-feed/source'
import {Columns, useMeasures} from './Columns'
import {dealTiles, estimateTileHeight, getClampedAspectRatio} from './layout'

interface Props {
  /** Posts with a picture or a video. */
  items: readonly FeedDisplayItem[]
  /** The feed that they are of: a video that is opened is followed by its others. Without one, by these. */
  source?: VideoFeedSource
  onInteract?: () => void
}

/** Posts as tiles of their own heights, in columns. What is around them scrolls. */
export function GridTiles({items, source, onInteract}: Props) {
  const {columns, width, ...scales} = useMeasures()
  const dealt = dealTiles(items, columns, item => estimateTileHeight(item, width, scales))
  const own = (): VideoFeedSource => ({
    type: 'uris',
    uris: items.map(({uri}) => uri),
    posts: items.map(({post}) => post),
  })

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
          autoplay
          imagesOpenThread
          sourceContext={source ?? own}
          onInteract={onInteract}
        />
      )}
    />
  )
}
