/*
 * Shows posts similar to the words of a question, followed by a row that opens the full search for
 * the same words. If the question was asked from a post, that post narrows what counts as similar.
 * A failed search replaces everything, the row included, with a way to try again.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {MagnifyingGlass_Stroke2_Corner0_Rounded as Glass} from '@/components/icons/MagnifyingGlass'
import {useReading} from '@/components/kit/reading'
import {FailedState} from '@/components/search/states'
import {GRID_COLUMNS, TileRows} from '@/components/search/tiles'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AskOrigin} from '@/state/assistant/threads'
import {useSimilarTiles} from '@/state/search/ask-posts'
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
  // Without an origin this is undefined, and spreading it below adds nothing, so the words alone
  // decide.
  const like = origin && {uri: origin.post.uri, kind: 'video'}
  // Posts are undefined until known, which draws two rows of holes; an empty list is an answer and
  // draws Nothing.
  const {posts, isError, refetch} = useSimilarTiles({...like, text: words})
  if (isError) return <FailedState onRetry={refetch} />
  return (
    <View style={a.gap_sm}>
      {!posts && <TileRows posts={[]} holes={2 * GRID_COLUMNS} />}
      {posts && (posts.length ? <TileRows testID="askPosts" posts={posts} /> : <Nothing />)}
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
