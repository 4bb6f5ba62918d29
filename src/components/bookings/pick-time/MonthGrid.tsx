import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {useActionCard} from '@/components/actions/pickers/card'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {useWeekdayForm} from '@/components/kit/weekday'
import {Text} from '@/components/Text/Text'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {type Span, type Weekday, weeksOf} from '@/lib/bookings/month'
import {dateFromKey} from '@/lib/days'
import {useCurrentDay} from '@/state/device/tick'

interface Props extends Span {
  /** Any day of the month that is shown. */
  month: string
  /** Can't be picked, and is faint. */
  isClosed?: (day: string) => boolean
  /** Shown as taken; whether it can be picked is for `isClosed` to say. */
  isFull?: (day: string) => boolean
  onPick: (day: string) => void
  /** Monday, unless the page that leads here begins with another day. */
  weekBegins?: Weekday
}

const SEAT = 38
/** The second week of any month is whole, for the names of the days. */
const someWeek = (weekBegins?: Weekday) =>
  weeksOf('2024-01-01', weekBegins)[1].flatMap(day => day ?? [])

/** The days of one month, with one of them or a span chosen. */
export function MonthGrid({month, from, to, isClosed, isFull, onPick, weekBegins}: Props) {
  const {i18n} = useLingui()
  const {row} = useReading()
  const {atoms} = useTheme()
  const weekday = useWeekdayForm()
  const today = useCurrentDay()
  return (
    <View>
      <View style={[row, a.pb_xs]} aria-hidden>
        {someWeek(weekBegins).map(day => (
          <Text
            key={day}
            numberOfLines={1}
            style={[a.flex_1, a.text_center, a.text_xs, a.font_medium, atoms.text_contrast_low]}
          >
            {i18n.date(dateFromKey(day), {weekday})}
          </Text>
        ))}
      </View>
      {weeksOf(month, weekBegins).map((week, index) => (
        <View key={index} style={row}>
          {week.map((day, at) =>
            day ? (
              <Day
                key={day}
                day={day}
                isToday={day === today}
                isFirst={day === from}
                isLast={day === (to ?? from)}
                isBetween={!!from && !!to && from < day && day < to}
                isClosed={!!isClosed?.(day)}
                isFull={!!isFull?.(day)}
                onPick={onPick}
              />
            ) : (
              <View key={at} style={[a.flex_1, {height: MIN_TAP}]} />
            ),
          )}
        </View>
      ))}
    </View>
  )
}

interface DayProps {
  day: string
  isToday: boolean
  isFirst: boolean
  isLast: boolean
  isBetween: boolean
  isClosed: boolean
  isFull: boolean
  onPick: (day: string) => void
}

function Day({day, isToday, isFirst, isLast, isBetween, isClosed, isFull, onPick}: DayProps) {
  const {t, i18n} = useLingui()
  const {atStart, atEnd} = useReading()
  const {atoms, palette} = useTheme()
  const date = dateFromKey(day)
  const name = i18n.date(date, {weekday: 'long', day: 'numeric', month: 'long'})
  const isChosen = isFirst || isLast
  const {between} = useActionCard()
  return (
    <Pressable
      role="button"
      accessibilityLabel={isFull ? t`${name}, full` : name}
      aria-selected={isChosen || isBetween}
      disabled={isClosed}
      onPress={() => onPick(day)}
      style={({pressed}) => [
        a.flex_1,
        a.align_center,
        a.justify_center,
        {height: MIN_TAP},
        pressed && {opacity: 0.6},
      ]}
    >
      {(isBetween || isFirst !== isLast) && (
        <View
          style={[
            a.absolute,
            {height: SEAT, backgroundColor: between},
            atStart(isFirst ? '50%' : 0),
            atEnd(isLast ? '50%' : 0),
          ]}
        />
      )}
      <View
        style={[
          a.align_center,
          a.justify_center,
          a.rounded_full,
          {width: SEAT, height: SEAT},
          isChosen && {backgroundColor: ACCENT_RAMP.primary_600},
        ]}
      >
        <Text
          style={[
            a.text_md,
            a.tabular,
            isChosen || isToday ? a.font_bold : a.font_medium,
            isChosen ? {color: palette.white} : isToday ? {color: palette.primary_600} : atoms.text,
            isClosed && !isChosen && {opacity: 0.3},
            isFull && !isChosen && [{textDecorationLine: 'line-through'}, atoms.text_contrast_low],
          ]}
        >
          {i18n.number(date.getDate())}
        </Text>
      </View>
    </Pressable>
  )
}
