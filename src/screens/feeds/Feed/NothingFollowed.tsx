import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {View} from 'react-native'
import {ProfileGrid} from '@/components/feeds/interstitials/ProfileGrid'
import {SuggestedFeeds} from '@/components/feeds/interstitials/SuggestedFeeds'
import {PersonGroup_Stroke2_Corner2_Rounded as People} from '@/components/icons/PersonGroup'
import {Empty} from '@/components/notes/Empty'
import {FollowDialog} from '@/components/people/follow-dialog/FollowDialog'
import {atoms as a} from '@/components/theme'
import {FOLLOWING} from '@/lib/feeds/api/descriptor'
import {useProgressGuide} from '@/state/feeds/progress-guide'
import {RQKEY} from '@/state/feeds/queries/keys'

/** In place of the posts of those whom the reader follows: a way to find some. */
export function NothingFollowed() {
  const {t} = useLingui()
  const queryClient = useQueryClient()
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
