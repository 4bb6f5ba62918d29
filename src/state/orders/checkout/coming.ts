import {id, list, need, number, or, row, text} from '@/atproto/lexicon/read'
import {HOUR} from '@/base/time'
import type {CheckoutSession} from '@/lib/trade/api/types'
import {useSession} from '@/state/session'
import {GUEST} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

/** Orders that a card has paid before the shop heard of it. Their buyer looks for them. */
interface Coming {
  /** Of the payment. */
  key: string
  /** The orders that it makes, as far as the shop has told. */
  ids: string[]
  at: number
}

const readComing = list(row<Coming>({key: need(text), ids: or(list(id), []), at: need(number)}))
const NONE: Coming[] = []
/** News that take longer will not come by themselves. */
const COMES_WITHIN = HOUR

const pathOf = (did: string) => [did, 'comingOrders']
const isOpen = ({at}: Coming) => Date.now() - at < COMES_WITHIN

/** `next` makes what is noted of this payment from what was. */
function change(
  did: string,
  key: string,
  next: (before: Coming | undefined) => Coming | undefined,
) {
  const noted = account.get(pathOf(did), readComing) ?? NONE
  const mine = next(noted.find(one => one.key === key))
  const others = noted.filter(one => one.key !== key && isOpen(one))
  const kept = mine ? [...others, mine] : others
  account.set(pathOf(did), kept.length ? kept : undefined)
}

export const orderIdsOf = ({orderIds, orders, orderId, id}: CheckoutSession): string[] => {
  const several = orderIds ?? orders?.map(order => order.id) ?? []
  const one = orderId ?? id
  return several.length || !one ? several : [one]
}

export const noteComing = (did: string, key: string, session: CheckoutSession) =>
  change(did, key, before => ({key, ids: orderIdsOf(session), at: before?.at ?? Date.now()}))

/** Orders that the shop has heard of (`isHeard`) are waited for until they are seen, if anybody knows which they are. */
export const endComing = (did: string, key: string, isHeard: boolean) =>
  change(did, key, before => (isHeard && before?.ids.length ? before : undefined))

/** Whether orders are still to come beside the `known` ones, and whether a certain one is. */
export function useComing(known: readonly string[] = []) {
  const {currentAccount} = useSession()
  const [noted] = useStorage(account, pathOf(currentAccount?.did ?? GUEST), readComing)
  const open = (noted ?? NONE).filter(isOpen)
  return {
    isComing: open.some(({ids}) => !ids.length || !ids.every(id => known.includes(id))),
    isOneComing: (id: string) => open.some(({ids}) => ids.includes(id)),
  }
}
