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

/** The job whose cash waits for the owner's word. Before it can count as delivered, an order has other steps to go. */
export function cashPendingJob(jobs: readonly Job[], order: CommerceOrder) {
  const next = nextStepOf(order)
  return next === 'delivered' || canHandOver(order, next)
    ? jobs.find(job => job.orderId === order.id && job.status === 'done' && bringsCash(job))
    : undefined
}
