/*
 * Shows one quote as a dark, full page that can be listened to. useQuote decides which quote is
 * meant and also hands back the query it depends on; the page reads its loading and failure from
 * that query alone. With a quote the poster is drawn, and without one the page shows a failure, a
 * spinner or an empty note, in that order of choice.
 */
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import {View} from 'react-native'
import {Newspaper_Stroke2_Corner2_Rounded as Books} from '@/components/icons/Newspaper'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {Loader} from '@/components/Loader/Loader'
import {Empty} from '@/components/notes/Empty'
import {atoms as a, ThemeProvider, themes} from '@/components/theme'
import {isMissing} from '@/lib/api/mirvak/missing'
import {coverGradientForSlug} from '@/lib/library/look'
import {quoteAt} from '@/lib/library/quote-place'
import {useDocumentQuotesQuery} from '@/state/library/queries/documents'
import {useDailyQuoteQuery} from '@/state/library/queries/quotes'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'
import {QuotePoster} from './QuotePoster'

/** Words to listen to: those that a link names, else those of the day. */
export function ListenPage({route}: ScreenProps<'LibraryListen'>) {
  const {t} = useLingui()
  const isFocused = useIsFocused()
  // What pushStatusBarStyle returns becomes the cleanup of the effect, so the light style is given
  // up when the page loses focus and not just when it unmounts. A page left lower in the stack
  // would otherwise keep its say over the status bar.
  useEffect(() => (isFocused ? pushStatusBarStyle('light') : undefined), [isFocused])
  const {quote, query} = useQuote(route.params?.quote)
  // The page behind the poster takes the first colour of the gradient that belongs to the quote's
  // document.
  const backgroundColor = quote
    ? coverGradientForSlug(quote.document_slug)[0]
    : themes.dark.atoms.bg.backgroundColor
  return (
    <ThemeProvider theme="dark">
      <Layout.Screen testID="libraryListen" style={{backgroundColor}}>
        {quote ? (
          <QuotePoster quote={quote} />
        ) : (
          <>
            <Layout.ViewHeader title="" />
            {query.isError && !query.isFetching ? (
              <LoadError
                variant="page"
                sentence={t({
                  message: 'The words could not be loaded.',
                  context: 'What is said in a recording',
                })}
                onRetry={() => void query.refetch()}
              />
            ) : query.isFetching ? (
              <View style={[a.flex_1, a.align_center, a.justify_center]}>
                <Loader size="xl" fill="#FFFFFF" />
              </View>
            ) : (
              <Empty icon={Books} sentence={t`There are no words for today.`} page />
            )}
          </>
        )}
      </Layout.Screen>
    </ThemeProvider>
  )
}

/**
 * Returns a quote with the query that answers for it, so that a retry reaches the request that
 * failed.
 */
function useQuote(named: string | undefined) {
  const place = quoteAt(named)
  // Hooks cannot be skipped, so this one runs even without a place; its result is then passed
  // over, because a missing place counts as lost.
  const ofDocument = useDocumentQuotesQuery(place?.slug ?? '')
  const ofToday = useDailyQuoteQuery()
  // The start must match exactly: a link to second 42.5 does not find a quote that starts at 42.
  const found = ofDocument.data?.find(({audio_start_sec}) => audio_start_sec === place?.second)
  // A link whose words are gone leads to those of the day.
  const isLost = !place || isMissing(ofDocument.error) || (!!ofDocument.data && !found)
  // While the document's quotes load, nothing is lost yet: the quote is undefined and the page
  // shows its spinner. An error other than a missing document also stays with this query, so the
  // page offers a retry rather than the words of the day.
  return isLost ? {quote: ofToday.data, query: ofToday} : {quote: found, query: ofDocument}
}
