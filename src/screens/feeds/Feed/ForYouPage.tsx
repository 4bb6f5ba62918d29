import {useLingui} from '@lingui/react/macro'
import {Suspense} from 'react'
import {DISCOVER_FEED_URI, TIMELINE_SAVED_FEED} from '@/atproto/built-in-feeds'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {FeedPage} from '@/components/feeds/FeedPage'
import {Hashtag_Stroke2_Corner0_Rounded as Hashtag} from '@/components/icons/Hashtag'
import {late} from '@/components/late'
import {Empty} from '@/components/notes/Empty'
import {FOLLOWING} from '@/lib/feeds/api/descriptor'
import type {RoomPageProps} from '@/screens/home/pages'
import {homeFeeds, isPinnedHere} from '@/state/feeds/home-feeds'
import {usePinnedFeedsInfos} from '@/state/feeds/queries/source/saved'
import {type FeedSourceInfo, getMirvakFeedStub} from '@/state/feeds/queries/source/source'
import {useSelectedFeed, useSetSelectedFeed} from '@/state/feeds/selected-feed/selected-feed'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'
import {FeedChips} from './FeedChips'

const NothingFollowed = late(() => import('./NothingFollowed'), 'NothingFollowed')

/** Always the same: others would draw the list anew. */
const FEEDS_AT_FIRST: SavedFeed[] = [{...TIMELINE_SAVED_FEED, id: 'following'}]
const NO_INFOS: FeedSourceInfo[] = []

/** What is known of the feeds that the reader has pinned. Most have none: their page isn't drawn anew for the others. */
function usePinnedHere(saved: readonly SavedFeed[]) {
  const {data} = usePinnedFeedsInfos()
  return (saved.some(isPinnedHere) && data) || NO_INFOS
}

/** Home's posts: what is picked for the reader, or another of the reader's feeds. */
export default function ForYouPage({active, headerHeight}: RoomPageProps) {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const saved = usePreferencesQuery().data?.savedFeeds ?? FEEDS_AT_FIRST
  const infos = usePinnedHere(saved)
  const selected = useSelectedFeed()
  const select = useSetSelectedFeed()
  const feeds = homeFeeds(saved, infos)
  const current = feeds.find(({feed}) => feed === selected) ?? feeds[0]
  const {feed, info, config} = current
  return (
    <FeedPage
      key={feed}
      testID="homeFeed"
      feed={feed}
      feedInfo={info ?? (feed === FOLLOWING ? undefined : getMirvakFeedStub(DISCOVER_FEED_URI))}
      savedFeedConfig={config}
      isActive={active}
      headerOffset={headerHeight}
      header={hasSession ? <FeedChips feeds={feeds} current={feed} onPick={select} /> : undefined}
      renderEmptyState={() =>
        feed === FOLLOWING ? (
          <Suspense>
            <NothingFollowed />
          </Suspense>
        ) : (
          <Empty icon={Hashtag} sentence={t`This feed has no posts yet. Come back later.`} page />
        )
      }
    />
  )
}
