import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, statusColors, useTheme} from '@/components/theme'
import {useRevealed} from '../reveal'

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

/** What went wrong below a card. The field may lie over the card's end: the word comes into sight, once for `of`. */
export const Trouble = ({text, of}: {text: string; of: object}) => (
  <View {...useRevealed(of)}>
    <Line tone="trouble" text={text} />
  </View>
)
