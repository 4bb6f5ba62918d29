import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'

/** "5 in stock", whatever the number. */
export function useStockCount(stock: number): string {
  const {t} = useLingui()
  return t`${plural(stock, {one: '# in stock', other: '# in stock'})}`
}
