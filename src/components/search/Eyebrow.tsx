import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** The small label over a part of a page. */
export function Eyebrow({text}: {text: string}) {
  const {textStart} = useReading()
  return (
    <Text
      accessibilityRole="header"
      style={[a.text_sm, a.font_medium, textStart, useTheme().atoms.text_contrast_medium]}
    >
      {text}
    </Text>
  )
}
