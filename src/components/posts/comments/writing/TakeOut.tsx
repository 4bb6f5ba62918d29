import {Pressable} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import {useIslandPress} from '@/components/island/press'
import {HITSLOP_10} from '@/components/kit/hitslop'
import {useTheme} from '@/components/theme'

/** Takes something out of a comment that is being written. */
export function TakeOut({label, onPress}: {label: string; onPress: () => void}) {
  const {atoms} = useTheme()
  const press = useIslandPress()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={HITSLOP_10}
      {...press(onPress)}
    >
      <Close size="sm" fill={atoms.text_contrast_medium.color} />
    </Pressable>
  )
}
