import {i18n} from '@lingui/core'

const SHORT = {notation: 'compact', maximumFractionDigits: 1} as const

/** A large count as other languages than English shorten it; nothing for a small one, and in English. */
export const shortElsewhere = (n: number) =>
  n >= 1000 && i18n.locale && i18n.locale !== 'en' ? i18n.number(n, SHORT) : undefined

/** Large counts in short: 15,300 as "15.3K". Figures beside each other must stay short. */
export function fmtNum(n: number): string {
  const elsewhere = shortElsewhere(n)
  if (elsewhere) return elsewhere
  if (n >= 1_000_000) return `${(n / 1_000_000).toFixed(1)}M`
  if (n >= 1000) return `${(n / 1000).toFixed(1)}K`
  return String(n)
}
