import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {dateDiff} from '@/lib/strings/time-ago'

const HALF_A_MINUTE = 30_000

/** How far two moments lie apart, in words, to the nearest minute: a moment ago, a week was a week. */
export function useFormatDistance() {
  const {t} = useLingui()
  return (date: Date, base: Date): string => {
    const [earlier, later] = date < base ? [date, base] : [base, date]
    const {value, unit} = dateDiff(earlier, later.getTime() + HALF_A_MINUTE)
    switch (unit) {
      case 'now':
        return t`less than a minute`
      case 'minute':
        return t`${plural(value, {one: '# minute', other: '# minutes'})}`
      case 'hour':
        return t`${plural(value, {one: '# hour', other: '# hours'})}`
      case 'day':
        return t`${plural(value, {one: '# day', other: '# days'})}`
      case 'month':
        return t`${plural(value, {one: '# month', other: '# months'})}`
      case 'year':
        return t`${plural(value, {one: '# year', other: '# years'})}`
    }
  }
}
