import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {QueryClient} from '@tanstack/react-query'
import {getBooking} from '@/lib/bookings/api/bookings'
import {getOrder} from '@/lib/orders/api/orders'
import {serverMoves} from '@/lib/orders/moves'
import {saleFromBooking, saleFromOrder} from '@/lib/orders/sale'
import {settleWithin} from '@/platform/settle'
import type {ConfirmJob} from '@/state/orders/kept-confirm'
import {show} from '@/state/shell/toasts'
import {refresh} from '@/state/trade/queries/hooks'
import {runSaleAction, saleQueryKeys} from './actions'

const SHOWS_WITHIN_MS = 4000

/** Much can happen to a sale in a tunnel: it is confirmed only where it still waits for that. */
export async function confirmLate(queryClient: QueryClient, {sale: kind, saleId}: ConfirmJob) {
  const sale =
    kind === 'order'
      ? saleFromOrder(await getOrder(saleId))
      : saleFromBooking(await getBooking(saleId))
  const canConfirm = serverMoves(sale, new Date()).includes('confirm')
  if (canConfirm) await runSaleAction(sale, 'confirm')
  else if (sale.state !== 'open') {
    show(i18n._(msg`This has changed in the meantime. Here is how things are now.`))
  }
  // Until it shows, the button would offer what is done already.
  await settleWithin(SHOWS_WITHIN_MS, refresh(queryClient, saleQueryKeys(sale)), undefined)
}
