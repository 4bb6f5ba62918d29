import {formatterOf} from '@/lib/currency/currency'
import {roundTo} from '@/lib/numbers/write'
import {getLocales} from '@/locale/device'

const MILLION = 1_000_000
const LONG = 10_000

const oneDecimal = (value: number) => roundTo(value, 1).toFixed(1)

/** The value itself decides whether it is written short, not the text that it would round to. */
function numberText(value: number, decimals: number) {
  if (value >= MILLION) return `${oneDecimal(value / MILLION)}M`
  if (value >= LONG) return `${oneDecimal(value / 1000)}K`
  const locale = getLocales()[0]?.languageTag || 'en-US'
  return formatterOf(locale, {maximumFractionDigits: decimals}).format(value)
}

/** A figure of a card: a change in percent, an amount of money, or a plain count. */
export function formatMetric(value: number, format?: string, currencyCode = 'USD'): string {
  if (format === 'percent') return `${value >= 0 ? '+' : ''}${oneDecimal(value)}%`
  return format === 'currency' ? `${numberText(value, 2)} ${currencyCode}` : numberText(value, 0)
}
