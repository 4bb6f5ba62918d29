/*
 * Draws somebody who talks without a picture: their face in a ring that breathes unless they are
 * muted, and their name below. It also holds the short name used across the live: the cleaned
 * display name, else the handle up to its first dot, else nothing. So 'hugo.zudi.test' without a
 * display name becomes 'hugo'.
 */
import {View} from 'react-native'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {Breathing} from './Breathing'
import {LIVE} from './look'

const FACE = 56

/** What somebody is called in a few letters. */
export const callOf = (profile: {displayName?: string; handle?: string} | undefined) =>
  sanitizeDisplayName(profile?.displayName) || profile?.handle?.split('.')[0] || ''

/** Somebody who talks in a live without a picture. */
export function Speaker({speaker: {did, muted}}: {speaker: {did: string; muted: boolean}}) {
  const {data} = useProfileQuery({did})
  // Empty until the profile has arrived, while the ring already follows muted.
  const name = callOf(data)
  return (
    <View testID={`speaker-${did}`} style={[a.align_center, a.gap_md, {width: 96}]}>
      <Breathing small on={!muted}>
        <UserAvatar noBorder size={FACE} avatar={data?.avatar} name={name} />
      </Breathing>
      <Text
        emoji
        numberOfLines={1}
        style={[a.text_sm, a.font_semi_bold, a.text_center, {color: LIVE.white}]}
      >
        {name}
      </Text>
    </View>
  )
}
