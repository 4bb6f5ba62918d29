/*
 * Fills a grid with the video posts of one feed, and shows placeholders, an error with a retry, or
 * a note that there are none. The feed's query result goes to FeedGrid with its items replaced by
 * the filtered ones, and FeedGrid passes its state back to WatchState. WatchStage can stand inside
 * another page, and WatchScreen wraps it with its own back action, bottom space and focus.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {View} from 'react-native'
import {VIDEO_FEED_URI} from '@/atproto/built-in-feeds'
import {FeedGrid, type FeedGridState} from '@/components/feeds/masonry/FeedGrid'
import {GRID_GAP} from '@/components/feeds/masonry/layout'
import {StageHead, useStageReady} from '@/components/island/StageHead'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {atoms as a} from '@/components/theme'
import {Quiet, QuietTile} from '@/screens/home/room-kit/Quiet'
import {useFeedGridPosts} from '@/state/feeds/queries/grids/grid-feed'
import {homeRoom} from '@/state/home/home-rooms/rooms'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useGoBack} from '@/state/shell/navigation/go-back'

interface Props {
  bottomSpace: number
  /** Its videos play, and more come. */
  isActive: boolean
  onBack: () => void
}

/** The videos of the video feed side by side, each as high as it is. */
export function WatchStage({bottomSpace, isActive, onBack}: Props) {
  const {t} = useLingui()
  const isReady = useStageReady()
  const feed = useFeedGridPosts(`feedgen|${VIDEO_FEED_URI}`)
  // The embed type decides, so a post without an embed or with another kind of it is left out.
  const videos = feed.items.filter(({post}) => post.embed?.$type === 'app.zudi.embed.video#view')
  // Until the stage is ready the grid gets no videos, and isLoading below is forced to true. Both
  // belong together: an empty list with loading done would pass for a feed without videos.
  const items = isReady ? videos : []
  return (
    <View style={a.flex_1}>
      <StageHead title={t(homeRoom('watch')!.label)} onBack={onBack} />
      <FeedGrid
        testID="watchGrid"
        feed={{...feed, items, isLoading: feed.isLoading || !isReady}}
        isActive={isActive}
        contentContainerStyle={{paddingBottom: bottomSpace}}
        renderState={state => <WatchState {...state} />}
      />
    </View>
  )
}

function WatchState({loading, failed, onRetry}: FeedGridState) {
  const {t} = useLingui()
  // Loading comes before failed, so a state with both shows the placeholders and not the error.
  if (loading) return <Waiting />
  return failed ? (
    <Quiet
      kind="watch"
      title={t`The videos could not be loaded`}
      body={t`Check your connection and try again.`}
      way={{label: t`Try again`, onPress: onRetry}}
    />
  ) : (
    <Quiet
      kind="watch"
      title={t`No videos yet`}
      body={t`Videos that people post appear here. Come back later.`}
    />
  )
}

/**
 * Heights of the waiting tiles, a list for each column. The second swaps tall and short, so the
 * gaps don't line up across the columns.
 */
const COLUMNS = [
  [220, 180, 220],
  [180, 220, 180],
]

function Waiting() {
  const {t} = useLingui()
  const {row} = useReading()
  return (
    <View
      testID="watchLoading"
      accessibilityLabel={t`Loading`}
      style={[row, {gap: GRID_GAP, padding: GRID_GAP}]}
    >
      {COLUMNS.map((heights, at) => (
        <View key={at} style={[a.flex_1, {gap: GRID_GAP}]}>
          {heights.map((height, tile) => (
            <QuietTile key={tile} height={height} />
          ))}
        </View>
      ))}
    </View>
  )
}

/** The same as a screen of its own. */
export function WatchScreen() {
  const goBack = useGoBack()
  // Becomes the padding under the last row of the grid.
  const bottom = useBottomBarOffset(24)
  return (
    <Layout.Screen testID="watchScreen">
      <WatchStage bottomSpace={bottom} isActive={useIsFocused()} onBack={goBack} />
    </Layout.Screen>
  )
}
