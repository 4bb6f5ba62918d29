/*
 * Shows a heart for a profile tab, filled while active and outlined otherwise, with its size and
 * colour worked out by the shared profile-tab helpers.
 */
import {useTheme} from '@/components/theme'
import {Heart2_Filled_Stroke2_Corner0_Rounded, Heart2_Stroke2_Corner0_Rounded} from './Heart2'
import {
  ProfileTabIconBox,
  type ProfileTabIconProps,
  profileTabIconColor,
  profileTabIconSize,
} from './profile-tab'

export function ProfileTabLikesIcon({size, active}: ProfileTabIconProps) {
  const theme = useTheme()
  // The capital matters: JSX takes a lower-case name for a built-in tag.
  const Heart = active ? Heart2_Filled_Stroke2_Corner0_Rounded : Heart2_Stroke2_Corner0_Rounded
  return (
    <ProfileTabIconBox size={size}>
      <Heart size={profileTabIconSize(24, size)} fill={profileTabIconColor(theme, active)} />
    </ProfileTabIconBox>
  )
}
