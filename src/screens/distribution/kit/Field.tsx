import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

/** One fact: its name where one begins to read, what it is at the end. */
export function Field({label, value}: {label: string; value: string}) {
  const {text_contrast_medium} = useTheme().atoms
  const {row, textEnd} = useReading()
  return (
    <View accessible style={[row, a.align_center, a.justify_between, a.gap_md, {minHeight: 44}]}>
      <Text
        maxFontSizeMultiplier={MOST_SCALE}
        style={[a.text_sm, text_contrast_medium, a.flex_shrink]}
      >
        {label}
      </Text>
      <Text
        selectable
        numberOfLines={1}
        maxFontSizeMultiplier={MOST_SCALE}
        style={[a.text_md, a.font_semi_bold, a.tabular, VALUE, textEnd]}
      >
        {value}
      </Text>
    </View>
  )
}

/** Where both don't fit, the name goes on in a second line: a number must be read whole. */
const VALUE = {flexGrow: 1, flexShrink: 0, maxWidth: '70%'} as const

/** So large a phone number still fits beside its name on a small phone. */
const MOST_SCALE = 1.3
