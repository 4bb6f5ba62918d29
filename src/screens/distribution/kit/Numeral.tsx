import type {StyleProp, TextStyle} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Figures are grouped as the phone's own language does it. */
const written = (value: number | string) =>
  typeof value === 'number' ? value.toLocaleString() : value

interface NumeralProps {
  value: number | string
  size?: number
  muted?: boolean
  style?: StyleProp<TextStyle>
}

/** One large figure. */
export function Numeral({value, size = 40, muted = false, style}: NumeralProps) {
  const {text, text_contrast_medium} = useTheme().atoms
  return (
    <Text
      style={[
        a.tabular,
        {
          fontSize: size,
          lineHeight: size * 1.08,
          fontWeight: '800',
          letterSpacing: -0.5 - size / 60,
        },
        muted ? text_contrast_medium : text,
        style,
      ]}
    >
      {written(value)}
    </Text>
  )
}

/** How many of all. The value stands left of the total in every language. */
export function CountPair({
  value,
  total,
  size = 17,
}: {
  value: number
  total: number
  size?: number
}) {
  const {text, text_contrast_low} = useTheme().atoms
  return (
    <Text
      numberOfLines={1}
      style={[a.tabular, a.font_bold, text, {fontSize: size, writingDirection: 'ltr'}]}
    >
      <Text>{written(value)}</Text>
      <Text style={[a.font_medium, text_contrast_low]}>{` / ${written(total)}`}</Text>
    </Text>
  )
}
