import {twoDigits} from '@/lib/strings/clock'
import {useClockWords} from '../useClockWords'
import {Chips} from './Chips'

const hours = (first: number, last: number) =>
  Array.from({length: last - first + 1}, (_, at) => `${twoDigits(first + at)}:00`)

export const CHECK_IN = hours(12, 18)
export const CHECK_OUT = hours(9, 13)

interface Props {
  label: string
  /** Each as "15:00". */
  options: readonly string[]
  value: string
  onPick: (time: string) => void
}

/** A choice among times of the day. Another one that holds already stands among them. */
export function TimeChips({options, value, ...rest}: Props) {
  const clock = useClockWords()
  const all = value ? [...new Set([...options, value])].sort() : options
  return <Chips {...rest} options={all} wordOf={clock} value={value} />
}
