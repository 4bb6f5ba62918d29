import {View} from 'react-native'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useAnnounced} from '@/components/kit/announced'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, themes} from '@/components/theme'

/** White letters are read on it in every theme. */
const {negative_600, white} = themes.lightPalette

/** The one line that says what went wrong. */
export function FormError({error}: {error?: string}) {
  const reading = useReading()
  useAnnounced(error)
  if (!error) return null
  return (
    <View
      testID="formError"
      accessibilityRole="alert"
      style={[
        reading.row,
        a.align_center,
        a.gap_sm,
        a.rounded_md,
        a.px_md,
        a.py_sm,
        {backgroundColor: negative_600},
      ]}
    >
      <Warning size="md" fill={white} />
      <Text style={[a.flex_1, a.text_sm, a.font_semi_bold, {color: white}, reading.typed]}>
        {error}
      </Text>
    </View>
  )
}
