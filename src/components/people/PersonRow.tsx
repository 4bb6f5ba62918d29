import {StyleSheet, View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {atoms as a, useTheme} from '@/components/theme'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import * as ProfileCard from './ProfileCard'

interface Props extends Omit<ProfileCard.CardProps, 'moderationOpts'> {
  profile: AnyProfileView
  noBorder?: boolean
}

/** A person in a list: the card follows each follow, mute and block, wherever it was made. */
export function PersonRow({profile: held, noBorder = false, ...card}: Props) {
  const {atoms} = useTheme()
  const moderationOpts = useModerationOpts()
  const profile = useProfileShadow(held)
  if (!moderationOpts) return null
  return (
    <View
      style={!noBorder && [atoms.border_contrast_low, {borderTopWidth: StyleSheet.hairlineWidth}]}
    >
      <ProfileCard.Default
        {...card}
        testID={`person-${profile.handle}`}
        profile={profile}
        moderationOpts={moderationOpts}
        style={[a.px_lg, a.py_md]}
        hoverStyle={atoms.bg_contrast_25}
      />
    </View>
  )
}

/** The same row, by the name of what it does in most lists. */
export {PersonRow as ProfileCardWithFollowBtn}
