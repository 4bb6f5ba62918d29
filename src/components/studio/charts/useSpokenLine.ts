import {useLingui} from '@lingui/react/macro'
import {dayLabel} from './day-label'
import type {Day} from './line'
import {useNumbers} from './useNumbers'

/** A line in one sentence: from, to, and the difference. */
export function useSpokenLine(label: string, days: readonly Day[], currency?: string) {
  const {t, i18n} = useLingui()
  const {write, writeChange} = useNumbers(currency)
  const first = days[0]!
  const last = days.at(-1)!
  const [from = 0, to = 0] = [first.value, last.value]
  const [start, end] = [first, last].map(({date}) => dayLabel(date, i18n))
  const least = write(from)
  const most = write(to)
  if (first === last) return t`${label}: ${most} on ${end}`
  const change = writeChange(to - from)
  return t`${label}: from ${least} on ${start} to ${most} on ${end}, a change of ${change}`
}
