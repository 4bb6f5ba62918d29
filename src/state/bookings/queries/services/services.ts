import {
  keepPreviousData,
  type QueryClient,
  type QueryKey,
  useInfiniteQuery,
  useQueryClient,
} from '@tanstack/react-query'
import {isMissing} from '@/lib/api/mirvak/missing'
import {createKeyed} from '@/lib/api/mirvak/request'
import {type ArchetypeInput, patchServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service, ServiceInput} from '@/lib/bookings/api/services/record'
import {
  archiveService,
  createService,
  getOwnService,
  getService,
  getServicesSummary,
  listServices,
  type NewService,
  restoreService,
  type ServiceFilters,
  type ServiceSearch,
  searchServices,
  updateService,
} from '@/lib/bookings/api/services/services'
import {
  getBookableSummary,
  listPublicServicesForSeller,
  listPublicStaffServices,
} from '@/lib/bookings/api/services/storefront'
import {SHORTEST_SEARCH} from '@/lib/strings/limits'
import {entrust} from '@/state/bookings/entrust'
import {keepStreet, useTellStreet} from '@/state/bookings/street'
import {keepIntent} from '@/state/kept-intents'
import {useWelcome} from '@/state/people/queries/my-accounts/avoided'
import {PERSISTED_QUERY_ROOT, STALE} from '@/state/queries'
import {
  refresh,
  useCommerceMutation,
  useCommerceQuery,
  useSettlingMutation,
} from '@/state/trade/queries/hooks'
import {nextPage} from '@/state/trade/queries/pages'
import {SERVICE_BY_POST} from './by-post'
import {FREE_TIMES, QK, SERVICE_LISTS, WHO_DOES_WHAT} from './keys'

const {ONE: MINUTE} = STALE.MINUTES

const PUBLIC = ['services', 'public']
const SEARCH = ['services', 'search']

const PAGE_SIZE = 50
const MOST_PAGES = 20

/** Every page of a seller's services, one after the other. */
async function listAllServices(filters: ServiceFilters): Promise<Service[]> {
  const all: Service[] = []
  for (let page = 1; page <= MOST_PAGES; page++) {
    const {services, hasMore} = await listServices({...filters, page, limit: PAGE_SIZE})
    all.push(...services)
    // A broken record is left out of a full page.
    if (services.length < PAGE_SIZE && !hasMore) break
  }
  return all
}

/** Without a seller: the services of whoever is signed in. */
export function useServicesQuery({
  enabled,
  withMine,
  ...filters
}: ServiceFilters & {enabled?: boolean} = {}) {
  return useCommerceQuery(
    [...QK.services.list(filters), withMine ?? false],
    () => listAllServices({...filters, withMine}),
    {staleTime: MINUTE, enabled, isOwn: true},
  )
}

export const useSellerPublicServicesQuery = ({
  sellerDid = '',
  publishOnly,
  enabled = true,
}: {
  sellerDid?: string
  publishOnly?: boolean
  enabled?: boolean
}) =>
  useCommerceQuery(
    [...PUBLIC, sellerDid, publishOnly ?? false],
    () => listPublicServicesForSeller(sellerDid, {publishOnly}),
    {staleTime: MINUTE, enabled: enabled && sellerDid},
  )

export const useBookableSummaryQuery = ({
  did = '',
  enabled = true,
}: {
  did?: string
  enabled?: boolean
}) =>
  useCommerceQuery([...FREE_TIMES, 'any', did], () => getBookableSummary(did), {
    staleTime: MINUTE,
    enabled: enabled && did,
  })

export const usePublicStaffServicesQuery = ({
  staffDid = '',
  enabled = true,
}: {
  staffDid?: string
  enabled?: boolean
}) =>
  useCommerceQuery([...PUBLIC, 'staff', staffDid], () => listPublicStaffServices(staffDid), {
    staleTime: MINUTE,
    enabled: enabled && staffDid,
  })

const SEARCH_PAGE = 20

/** Without those of people whom the user avoids. The last results stay while new ones load. */
export function useServiceSearchQuery(
  q: string,
  filters: Omit<ServiceSearch, 'q' | 'cursor' | 'limit'> = {},
  {enabled = true}: {enabled?: boolean} = {},
) {
  const welcome = useWelcome()
  return useInfiniteQuery({
    queryKey: [...SEARCH, q, filters],
    queryFn: ({pageParam}: {pageParam: string | undefined}) =>
      searchServices({q, ...filters, cursor: pageParam, limit: SEARCH_PAGE}),
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextPage,
    select: data => ({
      ...data,
      pages: data.pages.map(page => ({...page, services: welcome(page.services)})),
    }),
    structuralSharing: true,
    placeholderData: keepPreviousData,
    staleTime: 2 * MINUTE,
    enabled: enabled && q.length >= SHORTEST_SEARCH,
  })
}

