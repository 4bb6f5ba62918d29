import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {useTheme} from '@/components/theme'
import {SPACE} from '@/lib/library/look'

export function SectionHeader({label}: {label: string}) {
  const {textStart} = useReading()
  return (
    <Text
      accessibilityRole="header"
      style={[
        textStart,
        useTheme().atoms.text,
        {fontSize: 17, lineHeight: 22, fontWeight: '700', letterSpacing: -0.3},
        {paddingHorizontal: SPACE.lg, paddingBottom: 10},
      ]}
    >
      {label}
    </Text>
  )
}
