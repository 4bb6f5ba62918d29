import type {PaymentNews} from '@/state/money/cards/news'

/**
 * How far an order by card is. "begun": nothing was taken for it. "unsure": its card sheet was open, and the backend has
 * not told yet what became of it. "thanked": the sheet took the money, and only the backend has not heard of it.
 */
type Stage = 'begun' | 'unsure' | 'thanked'

export interface OpenOrder<Purchase> {
  did: string
  contents: string
  purchase: Purchase
  /** The order's key was used before: the order of that key may exist no more. */
  isAgain?: boolean
  stage: Stage
}

/** The one order of a form that is open, and who is at it: its card sheet, or a press that waits for its end. */
export interface CardState<Purchase> {
  order?: OpenOrder<Purchase>
  busy?: 'sheet' | 'press'
}

export type CardEvent<Purchase> =
  /** An order takes the place of the one before. */
  | {is: 'begins'; order: OpenOrder<Purchase>}
  | {is: 'sheet opens' | 'buyer is thanked' | 'ends'; key: string}
  /** News of the order from the backend. */
  | {is: 'news'; key: string; news: PaymentNews<unknown>['is']}
  | {is: 'busy'; by: 'sheet' | 'press'}
  | {is: 'rests'; from: 'sheet' | 'press'}
  | {is: 'account changes'}

export const keyOf = <Purchase extends {requestKey?: string}>({purchase}: OpenOrder<Purchase>) =>
  purchase.requestKey ?? ''

/** Nobody knows yet whether it is paid, or only its buyer does. */
export const isInDoubt = (order: OpenOrder<unknown> | undefined) =>
  !!order && order.stage !== 'begun'

/** Money that the sheet took, and that the backend knows nothing of, makes no order any more. */
export const isOver = (news: PaymentNews<unknown>['is'], isTaken: boolean) =>
  news === 'heard' || (isTaken && (news === 'unpaid' || news === 'gone'))

/** News of an order that another one has replaced change nothing. */
export function next<Purchase extends {requestKey?: string}>(
  state: CardState<Purchase>,
  event: CardEvent<Purchase>,
): CardState<Purchase> {
  const {order, busy} = state
  switch (event.is) {
    case 'begins':
      return {busy, order: event.order}
    case 'account changes':
      return {busy}
    case 'busy':
      return {order, busy: event.by}
    case 'rests':
      return busy === event.from ? {order} : state
  }
  if (!order || keyOf(order) !== event.key) return state
  const at = (stage: Stage) => ({busy, order: {...order, stage}})
  switch (event.is) {
    case 'sheet opens':
      return at('unsure')
    case 'buyer is thanked':
      return isInDoubt(order) ? at('thanked') : state
    case 'news':
      return event.news === 'unpaid' || event.news === 'gone' ? at('begun') : state
    case 'ends':
      return {busy}
  }
}
