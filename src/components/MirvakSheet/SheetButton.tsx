import {Pressable, type StyleProp, StyleSheet, type ViewStyle} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useCatchesTapOnLeaving} from '@/state/shell/layers'
import {useSheetInk} from './ink'
import {SHEET} from './metrics'

interface Props {
  label: string
  hint?: string
  testID?: string
  tone?: 'quiet' | 'strong'
  disabled?: boolean
  onPress?: () => void
  style?: StyleProp<ViewStyle>
}

export function SheetButton({
  label,
  hint,
  testID,
  tone = 'quiet',
  disabled = false,
  onPress,
  style,
}: Props) {
  const {ink, ground, button, buttonInk} = useSheetInk()
  const [fill, text] = tone === 'strong' ? [ink, ground] : [button, buttonInk]
  return (
    <Pressable
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      testID={testID}
      disabled={disabled}
      onPressIn={useCatchesTapOnLeaving()}
      onPress={onPress}
      style={({pressed}) => [
        styles.button,
        {backgroundColor: fill},
        disabled && styles.off,
        pressed && !disabled && styles.pressed,
        style,
      ]}
    >
      <Text numberOfLines={2} style={[a.text_lg, a.font_semi_bold, a.text_center, {color: text}]}>
        {label}
      </Text>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  button: {
    minHeight: SHEET.BUTTON_H,
    marginHorizontal: SHEET.SIDE,
    paddingHorizontal: 20,
    borderRadius: SHEET.BUTTON_H / 2,
    justifyContent: 'center',
  },
  off: {opacity: 0.4},
  pressed: {opacity: 0.75, transform: [{scale: 0.98}]},
})
