import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** The title of a part of the shop place. */
export function SectionHeader({label, small = false}: {label: string; small?: boolean}) {
  const {atoms} = useTheme()
  return (
    <Text
      accessibilityRole="header"
      style={[
        a.px_lg,
        a.pb_md,
        a.leading_snug,
        atoms.text,
        small ? {fontSize: 17, fontWeight: '700'} : {fontSize: 22, fontWeight: '800'},
      ]}
    >
      {label}
    </Text>
  )
}
