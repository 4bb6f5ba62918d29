/*
 * Searches the library for the given letters and shows documents, authors and topics, leaving out
 * a group that is empty. The query's answer is kept in state, so that an older result can bridge
 * the wait for a newer one. The page then chooses in order: too few letters, failure or loading,
 * nothing found, and at last the groups.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {ScrollView, View} from 'react-native'
import {LoadError} from '@/components/List/LoadError'
import {LibraryDocumentCard} from '@/components/library/LibraryDocumentCard'
import {SectionHeader} from '@/components/library/SectionHeader'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {SPACE} from '@/lib/library/look'
import {countsAsSearch} from '@/lib/strings/limits'
import {useLibrarySearchQuery} from '@/state/library/queries/documents'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {AuthorCard, Cards, TopicCard} from '../browse/cards'

/** What the library has for a few letters. */
export function Found({query}: {query: string}) {
  const {t} = useLingui()
  const bottom = useBottomBarOffset(24)
  const {data: found, isError, refetch} = useLibrarySearchQuery(query)
  // What was found stays until there is something new, or the page would blink with every letter.
  const [last, setLast] = useState(found)
  // Setting state while rendering makes React render again at once, and the comparison with last
  // ends that after one round. A result without documents is not kept, even if it has authors or
  // topics.
  if (found?.documents.length && found !== last) setLast(found)
  // While the answer for "ibn" is on its way, that for "ib" stays on the page. After an error
  // without data the older result is dropped, so that the failure shows instead of hits for other
  // letters.
  const data = found ?? (isError ? undefined : last)
  // This stands below the hooks because they must run in the same order on each render, however
  // short the query is.
  if (!countsAsSearch(query)) return <Empty sentence={t`Type one more letter.`} page />
  if (!data) {
    return isError ? (
      <LoadError
        variant="page"
        sentence={t`The library could not be searched.`}
        onRetry={() => void refetch()}
      />
    ) : (
      <View style={{paddingHorizontal: SPACE.lg}}>
        <Loading rows={4} leading="thumb" subtitle />
      </View>
    )
  }
  const {documents, authors, topics} = data
  if (!documents.length && !authors.length && !topics.length) {
    return <Empty sentence={t`The library has nothing about “${query}”`} page />
  }
  return (
    <ScrollView
      testID="libraryFound"
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      contentContainerStyle={{paddingTop: SPACE.sm, paddingBottom: bottom, gap: SPACE.lg}}
    >
      {documents.length > 0 && (
        <View style={{paddingHorizontal: SPACE.lg}}>
          {documents.map(document => (
            <LibraryDocumentCard key={document.slug} document={document} />
          ))}
        </View>
      )}
      {authors.length > 0 && (
        <View>
          <SectionHeader label={t`Authors`} />
          <Cards items={authors} render={author => <AuthorCard author={author} />} />
        </View>
      )}
      {topics.length > 0 && (
        <View>
          <SectionHeader label={t`Topics`} />
          <Cards items={topics} render={topic => <TopicCard topic={topic} />} />
        </View>
      )}
    </ScrollView>
  )
}
