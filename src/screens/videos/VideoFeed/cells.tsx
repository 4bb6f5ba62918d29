import {
  type ActiveIndexStore,
  useIsActiveIndex,
  useIsAdjacentIndex,
} from '@/state/videos/active-index'
import {
  type FeedQuote,
  type ImageItemEntry,
  slotOf,
  type VideoItemEntry,
} from '@/state/videos/items'
import {type PlayerPool, useSlotState} from '@/state/videos/playback'
import {ImageItem} from './ImageItem'
import {InlineQuoteItem} from './InlineQuoteItem'
import {VideoItem} from './VideoItem'

interface Cell {
  index: number
  store: ActiveIndexStore
  /** The feed is the one that is watched. */
  isFocused: boolean
}

interface VideoCellProps extends Cell {
  item: VideoItemEntry
  /** Its number among the videos. */
  videoIdx: number
  pool: PlayerPool | undefined
}

export function VideoCell({item, index, videoIdx, pool, store, isFocused}: VideoCellProps) {
  const slot = slotOf(videoIdx)
  const {url, ready, failed} = useSlotState(pool, slot)
  const isOwn = url !== undefined && url === item.video.playlist
  const isInFront = useIsActiveIndex(store, index)
  const loaded = isOwn && ready
  return (
    <VideoItem
      item={item}
      player={pool?.players[slot]}
      post={item.post}
      embed={item.video}
      active={isFocused && isInFront && loaded}
      loaded={loaded}
      adjacent={useIsAdjacentIndex(store, index)}
      isInFront={isFocused && isInFront}
      failed={(isOwn && failed) || !item.video.playlist}
      onRetry={() => pool?.reload(slot)}
      moderation={item.moderation}
      feedContext={item.feedContext}
      reqId={item.reqId}
    />
  )
}

export function ImageCell({
  item,
  index,
  store,
  isFocused,
  height,
}: Cell & {item: ImageItemEntry; height: number}) {
  return (
    <ImageItem
      item={item}
      post={item.post}
      images={item.images}
      active={useIsActiveIndex(store, index) && isFocused}
      adjacent={useIsAdjacentIndex(store, index)}
      moderation={item.moderation}
      feedContext={item.feedContext}
      reqId={item.reqId}
      height={height}
    />
  )
}

export const QuoteCell = ({
  quote,
  index,
  store,
  isFocused,
  height,
}: Cell & {quote: FeedQuote; height: number}) => (
  <InlineQuoteItem
    quote={quote}
    active={useIsActiveIndex(store, index) && isFocused}
    height={height}
  />
)
