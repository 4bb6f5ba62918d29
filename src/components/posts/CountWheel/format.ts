import {useLingui} from '@lingui/react'

/** Gives `format(count)`: the short form of a count, cut and never rounded up. */
export function useFormatPostStatCount(): (count: number) => string {
  const {i18n} = useLingui()
  return count =>
    i18n.number(count, {
      notation: 'compact',
      maximumFractionDigits: count < 10_000 ? 1 : 0,
      roundingMode: 'trunc',
    })
}
