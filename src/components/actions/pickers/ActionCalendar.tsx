import {useState} from 'react'
import {View} from 'react-native'
import {MonthGrid} from '@/components/bookings/pick-time/MonthGrid'
import {MonthHead} from '@/components/bookings/pick-time/MonthHead'
import {lastDayAhead} from '@/lib/bookings/limits'
import {monthOf, pickDay, type Span} from '@/lib/bookings/month'
import {useCurrentDay} from '@/state/device/tick'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props extends Span {
  /** Days rather than nights: a single one will do. */
  wholeDays?: boolean
  /** Without `to` as long as only the first day is chosen. */
  onPick: (from: string, to?: string) => void
}

const FADED = 0.25

/** A month of a year from now on, in which nights or days are chosen. */
export function ActionCalendar({from, to, wholeDays = false, onPick}: Props) {
  const playHaptic = useHaptics()
  const today = useCurrentDay()
  const [month, setMonth] = useState(() => monthOf(from && from > today ? from : today))
  const pick = (day: string) => {
    playHaptic('Light')
    const span = pickDay({from, to}, day, {unit: wholeDays ? 'day' : 'night'})
    onPick(span.from ?? day, span.to)
  }
  return (
    <View>
      <MonthHead
        month={month}
        first={today}
        last={lastDayAhead(today)}
        faded={FADED}
        onChange={setMonth}
      />
      <MonthGrid month={month} from={from} to={to} isClosed={day => day < today} onPick={pick} />
    </View>
  )
}
