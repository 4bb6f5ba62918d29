import {Text} from '@/components/Text/Text'
import {atoms as a, statusColors, useTheme} from '@/components/theme'

/** A short word under a card. */
export function Line({text, tone = 'quiet'}: {text: string; tone?: 'quiet' | 'trouble'}) {
  const theme = useTheme()
  const color =
    tone === 'trouble' ? statusColors(theme).danger : theme.atoms.text_contrast_medium.color
  return (
    <Text accessibilityLiveRegion="polite" style={[a.text_sm, a.leading_snug, {color}]}>
      {text}
    </Text>
  )
}
