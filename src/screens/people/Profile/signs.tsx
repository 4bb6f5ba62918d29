import type {ComponentType} from 'react'
import {BulletList_Stroke2_Corner0_Rounded as Lists} from '@/components/icons/BulletList'
import {MirvakGrid} from '@/components/icons/MirvakGrid'
import {PageText_Stroke2_Corner0_Rounded as Page} from '@/components/icons/PageText'
import {ProfileTabLikesIcon} from '@/components/icons/ProfileTabLikesIcon'
import {ProfileTabRepostsIcon} from '@/components/icons/ProfileTabRepostsIcon'
import {ProfileTabShopIcon} from '@/components/icons/ProfileTabShopIcon'
import {
  ProfileTabIconBox,
  type ProfileTabIconProps,
  profileTabIconColor,
  profileTabIconSize,
} from '@/components/icons/profile-tab'
import type {IconComponent} from '@/components/icons/template'
import {useTheme} from '@/components/theme'
import type {ProfileTab} from './tabs'

/** Of an icon drawn on the common grid. */
const signOf = (Icon: IconComponent) =>
  function Sign({size, active}: ProfileTabIconProps) {
    const theme = useTheme()
    return (
      <ProfileTabIconBox size={size}>
        <Icon size={profileTabIconSize(24, size)} fill={profileTabIconColor(theme, active)} />
      </ProfileTabIconBox>
    )
  }

export const TAB_SIGNS: Record<ProfileTab, ComponentType<ProfileTabIconProps>> = {
  posts: signOf(Page),
  media: signOf(MirvakGrid),
  reposts: ProfileTabRepostsIcon,
  likes: ProfileTabLikesIcon,
  shop: ProfileTabShopIcon,
  lists: signOf(Lists),
}
