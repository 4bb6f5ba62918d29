/*
 * Draws one scrolling list from two paged queries, purchases first and bookmarked texts after
 * them. Two hooks turn their queries into flat, keyed items: a header, then rows, a placeholder or
 * a notice. The screen joins both arrays, and `Row` picks the component by the item's type. Paging
 * works on one query at a time, and the saved section stays out of the list until the purchases
 * have no further page or have failed. Pulling down refetches both.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {eachOnce} from '@/base/each-once'
import * as Layout from '@/components/Layout'
import {List} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {usePull} from '@/components/List/usePull'
import {CardsWaiting} from '@/components/library/CardsWaiting'
import {LibraryDocumentCard} from '@/components/library/LibraryDocumentCard'
import type {LibraryDocument} from '@/lib/library/api/types'
import {SPACE} from '@/lib/library/look'
import type {ShelfEntry} from '@/lib/library/shelf'
import {useLibraryBookmarksQuery} from '@/state/library/queries/bookmarks'
import {useShelfPurchases} from '@/state/library/queries/shelf/purchases'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {type Notice, NoticeBand} from './NoticeBand'
import {SectionHeader} from './SectionHeader'
import {ShelfPurchaseRow} from './ShelfPurchaseRow'

/**
 * Both sections end up in one list, so keys must differ across them as well: hence the `bought`
 * and `saved` prefixes. A notice carries its own words and action, so its row needs no access to a
 * query.
 */
type Item =
  | {key: string; type: 'header'; text: string}
  | {key: string; type: 'purchase'; entry: ShelfEntry; isOneOfSeveral: boolean}
  | {key: string; type: 'saved'; document: LibraryDocument}
  | {key: string; type: 'waiting'}
  | ({key: string; type: 'notice'} & Notice)

/** What somebody bought to read, and below it what they saved. */
export function LibrarySavedScreen() {
  const {t} = useLingui()
  const bottom = useBottomBarOffset(24)
  const bought = useBoughtItems()
  const saved = useSavedItems()
  const pull = usePull(() => Promise.all([bought.query.refetch(), saved.query.refetch()]))
  // First all that was bought: what was saved would be pushed away by the next page.
  const {isPending, hasNextPage, isError} = bought.query
  // An error ends the purchases' turn even if pages remain. If page three fails, this turns false,
  // and the saved section follows the error notice instead of staying hidden behind it.
  const goesOn = (isPending || hasNextPage) && !isError
  const next = goesOn ? bought.query : saved.query
  return (
    <Layout.Screen testID="librarySaved">
      <Layout.ViewHeader title={t`Your shelf`} />
      <List
        data={goesOn ? bought.items : [...bought.items, ...saved.items]}
        keyExtractor={({key}) => key}
        renderItem={({item}) => <Row item={item} />}
        contentContainerStyle={{paddingBottom: bottom}}
        onEndReachedThreshold={2}
        onEndReached={() => {
          // The end of the list can be reached again while a page is on its way or after one
          // failed. These checks keep a running fetch from being doubled and a failed one from
          // being repeated by mere scrolling.
          if (next.hasNextPage && !next.isFetching && !next.error) void next.fetchNextPage()
        }}
        ListFooterComponent={next.data ? <NextPage query={next} /> : null}
        {...pull}
      />
    </Layout.Screen>
  )
}

/**
 * The early returns narrow the union to `saved` and `waiting`, which get their side padding here.
 * The other three kinds bring their own, and would be indented twice inside this `View`.
 */
function Row({item}: {item: Item}) {
  if (item.type === 'header') return <SectionHeader text={item.text} />
  if (item.type === 'purchase') return <ShelfPurchaseRow {...item} />
  if (item.type === 'notice') return <NoticeBand {...item} />
  return (
    <View style={{paddingHorizontal: SPACE.lg}}>
      {item.type === 'saved' ? (
        <LibraryDocumentCard document={item.document} variant="compact" />
      ) : (
        <CardsWaiting count={2} />
      )}
    </View>
  )
}

/**
 * Loaded rows come before any other state: a later failure adds a notice below them and doesn't
 * replace them. Failed, waiting and empty are looked at only without rows. Where purchases are not
 * supported, the header and the empty notice are left out.
 */
function useBoughtItems() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const {purchases, isSupported, query} = useShelfPurchases()
  const {isPending, isError, hasNextPage, refetch, fetchNextPage} = query
  const items: Item[] = []
  if (isSupported) items.push({key: 'bought', type: 'header', text: t`Your purchases`})
  if (purchases.length) {
    for (const entry of purchases) {
      // Each entry must have an entitlement here, as destructuring would throw without one.
      const {downloadId, orderId, productTitle} = entry.entitlement!
      // The count includes the entry itself, hence `> 1`. Two loaded purchases titled "Atlas" both
      // count 2 and are told apart by file name; a single one counts 1. The answer can change when
      // a further page brings a namesake.
      const isOneOfSeveral =
        purchases.filter(other => other.entitlement?.productTitle === productTitle).length > 1
      items.push({
        key: `bought ${downloadId} ${orderId}`,
        type: 'purchase',
        entry,
        isOneOfSeveral,
      })
    }
    if (isError && hasNextPage) {
      items.push({
        key: 'bought stops',
        type: 'notice',
        tone: 'error',
        title: t`The rest of what you bought could not be loaded.`,
        actionLabel: t`Try again`,
        // Asks for the missing page only, so the rows above stay as they are. With no rows at all,
        // the notice further down uses `refetch` instead.
        action: () => void fetchNextPage(),
      })
    }
  } else if (isError) {
    items.push({
      key: 'bought failed',
      type: 'notice',
      tone: 'error',
      title: t`What you bought could not be loaded.`,
      actionLabel: t`Try again`,
      action: () => void refetch(),
    })
  } else if (isPending) items.push({key: 'bought waits', type: 'waiting'})
  else if (isSupported) {
    items.push({
      key: 'bought nothing',
      type: 'notice',
      tone: 'info',
      title: t`Nothing bought yet`,
      body: t`Books and files that you buy in the market will appear here.`,
      actionLabel: t`Open the market`,
      action: () => navigation.push('Market'),
    })
  }
  return {items, query}
}

function useSavedItems() {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const query = useLibraryBookmarksQuery()
  const {data, isPending, isError, refetch} = query
  // Pages fetched at different times can overlap. The slug is also part of the row's key, so a
  // repeated text would give two rows the same key.
  const saved = eachOnce(data?.pages.flatMap(page => page.data) ?? [], ({slug}) => slug)
  const items: Item[] = [{key: 'saved', type: 'header', text: t`Saved texts`}]
  if (saved.length) {
    for (const document of saved) {
      items.push({key: `saved ${document.slug}`, type: 'saved', document})
    }
  } else if (isError) {
    items.push({
      key: 'saved failed',
      type: 'notice',
      tone: 'error',
      title: t`What you saved could not be loaded.`,
      actionLabel: t`Try again`,
      action: () => void refetch(),
    })
  } else if (isPending) items.push({key: 'saved waits', type: 'waiting'})
  else {
    items.push({
      key: 'saved nothing',
      type: 'notice',
      tone: 'info',
      title: t`Nothing saved yet`,
      body: t`The mark at the top of a text keeps it here.`,
      actionLabel: t`Open the library`,
      action: () => navigation.push('Library'),
    })
  }
  return {items, query}
}
