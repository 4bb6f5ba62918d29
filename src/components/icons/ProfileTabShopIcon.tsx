/*
 * Shows a basket for a profile tab, with a separate drawing for the active state.
 */
import {useTheme} from '@/components/theme'
import {MirvakBasket} from './MirvakBasket'
import {MirvakBasketFilled} from './MirvakBasketFilled'
import {
  ProfileTabIconBox,
  type ProfileTabIconProps,
  profileTabIconSize,
  profileTabIconStyle,
} from './profile-tab'

export function ProfileTabShopIcon({size, active}: ProfileTabIconProps) {
  const theme = useTheme()
  const Basket = active ? MirvakBasketFilled : MirvakBasket
  // The basket is given a width and no height, 86% of the helper's size and rounded: 28 would give
  // 24. Its colour travels in style.
  return (
    <ProfileTabIconBox size={size}>
      <Basket
        width={Math.round(profileTabIconSize(28, size) * 0.86)}
        style={profileTabIconStyle(theme, active)}
      />
    </ProfileTabIconBox>
  )
}
