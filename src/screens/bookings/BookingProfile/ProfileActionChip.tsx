import {Pressable} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {useInteractionState} from '@/components/Link/useInteractionState'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  icon: IconComponent
  label: string
  onPress: () => void
}

export function ProfileActionChip({icon: Icon, label, onPress}: Props) {
  const {row} = useReading()
  const {atoms} = useTheme()
  const {state: isHovered, onIn, onOut} = useInteractionState()
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      hitSlop={6}
      onHoverIn={onIn}
      onHoverOut={onOut}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_xs,
        a.px_md,
        a.rounded_full,
        isHovered ? atoms.bg_contrast_100 : atoms.bg_contrast_50,
        {height: 32},
        pressed && {opacity: 0.75},
      ]}
    >
      <Icon width={14} fill={atoms.text.color} />
      <Text style={[a.text_xs, a.font_semi_bold]}>{label}</Text>
    </Pressable>
  )
}
