import {
  useCreateStoreAvailabilityMutation,
  useDeleteStoreAvailabilityMutation,
  useStoreAvailabilityQuery,
} from '@/state/bookings/queries/services/hours'
import type {HoursKeeper} from './useHoursChanges'

type Query = ReturnType<typeof useStoreAvailabilityQuery>

export const keeperOf = (
  {data, dataUpdatedAt, refetch}: Query,
  write: Pick<HoursKeeper, 'create' | 'remove'>,
): HoursKeeper => ({rules: data, listedAt: dataUpdatedAt, refetch, ...write})

/** A store's weekly hours, and how they are changed. */
export function useStoreHours(sellerDid?: string) {
  const query = useStoreAvailabilityQuery(sellerDid)
  const create = useCreateStoreAvailabilityMutation()
  const remove = useDeleteStoreAvailabilityMutation()
  const keeper = keeperOf(query, {
    create: async rule => ({rule: await create.mutateAsync(rule), warning: null}),
    remove: remove.mutateAsync,
  })
  return {query, keeper}
}
