import {mediaOf} from '@/lib/records/post'
import type {FeedDisplayItem} from '@/state/queries/post-feed/types'
import type {VideoFeedSource} from '@/state/video-feed/source'

/** Full screen, a tile is followed by the others of its grid that have something to see. */
export function sourceOfTiles(tiles: readonly FeedDisplayItem[]): VideoFeedSource {
  const posts = tiles.flatMap(({post}) => (mediaOf(post) ? post : []))
  return {type: 'uris', uris: posts.map(({uri}) => uri), posts}
}
