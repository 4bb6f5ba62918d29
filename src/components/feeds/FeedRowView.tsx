import {useLingui} from '@lingui/react/macro'
import {type ReactNode, Suspense} from 'react'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {LoadMoreRetryBtn} from '@/components/List/LoadMoreRetryBtn'
import {late} from '@/components/late'
import {PostFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {PostFeedItem} from '@/components/posts/PostFeedItem'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import {DiscoverFallbackHeader} from './DiscoverFallbackHeader'
import {FeedShutdownMsg} from './errors/FeedShutdownMsg'
import {PostFeedErrorMessage} from './errors/PostFeedErrorMessage'
import {ComposerPrompt} from './interstitials/ComposerPrompt'
import {DiscoverFeedLiveEventFeedsAndTrendingBanner} from './interstitials/DiscoverFeedLiveEventFeedsAndTrendingBanner'
import {NewPosts} from './interstitials/NewPosts'
import {ProgressGuide} from './interstitials/ProgressGuide'
import {TrendingInterstitial} from './interstitials/TrendingInterstitial'
import {type FeedRow, isThreadChildAt, isThreadParentAt, type SliceItemRow} from './rows'
import {ShowLessFollowup} from './ShowLessFollowup'
import {ViewFullThread} from './ViewFullThread'

const AgeBanner = late(
  () => import('@/components/age/network/AgeAssuranceDismissibleFeedBanner'),
  'AgeAssuranceDismissibleFeedBanner',
)

const TrendingVideos = late(() => import('./interstitials/TrendingVideos'), 'TrendingVideos')

const loadGrid = () => import('./interstitials/VideoMasonryGrid')
const Grid = late(loadGrid, 'PostFeedVideoMasonryGrid')
const LoadingGrid = late(loadGrid, 'LoadingGrid')
const GridPlaceholder = late(loadGrid, 'PostFeedVideoMasonryGridPlaceholder')

interface Props {
  row: FeedRow
  isFirst: boolean
  feed: FeedDescriptor
  error?: unknown
  savedFeedConfig?: SavedFeed
  /** Of the row for an empty feed alone. */
  renderEmptyState?: () => ReactNode
  onReload: () => void
  onRetryNextPage: () => void
  onShowLess: (uri: string) => void
}

export function FeedRowView(props: Props) {
  const {t} = useLingui()
  const {row, feed, error, savedFeedConfig, renderEmptyState, onReload, onRetryNextPage} = props
  switch (row.type) {
    case 'sliceItem':
      return <SliceItem row={row} isFirst={props.isFirst} onShowLess={props.onShowLess} />
    case 'sliceViewFullThread':
      return <ViewFullThread uri={row.uri} />
    case 'loading':
      return parseFeed(feed).isVideo ? (
        <Suspense>
          <LoadingGrid />
        </Suspense>
      ) : (
        <PostFeedLoadingPlaceholder />
      )
    case 'videoMasonryGrid':
      return (
        <Suspense>
          <Grid items={row.items} feed={feed} />
        </Suspense>
      )
    case 'videoMasonryGridPlaceholder':
      return (
        <Suspense>
          <GridPlaceholder />
        </Suspense>
      )
    case 'empty':
      return renderEmptyState?.()
    case 'error':
      return (
        <PostFeedErrorMessage
          feedDesc={feed}
          error={error}
          onPressTryAgain={onReload}
          savedFeedConfig={savedFeedConfig}
        />
      )
    case 'loadMoreError':
      return (
        <LoadMoreRetryBtn
          label={t`More posts could not be loaded. Tap to try again.`}
          onPress={onRetryNextPage}
        />
      )
    case 'feedShutdownMsg':
      return <FeedShutdownMsg feedUri={parseFeed(feed).subject} />
    case 'fallbackMarker':
      return <DiscoverFallbackHeader />
    case 'showLessFollowup':
      return <ShowLessFollowup />
    case 'ageAssuranceBanner':
      return (
        <Suspense>
          <AgeBanner />
        </Suspense>
      )
    case 'composerPrompt':
      return <ComposerPrompt />
    case 'newPosts':
      return <NewPosts />
    case 'interstitialProgressGuide':
      return <ProgressGuide />
    case 'liveEventFeedsAndTrendingBanner':
      return <DiscoverFeedLiveEventFeedsAndTrendingBanner />
    case 'interstitialTrending':
      return <TrendingInterstitial />
    case 'interstitialTrendingVideos':
      return (
        <Suspense>
          <TrendingVideos />
        </Suspense>
      )
    default:
      return null
  }
}

function SliceItem({
  row: {slice, indexInSlice, showReplyTo},
  isFirst,
  onShowLess,
}: {row: SliceItemRow} & Pick<Props, 'isFirst' | 'onShowLess'>) {
  const {items, reason, feedContext, reqId} = slice
  const item = items[indexInSlice]
  const isThreadChild = isThreadChildAt(items, indexInSlice)
  return (
    <PostFeedItem
      post={item.post}
      record={item.record}
      moderation={item.moderation}
      parentAuthor={item.parentAuthor}
      isParentBlocked={item.isParentBlocked}
      isParentNotFound={item.isParentNotFound}
      reason={indexInSlice === 0 ? reason : undefined}
      feedContext={feedContext}
      reqId={reqId}
      showReplyTo={showReplyTo}
      isThreadParent={isThreadParentAt(items, indexInSlice)}
      isThreadChild={isThreadChild}
      isThreadLastChild={isThreadChild && indexInSlice === items.length - 1}
      hideTopBorder={isFirst && indexInSlice === 0}
      rootPost={items[0].post}
      onShowLess={onShowLess}
    />
  )
}
