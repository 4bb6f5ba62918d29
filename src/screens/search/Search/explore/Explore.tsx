/*
 * Builds the page before a search as one flat list of typed items: live events, topics, people and
 * feeds. usePeople and useFeeds each turn their queries into items and a refetch, and Explore
 * joins them with the rest. PeopleHeader draws the header that carries the interests, Row draws
 * the other items. The chosen interest is held in Explore, set from the tab bar and read by
 * usePeople, so changing it leaves the feeds as they are.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {View} from 'react-native'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {ListMagnifyingGlass_Stroke2_Corner0_Rounded as FeedsIcon} from '@/components/icons/ListMagnifyingGlass'
import {List} from '@/components/List/List'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {PeopleLoading} from '@/components/people/PeopleLoading'
import {FeedLoadingPlaceholder} from '@/components/placeholders/items'
import * as ModuleHeader from '@/components/search/module-header'
import {atoms as a} from '@/components/theme'
import {useInTime} from '@/lib/async/slow-values'
import {useGetSuggestedFeedsQuery} from '@/state/feeds/queries/source/suggested-feeds'
import {useLiveEvents} from '@/state/home/queries/explore/live-events'
import {createGetTrendsQueryKey} from '@/state/home/queries/explore/trends'
import {useModerationOpts} from '@/state/moderation/options'
import {useLanguagePrefs} from '@/state/preferences'
import {useSuggestedUsers} from '@/state/search/useSuggestedUsers'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {FeedRow} from '../results/SearchScreenFeedsResults'
import {type PeopleItem, peopleItems} from './items'
import {LoadMore, type LoadMoreItem} from './LoadMore'
import {SuggestedAccountsTabBar} from './SuggestedAccountsTabBar'
import {SuggestedProfileCard} from './SuggestedProfileCard'
import {ExploreTrendingTopics} from './trends/ExploreTrendingTopics'
import {ExploreScreenLiveEventFeedsBanner} from './trends/LiveEvents'
import {useLoadEnoughProfiles} from './useLoadEnoughProfiles'

/**
 * The others have been loaded along with these and appear at a press, without another request.
 */
const FEEDS_AT_FIRST = 3
/** So long the page waits for what stands first on it. */
const EVENTS_MS = 1500

/**
 * The type decides what is drawn and which rows the list may treat as alike. Keys must be unique
 * across the whole page, since people and feeds end up in one list.
 */
type Item =
  | PeopleItem
  | (LoadMoreItem & {type: 'loadMore'; key: string})
  | {type: 'events' | 'topics' | 'feedsHeader' | 'feedPlaceholder' | 'feedsError'; key: string}
  | {type: 'feed'; key: string; feed: GeneratorView}

/**
 * Kept outside the component, so the list gets the same array in each render while it waits.
 */
const WAITING: Item[] = [{type: 'profilePlaceholder', key: 'waiting'}]

/** What there is to look around in before anything is searched for. */
export function Explore({focusSearchInput}: {focusSearchInput: (tab: string) => void}) {
  const bottom = useBottomBarOffset(24)
  // Null stands for no interest chosen.
  const [interest, setInterest] = useState<string | null>(null)
  const people = usePeople(interest)
  const feeds = useFeeds()
  const queryClient = useQueryClient()
  // Without them the page is whole, too.
  const refetchTrends = async () => {
    // Trends that are not on screen are not fetched. A failed fetch does not reject here by
    // default, and the null error gives the pull a result shaped like that of a query, so missing
    // trends do not count against it.
    await queryClient.refetchQueries({queryKey: createGetTrendsQueryKey(), type: 'active'})
    return {error: null}
  }
  // The three start together, and the pull lasts as long as the slowest.
  const {refreshing, onRefresh} = usePull(() =>
    Promise.all([people.refetch(), feeds.refetch(), refetchTrends()]),
  )
  const events = useLiveEvents()
  // Has three outcomes: undefined while the wait is still on, true for events that came in time,
  // false for late ones. Events settled after 900 ms stand first; settled after 2000 ms they go to
  // the end, so rows already on screen are not pushed down.
  const areEventsInTime = useInTime(!events.isLoading, EVENTS_MS)
  const live: Item[] = events.feeds.length ? [{type: 'events', key: 'events'}] : []
  const rest: Item[] = [{type: 'topics', key: 'topics'}, ...people.items, ...feeds.items]
  // What comes late stands last.
  const data = areEventsInTime ? [...live, ...rest] : [...rest, ...live]
  return (
    <List
      testID="searchExplore"
      data={areEventsInTime === undefined ? WAITING : data}
      keyExtractor={({key}) => key}
      getItemType={({type}) => type}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      renderItem={({item}) =>
        item.type === 'tabbedHeader' ? (
          <PeopleHeader
            item={item}
            interest={interest}
            onSelect={setInterest}
            onSearch={focusSearchInput}
          />
        ) : (
          <Row item={item} onRetryPeople={people.refetch} onRetryFeeds={feeds.refetch} />
        )
      }
      refreshing={refreshing}
      onRefresh={onRefresh}
      contentContainerStyle={{paddingBottom: bottom}}
    />
  )
}

