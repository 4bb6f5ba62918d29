import {useQueryClient} from '@tanstack/react-query'
import {Pressable, View} from 'react-native'
import type {ProfileView, ProfileViewDetailed} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import {useRow} from '@/components/kit/row'
import {useLink} from '@/components/Link/useLink'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {PreviewableUserAvatar} from '@/components/UserAvatar/PreviewableUserAvatar'
import {ProfileBadge} from '@/components/VerificationCheck/ProfileBadge'
import {makeProfileLink} from '@/lib/links/makers'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {displayHandle} from '@/lib/strings/handles'
import {useProfileShadow} from '@/state/cache/profile-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {unstableCacheProfileView} from '@/state/queries/profile/unstable'
import {FollowButton} from './FollowButton'

/** A person, what they say of themselves, and a way to follow them. */
export function PersonRow({
  profile: held,
  logContext = 'ProfileCard',
}: {
  profile: ProfileView | ProfileViewDetailed
  /** Where a follow is counted. */
  logContext?: string
}) {
  const {atoms} = useTheme()
  const row = useRow()
  const queryClient = useQueryClient()
  const moderationOpts = useModerationOpts()
  const profile = useProfileShadow(held)
  const link = useLink({
    to: makeProfileLink(profile),
    displayText: '',
    onPress: () => unstableCacheProfileView(queryClient, profile),
  })
  if (!moderationOpts) return null
  const moderation = moderateProfile(profile, moderationOpts)
  const handle = displayHandle(profile.handle)
  const name = sanitizeDisplayName(profile.displayName, moderation.ui('displayName'))
  return (
    <Pressable
      testID={`person-${profile.handle}`}
      accessible={false}
      onPress={link.onPress}
      style={({pressed}) => [row, a.gap_md, a.px_lg, a.py_md, pressed && atoms.bg_contrast_25]}
    >
      <PreviewableUserAvatar profile={profile} size={42} moderation={moderation.ui('avatar')} />
      <View style={[a.flex_1, {minWidth: 0}]}>
        <View style={[row, a.align_center, a.gap_sm]}>
          <View style={[a.flex_1, {minWidth: 0}]}>
            <View style={[row, a.align_center, a.gap_xs]}>
              <Text
                emoji
                accessibilityRole="link"
                numberOfLines={1}
                onPress={link.onPress}
                style={[a.flex_shrink, a.text_md, a.font_semi_bold, a.leading_snug]}
              >
                {name || handle}
              </Text>
              <ProfileBadge profile={profile} />
            </View>
            <Text numberOfLines={1} style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
              {handle}
            </Text>
          </View>
          <FollowButton profile={profile} logContext={logContext} />
        </View>
        {profile.description ? (
          <Text emoji numberOfLines={2} style={[a.text_sm, a.leading_snug, a.pt_xs]}>
            {profile.description.replace(/\s+/g, ' ')}
          </Text>
        ) : null}
      </View>
    </Pressable>
  )
}
