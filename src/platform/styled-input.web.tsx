import {StyleSheet, Text, TextInput, type TextStyle, View} from 'react-native'
import type {StyledInputProps} from './styled-input'

/** A line break at the end opens a line only where something follows it. */
const AFTER_BREAK = '\u200b'

/**
 * A browser's field has one colour: the text that is read lies under it, and gives it its height. What
 * is typed in is the same text without colour.
 */
export function StyledInput({parts, style, ...props}: StyledInputProps) {
  const {color} = StyleSheet.flatten(style) as TextStyle
  return (
    <View>
      <Text aria-hidden style={style}>
        {parts.map(({text, color}, index) => (
          <Text key={index} style={color ? {color} : undefined}>
            {text}
          </Text>
        ))}
        {AFTER_BREAK}
      </Text>
      <TextInput
        {...props}
        multiline
        value={parts.map(({text}) => text).join('')}
        style={[style, styles.over, {caretColor: color} as TextStyle]}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  over: {
    position: 'absolute',
    inset: 0,
    width: '100%',
    height: '100%',
    minHeight: 0,
    color: 'transparent',
    outlineWidth: 0,
    outlineStyle: 'solid',
  },
})
