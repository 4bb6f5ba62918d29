/*
 * Feeds the posts of followed people into a grid that hides those seen on earlier visits, with a
 * way to the search when there are none.
 */
import {useLingui} from '@lingui/react/macro'
import {useFollowingGridPosts} from '@/state/home/queries/explore/following'
import {usePublishFollowsPosted} from '@/state/home/queries/explore/posted'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {PageProps} from './PostsPage'
import {SeenOnceFeed} from './SeenOnceFeed'

/** What the people post whom the reader follows, each post until it was seen. */
export function FollowingPage(page: PageProps) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const feed = useFollowingGridPosts(true)
  // Gets the whole feed, before SeenOnceFeed takes out what was seen.
  usePublishFollowsPosted(feed.items)
  return (
    <SeenOnceFeed
      {...page}
      testID="explore-following"
      feed={feed}
      emptyText={t`What the people you follow post appears here.`}
      emptyWay={{label: t`Find people`, onPress: () => navigation.push('Search')}}
      caughtUpText={t`You are up to date.`}
    />
  )
}
