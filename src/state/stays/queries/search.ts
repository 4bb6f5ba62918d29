import {keepPreviousData, type QueryClient, useQueries, useQuery} from '@tanstack/react-query'
import {getService, type ServicePage, searchServices} from '@/lib/bookings/api/services/services'
import {ymdLocal} from '@/lib/days'
import {MOST_GUESTS} from '@/lib/stays/limits'
import {cityOf} from '@/lib/stays/places'
import {type Stay, stayFromService} from '@/lib/stays/stay'
import {readTimeZone} from '@/platform/locales'
import {QK} from '@/state/bookings/queries/services/keys'
import {useServiceQuery} from '@/state/bookings/queries/services/services'
import {useWelcome} from '@/state/people/queries/my-accounts/avoided'
import {STALE} from '@/state/queries'
import {STAY_SEARCHES} from './keys'

export interface StaySearch {
  /** The place in the searcher's words. */
  where: string
  city?: string
  from?: Date
  to?: Date
  guests: number
  q?: string
}

/** As search text: everything. */
const BROWSE = '__browse__'
const PAGE_SIZE = 30
const MOST_PREFETCHED = 12
const {FIVE: FRESH} = STALE.MINUTES

const guestsOf = (guests: number) => Math.min(MOST_GUESTS, Math.max(1, Math.round(guests) || 1))

/** One search: what is asked for, and whether there is enough to ask. */
export function staySearchOptions({where, city: given, from, to, guests, q}: StaySearch) {
  const city = given?.trim() || cityOf(where)
  const [first, leaving] = [from, to].map(day => (day ? ymdLocal(day) : ''))
  const dated = first! < leaving! && first !== ''
  const nights = dated ? {from: first, to: leaving} : {}
  const search = {
    q: q?.trim() || BROWSE,
    city: city || undefined,
    ...nights,
    guests: guestsOf(guests),
  }
  return {
    city,
    dated,
    enabled: dated || city !== '',
    queryKey: [
      ...STAY_SEARCHES,
      city,
      nights.from ?? '',
      nights.to ?? '',
      search.guests,
      search.q,
    ] as const,
    queryFn: () =>
      searchServices({...search, bookingUnit: 'night', tz: readTimeZone(), limit: PAGE_SIZE}),
  }
}

const detailOptions = (id: string) => ({
  queryKey: QK.services.detail(id),
  queryFn: () => getService(id),
  staleTime: FRESH,
})

/**
 * The beds that fit, without those of people whom the user avoids. Each stands there with what its row tells, and again once its own record is there.
 * The last ones stay while others are looked for.
 */
export function useStaySearch(search: StaySearch) {
  const {city, dated, ...options} = staySearchOptions(search)
  const {enabled} = options
  const welcome = useWelcome()
  const query = useQuery({
    ...options,
    select: page => ({...page, services: welcome(page.services)}),
    structuralSharing: true,
    staleTime: FRESH,
    retry: 1,
    placeholderData: keepPreviousData,
  })
  const services = (enabled && query.data?.services) || []
  const stays = useQueries({
    queries: services.map(({id}) => detailOptions(id)),
    combine: details =>
      services.map((service, index): Stay => stayFromService(service, details[index]?.data)),
  })
  return {
    stays,
    enabled,
    city,
    dated,
    isLoading: enabled && query.isLoading,
    isRefreshing: enabled && query.isPlaceholderData,
    // What was found stays on the page when it can't be asked for anew.
    isError: enabled && query.isError && !query.data,
    error: query.error,
    refetch: query.refetch,
  }
}

/** The stay as its own record tells it, as soon as that is there. */
export function useWholeStay<Known extends Stay | undefined>(stay: Known): Stay | Known {
  const {data: service} = useServiceQuery(stay?.id)
  return service ? stayFromService(service, service) : stay
}

/** So that the beds are there when the page that shows them opens. */
export async function prefetchStaySearch(queryClient: QueryClient, search: StaySearch) {
  const {enabled, queryKey, queryFn} = staySearchOptions(search)
  if (!enabled) return
  await queryClient.prefetchQuery({queryKey, queryFn, staleTime: FRESH})
  const {services = []} = queryClient.getQueryData<ServicePage>(queryKey) ?? {}
  await Promise.all(
    services.slice(0, MOST_PREFETCHED).map(({id}) => queryClient.prefetchQuery(detailOptions(id))),
  )
}
