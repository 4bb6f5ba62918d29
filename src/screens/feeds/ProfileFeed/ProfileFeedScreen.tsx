/*
 * Shows the page of one feed, in three steps. ProfileFeedScreen resolves the name in the route to
 * a feed uri, ProfileFeedScreenIntermediate waits for the feed's info and the reader's
 * preferences, and ProfileFeedScreenInner draws the header and the posts once both are there.
 * Until then a skeleton stands in, and a failure at either waiting step leads to NoFeed with the
 * refetch of the query that failed.
 */
import {useLingui} from '@lingui/react/macro'
import {ComposeFAB} from '@/components/controls/ComposeFAB'
import {FeedPage} from '@/components/feeds/FeedPage'
import {Hashtag_Stroke2_Corner0_Rounded as Hashtag} from '@/components/icons/Hashtag'
import * as Layout from '@/components/Layout'
import {Error as LoadError} from '@/components/List/Error'
import {Empty} from '@/components/notes/Empty'
import {PostFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {kindOf} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {makeRecordUri} from '@/lib/links/urls'
import {useOpenComposer} from '@/state/composer/useOpenComposer'
import {useFeedInfo} from '@/state/feeds/queries/source/queries'
import {useResolveUriQuery} from '@/state/feeds/queries/source/resolve-did'
import type {FeedSourceFeedInfo} from '@/state/feeds/queries/source/source'
import type {FeedParams} from '@/state/feeds/queries/types'
import type {UsePreferencesQueryResponse} from '@/state/queries/preferences/defaults'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useWholeShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {useSetTitle} from '@/state/shell/status-bar/title'
import {ProfileFeedHeader, ProfileFeedHeaderSkeleton} from './ProfileFeedHeader'

/** A feed that somebody runs: what it is, and its posts. */
export function ProfileFeedScreen({route}: ScreenProps<'ProfileFeed'>) {
  const {name, rkey, feedCacheKey} = route.params
  const {data, error, refetch} = useResolveUriQuery(
    makeRecordUri(name, 'app.zudi.feed.generator', rkey),
  )
  useWholeShell()
  // An error counts only while there is no data, so a later failed refetch does not take away a
  // feed that is already open. While the uri is being resolved, feedUri is undefined and the next
  // component shows the skeleton.
  return (
    <Layout.Screen testID="profileFeedScreen">
      {error && !data ? (
        <NoFeed error={error} onRetry={refetch} />
      ) : (
        <ProfileFeedScreenIntermediate
          feedUri={data?.uri}
          feedParams={feedCacheKey ? {feedCacheKey} : undefined}
        />
      )}
    </Layout.Screen>
  )
}

interface IntermediateProps {
  /** Nothing until it is known whose feed it is. */
  feedUri: string | undefined
  feedParams?: FeedParams
}

/**
 * Data is tested before errors: once both queries have delivered, a failed refetch leaves the page
 * standing.
 */
export function ProfileFeedScreenIntermediate({feedUri, feedParams}: IntermediateProps) {
  const preferences = usePreferencesQuery()
  const info = useFeedInfo(feedUri)
  if (preferences.data && info.data) {
    return (
      <ProfileFeedScreenInner
        preferences={preferences.data}
        feedInfo={info.data}
        feedParams={feedParams}
      />
    )
  }
  // If both queries failed, the feed's error is shown first, and its retry fetches the feed's info
  // alone. An error of the preferences comes up after that.
  if (info.error) return <NoFeed error={info.error} onRetry={info.refetch} />
  if (preferences.error) return <NoFeed error={preferences.error} onRetry={preferences.refetch} />
  return (
    <>
      <ProfileFeedHeaderSkeleton />
      <PostFeedLoadingPlaceholder />
    </>
  )
}

/** The service says that there is no such feed, or nothing at all. */
function NoFeed({error, onRetry}: {error: unknown; onRetry: () => unknown}) {
  // A refusal is taken as the answer that the feed does not exist, so no retry is offered. Any
  // other kind of error shows its cleaned text and can be tried again.
  const {t} = useLingui()
  return (
    <>
      <ProfileFeedHeaderSkeleton still />
      {kindOf(error) === 'refused' ? (
        <LoadError
          icon={Hashtag}
          title={t`This feed does not exist`}
          message={t`Its maker may have deleted it.`}
        />
      ) : (
        <LoadError
          title={t`The feed could not be loaded`}
          message={cleanError(error)}
          onRetry={() => void onRetry()}
        />
      )}
    </>
  )
}

interface InnerProps {
  preferences: UsePreferencesQueryResponse
  feedInfo: FeedSourceFeedInfo
  feedParams?: FeedParams
}

/**
 * Drawn only with both results at hand, so its hooks and children need not deal with missing data.
 */
export function ProfileFeedScreenInner({preferences, feedInfo, feedParams}: InnerProps) {
  const {t} = useLingui()
  // Matches the whole uri as a string; undefined means the feed is not saved. The same entry goes
  // to the header and to FeedPage, so the two agree.
  const saved = preferences.savedFeeds.find(({value}) => value === feedInfo.uri)
  const {openComposer} = useOpenComposer()
  useSetTitle(feedInfo.displayName)
  // The composer is opened through an arrow function so that the press event is not handed to
  // openComposer as an argument.
  return (
    <>
      <ProfileFeedHeader info={feedInfo} saved={saved} />
      <FeedPage
        testID="profileFeed"
        feed={feedInfo.feedDescriptor}
        feedParams={feedParams}
        feedInfo={feedInfo}
        savedFeedConfig={saved}
        renderEmptyState={() => (
          <Empty icon={Hashtag} sentence={t`This feed has no posts yet. Come back later.`} page />
        )}
      />
      <ComposeFAB onPress={() => openComposer()} />
    </>
  )
}
