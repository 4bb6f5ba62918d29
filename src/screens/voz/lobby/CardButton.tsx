/*
 * Draws a button of one line whose label is both seen and read aloud, with the hint for screen
 * readers only; large system text grows it to 1.4 times at most.
 */
import type {StyleProp, TextStyle, ViewStyle} from 'react-native'
import {Press} from '@/components/Link/Press'
import {Text} from '@/components/Text/Text'

interface Props {
  label: string
  hint: string
  testID?: string
  onPress: () => void
  style?: StyleProp<ViewStyle>
  textStyle?: StyleProp<TextStyle>
}

export const CardButton = ({label, hint, testID, onPress, style, textStyle}: Props) => (
  <Press
    testID={testID}
    role="button"
    accessibilityLabel={label}
    accessibilityHint={hint}
    onPress={onPress}
    style={style}
  >
    <Text numberOfLines={1} maxFontSizeMultiplier={1.4} style={textStyle}>
      {label}
    </Text>
  </Press>
)
