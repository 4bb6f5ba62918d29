import type {QueryClient} from '@tanstack/react-query'
import {assignOrderDuty, listStoreDuties, listStoreJobs} from '@/lib/team/api/jobs'
import {listStaff} from '@/lib/team/api/staff'
import {refresh} from '@/state/trade/queries/hooks'
import {dutiesByResource, JobsQK} from './queries/jobs'

const DUTY = 'prep'
const IN_HAND = 'assigned,accepted,done'

interface Meal {
  orderId: string
  /** Without it, one's own store. */
  sellerDid?: string
}

/**
 * Whoever alone cooks for a kitchen gets each meal with its first step, unless somebody has it. Nothing hangs on it:
 * the order goes on, and the job can still be given by hand.
 */
export async function giveToCook(queryClient: QueryClient, {orderId, sellerDid}: Meal) {
  try {
    const [staff, duties] = await Promise.all([listStaff(sellerDid), listStoreDuties(sellerDid)])
    const usual = dutiesByResource(duties)
    const cooks = staff.filter(
      ({isActive, acceptedAt, resourceId}) =>
        isActive && acceptedAt && usual.get(resourceId ?? '')?.includes(DUTY),
    )
    const [cook] = cooks
    if (!cook?.resourceId || cooks.length > 1 || cook.staffDid === cook.storeDid) return
    const jobs = await listStoreJobs(sellerDid, IN_HAND, 100, orderId)
    if (jobs.some(({duty}) => duty === DUTY)) return
    await assignOrderDuty({orderId, duty: DUTY, resourceId: cook.resourceId})
    await refresh(queryClient, [JobsQK.all])
  } catch (error) {
    console.warn('No cook was asked', error)
  }
}
