import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useKitRTL} from '@/components/kit/direction'
import {Loader} from '@/components/Loader/Loader'
import {atoms as a} from '@/components/theme'
import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import {rangesByDay, type Times, USUAL_TIMES, WEEK} from '@/lib/bookings/hours'
import {useHaptics} from '@/state/preferences/useHaptics'
import {DayRow} from './DayRow'
import {HoursFailed} from './HoursFailed'
import {useReadOnly} from './read-only'
import {useDayNames, useShortDays} from './words'

interface Props {
  closedText?: string
  rules: AvailabilityRule[] | undefined
  isLoading: boolean
  isError: boolean
  onRetry: () => void
  onAdd: (weekday: number, startTime: string, endTime: string) => void
  onDelete: (ruleId: string) => void
  onEdit: (rule: AvailabilityRule, next: Times) => void
}

/** The hours of a week, Monday first. */
export function HoursGrid(props: Props) {
  const {rules, isLoading, isError, onRetry, onAdd, onDelete, onEdit} = props
  const {t} = useLingui()
  const isRTL = useKitRTL()
  const playHaptic = useHaptics()
  const disabled = useReadOnly()
  const names = useDayNames()
  const shortOf = useShortDays()
  if (isLoading) {
    return (
      <View style={[a.align_center, a.justify_center, {height: 320}]}>
        <Loader size="xl" />
      </View>
    )
  }
  if (isError) return <HoursFailed title={t`The hours could not be loaded`} onRetry={onRetry} />
  const days = rangesByDay(rules)
  return (
    <View style={a.gap_2xs}>
      {WEEK.map(day => {
        const {weekday} = day
        const ranges = days.get(weekday) ?? []
        const isOpen = ranges.length > 0
        const add = () => onAdd(weekday, USUAL_TIMES.startTime, USUAL_TIMES.endTime)
        return (
          <DayRow
            key={weekday}
            label={shortOf(day)}
            name={names[weekday]}
            ranges={ranges}
            isOpen={isOpen}
            closedText={props.closedText ?? t`Closed`}
            isRTL={isRTL}
            disabled={disabled}
            onToggle={() => {
              playHaptic('Light')
              if (!isOpen) add()
              for (const {id} of ranges) onDelete(id)
            }}
            onAddRange={add}
            onEditRange={onEdit}
            onDeleteRange={({id}) => onDelete(id)}
          />
        )
      })}
    </View>
  )
}
