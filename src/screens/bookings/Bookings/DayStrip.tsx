import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {Pressable, useWindowDimensions, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {CalendarNavButton} from '@/components/bookings/pick-time/CalendarNavButton'
import {useReading} from '@/components/kit/reading'
import {useRow} from '@/components/kit/row'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {Text} from '@/components/Text/Text'
import {atoms as a, statusColors, useTheme} from '@/components/theme'
import {dateFromKey, keysBetween, shiftKey} from '@/lib/days'

export const DAYS_SHOWN = 14

interface Props {
  /** A Monday. */
  first: string
  today: string
  chosen: string
  counts: ReadonlyMap<string, number>
  onChoose: (day: string) => void
  /** By so many weeks. */
  onMove: (weeks: number) => void
  onToday: () => void
}

const MONTH = {month: 'long', year: 'numeric'} as const

/** Two weeks of days, each with how many come. */
export function DayStrip({first, today, chosen, counts, onChoose, onMove, onToday}: Props) {
  const {t, i18n} = useLingui()
  const row = useRow()
  const {width} = useWindowDimensions()
  const days = keysBetween(first, shiftKey(first, DAYS_SHOWN - 1))
  return (
    <View style={a.pb_sm}>
      <View style={[row, a.align_center, a.gap_sm, a.px_lg, a.py_xs]}>
        <Text accessibilityLiveRegion="polite" style={[a.flex_1, a.text_md, a.font_semi_bold]}>
          {i18n.date(dateFromKey(chosen), MONTH)}
        </Text>
        {chosen !== today && (
          <Button
            label={t`Today`}
            accessibilityHint={t`Shows today`}
            size="tiny"
            color="secondary"
            hitSlop={10}
            onPress={onToday}
          >
            <ButtonText>{t`Today`}</ButtonText>
          </Button>
        )}
        <CalendarNavButton
          to="previous"
          label={t`A week back`}
          disabled={false}
          onPress={() => onMove(-1)}
        />
        <CalendarNavButton
          to="next"
          label={t`A week ahead`}
          disabled={false}
          onPress={() => onMove(1)}
        />
      </View>
      <DraggableScrollView
        testID="dayStrip"
        current={days.indexOf(chosen)}
        contentContainerStyle={[a.px_md]}
      >
        {days.map(day => (
          <Day
            key={dateFromKey(day).toISOString()}
            day={day}
            width={(Math.min(width, 600) - 2 * a.px_md.paddingLeft) / 7}
            isChosen={day === chosen}
            isToday={day === today}
            count={counts.get(day) ?? 0}
            onPress={() => onChoose(day)}
          />
        ))}
      </DraggableScrollView>
    </View>
  )
}

interface DayProps {
  day: string
  width: number
  isChosen: boolean
  isToday: boolean
  count: number
  onPress: () => void
}

const FULL = {weekday: 'long', day: 'numeric', month: 'long', year: 'numeric'} as const

function Day({day, width, isChosen, isToday, count, onPress}: DayProps) {
  const {listed} = useReading()
  const {t, i18n} = useLingui()
  const theme = useTheme()
  const {atoms} = theme
  const date = dateFromKey(day)
  const full = i18n.date(date, FULL)
  const many = t`${plural(count, {one: '# booking', other: '# bookings'})}`
  const ink = isChosen ? {color: atoms.bg.backgroundColor} : atoms.text
  const faint = isChosen ? ink : atoms.text_contrast_medium
  return (
    <Pressable
      role="button"
      testID={`day-${day}`}
      accessibilityLabel={count > 0 ? listed([full, many]) : full}
      aria-selected={isChosen}
      aria-pressed={isChosen}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.rounded_md,
        a.border,
        a.border_transparent,
        a.py_xs,
        {width},
        pressed && atoms.bg_contrast_50,
        isChosen && {backgroundColor: atoms.text.color, borderColor: atoms.text.color},
      ]}
    >
      <Text
        numberOfLines={1}
        maxFontSizeMultiplier={1.3}
        style={[
          a.text_xs,
          a.font_medium,
          faint,
          isToday && !isChosen && [a.font_bold, {color: statusColors(theme).purple}],
        ]}
      >
        {i18n.date(date, {weekday: 'short'}).toLocaleUpperCase(i18n.locale)}
      </Text>
      <Text style={[a.text_lg, a.font_semi_bold, a.tabular, ink]}>
        {i18n.number(date.getDate())}
      </Text>
      <Text style={[a.text_xs, a.font_medium, a.tabular, faint]}>
        {count > 0 ? i18n.number(count) : ' '}
      </Text>
    </Pressable>
  )
}
