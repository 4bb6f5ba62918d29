import {useLingui} from '@lingui/react'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {formatterOf, moneyInOrder} from '@/lib/currency/currency'

const COMPACT = {notation: 'compact', maximumFractionDigits: 1} as const
const WHOLE = {minimumFractionDigits: 0, maximumFractionDigits: 0} as const

/** An amount as the app's language writes it; whole ones without decimals, large ones short ("12.5K") where `isShort`. */
export function moneyText(amount: number, currency: string, locale: string, isShort = false) {
  const length = isShort ? COMPACT : Number.isInteger(amount) ? WHOLE : {}
  try {
    const format = formatterOf(locale, {...length, style: 'currency', currency})
    return {shown: moneyInOrder(format.format(amount), locale)}
  } catch {
    // A code that is none comes from outside.
    return {shown: `${currency} ${formatterOf(locale, length).format(amount)}`.trim()}
  }
}

/** Digits, blanks, and the marks that keep the order of lines. */
const ALL_BUT_SIGN = /[\p{Nd}\s\u200e\u200f\u2066-\u2069]/gu

/** What stands for a currency beside its amounts: "MAD", "€". */
export const currencySign = (currency: string, locale: string) =>
  moneyText(0, currency, locale).shown.replace(ALL_BUT_SIGN, '')

interface Props {
  amount: number
  /** An ISO code. */
  currency: string
  size?: 'sm' | 'md'
}

export function Money({amount, currency, size = 'md'}: Props) {
  const {i18n} = useLingui()
  return (
    <Text style={[size === 'sm' ? a.text_sm : a.text_md, a.font_semi_bold, a.tabular]}>
      {moneyText(amount, currency, i18n.locale).shown}
    </Text>
  )
}
