import {StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useTheme} from '@/components/theme'

/** Between the parts of a page. It begins where the texts do and runs to the page's edge. */
export function Line() {
  const {marginEnd} = useReading()
  const {border_contrast_low} = useTheme().atoms
  return <View style={[styles.line, marginEnd(-16), border_contrast_low]} />
}

const styles = StyleSheet.create({line: {borderTopWidth: StyleSheet.hairlineWidth}})
