/*
 * Renders a short heading for a part of a form, announced as a header to screen readers and
 * aligned with the start of reading.
 */
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Names a part of a form. */
export function GroupTitle({title}: {title: string}) {
  const {atoms} = useTheme()
  return (
    <Text
      accessibilityRole="header"
      style={[a.text_sm, a.font_semi_bold, atoms.text_contrast_medium, useReading().textStart]}
    >
      {title}
    </Text>
  )
}
