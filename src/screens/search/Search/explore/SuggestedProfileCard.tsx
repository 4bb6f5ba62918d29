import {memo} from 'react'
import {StyleSheet, View} from 'react-native'
import type {ProfileView} from '@/atproto/lexicon/actor'
import type {ModerationOpts} from '@/atproto/moderation/types'
import * as ProfileCard from '@/components/people/ProfileCard'
import {atoms as a, useTheme} from '@/components/theme'
import {useAnalytics} from '@/state/analytics/analytics'

interface Props {
  profile: ProfileView
  moderationOpts: ModerationOpts
  /** By which the network knows its suggestions again. */
  recId?: string
  position: number
}

/** Somebody to follow. */
export const SuggestedProfileCard = memo(function SuggestedProfileCard({
  profile,
  moderationOpts,
  recId,
  position,
}: Props) {
  const {atoms} = useTheme()
  const {metric} = useAnalytics()
  const shown = {profile, moderationOpts}
  const seenAs = {
    logContext: 'Explore',
    recId,
    position,
    suggestedDid: profile.did,
    category: null,
  }
  return (
    <ProfileCard.Link
      describes
      testID={`suggested-${profile.handle}`}
      profile={profile}
      hoverStyle={atoms.bg_contrast_25}
      onPress={() => metric('suggestedUser:press', seenAs)}
    >
      <View
        style={[
          a.w_full,
          a.px_lg,
          a.py_md,
          atoms.border_contrast_low,
          {borderTopWidth: StyleSheet.hairlineWidth},
        ]}
      >
        <ProfileCard.Outer>
          <ProfileCard.Header>
            <ProfileCard.Avatar {...shown} />
            <ProfileCard.NameAndHandle {...shown} />
            <ProfileCard.FollowButton
              {...shown}
              withIcon={false}
              logContext="ExploreSuggestedAccounts"
              onFollow={() => metric('suggestedUser:follow', {...seenAs, location: 'Card'})}
            />
          </ProfileCard.Header>
          <ProfileCard.Description profile={profile} numberOfLines={2} />
        </ProfileCard.Outer>
      </View>
    </ProfileCard.Link>
  )
})