/**
 * Chains three steps: the suggestions for an interest, the check that enough of them have come,
 * and their items for the list. The result keeps the refetch, which serves both the pull and the
 * retry in an error row.
 */
function usePeople(interest: string | null) {
  const {t} = useLingui()
  const moderationOpts = useModerationOpts()
  const isEnglish = useLanguagePrefs().appLanguage.startsWith('en')
  // search is true only with an interest chosen and an app language other than English: an
  // interest under de gives true, the same under en-GB gives false, and without an interest it is
  // false in any language.
  const suggested = useSuggestedUsers({
    category: interest,
    search: interest !== null && !isEnglish,
  })
  const {pages, refetch} = suggested
  const {isReady} = useLoadEnoughProfiles({
    interest,
    data: pages?.data,
    isLoading: suggested.isLoading,
    isFetchingNextPage: pages?.isFetchingNextPage ?? false,
    isFetchNextPageError: pages?.isFetchNextPageError,
    hasNextPage: pages?.hasNextPage ?? false,
    fetchNextPage: () => pages?.fetchNextPage(),
  })
  // Until isReady the suggestions are passed on as loading, even if a first page has come, so that
  // a list too short is not taken for the finished one.
  const items: Item[] = peopleItems({
    words: {
      title: t`People to follow`,
      search: t`Search for more people`,
      failed: t`The people could not be loaded.`,
    },
    suggested: {...suggested, isLoading: suggested.isLoading || !isReady},
    moderationOpts,
    interest,
    hasDefaultTab: true,
  })
  // The button waits for isReady as well, so it does not stand under people that still count as
  // loading.
  if (isReady && pages?.hasNextPage) {
    items.push({
      type: 'loadMore',
      key: 'morePeople',
      message: t`More people`,
      isLoadingMore: pages.isFetchingNextPage,
      onLoadMore() {
        // A second press while a page is on its way does nothing.
        if (!pages.isFetchingNextPage) void pages.fetchNextPage()
      },
    })
  }
  return {items, refetch}
}

/**
 * Yields the heading, then either one waiting or failed row or the feeds themselves. All of them
 * come in one answer, so showing more only changes isWhole.
 */
function useFeeds() {
  const {t} = useLingui()
  const {data, error, refetch} = useGetSuggestedFeedsQuery()
  const [isWhole, setWhole] = useState(false)
  const feeds = data?.feeds ?? []
  const shown = isWhole ? feeds : feeds.slice(0, FEEDS_AT_FIRST)
  const items: Item[] = [{type: 'feedsHeader', key: 'feedsHeader'}]
  // An error shows only when there is no data; feeds from an earlier answer stay in view if a
  // refetch fails. Both rows share a key, so the error takes the placeholder's place.
  if (!data) items.push({type: error ? 'feedsError' : 'feedPlaceholder', key: 'feedsWaiting'})
  for (const feed of shown) items.push({type: 'feed', key: feed.uri, feed})
  // Of 8 feeds 3 are shown, and as 3 is less than 8 the button follows; a press shows all 8 and
  // the button goes. With 2 feeds the slice is already whole, so there is none.
  if (shown.length < feeds.length) {
    items.push({
      type: 'loadMore',
      key: 'moreFeeds',
      message: t`More feeds`,
      isLoadingMore: false,
      onLoadMore: () => setWhole(true),
    })
  }
  // An answer without feeds drops the heading as well, so it does not stand over nothing. While
  // waiting or after a failure it remains.
  return {items: data && !feeds.length ? [] : items, refetch}
}

