/*
 * Draws the heading of a part of a sheet page in the quiet colour of the tone around, set off from
 * what stands above unless it is the `edge` one.
 */
import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSheetInk} from './ink'
import {SHEET} from './metrics'

interface Props {
  title: string
  /** It comes first, right under the head. */
  edge?: boolean
}

/**
 * The margin lies above the hairline and the padding below it: 12 points up to the line, 18 more
 * to the title.
 */
export function SheetSectionTitle({title, edge = false}: Props) {
  const {quiet, rule} = useSheetInk()
  return (
    <View style={edge ? styles.edge : [styles.section, {borderTopColor: rule}]}>
      <Text accessibilityRole="header" style={[a.text_sm, a.font_semi_bold, {color: quiet}]}>
        {title}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  edge: {paddingHorizontal: SHEET.SIDE, paddingTop: 4, paddingBottom: 6},
  section: {
    marginTop: 12,
    paddingTop: 18,
    paddingBottom: 6,
    paddingHorizontal: SHEET.SIDE,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
})
