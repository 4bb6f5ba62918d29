/*
 * Shows the same glyph in both states, so active changes nothing but the colour.
 */
import {useTheme} from '@/components/theme'
import {
  ProfileTabIconBox,
  type ProfileTabIconProps,
  profileTabIconColor,
  profileTabIconSize,
} from './profile-tab'
import {RepostsGlyph} from './RepostsGlyph'

export function ProfileTabRepostsIcon({size, active}: ProfileTabIconProps) {
  const theme = useTheme()
  // The helper's size is cut to 82% and rounded: 28 would give 23.
  return (
    <ProfileTabIconBox size={size}>
      <RepostsGlyph
        size={Math.round(profileTabIconSize(28, size) * 0.82)}
        color={profileTabIconColor(theme, active)}
      />
    </ProfileTabIconBox>
  )
}
