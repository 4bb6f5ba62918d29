import type {Ref} from 'react'
import {type HostInstance, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {useRow} from '@/components/kit/row'
import {pulseOpacity, usePulse} from '@/components/placeholders/pulse'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {useTheme} from '@/components/theme'
import {VideoPostCard} from '@/components/videos/video-card/VideoPostCard'
import {useModerationOpts} from '@/state/moderation/options'
import type {VideoFeedSource} from '@/state/videos/source'

export const GRID_GAP = 2
export const GRID_COLUMNS = 3
/** How many times as high as wide a tile is. */
export const GRID_TALL = 1.3
const CORNER = 4

export function gridTileSize(available: number) {
  // Rounded up by the screen, the last one of a row would stand in the next.
  const width = Math.floor((available - GRID_GAP * (GRID_COLUMNS - 1)) / GRID_COLUMNS)
  return {width, height: width * GRID_TALL}
}

export const gridRowHeight = (available: number) => gridTileSize(available).height + GRID_GAP

/** Full screen, a tile is followed by the others of its grid. */
export const sourceOf = (posts: readonly PostView[]) => (): VideoFeedSource => ({
  type: 'uris',
  uris: posts.map(({uri}) => uri),
  posts: [...posts],
})

interface TileProps {
  post: PostView
  width: number
  source: () => VideoFeedSource
  moderationOpts: ModerationOpts
}

/** A post as a tall picture in three columns. */
export const AskTile = ({post, width, source, moderationOpts}: TileProps) => (
  <VideoPostCard
    post={post}
    moderation={moderatePost(post, moderationOpts)}
    width={width}
    tileAspectRatio={1 / GRID_TALL}
    mediaOnly
    corner={CORNER}
    sourceContext={source}
  />
)

interface RowProps {
  posts: readonly PostView[]
  /** Gets the first tile's view. */
  firstRef?: Ref<HostInstance>
}

/** Tiles side by side, as wide as in a grid; what does not fit is drawn in by a finger. */
export function TileRow({posts, firstRef}: RowProps) {
  const size = gridTileSize(useWindowDimensions().width)
  const moderationOpts = useModerationOpts()
  if (!posts.length || !moderationOpts) return null
  const source = sourceOf(posts)
  const holes = Math.max(0, GRID_COLUMNS - posts.length)
  return (
    <DraggableScrollView contentContainerStyle={{gap: GRID_GAP}}>
      {posts.map((post, index) => (
        <View
          key={post.uri}
          ref={index === 0 ? firstRef : undefined}
          collapsable={false}
          style={{width: size.width}}
        >
          <AskTile post={post} source={source} moderationOpts={moderationOpts} width={size.width} />
        </View>
      ))}
      {Array.from({length: holes}, (_, at) => (
        <View key={at} style={size} />
      ))}
    </DraggableScrollView>
  )
}

interface RowsProps {
  posts: readonly PostView[]
  /** How many cells wait for their posts. */
  holes?: number
  /** How much of the window's width they take. */
  scale?: number
  testID?: string
}

/** Tiles in as many rows as they fill. */
export function TileRows({posts, holes = 0, scale = 1, testID}: RowsProps) {
  const row = useRow()
  const window = useWindowDimensions().width
  const size = gridTileSize(window * scale)
  const moderationOpts = useModerationOpts()
  const source = sourceOf(posts)
  return (
    <View
      testID={testID}
      style={[row, styles.rows, {marginHorizontal: (window * (1 - scale)) / 2}]}
    >
      {posts.map(post =>
        moderationOpts ? (
          <View key={post.uri} style={{width: size.width}}>
            <AskTile
              post={post}
              source={source}
              moderationOpts={moderationOpts}
              width={size.width}
            />
          </View>
        ) : (
          <Hole key={post.uri} size={size} />
        ),
      )}
      {Array.from({length: holes}, (_, at) => (
        <Hole key={`hole-${at}`} size={size} />
      ))}
    </View>
  )
}

function Hole({size}: {size: {width: number; height: number}}) {
  const {bg_contrast_50} = useTheme().atoms
  const pulse = usePulse(true)
  const beat = useAnimatedStyle(() => ({opacity: pulseOpacity(pulse.get())}))
  return <Animated.View aria-busy style={[size, bg_contrast_50, styles.hole, beat]} />
}

const styles = StyleSheet.create({
  rows: {flexWrap: 'wrap', gap: GRID_GAP},
  hole: {borderRadius: CORNER},
})