export const useServiceQuery = (id = '') =>
  useCommerceQuery(QK.services.detail(id), () => getService(id), {staleTime: MINUTE, enabled: id})

const bookedKey = (id: string) => [PERSISTED_QUERY_ROOT, 'booked-service', id]

/** Where it is and what was agreed holds for who has booked it, also once its seller offers it no more. */
export const keepBookedService = (queryClient: QueryClient, service: Service) =>
  queryClient.setQueryData(bookedKey(service.id), service)

/** The service of a booking: one that is gone stands as this phone has read it last. */
export function useBookedServiceQuery(id = '') {
  const queryClient = useQueryClient()
  const ask = () =>
    getService(id).catch(error => {
      const known = isMissing(error)
        ? [bookedKey(id), QK.services.detail(id)].map(key => queryClient.getQueryData<Service>(key))
        : []
      const service = known.find(one => one)
      if (!service) throw error
      return service
    })
  return useCommerceQuery(bookedKey(id), ask, {staleTime: MINUTE, enabled: id})
}

/** As it stands right now: pages show it so from then on. */
export const fetchService = (queryClient: QueryClient, id: string) =>
  queryClient.fetchQuery({queryKey: QK.services.detail(id), queryFn: () => getService(id)})

/** For its editor: drafts too, and never what a market card remembered. */
export const useOwnServiceQuery = (id = '') =>
  useCommerceQuery([...QK.services.detail(id), 'own'], () => getOwnService(id), {
    enabled: id,
    isOwn: true,
  })

export const useServicesSummaryQuery = (enabled = true) =>
  useCommerceQuery(QK.services.summary(), () => getServicesSummary(), {
    staleTime: STALE.SECONDS.THIRTY,
    enabled,
    isOwn: true,
  })

/** What lists them, and what only counts them. */
const SERVICES_OWNED = [SERVICE_LISTS, QK.services.summary(), SERVICE_BY_POST]
/** Where buyers meet them. */
const SERVICES_OFFERED = [PUBLIC, SEARCH, ['services', 'detail'], FREE_TIMES]
export const KEYS_OF_SERVICE = [SERVICE_LISTS, SERVICE_BY_POST, ...SERVICES_OFFERED]

/** The seller waits for the own lists, and not for what buyers see. */
function useServicesMutation<Variables, Data>(
  change: (variables: Variables) => Promise<Data>,
  touched: readonly QueryKey[] = [],
) {
  const queryClient = useQueryClient()
  return useSettlingMutation(
    async (variables: Variables) => {
      const data = await change(variables)
      void refresh(queryClient, [...SERVICES_OFFERED, ...touched])
      return data
    },
    () => SERVICES_OWNED,
    {waits: true},
  )
}

/** A second try after a lost answer gives the service that the first one made. */
const create = createKeyed((input: NewService) => createService(input), keepIntent('service'))

export const useCreateServiceMutation = () =>
  useServicesMutation((input: Omit<NewService, 'requestKey'>) => create(input))

interface ServiceChange {
  id: string
  input: ServiceInput
  /** It was on sale before, and is booked as it was: who does it stays as it is. */
  isSold?: boolean
  /** Where people come, if its seller was asked. */
  street?: string
}

export function useUpdateServiceMutation() {
  const tellStreet = useTellStreet()
  return useCommerceMutation(
    async ({id, input, isSold, street}: ServiceChange) => {
      const service = await updateService(id, input)
      if (street !== undefined) keepStreet(id, street)
      if (!isSold) await entrust(id)
      await tellStreet(id)
      return service
    },
    [...KEYS_OF_SERVICE, ...WHO_DOES_WHAT],
  )
}

export const useArchiveServiceMutation = () =>
  useServicesMutation((id: string) => archiveService(id))

export function useRestoreServiceMutation() {
  const tellStreet = useTellStreet()
  return useServicesMutation(async (id: string) => {
    await restoreService(id)
    await entrust(id)
    await tellStreet(id)
  }, WHO_DOES_WHAT)
}

export const useSaveServiceArchetypeMutation = () =>
  useCommerceMutation(
    ({id, input}: {id: string; input: ArchetypeInput}) => patchServiceArchetype(id, input),
    KEYS_OF_SERVICE,
  )
