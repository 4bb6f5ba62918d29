/*
 * Puts together the library's front page: a grid of texts with the reader's begun texts, the day's
 * quote, the featured texts and a choice of authors above it. The chosen author lives here; it is
 * set by the chips and narrows the grid's query, while the parts above keep their content. Pulling
 * the queries together here also gives the grid one refetch for the whole page.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {Newspaper_Stroke2_Corner2_Rounded as Books} from '@/components/icons/Newspaper'
import {DocumentGrid} from '@/components/library/DocumentGrid'
import {SectionHeader} from '@/components/library/SectionHeader'
import {Empty} from '@/components/notes/Empty'
import {SPACE} from '@/lib/library/look'
import {useLibraryDocumentsQuery, useLibraryFeaturedQuery} from '@/state/library/queries/documents'
import {useReadingProgressQuery} from '@/state/library/queries/progress'
import {useDailyQuoteQuery} from '@/state/library/queries/quotes'
import {useSession} from '@/state/session'
import {AuthorChips} from './AuthorChips'
import {ContinueReading} from './ContinueReading'
import {Featured} from './Featured'
import {QuoteOfTheDay} from './QuoteOfTheDay'
import {TopWaiting} from './TopWaiting'

/** Everything there is, and over it what is worth a look today. */
export function Shelves() {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const [author, setAuthor] = useState<string>()
  // Without a chosen author the filter is empty, the same one that is used for the list of all
  // texts below.
  const query = useLibraryDocumentsQuery(author ? {author} : {})
  const documents = query.data?.pages.flatMap(({data}) => data) ?? []
  // What one reads has its own words, whichever author is looked at.
  const all = useLibraryDocumentsQuery({}).data?.pages.flatMap(({data}) => data) ?? []
  // The flag hands the query whether somebody is signed in; the refetch below has to respect the
  // same condition.
  const progress = useReadingProgressQuery(hasSession)
  const quote = useDailyQuoteQuery()
  const featured = useLibraryFeaturedQuery()
  // A part holds the top back just during its first load. Once it has failed a try, failureCount
  // is above 0 and the others appear without waiting for its retries.
  const parts = [progress, quote, featured]
  // They come together, or each would push down what one has begun to read.
  const isWaiting = parts.some(part => part.isLoading && !part.failureCount)
  const top = (
    <View style={{paddingTop: SPACE.sm}}>
      {isWaiting ? (
        <TopWaiting />
      ) : (
        <>
          <ContinueReading entries={progress.data ?? []} documents={all} />
          {quote.data && <QuoteOfTheDay quote={quote.data} />}
          <Featured documents={featured.data?.documents ?? []} />
        </>
      )}
      <SectionHeader label={t`All texts`} />
      <AuthorChips authors={featured.data?.authors ?? []} selected={author} onSelect={setAuthor} />
    </View>
  )
  return (
    <DocumentGrid
      documents={documents}
      query={{
        ...query,
        refetch: () => {
          // A query's refetch runs even when the query is disabled, so progress must be left out
          // by hand when nobody is signed in.
          const shown = parts.filter(part => part !== progress || hasSession)
          return Promise.all([query, ...shown].map(part => part.refetch()))
        },
      }}
      top={top}
      empty={<Empty icon={Books} sentence={t`There are no texts here yet.`} page />}
    />
  )
}
