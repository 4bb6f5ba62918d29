import {foodOrderExtras} from '@/lib/food/order'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {isForLater} from './status'

/** What the kitchen's list can be narrowed to. */
export const STAGES = ['all', 'new', 'cooking', 'out', 'served'] as const
export type Stage = (typeof STAGES)[number]

const STAGE_OF: {[status: string]: Stage | undefined} = {
  preparing: 'cooking',
  ready: 'out',
  out_for_delivery: 'out',
  picked_up: 'served',
  delivered: 'served',
}

export const stageOf = ({status}: CommerceOrder): Stage => STAGE_OF[status] ?? 'new'

export type Line =
  {kind: 'order'; order: CommerceOrder} | {kind: 'time'; at: string} | {kind: 'served'}

const inOrder = (orders: CommerceOrder[], timeOf: (order: CommerceOrder) => string) =>
  orders.toSorted((a, b) => Date.parse(timeOf(a)) - Date.parse(timeOf(b)))

const NONE: ReadonlySet<string> = new Set()

/**
 * What is to be cooked and given out now, the oldest first, also what was `promised` anew; then what is ordered
 * ahead, under its time; then what people have already, and only has to be closed.
 */
export function linesOf(orders: readonly CommerceOrder[], now: number, promised = NONE): Line[] {
  const timeOf = (order: CommerceOrder) => foodOrderExtras(order).scheduledFor ?? ''
  const isLater = (order: CommerceOrder) =>
    (stageOf(order) === 'new' && Date.parse(timeOf(order)) > now) ||
    isForLater(order.status, timeOf(order), now)
  const isServed = (order: CommerceOrder) => stageOf(order) === 'served' && !promised.has(order.id)
  const line = (order: CommerceOrder): Line => ({kind: 'order', order})

  const ofNow = orders.filter(order => !isLater(order) && !isServed(order))
  const later = inOrder(orders.filter(isLater), timeOf)
  const served = orders.filter(isServed)
  return [
    ...inOrder(ofNow, ({createdAt}) => createdAt).map(line),
    ...later.flatMap((order, at): Line[] => {
      const isSame = at > 0 && timeOf(later[at - 1]!) === timeOf(order)
      return [...(isSame ? [] : [{kind: 'time', at: timeOf(order)} as const]), line(order)]
    }),
    ...(served.length ? [{kind: 'served'} as const] : []),
    ...inOrder(served, ({createdAt}) => createdAt).map(line),
  ]
}
