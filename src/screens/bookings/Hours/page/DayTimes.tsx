import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useActionCard} from '@/components/actions/pickers/card'
import {HalfHours} from '@/components/bookings/pick-time/HalfHours'
import {TimeChip} from '@/components/bookings/pick-time/TimeChip'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import type {AvailabilityRule} from '@/lib/bookings/api/resources/hours'
import {halfHours} from '@/lib/bookings/half-hours'
import {type Times, toHHMM, USUAL_TIMES} from '@/lib/bookings/hours'
import type {useHoursChanges} from '@/state/bookings/hours/useHoursChanges'

interface Props {
  weekday: number
  ranges: readonly AvailabilityRule[]
  hours: Omit<ReturnType<typeof useHoursChanges>, 'rules'>
}

/** What can be changed on the day that is chosen. */
export function DayTimes({weekday, ranges, hours}: Props) {
  const {t} = useLingui()
  const row = useRow()
  const {quiet} = useActionCard()
  const [picking, setPicking] = useState<{id: string; end: keyof Times}>()
  const at = ranges.findIndex(({id}) => id === picking?.id)
  const chip = (range: AvailabilityRule, end: keyof Times) => {
    const on = picking?.id === range.id && picking.end === end
    return (
      <TimeChip
        label={toHHMM(range[end])}
        on={on}
        hint={end === 'startTime' ? t`Changes when you open` : t`Changes when you close`}
        onPress={() => setPicking(on ? undefined : {id: range.id, end})}
      />
    )
  }
  const isClosed = !ranges.length
  return (
    <View style={[a.gap_md, a.pb_lg]}>
      <View style={[row, a.flex_wrap, a.align_center, a.gap_md]}>
        {ranges.map(range => (
          <View key={range.id} style={[row, a.align_center, a.gap_xs]}>
            {chip(range, 'startTime')}
            <Text style={{color: quiet}}>–</Text>
            {chip(range, 'endTime')}
          </View>
        ))}
        {isClosed && (
          <TimeChip
            label={t({message: 'Open', context: 'A day on which a store is open'})}
            on={false}
            hint={t`Opens the shop on this day`}
            onPress={() => hours.onAdd(weekday, USUAL_TIMES.startTime, USUAL_TIMES.endTime)}
          />
        )}
        <TimeChip
          label={t`Closed`}
          on={isClosed}
          hint={t`Closes the shop on this day`}
          onPress={() => {
            setPicking(undefined)
            for (const {id} of ranges) hours.onDelete(id)
          }}
        />
      </View>
      {picking && at >= 0 && (
        <HalfHours
          key={`${picking.id} ${picking.end}`}
          times={halfHours(ranges, at, picking.end)}
          chosen={ranges[at][picking.end]}
          onPick={time => {
            setPicking(undefined)
            const {startTime, endTime} = ranges[at]
            if (time === ranges[at][picking.end]) return
            hours.onEdit(ranges[at], {startTime, endTime, [picking.end]: time})
          }}
        />
      )}
    </View>
  )
}
