import {TextInput, type TextInputProps} from 'react-native'
import {atoms as a, flatten, resolveTextStyle, useAlf} from '@/components/theme'

/** A small field for figures, which are written from the left in every language. */
export function PlainInput({style, editable = true, ...rest}: TextInputProps) {
  const {theme, fonts} = useAlf()
  const text = flatten([
    a.font_semi_bold,
    a.tabular,
    a.rounded_sm,
    theme.atoms.text,
    editable && theme.atoms.bg_contrast_50,
    {paddingVertical: 0, height: 36, writingDirection: 'ltr', outlineWidth: 0} as const,
    style,
  ])
  return (
    <TextInput
      keyboardType="numbers-and-punctuation"
      autoCapitalize="none"
      autoCorrect={false}
      selectTextOnFocus
      returnKeyType="done"
      placeholderTextColor={theme.palette.contrast_500}
      {...rest}
      editable={editable}
      style={resolveTextStyle(text ?? {}, fonts, false)}
    />
  )
}
