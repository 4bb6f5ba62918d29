import {useLingui} from '@lingui/react'
import {moneyText} from '@/components/studio-kit/Money'
import {isolated} from '@/lib/strings/text'

const SHORT = {notation: 'compact', maximumFractionDigits: 2} as const

/** Writes a chart's values: counts, or money. */
export function useNumbers(currency?: string) {
  const {i18n} = useLingui()
  const write = (value: number) =>
    currency ? moneyText(value, currency, i18n.locale).shown : i18n.number(value)
  return {
    write,
    /** "+30", "−12", "0" */
    writeChange(change: number) {
      const sign = change > 0 ? '+' : change < 0 ? '−' : ''
      return isolated(sign + write(Math.abs(change)))
    },
    /** Beside an axis, money needs no currency, and thousands are short where that leaves them apart. */
    writeTicks(ticks: readonly number[]) {
      const write = (options?: Intl.NumberFormatOptions) =>
        ticks.map(tick => i18n.number(tick, options))
      const isLarge = ticks.some(tick => Math.abs(tick) >= 10_000)
      const short = isLarge ? write(SHORT) : []
      return new Set(short).size === ticks.length ? short : write()
    },
  }
}
