import type {BookingFilters} from '@/lib/bookings/api/bookings'
import type {Between} from '@/lib/bookings/api/resources/hours'
import type {ResourceFilters} from '@/lib/bookings/api/resources/resources'
import type {ServiceFilters} from '@/lib/bookings/api/services/services'

/** Refreshing a key refreshes all that begin with it. */
export const QK = {
  services: {
    list: ({sellerDid, projectId, status, includeArchived}: ServiceFilters = {}) =>
      ['services', 'list', {sellerDid, projectId, status, includeArchived}] as const,
    detail: (id: string) => ['services', 'detail', id] as const,
    summary: () => ['services', 'summary'] as const,
    availability: (serviceId: string, date: string, tz?: string, resourceId?: string) =>
      ['services', 'availability', serviceId, date, tz, resourceId] as const,
    resources: (serviceId: string) => ['services', 'resources', serviceId] as const,
  },
  resources: {
    list: ({projectId, kind, includeInactive}: ResourceFilters = {}) =>
      ['resources', 'list', {projectId, kind, includeInactive}] as const,
    detail: (id: string) => ['resources', 'detail', id] as const,
    availability: (resourceId: string) => ['resources', 'availability', resourceId] as const,
    exceptions: (resourceId: string, {from, to}: Between = {}) =>
      ['resources', 'exceptions', resourceId, {from, to}] as const,
  },
  bookings: {
    list: ({role, status, from, to}: BookingFilters = {}) =>
      ['bookings', 'list', {role, status, from, to}] as const,
    detail: (id: string) => ['bookings', 'detail', id] as const,
  },
}

export const reviewKeys = {
  list: (serviceId: string, sort: string) => ['service-reviews', 'list', serviceId, sort] as const,
  summary: (serviceId: string) => ['service-reviews', 'summary', serviceId] as const,
}

export const storeKeys = {
  availability: () => ['store', 'availability'] as const,
  exceptions: ({from, to, sellerDid}: Between & {sellerDid?: string} = {}) =>
    ['store', 'exceptions', {from, to, sellerDid}] as const,
}

/** The free times of every service, by the day and by ranges of days; not the weekdays. */
export const FREE_TIMES = ['services', 'availability'] as const
export const OPEN_WEEKDAYS = ['services', 'weekly-availability'] as const
export const SERVICE_LISTS = ['services', 'list'] as const
export const RESOURCE_LISTS = ['resources', 'list'] as const
/** The team, and what each of them does. */
export const WHO_DOES_WHAT = [
  ['team'],
  RESOURCE_LISTS,
  ['resources', 'skills'],
  ['services', 'resources'],
] as const
