import {useLingui} from '@lingui/react'

/** Large counts in short: 15,300 as "15.3K". Figures beside each other must stay short. */
export function fmtNum(n: number): string {
  if (n >= 1_000_000) return `${(n / 1_000_000).toFixed(1)}M`
  if (n >= 1000) return `${(n / 1000).toFixed(1)}K`
  return String(n)
}

/** "K" and "M" are English: other languages have a short form of their own, with as many decimals. */
export function useShortCount(inEnglish = fmtNum) {
  const {i18n} = useLingui()
  return (n: number): string => {
    const short = inEnglish(n)
    if (n < 1000 || i18n.locale === 'en') return short
    const maximumFractionDigits = short.includes('.') ? 1 : 0
    return i18n.number(n, {notation: 'compact', maximumFractionDigits})
  }
}
