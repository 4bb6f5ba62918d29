import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useWeekdayForm} from '@/components/kit/weekday'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {getMonthDays} from '@/lib/composer/plans'
import {dateFromKey, localDateKey} from '@/lib/days'
import {useCurrentDay} from '@/state/device/tick'

interface Props {
  year: number
  /** From 0 on. */
  month: number
  /** The chosen day's key. */
  chosen?: string
  countOf: (day: string) => number
  onChoose: (day: string) => void
}

const WEEK = 7
const SEAT = 34
const CELL = 56
/** A Sunday, for the names of the days. */
const SUNDAY = new Date(2024, 0, 7, 12)

/** The days of a month, each with how many posts are planned for it. */
export function MonthOfPlans({year, month, chosen, countOf, onChoose}: Props) {
  const {i18n} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const cells = getMonthDays(year, month)
  const weeks = Array.from({length: Math.ceil(cells.length / WEEK)}, (_, week) =>
    Array.from({length: WEEK}, (_, at) => cells[week * WEEK + at]),
  )
  const weekday = useWeekdayForm()
  const today = useCurrentDay()
  return (
    <View>
      <View style={[row, a.pb_xs]} aria-hidden>
        {Array.from({length: WEEK}, (_, at) => (
          <Text
            key={at}
            numberOfLines={1}
            style={[a.flex_1, a.text_center, a.text_xs, a.font_medium, atoms.text_contrast_low]}
          >
            {i18n.date(new Date(SUNDAY.getTime() + at * 24 * 3600_000), {weekday})}
          </Text>
        ))}
      </View>
      {weeks.map((week, index) => (
        <View key={index} style={row}>
          {week.map((cell, at) => {
            if (!cell) return <View key={at} style={a.flex_1} />
            const day = localDateKey(new Date(year, month, cell.date))
            return (
              <Day
                key={at}
                day={day}
                isToday={day === today}
                count={countOf(day)}
                isChosen={day === chosen}
                onPress={() => onChoose(day)}
              />
            )
          })}
        </View>
      ))}
    </View>
  )
}

interface DayProps {
  day: string
  isToday: boolean
  count: number
  isChosen: boolean
  onPress: () => void
}

function Day({day, isToday, count, isChosen, onPress}: DayProps) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const {atoms, palette} = useTheme()
  const date = dateFromKey(day)
  const name = i18n.date(date, {weekday: 'long', day: 'numeric', month: 'long'})
  const posts = t`${plural(count, {one: '# post', other: '# posts'})}`
  return (
    <Pressable
      testID={`day-${day}`}
      role="button"
      accessibilityLabel={count ? listed([name, posts]) : name}
      accessibilityHint={t`Shows what is planned for it`}
      aria-selected={isChosen}
      onPress={onPress}
      style={({pressed}) => [
        a.flex_1,
        a.align_center,
        a.justify_center,
        a.gap_2xs,
        {minHeight: CELL},
        pressed && {opacity: 0.6},
      ]}
    >
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {minWidth: SEAT, minHeight: SEAT},
          isChosen && {backgroundColor: ACCENT_RAMP.primary_600},
        ]}
      >
        <Text
          style={[
            a.text_md,
            a.tabular,
            isChosen || isToday ? a.font_bold : a.font_medium,
            isChosen ? {color: palette.white} : isToday ? {color: palette.primary_600} : atoms.text,
          ]}
        >
          {i18n.number(date.getDate())}
        </Text>
      </View>
      <View style={[a.align_center, {minHeight: 14}]}>
        {count > 0 && (
          <Text style={[a.text_xs, a.font_bold, a.tabular, {color: palette.primary_600}]}>
            {i18n.number(count)}
          </Text>
        )}
      </View>
    </Pressable>
  )
}
