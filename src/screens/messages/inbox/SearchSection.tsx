import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** Stands above a group of what was found. */
export function SearchSection({title}: {title: string}) {
  const {atoms} = useTheme()
  const {textStart} = useReading()
  return (
    <Text
      accessibilityRole="header"
      style={[
        a.text_sm,
        a.font_semi_bold,
        a.px_lg,
        a.pt_md,
        a.pb_xs,
        atoms.text_contrast_medium,
        textStart,
      ]}
    >
      {title}
    </Text>
  )
}
