import {StyleSheet, View} from 'react-native'
import {useTheme} from '@/components/theme'

/** Between two kinds of tabs in the explore page's row. */
export function GroupRule() {
  const {atoms} = useTheme()
  return <View style={[styles.rule, atoms.border_contrast_medium]} />
}

const styles = StyleSheet.create({
  rule: {height: 16, borderLeftWidth: 1, marginHorizontal: 6, alignSelf: 'center'},
})
