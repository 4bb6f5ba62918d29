/*
 * Answers a question in the bar with tiles of similar posts, and below them a row that opens the
 * full search for the same words. The query's result is filtered by kind of post and by the user's
 * moderation options before it is shown. From that one list follow the waiting tiles, the notice
 * that nothing was found, or the grid, while a failure replaces the whole block.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useReading} from '@/components/kit/reading'
import {pulseOpacity, usePulse} from '@/components/placeholders/pulse'
import {ASK_COLUMNS, ASK_GAP, AskTile, askTileWidth, sourceOf} from '@/components/search/AskTile'
import {FailedState} from '@/components/search/states'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {isVideoPostCardPost} from '@/components/video-card/measures'
import {useModerationOpts} from '@/state/moderation/options'
import {useSimilarPosts} from '@/state/queries/search/similar'
import type {AskOrigin} from '@/state/shell/spine/ask'
import {LineRow} from './LineRow'
import {useOpenFromAsk} from './open'

interface Props {
  /**
   * Serves both as the text of the similarity query and as the q of the full search.
   */
  words: string
  origin?: AskOrigin
}

/** Posts like what was asked for, and the way to all others. */
export function AskPosts({words, origin}: Props) {
  const {t} = useLingui()
  const open = useOpenFromAsk()
  const opts = useModerationOpts()
  // Without an origin this is undefined, and spreading it adds nothing, so the query goes by the
  // words alone. With one, the uri of its post goes along.
  const like = origin && {uri: origin.post.uri, kind: 'video'}
  const {data, isError, refetch} = useSimilarPosts({...like, text: words})
  // Returns before the search row too, so a failure leaves the retry as the one thing offered
  // here.
  if (isError) return <FailedState onRetry={refetch} />
  // Undefined until both the options and the data are there, so no post is shown before it can be
  // moderated. An empty list is a different state: if 5 posts come and all 5 are filtered out, the
  // notice appears and not the waiting tiles.
  const posts =
    opts &&
    data?.filter(
      post => isVideoPostCardPost(post) && !moderatePost(post, opts).ui('contentList').filter,
    )
  return (
    <View style={a.gap_sm}>
      {!posts && <Waiting />}
      {posts && (posts.length ? <Tiles posts={posts} /> : <Nothing />)}
      <LineRow
        icon={Glass}
        label={t`Search for “${words}”`}
        hint={t`Shows everything that fits`}
        onPress={() => open('MirvakSearchResults', {q: words})}
      />
    </View>
  )
}

function Nothing() {
  const {t} = useLingui()
  const {textStart} = useReading()
  return (
    <Text style={[a.text_sm, a.px_lg, textStart, useTheme().atoms.text_contrast_medium]}>
      {t`No pictures or videos about this yet.`}
    </Text>
  )
}

function Tiles({posts}: {posts: readonly PostView[]}) {
  const {row} = useReading()
  const width = askTileWidth(useWindowDimensions().width)
  // Worked out once from the whole list and handed to all tiles.
  const source = sourceOf(posts)
  return (
    <View testID="askPosts" style={[row, styles.grid]}>
      {posts.map(post => (
        <AskTile key={post.uri} post={post} width={width} source={source} />
      ))}
    </View>
  )
}

/**
 * Enough places for two full rows; with 3 columns, for instance, that is 0 to 5. The list is
 * fixed, so its numbers can serve as keys.
 */
const WAITING = Array.from({length: 2 * ASK_COLUMNS}, (_, at) => at)

function Waiting() {
  const {bg_contrast_50} = useTheme().atoms
  // The same measure as for the real tiles, so the columns keep their width when the posts arrive.
  const width = askTileWidth(useWindowDimensions().width)
  const pulse = usePulse(true)
  // One animated opacity on the container makes all the places beat together, without a React
  // render for each frame.
  const beat = useAnimatedStyle(() => ({opacity: pulseOpacity(pulse.get())}))
  return (
    <Animated.View aria-busy style={[a.flex_row, styles.grid, beat]}>
      {WAITING.map(at => (
        <View key={at} style={[styles.waiting, bg_contrast_50, {width}]} />
      ))}
    </Animated.View>
  )
}

/**
 * The height of a waiting place follows from its width: 100 wide gives 130 high.
 */
const styles = StyleSheet.create({
  grid: {flexWrap: 'wrap', gap: ASK_GAP},
  waiting: {aspectRatio: 10 / 13, borderRadius: 4},
})
