import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'

/** Nobody counts how many there are. */
export const UNCOUNTED = -1

export const isCounted = (stock: number) => stock !== UNCOUNTED

/** "5 in stock", whatever the number. */
export function useStockCount(stock: number): string {
  const {t} = useLingui()
  return t`${plural(stock, {one: '# in stock', other: '# in stock'})}`
}
