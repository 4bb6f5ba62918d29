import {mediaOf} from '@/lib/records/post'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import type {VideoFeedSource} from '@/state/videos/source'

/** Full screen, a tile is followed by the others of its grid that have something to see. */
export function sourceOfTiles(tiles: readonly FeedDisplayItem[]): VideoFeedSource {
  const posts = tiles.flatMap(({post}) => (mediaOf(post) ? post : []))
  return {type: 'uris', uris: posts.map(({uri}) => uri), posts}
}
