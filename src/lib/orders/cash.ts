import type {Job} from '@/lib/team/api/jobs'
import type {Duty} from '@/lib/team/duty'
import type {CommerceOrder, OrderStatus} from '@/lib/trade/api/types'
import {nextStepOf} from './next-step'
import {canHandOver} from './rights'

/** With this step cash changes hands: the seller says first that it is there. */
export const isCashHandOver = ({paymentMethod}: CommerceOrder, next?: OrderStatus) =>
  paymentMethod === 'cod' && (next === 'delivered' || next === 'picked_up')

const BRINGS_CASH: (Duty | undefined)[] = ['delivery', 'cash_collection']

/** Whoever does it comes back with the money. */
export const bringsCash = ({isCod, duty}: Job) => isCod && BRINGS_CASH.includes(duty)

/** What is left until an order counts as delivered. Nobody need have said that a meal went out: it has arrived. */
export function stepsToDelivered(order: CommerceOrder): OrderStatus[] {
  const next = nextStepOf(order)
  if (next === 'out_for_delivery') return [next, 'delivered']
  return next === 'delivered' || canHandOver(order, next) ? ['delivered'] : []
}

/** The job whose cash waits for the owner's word. Before it can count as delivered, an order can have other steps to go. */
export function cashPendingJob(jobs: readonly Job[], order: CommerceOrder) {
  return stepsToDelivered(order).length
    ? jobs.find(job => job.orderId === order.id && job.status === 'done' && bringsCash(job))
    : undefined
}
