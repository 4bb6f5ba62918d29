import type {ComponentProps} from 'react'
import {Text, TextInput, type TextInputInstance} from 'react-native'

interface StyledPart {
  text: string
  color?: string
}

type InputProps = Omit<ComponentProps<typeof TextInput>, 'value' | 'multiline' | 'children'>

export interface StyledInputProps extends InputProps {
  /** The text, in pieces of their own colour. */
  parts: readonly StyledPart[]
  ref?: React.Ref<TextInputInstance>
}

/** A field that grows with its text, some of which stands out while it is written. */
export function StyledInput({parts, ...props}: StyledInputProps) {
  return (
    <TextInput {...props} multiline scrollEnabled={false}>
      {parts.map(({text, color}, index) => (
        <Text key={index} style={color ? {color} : undefined}>
          {text}
        </Text>
      ))}
    </TextInput>
  )
}
