/*
 * Draws a small section heading that screen readers treat as a header. The capitals are only
 * styling, so `text` itself keeps its case, and the side padding is built in.
 */
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {SPACE} from '@/lib/library/look'

export function SectionHeader({text}: {text: string}) {
  const {textStart} = useReading()
  return (
    <Text
      accessibilityRole="header"
      style={[
        textStart,
        useTheme().atoms.text_contrast_medium,
        {fontSize: 12, lineHeight: 16, fontWeight: '700', letterSpacing: 0.8},
        {textTransform: 'uppercase', paddingHorizontal: SPACE.lg},
        {paddingTop: SPACE.lg, paddingBottom: SPACE.sm},
      ]}
    >
      {text}
    </Text>
  )
}
