import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {moderatePost} from '@/atproto/moderation/decide'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useReading} from '@/components/kit/reading'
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
  words: string
  origin?: AskOrigin
}

/** Posts like what was asked for, and the way to all others. */
export function AskPosts({words, origin}: Props) {
  const {t} = useLingui()
  const open = useOpenFromAsk()
  const opts = useModerationOpts()
  const like = origin && {uri: origin.post.uri, kind: 'video'}
  const {data, isError, refetch} = useSimilarPosts({...like, text: words})
  if (isError) return <FailedState onRetry={refetch} />
  const posts =
    opts &&
    data?.filter(
      post => isVideoPostCardPost(post) && !moderatePost(post, opts).ui('contentList').filter,
    )
  return (
    <View style={a.gap_sm}>
      {posts?.length === 0 ? <Nothing /> : <Tiles posts={posts} />}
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

const WAITING = Array.from({length: 2 * ASK_COLUMNS}, (_, at) => at)

function Tiles({posts}: {posts?: Parameters<typeof sourceOf>[0]}) {
  const {row} = useReading()
  const {bg_contrast_50} = useTheme().atoms
  const width = askTileWidth(useWindowDimensions().width)
  return (
    <View testID="askPosts" aria-busy={!posts} style={[row, styles.grid]}>
      {posts
        ? posts.map(post => (
            <AskTile key={post.uri} post={post} width={width} source={sourceOf(posts)} />
          ))
        : WAITING.map(at => <View key={at} style={[styles.waiting, bg_contrast_50, {width}]} />)}
    </View>
  )
}

const styles = StyleSheet.create({
  grid: {flexWrap: 'wrap', gap: ASK_GAP},
  waiting: {aspectRatio: 10 / 13, borderRadius: 4},
})
