import {useState} from 'react'
import {View} from 'react-native'
import {MonthGrid} from './MonthGrid'
import {MonthHead} from './MonthHead'
import {monthOf, type Span} from './month'

interface Props extends Span {
  /** The days between which there is something to pick. */
  first: string
  last: string
  isClosed?: (day: string) => boolean
  isFull?: (day: string) => boolean
  onPick: (day: string) => void
}

/** A month of days to pick from, and the way to its neighbours. */
export function Calendar({first, last, isClosed, onPick, ...span}: Props) {
  const [month, setMonth] = useState(() => monthOf(span.from ?? first))
  return (
    <View>
      <MonthHead month={month} first={first} last={last} onChange={setMonth} />
      <MonthGrid
        {...span}
        month={month}
        isClosed={day => day < first || day > last || !!isClosed?.(day)}
        onPick={onPick}
      />
    </View>
  )
}
