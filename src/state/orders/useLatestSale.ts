import {useLingui} from '@lingui/react/macro'
import type {Sale} from '@/lib/orders/sale'
import * as Toast from '@/state/shell/toasts'
import {readSale, saleRefusal, useRefusalWords} from './queries/sales/actions'

/**
 * Reads a sale anew before a question about what can't be taken back: a colleague may have moved it on. Gives it
 * as it stands and what the question says of the change, or nothing when it can't be done any more. `statusOf` words how
 * it stands.
 */
export function useLatestSale(statusOf: (sale: Sale) => {label: string}) {
  const {t} = useLingui()
  const words = useRefusalWords()
  return async (seen: Sale, isOpen: (sale: Sale) => boolean) => {
    try {
      const sale = await readSale(seen)
      if (!isOpen(sale)) {
        Toast.show(words.moved, {type: 'warning'})
        return undefined
      }
      const {label} = statusOf(sale)
      const isSame = sale.status === seen.status && sale.state === seen.state
      return {sale, change: isSame ? '' : t`This has changed in the meantime: ${label}.`}
    } catch (error) {
      Toast.show(words[saleRefusal(error)], {type: 'error'})
      return undefined
    }
  }
}
