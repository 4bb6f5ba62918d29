import {cashPendingJob} from '@/lib/orders/cash'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useOrderJobsQuery} from '@/state/team/queries/jobs'

/** The job that brought an order's cash, while whoever runs the shop still has to say that it is there. */
export function useCashJob(order: CommerceOrder | undefined) {
  const isCash = order?.paymentMethod === 'cod'
  const {data: jobs} = useOrderJobsQuery(order?.id, order?.sellerDid, true, isCash)
  return order && cashPendingJob(jobs, order)
}
