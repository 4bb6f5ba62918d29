import {useState} from 'react'
import {MINUTE} from '@/base/time'
import {backendNow} from '@/lib/api/mirvak/clock'
import {createKeyed} from '@/lib/api/mirvak/request'
import {
  addResourceSkill,
  archiveResource,
  createResource,
  getResource,
  knownResources,
  listResourceSkills,
  listResources,
  listResourcesForService,
  type ResourceFilters,
  type ResourceInput,
  removeResourceSkill,
  updateResource,
} from '@/lib/bookings/api/resources/resources'
import {entrust} from '@/state/bookings/entrust'
import {keepIntent} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {useSureCreation} from '@/state/trade/queries/sure'
import {QK, RESOURCE_LISTS} from './keys'

const WHEN = {staleTime: STALE.MINUTES.ONE}

/** For a page of everything that can be booked; the app's own road is the team, one member at a time. */
export const useResourcesQuery = ({
  enabled,
  ...filters
}: ResourceFilters & {enabled?: boolean} = {}) =>
  useCommerceQuery(
    [...QK.resources.list(filters), filters.sellerDid ?? null],
    () => listResources(filters),
    {...WHEN, enabled, isOwn: true},
  )

export const useResourceQuery = (id = '') =>
  useCommerceQuery(QK.resources.detail(id), () => getResource(id), {
    ...WHEN,
    enabled: id,
    isOwn: true,
  })

/** Who or what a service can be booked with. */
export const useResourcesForServiceQuery = (serviceId = '') =>
  useCommerceQuery(QK.services.resources(serviceId), () => listResourcesForService(serviceId), {
    ...WHEN,
    enabled: serviceId,
  })

export const useResourceSkillsQuery = (resourceId = '') =>
  useCommerceQuery(['resources', 'skills', resourceId], () => listResourceSkills(resourceId), {
    ...WHEN,
    enabled: resourceId,
    isOwn: true,
  })

const create = createKeyed(createResource, keepIntent('resource'))

export const useCreateResourceMutation = () =>
  useCommerceMutation((input: ResourceInput) => create(input), [RESOURCE_LISTS], {
    waits: true,
  })

export const useUpdateResourceMutation = () =>
  useCommerceMutation(
    ({id, input}: {id: string; input: ResourceInput}) => updateResource(id, input),
    ({id}) => [RESOURCE_LISTS, QK.resources.detail(id)],
  )

/** For the form that adds one. */
export function useSureCreateResourceMutation() {
  const [openedAt] = useState(backendNow)
  const {mutateAsync: change} = useUpdateResourceMutation()
  return useSureCreation(
    'new resource',
    useCreateResourceMutation(),
    create.looks(async ({name}: ResourceInput, sentAt = openedAt) =>
      (await listResources()).find(
        one =>
          one.name === name &&
          !knownResources.has(one.id) &&
          Date.parse(one.createdAt ?? '') > sentAt - MINUTE,
      ),
    ),
    ({id}, input) => change({id, input}),
    [RESOURCE_LISTS],
  )
}

/** For rooms and people that are put aside; the app has no page for it. */
export const useArchiveResourceMutation = () =>
  useCommerceMutation((id: string) => archiveResource(id), [RESOURCE_LISTS], {waits: true})

interface Skill {
  resourceId: string
  serviceId: string
}

export function useResourceSkillsMutation() {
  const touched = ({serviceId}: Skill) => [QK.services.resources(serviceId)]
  return {
    add: useCommerceMutation(
      ({resourceId, serviceId}: Skill) => addResourceSkill(resourceId, serviceId),
      touched,
    ),
    remove: useCommerceMutation(async ({resourceId, serviceId}: Skill) => {
      await removeResourceSkill(resourceId, serviceId)
      return entrust(serviceId)
    }, touched),
  }
}
