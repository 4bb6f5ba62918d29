/*
 * Shows the posts that a notification refers to, taken from the route parameters. The parameter is
 * read into a list of URIs, which becomes the descriptor of a feed; an empty list skips the feed
 * and shows the empty note.
 */
import {useLingui} from '@lingui/react/macro'
import {PostFeed} from '@/components/feeds/PostFeed'
import {EditBig_Stroke2_Corner0_Rounded as Edit} from '@/components/icons/EditBig'
import * as Layout from '@/components/Layout'
import {ListFooter} from '@/components/List/ListFooter'
import {Empty} from '@/components/notes/Empty'
import {readPosts} from '@/lib/notifications/row-link'
import type {ScreenProps} from '@/state/shell/navigation/params'

/** The posts of a notification that tells of several. */
export function NotificationsActivityListScreen({route}: ScreenProps<'NotificationsActivityList'>) {
  const {t} = useLingui()
  // The parameters may be absent, hence the optional access.
  const uris = readPosts(route.params?.posts)
  // Serves two cases: no URIs in the route, and a feed that turns out empty. With URIs a and b the
  // feed descriptor is "posts|a,b".
  const renderEmptyState = () => (
    <Empty icon={Edit} sentence={t`There is nothing to show here.`} page />
  )
  return (
    <Layout.Screen testID="NotificationsActivityListScreen">
      <Layout.ViewHeader title={t`New posts`} />
      {uris.length ? (
        <PostFeed
          feed={`posts|${uris.join()}`}
          disablePoll
          renderEmptyState={renderEmptyState}
          renderEndOfFeed={() => <ListFooter />}
        />
      ) : (
        renderEmptyState()
      )}
    </Layout.Screen>
  )
}
