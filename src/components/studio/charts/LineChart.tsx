/*
 * Turns counted days into a gapless run, then draws the line with one day's date and number above
 * it, the ticks beside it and up to three dates below. A finger on Field reports a day's index,
 * which is stored as a date; that date picks the day shown above and goes back to Field as its
 * position. Without a known day the empty state stands instead.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import {useReading} from '@/components/kit/reading'
import {Empty} from '@/components/notes/Empty'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {dayLabel} from './day-label'
import {Field} from './Field'
import {type Day, daysOf, MARGIN, ticksOf} from './line'
import {useNumbers} from './useNumbers'
import {useSpokenLine} from './useSpokenLine'

/**
 * Shared by the field and the column of ticks, which line up only while both are equally high.
 */
const HEIGHT = 176

interface Props {
  /** What is counted, for whoever hears the chart. */
  label: string
  /** Days may come in any order, and some may be missing. */
  counted: readonly Day[]
  /** The values are money. */
  currency?: string
  /** Stands in the place of a chart without any day. */
  empty: string
  testID?: string
}

/** How something went from day to day. A finger along the line tells each day and its number. */
export function LineChart({counted, empty, ...rest}: Props) {
  const days = daysOf(counted)
  // Line is mounted only with at least one day, so its lookups by index always find one.
  return days.length ? <Line days={days} {...rest} /> : <Empty icon={Growth} sentence={empty} />
}

type LineProps = Omit<Props, 'counted' | 'empty'> & {days: Day[]}

function Line({label, days, currency, testID}: LineProps) {
  const {i18n} = useLingui()
  const {text_contrast_medium} = useTheme().atoms
  const reading = useReading()
  const {write, writeTicks} = useNumbers(currency)
  const spoken = useSpokenLine(label, days, currency)
  // A date and not an index, so the choice stays on the same day when the days shift.
  const [picked, pick] = useState<string>()

  const last = days.length - 1
  // A picked day that is gone or has no value counts as not found, and the latest day is shown.
  // That one has a value, since daysOf ends at the last known day.
  const found = days.findIndex(({date, value}) => date === picked && value !== undefined)
  const at = found < 0 ? last : found
  const {date, value = 0} = days[at]!
  // Days without a value vanish in the flattening, while a real 0 is kept.
  const ticks = ticksOf(days.flatMap(one => one.value ?? []))
  // Thirty days name 0, 15 and 29. With one day all three are 0, and the set leaves a single
  // label, which is then centred.
  const named = [...new Set([0, Math.round(last / 2), last])]
  const quiet = [a.text_2xs, a.tabular, text_contrast_medium]

  // Ticks ascend but the column is filled from the top, hence the reversal. Its padding equals the
  // field's margin, so four ticks stand at about 6, 61, 115 and 170 of 176, just like the grid
  // lines.
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={spoken}
      testID={testID}
      style={[a.px_md, a.py_md, a.gap_md]}
    >
      <View style={[a.gap_2xs, reading.alignStart]}>
        <Text style={[a.text_xs, text_contrast_medium]}>{dayLabel(date, i18n)}</Text>
        <Text style={[a.text_2xl, a.font_bold, a.tabular]}>{write(value)}</Text>
      </View>
      <View style={[reading.row, a.gap_sm]}>
        <View style={[a.flex_1, a.gap_xs]}>
          <Field
            days={days}
            ticks={ticks}
            height={HEIGHT}
            at={at}
            onDay={day => pick(days[day]?.date)}
          />
          <View style={[reading.row, named.length > 1 ? a.justify_between : a.justify_center]}>
            {named.map(day => (
              <Text key={day} numberOfLines={1} style={quiet}>
                {dayLabel(days[day]!.date, i18n)}
              </Text>
            ))}
          </View>
        </View>
        <View style={[a.justify_between, {height: HEIGHT, paddingVertical: MARGIN}]}>
          {writeTicks(ticks.toReversed()).map((tick, index) => (
            // As high as the line that it names.
            <View key={index} style={[a.justify_center, styles.tick]}>
              <Text style={quiet}>{tick}</Text>
            </View>
          ))}
        </View>
      </View>
    </View>
  )
}

/**
 * Without height the rows are spaced by their centres, so each text sits across its line.
 */
const styles = StyleSheet.create({tick: {height: 0}})
