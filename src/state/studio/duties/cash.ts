import {bringsCash, cashPendingJob} from '@/lib/orders/cash'
import {mergeSales} from '@/lib/orders/sale'
import type {NeedsYou} from '@/state/notifications/badges/needs-you'
import {isIncomplete, useAllSellerOrders} from '@/state/orders/queries/sales/lists'
import {UNDER_WAY} from '@/state/orders/useSales'
import {useStoreJobsQuery} from '@/state/team/queries/jobs'

/** Sales whose cash somebody has brought, until their seller says that it is there. */
export function useBroughtCash(needs: Pick<NeedsYou, 'orders'>, enabled: boolean) {
  const jobs = useStoreJobsQuery(undefined, 'done', enabled)
  const brought = (jobs.data ?? []).filter(bringsCash)
  // Most of them were settled long ago: only the orders tell.
  const underWay = useAllSellerOrders(UNDER_WAY, enabled && brought.length > 0)
  const parts = brought.length ? [jobs, underWay] : [jobs]
  const orders = [...needs.orders, ...underWay.orders]
  return {
    data: parts.every(({data}) => data !== undefined)
      ? mergeSales(
          orders.filter(order => cashPendingJob(brought, order)),
          [],
        )
      : undefined,
    isError: parts.some(isIncomplete),
    refetch: () => Promise.all(parts.map(part => part.refetch())),
  }
}
