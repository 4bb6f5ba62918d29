import {useLingui} from '@lingui/react/macro'
import {Pressable} from 'react-native'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import {atoms as a, useTheme} from '@/components/theme'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The way to what everybody sees of the own store. */
export function ShopProfileDoor() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  return (
    <Pressable
      testID="shopProfileDoor"
      role="button"
      accessibilityLabel={t`Shop settings`}
      accessibilityHint=""
      hitSlop={{top: 6, bottom: 6}}
      onPress={() => navigation.navigate('StoreSettings')}
      style={({pressed}) => [a.self_center, {padding: 6}, pressed && {opacity: 0.6}]}
    >
      <Gear width={22} fill={atoms.text.color} />
    </Pressable>
  )
}
