import {View} from 'react-native'
import {asWritten} from '@/base/values'
import {ArrowRight_Stroke2_Corner0_Rounded as Arrow} from '@/components/icons/ArrowRight'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {asRecords} from '@/lib/assistant/cards/fields'

/** What changes: each thing with its value before and after. */
export function DiffLines({diff}: {diff: unknown}) {
  const {text_contrast_medium} = useTheme().atoms
  const {row, mirror} = useReading()
  const lines = asRecords(diff).map(({label, before, after}) =>
    [label, before, after].map(asWritten),
  )
  if (!lines.length) return null
  return (
    <View style={a.gap_sm}>
      {lines.map(([label, before, after], at) => (
        <View key={`${at}:${label}`} style={[row, a.flex_wrap, a.align_center, a.gap_sm]}>
          <Text style={[a.flex_1, a.text_sm, a.leading_snug, text_contrast_medium]}>{label}</Text>
          {!!before && (
            <Text
              style={[
                a.text_sm,
                a.tabular,
                {textDecorationLine: 'line-through'},
                text_contrast_medium,
              ]}
            >
              {before}
            </Text>
          )}
          {!!before && !!after && (
            <View style={mirror}>
              <Arrow size="xs" style={text_contrast_medium} />
            </View>
          )}
          {!!after && <Text style={[a.text_sm, a.font_semi_bold, a.tabular]}>{after}</Text>}
        </View>
      ))}
    </View>
  )
}
