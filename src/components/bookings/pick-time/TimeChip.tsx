import {type LayoutChangeEvent, Pressable} from 'react-native'
import {useActionCard} from '@/components/actions/pickers/card'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'

interface Props {
  label: string
  on: boolean
  hint: string
  onPress: () => void
  onLayout?: (event: LayoutChangeEvent) => void
}

export const CHIP_WIDTH = 68

/** A time that can be picked, or one that can be changed. */
export function TimeChip({label, on, hint, onPress, onLayout}: Props) {
  const {edge, ink} = useActionCard()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-selected={on}
      hitSlop={{top: 4, bottom: 4}}
      onPress={onPress}
      onLayout={onLayout}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        a.px_md,
        a.rounded_full,
        a.border,
        {height: 38, minWidth: CHIP_WIDTH, borderColor: on ? SPINE_PRIMARY : edge},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text
        numberOfLines={1}
        style={[a.text_sm, a.font_semi_bold, a.tabular, {color: on ? SPINE_PRIMARY : ink}]}
      >
        {label}
      </Text>
    </Pressable>
  )
}
