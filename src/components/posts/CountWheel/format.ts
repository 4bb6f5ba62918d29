import {useLingui} from '@lingui/react'

/** As much of a count as its short form shows: not every phone's engine can cut by itself. */
function cut(count: number) {
  const unit = [1e9, 1e6, 1e3].find(least => count >= least) ?? 1
  const shown = count >= 1e3 && count < 1e4 ? unit / 10 : unit
  return Math.floor(count / shown) * shown
}

/** Gives `format(count)`: the short form of a count, cut and never rounded up. */
export function useFormatPostStatCount(): (count: number) => string {
  const {i18n} = useLingui()
  return count =>
    i18n.number(cut(count), {
      notation: 'compact',
      maximumFractionDigits: count < 10_000 ? 1 : 0,
    })
}
