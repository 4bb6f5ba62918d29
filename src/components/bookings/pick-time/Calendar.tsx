import {useState} from 'react'
import {View} from 'react-native'
import {monthOf, type Span, type Weekday} from '@/lib/bookings/month'
import {MonthGrid} from './MonthGrid'
import {MonthHead} from './MonthHead'

interface Props extends Span {
  /** The days between which there is something to pick. */
  first: string
  last: string
  isClosed?: (day: string) => boolean
  isFull?: (day: string) => boolean
  onPick: (day: string) => void
  weekBegins?: Weekday
}

/** A month of days to pick from, and the way to its neighbours. */
export function Calendar({first, last, isClosed, onPick, ...span}: Props) {
  const {from} = span
  const [{month, chosen}, show] = useState({month: monthOf(from ?? first), chosen: from})
  // A day that was chosen elsewhere is in sight.
  if (from !== chosen) show({month: from ? monthOf(from) : month, chosen: from})
  return (
    <View>
      <MonthHead
        month={month}
        first={first}
        last={last}
        onChange={next => show({month: next, chosen: from})}
      />
      <MonthGrid
        {...span}
        month={month}
        isClosed={day => day < first || day > last || !!isClosed?.(day)}
        onPick={onPick}
      />
    </View>
  )
}
