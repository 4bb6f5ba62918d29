import type {FeedDisplayItem} from '@/state/queries/post-feed/types'
import type {VideoFeedSource} from '@/state/video-feed/source'

/** Full screen, a tile is followed by the others of its grid. */
export const sourceOfTiles = (tiles: readonly FeedDisplayItem[]): VideoFeedSource => ({
  type: 'uris',
  uris: tiles.map(({uri}) => uri),
  posts: tiles.map(({post}) => post),
})
