import {View} from 'react-native'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {useReading} from '@/components/kit/reading'
import {FollowsYou} from '@/components/moderation/Pills'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {displayHandle} from '@/lib/strings/handles'
import {NewcomerDialog} from './Newcomer'

interface Props {
  profile: ProfileViewDetailed
  /** The sheet of a new account can't be opened. */
  disabled?: boolean
}

/** An account's handle, and what is to know of it at a glance. */
export function ProfileHeaderHandle({profile, disabled}: Props) {
  const {atoms} = useTheme()
  const {viewer} = profile
  return (
    <View style={[useReading().row, a.flex_wrap, a.align_center, {columnGap: 8, rowGap: 4}]}>
      <Text
        testID="profileHeaderHandle"
        numberOfLines={1}
        selectable
        style={[a.flex_shrink, a.text_md, a.leading_snug, atoms.text_contrast_medium]}
      >
        {displayHandle(profile.handle)}
      </Text>
      {viewer?.followedBy && !viewer.blockedBy && <FollowsYou />}
      <NewcomerDialog profile={profile} disabled={disabled} />
    </View>
  )
}
