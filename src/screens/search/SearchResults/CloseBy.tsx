/*
 * Offers posts that come close when a search has found nothing. The words go to a query for
 * similar posts, and what it returns is shown as rows of tiles under a sentence that says the
 * match is not exact. A failure and an empty answer both end in the plain empty state.
 */
import {useLingui} from '@lingui/react/macro'
import {useContext} from 'react'
import {ScrollView} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {EmbeddedInsetContext} from '@/components/search/inset'
import {EmptyState, LoadingState} from '@/components/search/states'
import {TileRows} from '@/components/search/tiles'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSimilarTiles} from '@/state/search/ask-posts'

/** Nothing has the words that were searched for: what comes close to them, in whatever language. */
export function CloseBy({query}: {query: string}) {
  const {t} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const {textStart} = useReading()
  const inset = useContext(EmbeddedInsetContext)
  const {posts, isError} = useSimilarTiles({text: query})
  // While nothing has come, posts?.length is undefined and not 0, so loading passes on to the next
  // line instead of being taken for an empty answer.
  if (isError || posts?.length === 0) return <EmptyState query={query} />
  if (!posts) return <LoadingState />
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{paddingBottom: inset}}
    >
      <Text style={[a.text_sm, a.leading_snug, a.p_lg, textStart, text_contrast_medium]}>
        {t`Nothing has exactly these words. This comes close:`}
      </Text>
      <TileRows testID="searchCloseBy" posts={posts} />
    </ScrollView>
  )
}