interface RowProps {
  /**
   * The tabbed header is left out because it needs the interest and its handlers, which Explore
   * passes to PeopleHeader directly.
   */
  item: Exclude<Item, {type: 'tabbedHeader'}>
  onRetryPeople: () => unknown
  onRetryFeeds: () => unknown
}

function Row({item, onRetryPeople, onRetryFeeds}: RowProps) {
  const {t} = useLingui()
  const moderationOpts = useModerationOpts()
  switch (item.type) {
    case 'events':
      return <ExploreScreenLiveEventFeedsBanner />
    case 'topics':
      return <ExploreTrendingTopics />
    case 'profilePlaceholder':
      return <PeopleLoading rows={5} />
    case 'profileEmpty':
      return <Empty sentence={t`Nobody new to suggest here.`} />
    case 'error':
      // Retrying here asks for the people again and leaves the feeds alone; the feeds have an
      // error row and a retry of their own.
      return (
        <LoadError
          variant="row"
          sentence={`${item.message} ${item.error}`}
          onRetry={() => void onRetryPeople()}
        />
      )
    case 'profile':
      // Draws nothing for a person until the moderation options are there. The item's fields are
      // spread as props, so they have to fit what the card takes.
      return moderationOpts && <SuggestedProfileCard {...item} moderationOpts={moderationOpts} />
    case 'loadMore':
      return <LoadMore item={item} />
    case 'feedsHeader':
      return <FeedsHeader />
    case 'feedPlaceholder':
      return <FeedLoadingPlaceholder />
    case 'feedsError':
      return (
        <LoadError
          variant="row"
          sentence={t`The feeds could not be loaded.`}
          onRetry={() => void onRetryFeeds()}
        />
      )
    case 'feed':
      // The same row as in the search results, so a change to it shows in both places.
      return <FeedRow feed={item.feed} />
  }
}

interface PeopleHeaderProps {
  item: Extract<PeopleItem, {type: 'tabbedHeader'}>
  interest: string | null
  onSelect: (interest: string | null) => void
  onSearch: (tab: string) => void
}

/**
 * Both handlers lead upwards: onSelect sets the interest in Explore, and onSearch goes through
 * SearchScreenInner to the shell, which has the field.
 */
function PeopleHeader({item, interest, onSelect, onSearch}: PeopleHeaderProps) {
  // The tab is split off because onSearch needs it; the rest goes to the button as its props.
  const {tab, ...button} = item.searchButton
  return (
    <View style={a.pb_md}>
      <ModuleHeader.Container>
        <ModuleHeader.Icon icon={item.icon} />
        <ModuleHeader.TitleText>{item.title}</ModuleHeader.TitleText>
        <ModuleHeader.SearchButton {...button} onPress={() => onSearch(tab)} />
      </ModuleHeader.Container>
      <SuggestedAccountsTabBar
        selectedInterest={interest}
        onSelectInterest={onSelect}
        hideDefaultTab={item.hideDefaultTab}
      />
    </View>
  )
}

/**
 * Depends on no data, so it can stand above the placeholder and the error as well as above the
 * feeds.
 */
function FeedsHeader() {
  const {t} = useLingui()
  return (
    <ModuleHeader.Container style={a.pt_3xl}>
      <ModuleHeader.Icon icon={FeedsIcon} />
      <View style={a.flex_1}>
        <ModuleHeader.TitleText>{t`Discover new feeds`}</ModuleHeader.TitleText>
        <ModuleHeader.SubtitleText>
          {t`Somebody picks the posts, you read along.`}
        </ModuleHeader.SubtitleText>
      </View>
    </ModuleHeader.Container>
  )
}
