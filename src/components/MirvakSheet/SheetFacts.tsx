import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSheetInk} from './ink'
import {SHEET} from './metrics'

export interface SheetFact {
  label: string
  value: string
  /** What matters most, such as a new balance. */
  strong?: boolean
}

/** A few values with what they are, one below the other. */
export function SheetFacts({facts, testID}: {facts: SheetFact[]; testID?: string}) {
  const {ink, quiet, rule} = useSheetInk()
  const reading = useReading()
  return (
    <View testID={testID}>
      {facts.map(({label, value, strong}, at) => {
        const weight = strong && a.font_semi_bold
        return (
          <View key={`${label}-${at}`}>
            {at > 0 && <View style={[styles.line, {backgroundColor: rule}]} />}
            <View
              accessible
              accessibilityLabel={reading.listed([label, value])}
              style={[styles.row, reading.row]}
            >
              <Text
                numberOfLines={2}
                style={[
                  styles.text,
                  a.flex_1,
                  reading.textStart,
                  {color: strong ? ink : quiet},
                  weight,
                ]}
              >
                {label}
              </Text>
              <Text
                numberOfLines={1}
                style={[styles.text, styles.value, a.tabular, {color: ink}, weight]}
              >
                {value}
              </Text>
            </View>
          </View>
        )
      })}
    </View>
  )
}

const styles = StyleSheet.create({
  row: {minHeight: SHEET.ROW_H, paddingHorizontal: SHEET.SIDE, alignItems: 'center', gap: 12},
  text: {fontSize: SHEET.TEXT, lineHeight: SHEET.TEXT_LINE},
  value: {maxWidth: '55%', flexShrink: 0},
  line: {height: StyleSheet.hairlineWidth, marginHorizontal: SHEET.SIDE},
})
