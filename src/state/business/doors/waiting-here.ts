import {isOfProject} from '@/lib/business/shop-project'
import {useOfProject} from '@/state/bookings/useOfProject'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useOpenDisputes} from '@/state/studio/duties/disputes'

/** Tells what waits in a business: for a yes, or an answer. Complaints name no project: they are of the shop's. */
export function useWaitingIn({orders, bookings, isSeller}: ReturnType<typeof useNeedsYou>) {
  const {data: projects} = useProjectsQuery()
  const disputes = useOpenDisputes(isSeller).items
  const {ofProject} = useOfProject(bookings.length > 0)
  return (projectId = '') => {
    const isHere = (named?: string) => !!projectId && isOfProject(projectId, projects, named)
    return {
      ...toConfirmOf({
        orders: orders.filter(order => isHere(order.projectId)),
        bookings: projectId ? ofProject(bookings, projectId) : [],
      }),
      disputes: isHere() ? disputes : [],
    }
  }
}

export const useWaitingHere = (projectId?: string) => useWaitingIn(useNeedsYou())(projectId)
