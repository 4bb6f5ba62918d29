/*
 * Gathers a project, its store and what follows from them into one object, where the project's
 * kind decides whether rooms and a booking policy are wanted.
 */
import {canDo, kindOfProject, type ProjectKind} from '@/lib/business/kind'
import {useBookingPolicy, useRoomTypes} from '@/state/business/queries/manage'
import {useProjectQuery, useProjectStoreQuery} from '@/state/business/queries/projects'

const BOOKED: ProjectKind[] = ['stay', 'services', 'food']

/** All that the pages of a project are drawn from. */
export function useProjectBundle(id: string) {
  const project = useProjectQuery(id)
  const store = useProjectStoreQuery(id)
  const {data} = project
  const hasStore = !!store.data || !!data?.store
  // While the project is still loading, a store alone makes it a "shop" and nothing makes it a
  // "page". Neither is in `BOOKED`, so both flags below stay false until then.
  const kind = data ? kindOfProject(data, hasStore) : hasStore ? 'shop' : 'page'
  const bookable = BOOKED.includes(kind) || (!!data && canDo(data, 'services-booking'))
  const rooms = useRoomTypes(id, kind === 'stay')
  const policy = useBookingPolicy(id, bookable)
  return {project, store, hasStore, kind, caps: data?.capabilities ?? [], bookable, rooms, policy}
}

export type ProjectBundle = ReturnType<typeof useProjectBundle>
