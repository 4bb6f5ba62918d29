/*
 * Gathers what the signed-in person has begun, saved and followed in the library onto one page.
 * Three queries load side by side, and a section appears as soon as its own list has something,
 * without waiting for the others. Flags worked out over the three decide between placeholders, a
 * note that there is nothing yet and a row that offers another try. Saved texts come in pages and
 * are fetched further as their row is scrolled.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {CardsWaiting} from '@/components/library/CardsWaiting'
import {SectionHeader} from '@/components/library/SectionHeader'
import {Empty} from '@/components/notes/Empty'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {SPACE} from '@/lib/library/look'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useFollowedAuthorsQuery} from '@/state/library/queries/authors'
import {useLibraryBookmarksQuery} from '@/state/library/queries/bookmarks'
import {useReadingProgressQuery} from '@/state/library/queries/progress'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {AuthorRow, BookCard, ReadingRow} from './rows'

/** Of what one reads, so much is shown at first. */
const LATEST = 20

/** What somebody has begun, saved and whom they follow in the library. */
export function LibraryProfileScreen() {
  const {t} = useLingui()
  const bottom = useBottomBarOffset(24)
  const navigation = useNavigationDeduped()
  const progress = useReadingProgressQuery()
  const bookmarks = useLibraryBookmarksQuery()
  const followed = useFollowedAuthorsQuery()
  // Of 25 begun texts the first 20 are shown with a button below. Pressing it makes the end of the
  // slice undefined, which yields all 25, and the button goes.
  const [isWhole, setWhole] = useState(false)
  // A text that was opened but not scrolled is left out. Finished ones stay, unlike in
  // ContinueReading, and the order is the one in which the query gives them.
  const begun = progress.data?.filter(({scroll_pct}) => scroll_pct > 0) ?? []
  const saved = bookmarks.data?.pages.flatMap(({data}) => data) ?? []
  const authors = followed.data ?? []
  const queries = [progress, bookmarks, followed]
  // A query that still holds older data is not counted when a refresh fails, since its section can
  // go on showing that. The retry asks just the ones found here.
  const failed = queries.filter(({isError, data}) => isError && !data)
  // True while at least one query has neither an answer nor an error. Together with isEmpty it
  // keeps the note about an empty library from flashing up before the last answer is in.
  const isWaiting = queries.some(({isPending, isError}) => isPending && !isError)
  // Judged by the filtered lists, so somebody whose entries are all at 0 still counts as having
  // nothing here.
  const isEmpty = !begun.length && !saved.length && !authors.length
  return (
    <Layout.Screen testID="libraryProfile">
      <Layout.ViewHeader title={t`Your reading`} />
      <Layout.Content contentContainerStyle={{gap: SPACE.xl, paddingBottom: bottom}}>
        <Reader />
        {failed.length > 0 && (
          <LoadError
            variant="row"
            sentence={t`Not everything could be loaded.`}
            onRetry={() => void Promise.all(failed.map(({refetch}) => refetch()))}
          />
        )}
        {isEmpty && isWaiting && (
          <View style={{paddingHorizontal: SPACE.lg}}>
            <CardsWaiting count={4} />
          </View>
        )}
        {isEmpty && !isWaiting && !failed.length && (
          <Empty
            sentence={t`What you read, save and follow in the library will appear here.`}
            action={{
              label: t`Open the library`,
              primary: true,
              onPress: () => navigation.push('Library'),
            }}
            page
          />
        )}
        {begun.length > 0 && (
          <Section label={t`What you read`}>
            {begun.slice(0, isWhole ? undefined : LATEST).map(entry => (
              <ReadingRow key={entry.document_id} entry={entry} />
            ))}
            {!isWhole && begun.length > LATEST && (
              <Button
                label={t`Show all`}
                color="secondary"
                size="small"
                onPress={() => setWhole(true)}
              >
                <ButtonText>{t`Show all`}</ButtonText>
              </Button>
            )}
          </Section>
        )}
        {saved.length > 0 && (
          <View>
            <SectionHeader label={t`Saved texts`} />
            <DraggableScrollView
              contentContainerStyle={{gap: SPACE.md, paddingHorizontal: SPACE.lg}}
              scrollEventThrottle={100}
              onScroll={({nativeEvent: {contentOffset, contentSize, layoutMeasurement}}) => {
                // The width that is still hidden past the end of the row: content of 1200,
                // scrolled by 500 in a view of 390, leaves 310.
                const left = contentSize.width - contentOffset.x - layoutMeasurement.width
                const {hasNextPage, isFetching, isError} = bookmarks
                // The next page is asked for when less than one view's width is left, as with 310
                // of 390. Scrolling sends many events, so a running fetch holds back further ones.
                // After an error scrolling no longer asks, or it would repeat the failing request
                // again and again; the button at the end of the row does that instead.
                if (left < layoutMeasurement.width && hasNextPage && !isFetching && !isError) {
                  void bookmarks.fetchNextPage()
                }
              }}
            >
              {saved.map(document => (
                <BookCard key={document.id} document={document} />
              ))}
              {bookmarks.isFetchNextPageError && (
                <Button
                  label={t`Try again`}
                  color="secondary"
                  size="small"
                  onPress={() => void bookmarks.fetchNextPage()}
                >
                  <ButtonText>{t`Try again`}</ButtonText>
                </Button>
              )}
            </DraggableScrollView>
          </View>
        )}
        {authors.length > 0 && (
          <Section label={t`Authors you follow`}>
            {authors.map(author => (
              <AuthorRow key={author.slug} author={author} />
            ))}
          </Section>
        )}
      </Layout.Content>
    </Layout.Screen>
  )
}

/**
 * Pads its content at the sides, which suits lists that run downwards. The saved texts do without
 * it, because their row scrolls to the edge of the screen and carries the padding inside.
 */
const Section = ({label, children}: {label: string; children: ReactNode}) => (
  <View>
    <SectionHeader label={label} />
    <View style={{paddingHorizontal: SPACE.lg}}>{children}</View>
  </View>
)

/**
 * The person at the top of the page, with picture, name and handle.
 */
function Reader() {
  const {text_contrast_medium} = useTheme().atoms
  const profile = useCurrentAccountProfile()
  // Until there is a profile this part is left out, and the rest of the page stands without it.
  if (!profile) return null
  // An empty display name falls back to the handle, which then appears twice, as the name and in
  // the line below.
  const name = sanitizeDisplayName(profile.displayName || displayHandle(profile.handle))
  return (
    <View style={[a.align_center, a.gap_sm, a.pt_md]}>
      <UserAvatar size={72} avatar={profile.avatar} name={name} />
      <View>
        <Text emoji accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.text_center]}>
          {name}
        </Text>
        <Text style={[a.text_sm, a.text_center, text_contrast_medium]}>
          {displayHandle(profile.handle)}
        </Text>
      </View>
    </View>
  )
}
