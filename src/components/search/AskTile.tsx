import {View} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import {VideoPostCard} from '@/components/video-card/VideoPostCard'
import {useModerationOpts} from '@/state/moderation/options'
import type {VideoFeedSource} from '@/state/video-feed/source'

export const ASK_COLUMNS = 3
export const ASK_GAP = 2
const ASPECT_RATIO = 10 / 13
const CORNER = 4

/** How wide a tile is in a grid of this width. */
export const askTileWidth = (width: number) => (width - ASK_GAP * (ASK_COLUMNS - 1)) / ASK_COLUMNS

/** Full screen, a tile is followed by the others of its grid. */
export const sourceOf = (posts: readonly PostView[]) => (): VideoFeedSource => ({
  type: 'uris',
  uris: posts.map(({uri}) => uri),
  posts: [...posts],
})

interface Props {
  post: PostView
  width: number
  source: () => VideoFeedSource
}

/** A post as a tall picture in three columns. */
export function AskTile({post, width, source}: Props) {
  const opts = useModerationOpts()
  return (
    <View style={{width}}>
      {opts && (
        <VideoPostCard
          post={post}
          moderation={moderatePost(post, opts)}
          width={width}
          tileAspectRatio={ASPECT_RATIO}
          mediaOnly
          corner={CORNER}
          sourceContext={source}
        />
      )}
    </View>
  )
}
