import {StyleSheet, View} from 'react-native'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {upperFirst} from '@/lib/strings/text'
import {useStatusWords} from './words'

const PENDING = ['#FFF3CD', '#856404']

/** Ground and text. They are the same in every theme. */
const COLORS = new Map([
  ['pending', PENDING],
  ['approved', ['#D4EDDA', '#155724']],
  ['processing', ['#CCE5FF', '#004085']],
  ['completed', ['#D4EDDA', '#155724']],
  ['rejected', ['#F8D7DA', '#721C24']],
])

/** How a request stands, on the colour of its status. */
export function StatusBadge({status, adminNotes}: {status: string; adminNotes?: string}) {
  const [backgroundColor, color] = COLORS.get(status) ?? PENDING
  const word = useStatusWords(status, adminNotes)
  return (
    <View style={[styles.chip, {backgroundColor}]}>
      <Text numberOfLines={1} style={[a.text_xs, a.font_semi_bold, {color}]}>
        {upperFirst(word)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  chip: {paddingHorizontal: 8, paddingVertical: 3, borderRadius: 8},
})
