import {
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {List, type ListRef} from '@/components/List/List'
import {LaterRow} from '@/components/posts/LaterRow'
import {MIRVAK_AGE_POLICY} from '@/lib/age/policy'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import {detectKnownError, KnownError} from '@/lib/feeds/known-error'
import {usePostFeedQuery} from '@/state/feeds/queries/query'
import type {FeedDisplayPage, FeedParams} from '@/state/feeds/queries/types'
import {usePrefetchPostReactions} from '@/state/posts/reactions/query'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {FeedFooter} from './FeedFooter'
import {FeedRowView} from './FeedRowView'
import {useFeedNews} from './newest/useFeedNews'
import {useNewTop} from './newest/useNewTop'
import {buildFeedRows, type FeedRow, type Guest} from './rows'
import {useSeenRows} from './useSeenRows'

interface Props {
  feed: FeedDescriptor
  feedParams?: FeedParams
  enabled?: boolean
  /** An account whose posts are never filtered out, on its own page. */
  ignoreFilterFor?: string
  /** How often to look for newer posts, in milliseconds. */
  pollInterval?: number
  /** Asked before it looks, and as posts are seen. The feed need not be drawn anew when its screen comes back. */
  isInFront?: () => boolean
  disablePoll?: boolean
  /** Hears whether newer posts wait above the list. */
  onHasNew?: (hasNew: boolean) => void
  onScrolledDownChange?: (isScrolledDown: boolean) => void
  scrollElRef?: Ref<ListRef<FeedRow>>
  headerOffset?: number
  ListHeaderComponent?: ReactElement
  renderEmptyState: () => ReactNode
  renderEndOfFeed?: () => ReactNode
  savedFeedConfig?: SavedFeed
  contentContainerStyle?: StyleProp<ViewStyle>
  testID?: string
}

/** Rows that the list draws as it opens, and how far around the screen it draws others ahead, in points. */
const AT_ONCE = 8
const REACH = 500
/** A row above the screen may grow while it is drawn; what the reader looks at stays where it is. */
const KEEP_PLACE = {disabled: false}
/** Posts from the end at which the next page is asked for, in screens. */
const AHEAD = 3

const AGE_BANNER: Guest[] = MIRVAK_AGE_POLICY ? [] : [{type: 'ageAssuranceBanner', before: 0}]
const DISCOVER: Guest[] = [
  ...AGE_BANNER,
  // It shows nothing in its place: after the first post it leaves the list's top alone.
  {type: 'interstitialProgressGuide', before: 1},
  {type: 'liveEventFeedsAndTrendingBanner', before: 4},
  {type: 'interstitialTrending', before: 4},
  {type: 'interstitialTrendingVideos', before: 9},
]

const PROMPT: Guest = {type: 'composerPrompt', before: 0}
/** The home feed has them itself. */
const NEW_POSTS: Guest = {type: 'newPosts', before: 0}
const FOR_MEMBERS = {
  discover: [...DISCOVER, PROMPT, NEW_POSTS],
  following: [...AGE_BANNER, PROMPT],
}
const FOR_GUESTS = {discover: DISCOVER, following: AGE_BANNER}

function guestsOf(feed: FeedDescriptor, hasSession: boolean) {
  const guests = hasSession ? FOR_MEMBERS : FOR_GUESTS
  const {kind, isDiscover} = parseFeed(feed)
  if (isDiscover) return guests.discover
  return kind === 'following' ? guests.following : undefined
}

/** The one list through which a screen shows a feed. */
export function PostFeed({
  feed,
  feedParams,
  enabled = true,
  ignoreFilterFor,
  pollInterval,
  isInFront = always,
  disablePoll = false,
  onHasNew,
  onScrolledDownChange,
  scrollElRef,
  headerOffset = 0,
  ListHeaderComponent,
  renderEmptyState,
  renderEndOfFeed,
  savedFeedConfig,
  contentContainerStyle,
  testID,
}: Props) {
  const {hasSession} = useSession()
  const query = usePostFeedQuery(feed, feedParams, {enabled, ignoreFilterFor})
  const {data, error, isError, isFetching, isFetchNextPageError, isFetchingNextPage} = query
  const {hasNextPage, fetchNextPage, refetch} = query
  const pages = data?.pages.length ? data.pages : undefined
  const [fewerLike, setFewerLike] = useState<ReadonlySet<string>>(new Set())
  const rows = buildFeedRows({
    pages,
    isError,
    isNextPageError: isFetchNextPageError,
    isFilling: isFetching,
    isShutdown:
      !!savedFeedConfig && detectKnownError(feed, error) === KnownError.FeedgenDoesNotExist,
    fewerLike,
    guests: guestsOf(feed, hasSession),
    grid: parseFeed(feed).isVideo ? {isFetchingNextPage} : undefined,
  })
  const hasPosts = rows.some(({type}) => type === 'sliceItem' || type === 'videoMasonryGrid')

  usePrefetchPostReactions(postsOf(pages))
  const onItemSeen = useSeenRows(feed, rows, isInFront)
  const list = useRef<ListRef<FeedRow>>(null)
  // The list tells what is seen by its place: a post that came there after another is seen, too.
  const first = rows[0]
  useEffect(() => list.current?.recomputeViewableItems(), [first])
  const {isRefreshing, refresh} = useFeedNews({
    feed,
    feedParams,
    firstPage: pages?.[0],
    pollInterval: enabled && !disablePoll ? pollInterval : undefined,
    isInFront,
    onHasNew,
    list,
    headerOffset,
  })
  useNewTop(list, pages?.[0]?.fetchedAt, headerOffset)
  const bottom = useBottomBarOffset(24)
  useImperativeHandle(scrollElRef, () => list.current as ListRef<FeedRow>)
  const showLess = (uri: string) => setFewerLike(before => new Set(before).add(uri))
  const reload = () => void refetch()
  const retry = () => void fetchNextPage()

  return (
    <List
      testID={testID}
      ref={list}
      data={rows}
      keyExtractor={keyOf}
      getItemType={typeOf}
      drawDistance={REACH}
      maintainVisibleContentPosition={KEEP_PLACE}
      showsNewTop={hasPosts}
      renderItem={({item, index}) => (
        <LaterRow
          isUrgent={index < AT_ONCE && isDue(list.current, index)}
          height={list.current?.getLayout(index)?.height}
        >
          <FeedRowView
            row={item}
            isFirst={index === 0}
            feed={feed}
            error={item.type === 'error' ? error : undefined}
            savedFeedConfig={savedFeedConfig}
            renderEmptyState={item.type === 'empty' ? renderEmptyState : undefined}
            onReload={reload}
            onRetryNextPage={retry}
            onShowLess={showLess}
          />
        </LaterRow>
      )}
      extraData={error}
      headerOffset={headerOffset}
      ListHeaderComponent={ListHeaderComponent}
      ListFooterComponent={
        hasPosts ? (
          <FeedFooter
            isLoading={isFetchingNextPage}
            isAtEnd={!hasNextPage && !isFetching}
            renderEndOfFeed={renderEndOfFeed}
          />
        ) : undefined
      }
      contentContainerStyle={[{paddingBottom: bottom}, contentContainerStyle]}
      onItemSeen={onItemSeen}
      onScrolledDownChange={onScrolledDownChange}
      onEndReachedThreshold={AHEAD}
      onEndReached={() => {
        if (hasNextPage && !isFetching && !isFetchNextPageError) {
          void fetchNextPage({cancelRefetch: false})
        }
      }}
      refreshing={isRefreshing}
      onRefresh={refresh}
    />
  )
}

/** What waits below the screen's edge comes after what is in sight, and where somebody scrolls, step by step. */
function isDue(list: ListRef<FeedRow> | null, index: number) {
  if (!list) return true
  const {endIndex} = list.computeVisibleIndices()
  if (index <= endIndex) return true
  return !list.getAbsoluteLastScrollOffset() && !!list.getLayout(endIndex)?.isHeightMeasured
}

const always = () => true
const keyOf = ({key}: FeedRow) => key
const typeOf = ({type}: FeedRow) => type

const postsOf = (pages: readonly FeedDisplayPage[] = []) =>
  pages.flatMap(({slices}) => slices.flatMap(({items}) => items.map(({uri}) => uri)))
