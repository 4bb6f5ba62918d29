/*
 * Sets the opening hours of each day as typed ranges. A day's switch has no flag behind it: a day
 * with ranges is open, and one with an empty list is closed. An edit rises as a new list for its
 * day, is put into a copy of the days and goes to the caller, who holds the state. Times stay text
 * as typed and are read here only for the summary under the day's name.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {PlainInput} from '@/components/bookings/hours/PlainInput'
import {useDayNames} from '@/components/bookings/hours/words'
import {PlusLarge_Stroke2_Corner0_Rounded as Plus} from '@/components/icons/PlusLarge'
import {TimesLarge_Stroke2_Corner0_Rounded as Cross} from '@/components/icons/TimesLarge'
import type {IconComponent} from '@/components/icons/template'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP} from '@/components/kit/tokens'
import {Surface} from '@/components/studio-kit/Surface'
import {SwitchRow} from '@/components/studio-kit/SwitchRow'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {MOST_RANGES} from '@/lib/food/limits'
import {
  clockTime,
  DAYS,
  FIRST_RANGE,
  type HoursState,
  isOvernight,
  NEXT_RANGE,
  type TypedRange,
} from '@/lib/food/opening-hours'
import {isolated, upperFirst} from '@/lib/strings/text'

interface Props {
  hours: HoursState
  onChange: (hours: HoursState) => void
}

/** When a kitchen is open, day by day. */
export function HoursEditor({hours, onChange}: Props) {
  const {t, i18n} = useLingui()
  const names = useDayNames()
  const textOf = useRangeText()
  // Copies the days with one of them replaced. with throws a RangeError for an index beyond the
  // end, so hours.days must already have a place for each day that is drawn.
  const set = (day: number, ranges: TypedRange[]) =>
    onChange({...hours, days: hours.days.with(day, ranges)})
  return (
    <Surface>
      {DAYS.map(day => {
        // An empty list is the only sign of a closed day. Turning the switch off therefore drops
        // the typed hours, and turning it on begins with a copy of FIRST_RANGE, so that the shared
        // constant itself does not end up in the state.
        const ranges = hours.days[day] ?? []
        const name = upperFirst(names[day] ?? '', i18n.locale)
        return (
          <View key={day}>
            <SwitchRow
              name={`food-hours-${day}`}
              label={name}
              description={
                ranges.length
                  ? ranges.map(textOf).join(t({message: ', ', context: 'Between hours of a day'}))
                  : t({message: 'Closed', context: 'On this day'})
              }
              value={ranges.length > 0}
              onChange={isOpen => set(day, isOpen ? [{...FIRST_RANGE}] : [])}
            />
            {ranges.length > 0 && (
              <Ranges day={day} name={name} ranges={ranges} onChange={next => set(day, next)} />
            )}
          </View>
        )
      })}
    </Surface>
  )
}

/**
 * Gives back a function, so one call of the hook serves the ranges of all days; a hook must not be
 * called inside the loop over them.
 */
function useRangeText() {
  const {t} = useLingui()
  return (range: TypedRange) => {
    const from = clockTime(range.open)
    const to = clockTime(range.close, true)
    // A time that can't be read yet is shown as an ellipsis, so a range with only its opening
    // typed still has a summary.
    const open = isolated(from ?? '…')
    const close = isolated(to ?? '…')
    // Both times must be readable before isOvernight is asked, so "the next day" does not flicker
    // in over half a time.
    return from && to && isOvernight({open: from, close: to})
      ? t`${open} to ${close} the next day`
      : t`${open} to ${close}`
  }
}

interface RangesProps {
  day: number
  name: string
  /**
   * Holds at least one range, as a closed day does not draw this part. The remove button comes
   * with the second range, so a day is closed by its switch and not by taking away its last hours.
   */
  ranges: TypedRange[]
  onChange: (ranges: TypedRange[]) => void
}

function Ranges({day, name, ranges, onChange}: RangesProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const field = (at: number, key: keyof TypedRange) => ({
    testID: `foodHours-${day}-${at}-${key}`,
    value: ranges[at]?.[key],
    maxLength: 8,
    // Replaces one end of one range and keeps the other. The ! rests on at coming from the loop
    // over these same ranges.
    onChangeText: (typed: string) => onChange(ranges.with(at, {...ranges[at]!, [key]: typed})),
    style: [a.text_md, a.text_center, {width: 72, height: MIN_TAP}],
  })
  // The button for more hours stands on the last row alone, and goes once there are MOST_RANGES.
  const isLast = (at: number) => at === ranges.length - 1
  // Ranges have no id, so the key joins their number and the position. Removing the first of two
  // turns the keys 2-0 and 2-1 into 1-0, and the remaining row is mounted afresh instead of taking
  // over the input of the removed one. Typing does not change the number, so the focus stays.
  return (
    <View style={[a.px_md, a.pb_md, a.gap_sm]}>
      {ranges.map((_, at) => (
        <View key={`${ranges.length}-${at}`} style={[row, a.align_center, a.gap_sm]}>
          <PlainInput
            {...field(at, 'open')}
            placeholder={FIRST_RANGE.open}
            accessibilityLabel={t`${name}: opens at`}
          />
          <Text style={atoms.text_contrast_medium}>–</Text>
          <PlainInput
            {...field(at, 'close')}
            placeholder={FIRST_RANGE.close}
            accessibilityLabel={t`${name}: closes at`}
          />
          {ranges.length > 1 && (
            <Round
              testID={`foodHoursRemove-${day}-${at}`}
              icon={Cross}
              label={t`Remove these hours`}
              onPress={() => onChange(ranges.toSpliced(at, 1))}
            />
          )}
          {isLast(at) && ranges.length < MOST_RANGES && (
            <Round
              testID={`foodHoursAdd-${day}`}
              icon={Plus}
              label={t`Add hours on ${name}`}
              hint={t`For a kitchen that closes in between`}
              onPress={() => onChange([...ranges, {...NEXT_RANGE}])}
            />
          )}
        </View>
      ))}
    </View>
  )
}

interface RoundProps {
  testID: string
  icon: IconComponent
  label: string
  hint?: string
  onPress: () => void
}

/**
 * The icon is renamed with a capital because JSX takes a lower-case tag for a built-in element.
 * Without a hint, as on the remove button, an empty one is passed.
 */
function Round({testID, icon: Icon, label, hint = '', onPress}: RoundProps) {
  const {atoms} = useTheme()
  return (
    <Pressable
      testID={testID}
      role="button"
      accessibilityLabel={label}
      accessibilityHint={hint}
      onPress={onPress}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        a.rounded_full,
        {width: MIN_TAP, height: MIN_TAP},
        pressed && {opacity: 0.5},
      ]}
    >
      <Icon size="sm" fill={atoms.text_contrast_medium.color} />
    </Pressable>
  )
}
