import {View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {partsOfAddress} from './parts'

/** An address as a whole, with the name that one owner registered standing out. */
export function LinkBox({href}: {href: string}) {
  const {atoms} = useTheme()
  const [start, domain, rest] = partsOfAddress(href)
  return (
    <View
      style={[
        atoms.bg,
        atoms.border_contrast_medium,
        a.border,
        a.rounded_sm,
        a.px_md,
        {paddingVertical: 10},
      ]}
    >
      <Text
        style={[
          a.text_md,
          a.leading_snug,
          atoms.text_contrast_medium,
          {direction: 'ltr', writingDirection: 'ltr'},
        ]}
      >
        {start}
        <Text style={[a.text_md, a.leading_snug, a.font_semi_bold, atoms.text]}>{domain}</Text>
        {rest}
      </Text>
    </View>
  )
}
