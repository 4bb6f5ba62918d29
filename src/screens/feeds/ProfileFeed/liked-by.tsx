/*
 * Lists who liked a feed or a labeler. Both screens build the record's uri from the route and hand
 * it to the same LikedBy, which reuses the list made for posts.
 */
import {useLingui} from '@lingui/react/macro'
import * as Layout from '@/components/Layout'
import {makeRecordUri} from '@/lib/links/urls'
import {PostLikedBy} from '@/screens/posts/PostPeople/lists'
import {useWholeShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'

/** Who liked a record that is no post. */
function LikedBy({uri}: {uri: string}) {
  const {t} = useLingui()
  useWholeShell()
  return (
    <Layout.Screen testID="postLikedByScreen">
      <Layout.ViewHeader title={t`Liked by`} />
      <PostLikedBy uri={uri} />
    </Layout.Screen>
  )
}

export const ProfileFeedLikedByScreen = ({route}: ScreenProps<'ProfileFeedLikedBy'>) => (
  <LikedBy uri={makeRecordUri(route.params.name, 'app.zudi.feed.generator', route.params.rkey)} />
)

/**
 * The record key is the fixed 'self', so the route needs to carry only the name of the account.
 */
export const ProfileLabelerLikedByScreen = ({route}: ScreenProps<'ProfileLabelerLikedBy'>) => (
  <LikedBy uri={makeRecordUri(route.params.name, 'app.zudi.labeler.service', 'self')} />
)
