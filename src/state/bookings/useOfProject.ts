import type {Booking} from '@/lib/bookings/api/record'
import {isOfProject} from '@/lib/business/shop-project'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {useScopedProjectId} from '@/state/studio/rooms/scope'
import {useServicesQuery} from './queries/services/services'
import {useAllBookingsQuery} from './queries/window'

/**
 * Tells the bookings of a project. They name none, but their service can: what names none is of the shop's. Without a
 * project: all of them.
 */
export function useOfProject(enabled = true) {
  const {data, isError, refetch} = useServicesQuery({includeArchived: true, enabled})
  const {data: projects, isPending} = useProjectsQuery(enabled)
  const named = new Map(data?.map(({id, projectId}) => [id, projectId]))
  return {
    ofProject: (bookings: Booking[], wanted = '') =>
      wanted
        ? bookings.filter(({serviceId}) => isOfProject(wanted, projects, named.get(serviceId)))
        : bookings,
    isKnown: !enabled || (!!data && !isPending),
    isError,
    refetch,
  }
}

/** The same as `useAllBookingsQuery`, for the project that the screen is about. Only the own store has any. */
export function useScopedBookingsQuery(wanted: Parameters<typeof useAllBookingsQuery>[0]) {
  const scoped = useScopedProjectId()
  const projectId = wanted.sellerDid ? undefined : scoped
  const {data, isError, refetch} = useAllBookingsQuery(wanted)
  const services = useOfProject(!!projectId)
  return {
    data: data && services.isKnown ? services.ofProject(data, projectId) : undefined,
    isError: isError || services.isError,
    refetch: () => Promise.all([refetch(), ...(projectId ? [services.refetch()] : [])]),
  }
}
