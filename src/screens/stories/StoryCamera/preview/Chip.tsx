import {Pressable, StyleSheet} from 'react-native'
import {TimesLarge_Stroke2_Corner0_Rounded as Close} from '@/components/icons/TimesLarge'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {GLASS} from '../Disc'

interface Props {
  label: string
  hint?: string
  icon?: IconComponent
  after?: IconComponent
  /** A press takes it away. */
  isRemovable?: boolean
  onPress: () => void
}

/** A small choice over the picture. */
export function Chip({label, hint, icon: Icon, after, isRemovable, onPress}: Props) {
  const {row, selfStart} = useReading()
  const After = isRemovable ? Close : after
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      hitSlop={6}
      onPress={onPress}
      style={({pressed}) => [row, selfStart, styles.chip, pressed && {opacity: 0.7}]}
    >
      {Icon && <Icon width={16} fill="#FFFFFF" />}
      <Text emoji numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      {After && <After width={12} fill="#FFFFFF" />}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  chip: {
    maxWidth: '100%',
    minHeight: 32,
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 16,
    ...a.align_center,
    backgroundColor: GLASS,
  },
  label: {flexShrink: 1, color: '#FFFFFF', fontSize: 13, fontWeight: '600'},
})
