import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {HoursClocks} from '@/components/bookings/hours/HoursClocks'
import {HoursFailed} from '@/components/bookings/hours/HoursFailed'
import {spanText, useDayNames} from '@/components/bookings/hours/words'
import {ChevronRight_Stroke2_Corner0_Rounded as Chevron} from '@/components/icons/ChevronRight'
import {useReading} from '@/components/kit/reading'
import {MIN_TAP, SPINE_PRIMARY} from '@/components/kit/tokens'
import {Loading} from '@/components/studio-kit/Loading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import {rangesByDay, WEEK} from '@/lib/bookings/hours'
import {dateFromKey} from '@/lib/days'
import {useStoreHours} from '@/state/bookings/hours/store-hours'
import {useHoursChanges} from '@/state/bookings/hours/useHoursChanges'
import {useCurrentDay} from '@/state/device/tick'
import {useHaptics} from '@/state/preferences/useHaptics'
import {DayTimes} from './DayTimes'

/** The seven days of a store. One at a time can be changed. */
export function Week({storeDid, canEdit}: {storeDid: string; canEdit: boolean}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const playHaptic = useHaptics()
  const {keeper, query} = useStoreHours(storeDid)
  const {rules, ...hours} = useHoursChanges(keeper)
  const [selection, setSelection] = useState<{kind: 'day'; weekday: number} | null>(null)
  if (!rules) {
    return query.isError && !query.isFetching ? (
      <HoursFailed title={t`The hours could not be loaded`} onRetry={() => void query.refetch()} />
    ) : (
      <Loading rows={7} />
    )
  }
  const days = rangesByDay(rules)
  const select = (weekday: number) => {
    playHaptic('Light')
    setSelection(selection?.weekday === weekday ? null : {kind: 'day', weekday})
  }
  return (
    <View>
      <HoursClocks sellerDid={storeDid} />
      {WEEK.map(({weekday}, index) => {
        const ranges = days.get(weekday) ?? []
        const isOn = canEdit && selection?.weekday === weekday
        return (
          <View
            key={weekday}
            style={
              index > 0 && [{borderTopWidth: StyleSheet.hairlineWidth}, atoms.border_contrast_low]
            }
          >
            <DayLine
              weekday={weekday}
              ranges={ranges}
              isOn={isOn}
              canEdit={canEdit}
              onPress={() => select(weekday)}
            />
            {isOn && <DayTimes weekday={weekday} ranges={ranges} hours={hours} />}
          </View>
        )
      })}
    </View>
  )
}

interface LineProps {
  weekday: number
  ranges: readonly AvailabilityRule[]
  isOn: boolean
  canEdit: boolean
  onPress: () => void
}

function DayLine({weekday, ranges, isOn, canEdit, onPress}: LineProps) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {listed, row, mirror, textEnd, typed} = useReading()
  const name = useDayNames()[weekday]
  const spans = ranges.map(spanText).join(t`, `) || t`Closed`
  const isToday = dateFromKey(useCurrentDay()).getDay() === weekday
  const quiet = atoms.text_contrast_medium
  return (
    <Pressable
      role="button"
      accessibilityLabel={listed([name, spans])}
      accessibilityHint={
        canEdit ? t`Changes the hours of this day` : t`Only the owner can change it`
      }
      aria-expanded={isOn}
      disabled={!canEdit}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        {minHeight: MIN_TAP + 6},
        pressed && {opacity: 0.6},
      ]}
    >
      <Text
        style={[
          a.text_md,
          isToday ? a.font_bold : a.font_medium,
          isOn ? {color: SPINE_PRIMARY} : atoms.text,
        ]}
      >
        {name}
      </Text>
      <Text
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.75}
        style={[
          a.flex_1,
          a.text_sm,
          a.tabular,
          typed,
          textEnd,
          ranges.length > 0 ? atoms.text : quiet,
        ]}
      >
        {spans}
      </Text>
      {canEdit && (
        <View style={mirror}>
          <Chevron width={18} fill={quiet.color} />
        </View>
      )}
    </Pressable>
  )
}
