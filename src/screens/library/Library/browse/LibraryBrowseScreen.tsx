/*
 * Lists the library's topics and authors as two groups of cards, both out of the same featured
 * query. While there is no data it shows either placeholder cards or a page with a retry.
 */
import {useLingui} from '@lingui/react/macro'
import {ScrollView, View} from 'react-native'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Bone} from '@/components/library/Bone'
import {SectionHeader} from '@/components/library/SectionHeader'
import {SPACE} from '@/lib/library/look'
import {useLibraryFeaturedQuery} from '@/state/library/queries/documents'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {AuthorCard, Cards, TopicCard} from './cards'

/** What the library is about, and who writes in it. */
export function LibraryBrowseScreen() {
  const {t} = useLingui()
  const bottom = useBottomBarOffset(24)
  // Data is asked for first, so a failed refetch leaves the cards in place. An error shows just
  // when nothing is being fetched, so pressing retry brings the placeholders back.
  const {data, isError, isFetching, refetch} = useLibraryFeaturedQuery()
  return (
    <Layout.Screen testID="libraryBrowse">
      <Layout.ViewHeader title={t`Topics and authors`} />
      {data ? (
        <ScrollView
          contentContainerStyle={{gap: SPACE.xl, paddingTop: SPACE.sm, paddingBottom: bottom}}
        >
          <View>
            <SectionHeader label={t`Topics`} />
            <Cards items={data.topics} render={topic => <TopicCard topic={topic} />} />
          </View>
          <View>
            <SectionHeader label={t`Authors`} />
            <Cards items={data.authors} render={author => <AuthorCard author={author} />} />
          </View>
        </ScrollView>
      ) : isError && !isFetching ? (
        <LoadError
          variant="page"
          sentence={t`The library could not be loaded.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <Cards
          items={WAITING}
          render={() => <Bone width="100%" height={132} borderRadius={20} />}
        />
      )}
    </Layout.Screen>
  )
}

/**
 * Six placeholders, three rows of two. Each has a slug because Cards takes its keys from there.
 * Being read on render, the constant may stand below the component.
 */
const WAITING = Array.from({length: 6}, (_, at) => ({slug: String(at)}))
