/*
 * Stacks an explaining sentence, the follow dialog, suggested profiles and suggested feeds.
 * Closing the dialog invalidates the query of the Following feed, so that posts of people followed
 * there can be fetched without a manual refresh.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {View} from 'react-native'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {ProfileGrid} from '@/components/network/feed/interstitials/ProfileGrid'
import {SuggestedFeeds} from '@/components/network/feed/interstitials/SuggestedFeeds'
import {FollowDialog} from '@/components/network/follow-dialog/FollowDialog'
import {Empty} from '@/components/notes/Empty'
import {atoms as a} from '@/components/theme'
import {FOLLOWING} from '@/lib/api/feed/descriptor'
import {useProgressGuide} from '@/state/progress-guide'
import {RQKEY} from '@/state/queries/post-feed/keys'

/** In place of the posts of those whom the reader follows: a way to find some. */
export function NothingFollowed() {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  // The dialog takes a single guide. This one wins if both are present, the other steps in if it
  // is missing, and with neither the dialog gets no guide.
  const followGuide = useProgressGuide('follow-10')
  const likeGuide = useProgressGuide('like-10-and-follow-7')
  return (
    <View style={[a.align_center, a.gap_sm, a.py_lg]}>
      <Empty icon={People} sentence={t`What the people you follow post appears here.`} />
      <FollowDialog
        guide={followGuide ?? likeGuide}
        showArrow
        onClose={() => void queryClient.invalidateQueries({queryKey: RQKEY(FOLLOWING)})}
      />
      <ProfileGrid logContext="EmptyFollowing" />
      <SuggestedFeeds />
    </View>
  )
}
