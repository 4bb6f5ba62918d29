/*
 * Draws a card with the peak and the duration from the recap data, or nothing when there is no
 * peak to tell of. A press hands the key of the recap to the caller, which decides what opens.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {Live_Stroke2_Corner0_Rounded as Live} from '@/components/icons/Live'
import {readingOf} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useStreamRecapData} from '@/state/studio/queries/focused/data'

/** How the last live went, where there was one. */
export function LastStream({isRTL, onZoom}: {isRTL: boolean; onZoom: (key: string) => void}) {
  const {t} = useLingui()
  const {row, textStart, inLine} = readingOf(isRTL)
  const {atoms} = useTheme()
  const {data} = useStreamRecapData()
  const peak = data?.hero?.value
  // The peak is text, so a zero arrives as "0", which counts as true and needs a test of its own;
  // the first test catches data that has not arrived as well as an empty figure.
  if (!peak || peak === '0') return null
  // Only the first metric is read, so the order of that list matters. With an empty list the
  // duration is undefined, and the line is put together without it.
  const {value: duration} = data.metrics[0] ?? {}
  return (
    <Pressable
      testID="lastStream"
      accessibilityRole="button"
      accessibilityLabel={t`Your last live`}
      accessibilityHint={t`Shows how it went`}
      onPress={() => onZoom('stream-recap')}
      style={({pressed}) => [
        row,
        styles.card,
        atoms.border_contrast_low,
        pressed ? atoms.bg_contrast_25 : atoms.bg,
      ]}
    >
      <Live size="md" fill={atoms.text.color} />
      <View style={a.flex_1}>
        <Text style={[a.text_sm, a.font_semi_bold, textStart]}>{t`Your last live`}</Text>
        <Text style={[a.text_sm, a.tabular, textStart, atoms.text_contrast_medium]}>
          {inLine(t`${peak} at once`, duration)}
        </Text>
      </View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: 10,
    marginHorizontal: 16,
    marginBottom: 8,
    padding: 12,
    borderRadius: 14,
    borderWidth: 1,
  },
})
