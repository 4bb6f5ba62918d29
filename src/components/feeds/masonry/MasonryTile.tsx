/*
 * Draws one post of the grid as a card with its picture or video or, where mediaOf finds neither,
 * as a tile of its words, and lays the offer's chip over whichever was drawn. The column's width
 * goes to the media card alone, together with a picture shape held within the grid's limits. The
 * card gets getSourceContext as a function, so the list of what follows full screen is not built
 * while the grid draws.
 */
import {StyleSheet, View} from 'react-native'
import {VideoPostCard} from '@/components/videos/video-card/VideoPostCard'
import {mediaOf} from '@/lib/records/post'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import type {VideoFeedSource} from '@/state/videos/source'
import {getClampedAspectRatio} from './layout'
import {OfferChip} from './OfferChip'
import {WordsTile} from './WordsTile'

interface Props {
  slice: FeedDisplayItem
  width: number
  autoplay?: boolean
  /** Takes presses. */
  touchable?: boolean
  /** What is watched after it full screen, asked for when it is pressed. */
  getSourceContext: () => VideoFeedSource
  onInteract?: () => void
}

/** A post in a grid, with what it offers. */
export function MasonryTile({
  slice,
  width,
  autoplay,
  touchable = true,
  getSourceContext,
  onInteract,
}: Props) {
  const {post, moderation} = slice
  const hasMedia = !!mediaOf(post)
  return (
    <View style={!touchable && styles.still}>
      {hasMedia ? (
        <VideoPostCard
          post={post}
          moderation={moderation}
          width={width}
          tileAspectRatio={getClampedAspectRatio(post)}
          autoplay={autoplay}
          imagesOpenThread
          sourceContext={getSourceContext}
          onInteract={onInteract}
        />
      ) : (
        <WordsTile item={slice} onInteract={onInteract} />
      )}
      {post.mirvakOffer && <OfferChip offer={post.mirvakOffer} />}
    </View>
  )
}

/**
 * Set on the wrapper, this stops presses for all that lies within, so neither kind of tile needs a
 * switch of its own.
 */
const styles = StyleSheet.create({still: {pointerEvents: 'none'}})
