import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useMutation, useQueryClient} from '@tanstack/react-query'
import {
  cancelBooking,
  completeBooking,
  confirmBooking,
  getBooking,
  markNoShow,
} from '@/lib/bookings/api/bookings'
import {moveFoodOrder} from '@/lib/food/api/requests'
import {getOrder, updateOrderStatus} from '@/lib/orders/api/orders'
import type {SaleAction} from '@/lib/orders/moves'
import {REFUSED_REASON} from '@/lib/orders/refused'
import {type Sale, type SaleState, saleFromBooking, saleFromOrder} from '@/lib/orders/sale'
import {keysOfOrder} from '@/state/orders/queries/orders'
import * as Toast from '@/state/shell/toasts'
import {giveToCook} from '@/state/team/cook'
import {refresh} from '@/state/trade/queries/hooks'

function answerOrder({id, food}: Sale, action: SaleAction): Promise<unknown> {
  switch (action) {
    case 'confirm':
      // No step of the kitchen leads on from "confirmed".
      return food
        ? moveFoodOrder({orderId: id, status: 'preparing'})
        : updateOrderStatus(id, {status: 'confirmed'})
    case 'paid':
      return food
        ? moveFoodOrder({orderId: id, status: 'delivered'})
        : updateOrderStatus(id, {status: 'delivered'})
    case 'refused':
      return updateOrderStatus(id, {status: 'cancelled', sellerNotes: REFUSED_REASON})
    case 'no_show':
      throw new Error('An order has no no-show: mark it refused')
  }
}

/** The seller was told that the buyer's card is charged: a bank can refuse it. */
async function endUnattended(id: string) {
  const {chargeError} = await markNoShow(id)
  if (chargeError) {
    Toast.show(i18n._(msg`The buyer’s card could not be charged.`), {type: 'warning'})
  }
}

function answerBooking(id: string, action: SaleAction): Promise<unknown> {
  switch (action) {
    case 'confirm':
      return confirmBooking(id)
    case 'paid':
      return completeBooking(id)
    case 'refused':
      return cancelBooking(id, REFUSED_REASON)
    case 'no_show':
      return endUnattended(id)
  }
}

/** What a seller answers to a sale. */
export async function runSaleAction(sale: Sale, action: SaleAction): Promise<void> {
  await (sale.kind === 'order' ? answerOrder(sale, action) : answerBooking(sale.id, action))
}

const OUTCOMES: Record<SaleAction, SaleState> = {
  confirm: 'open',
  paid: 'paid',
  refused: 'refused',
  no_show: 'no_show',
}

/** The sale as it stands now. */
export const readSale = async ({kind, id}: Pick<Sale, 'kind' | 'id'>): Promise<Sale> =>
  kind === 'order' ? saleFromOrder(await getOrder(id)) : saleFromBooking(await getBooking(id))

/** For an answer that got lost: whether the sale stands where the move was to bring it. */
export const isSaleMoved = async (sale: Sale, action: SaleAction): Promise<boolean> =>
  (await readSale(sale)).state === OUTCOMES[action]

/** Wherever the sale shows. */
export const saleQueryKeys = ({kind, id, orderId}: Sale) => [
  'bookings',
  ...keysOfOrder({orderId: kind === 'order' ? id : (orderId ?? '')}),
]

/** A refusal can mean that the sale has moved on, so it is asked for again after that, too. */
export function useSaleActionMutation() {
  const queryClient = useQueryClient()
  return useMutation({
    mutationFn: ({sale, action}: {sale: Sale; action: SaleAction}) => runSaleAction(sale, action),
    onSuccess: (_data, {sale: {id: orderId, food}, action}) => {
      if (food && action === 'confirm') void giveToCook(queryClient, {orderId})
    },
    onSettled: (_data, _error, {sale}) => void refresh(queryClient, saleQueryKeys(sale)),
  })
}

type RefusalWord = 'offline' | 'too_early' | 'moved' | 'gone' | 'not_allowed' | 'failed'

/** Why the backend did not take a move. */
export function saleRefusal(error: unknown): RefusalWord {
  const told = (error ?? {}) as {code?: unknown; status?: unknown; message?: unknown}
  const status = typeof told.status === 'number' ? told.status : undefined
  const message = typeof told.message === 'string' ? told.message : ''
  const isLost = status === undefined && /network request failed|failed to fetch/i.test(message)
  if (told.code === 'NETWORK_ERROR' || status === 0 || isLost) return 'offline'
  if (/no-show before/i.test(message)) return 'too_early'
  switch (status) {
    case 404:
      return 'gone'
    case 403:
      return 'not_allowed'
    case 400:
    case 409:
      return 'moved'
    case undefined:
      return /^cannot |modified concurrently/i.test(message) ? 'moved' : 'failed'
  }
  return 'failed'
}

export function useRefusalWords(): Record<RefusalWord, string> {
  const {t} = useLingui()
  return {
    offline: t`No connection. Please try again.`,
    too_early: t`The booking has not begun yet.`,
    moved: t`This has changed in the meantime. Here is how things are now.`,
    gone: t`This sale no longer exists.`,
    not_allowed: t`You aren’t allowed to do this for this shop.`,
    failed: t`That did not work. Please try again.`,
  }
}
