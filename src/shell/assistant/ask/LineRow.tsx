/*
 * Draws a pressable row with an icon and one line of text that runs a single action. The icon, the
 * words and the action come from the caller, while the direction of the row follows the reading
 * hook.
 */
import {Pressable, StyleSheet} from 'react-native'
import type {IconComponent} from '@/components/icons/template'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  icon: IconComponent
  label: string
  hint: string
  /**
   * Sets the label in semi-bold.
   */
  strong?: boolean
  onPress: () => void
}

/** A line that does one thing. */
export function LineRow({icon: Icon, label, hint, strong = false, onPress}: Props) {
  const {text_contrast_medium} = useTheme().atoms
  const {row, textStart} = useReading()
  const press = useIslandPress()
  // `style` stands after the spread, so the row's own style wins over one that the press props
  // might bring. A long label is cut to one line on the screen, but is given whole to screen
  // readers.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      {...press(onPress)}
      style={({pressed}) => [row, styles.row, pressed && {opacity: 0.5}]}
    >
      <Icon size="md" style={text_contrast_medium} />
      <Text
        emoji
        numberOfLines={1}
        style={[a.flex_1, a.text_md, textStart, strong && a.font_semi_bold]}
      >
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {minHeight: 48, alignItems: 'center', gap: 12, paddingHorizontal: 18},
})
