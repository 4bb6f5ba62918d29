/*
 * Shows a message in a box whose ground and ink follow from its tone. The tone also counts for
 * screen readers: each notice is a polite live region, and a negative one has the alert role as
 * well.
 */
import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useDir} from './dir'

type NoticeTone = 'neutral' | 'warning' | 'positive' | 'negative'

/** A sentence about what was done, or about what is in the way. It is read out when it comes. */
export function Notice({tone = 'neutral', message}: {tone?: NoticeTone; message: string}) {
  const {palette} = useTheme()
  const {text} = useDir()
  // A new tone doesn't compile until it has its pair here. Warning and neutral share their ink, so
  // the ground alone tells them apart.
  const look: Record<NoticeTone, [ground: string, ink: string]> = {
    neutral: [palette.contrast_25, palette.contrast_700],
    warning: [palette.primary_25, palette.contrast_700],
    positive: [palette.positive_25, palette.positive_700],
    negative: [palette.negative_25, palette.negative_600],
  }
  const [backgroundColor, color] = look[tone]
  return (
    <View
      role={tone === 'negative' ? 'alert' : undefined}
      accessibilityLiveRegion="polite"
      style={[a.w_full, a.rounded_lg, a.px_lg, a.py_md, {backgroundColor}]}
    >
      <Text style={[a.text_sm, a.font_medium, text, {lineHeight: 20, color}]}>{message}</Text>
    </View>
  )
}
