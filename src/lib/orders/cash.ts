import type {Job} from '@/lib/team/api/jobs'
import type {Duty} from '@/lib/team/duty'
import type {AnyOrderStatus, CommerceOrder, OrderStatus} from '@/lib/trade/api/types'

/** With this step cash changes hands: the seller says first that it is there. */
export const isCashHandOver = ({paymentMethod}: CommerceOrder, next?: OrderStatus) =>
  paymentMethod === 'cod' && (next === 'delivered' || next === 'picked_up')

const BRINGS_CASH: (Duty | undefined)[] = ['delivery', 'cash_collection']
const IS_PAID: AnyOrderStatus[] = ['delivered', 'picked_up', 'completed']

/** Whoever does it comes back with the money. */
export const bringsCash = ({isCod, duty}: Job) => isCod && BRINGS_CASH.includes(duty)

/** The job whose cash waits for the owner's word. */
export const cashPendingJob = (jobs: readonly Job[], {status}: Pick<CommerceOrder, 'status'>) =>
  IS_PAID.includes(status) ? undefined : jobs.find(job => job.status === 'done' && bringsCash(job))
