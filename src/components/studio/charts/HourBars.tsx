/*
 * Draws one bar per entry of hours, with the index as the hour, scaled against the largest count.
 * The whole chart is a single image to a screen reader, whose label names the peak hour.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {readHourCycle} from '@/platform/locales'

const HEIGHT = 96
/**
 * Four equal columns under 24 bars, so each name begins where its hour does: 6 stands at a quarter
 * of the width.
 */
const NAMED = [0, 6, 12, 18]

/** How much there is in each hour of a day. The fullest one stands out. */
export function HourBars({label, hours}: {label: string; hours: readonly number[]}) {
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const {row} = useReading()
  const hourText = (hour: number) =>
    i18n.date(new Date(2024, 0, 1, hour), {hour: 'numeric', hourCycle: readHourCycle()})
  const most = Math.max(...hours)
  // When hours tie, the first is named, though each of them gets the strong colour.
  const peak = hourText(hours.indexOf(most))
  // With a peak of 40, a count of 10 is 24 high, and a count of 1 would be 2.4 but is raised to 3
  // to stay visible. The check on most avoids dividing zero by zero.
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={t`${label}: most around ${peak}`}
      style={[a.gap_xs, a.px_md, a.py_md]}
    >
      <View style={[row, a.align_end, {height: HEIGHT, gap: 3}]}>
        {hours.map((count, hour) => (
          <View
            key={hour}
            style={[
              a.flex_1,
              a.rounded_xs,
              {
                height: Math.max(3, most > 0 ? (count / most) * HEIGHT : 0),
                backgroundColor: count === most ? palette.primary_500 : palette.primary_200,
              },
            ]}
          />
        ))}
      </View>
      <View style={row}>
        {NAMED.map(hour => (
          <Text
            key={hour}
            numberOfLines={1}
            style={[a.flex_1, a.text_2xs, a.tabular, atoms.text_contrast_medium]}
          >
            {hourText(hour)}
          </Text>
        ))}
      </View>
    </View>
  )
}
