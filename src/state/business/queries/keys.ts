import {PRODUCT_LISTS} from '@/state/shop/queries/products'
import {STAYS_ROOT} from '@/state/stays/queries/keys'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'

/** Refreshing it refreshes the list, the current project and every single one. */
export const RQKEY_PROJECTS = ['projects'] as const
export const RQKEY_MY_PROJECT = ['projects', 'me'] as const
export const RQKEY_PROJECT = (id = '') => ['projects', id] as const
export const RQKEY_PROJECT_STORE = (did: string, id = '') =>
  [COMMERCE_QUERY_KEYS.storeProfile, did, 'project', id] as const
export const RQKEY_ROOM_TYPES = (projectId = '') =>
  ['project-manage', 'room-types', projectId] as const
export const RQKEY_BOOKING_POLICY = (projectId = '') =>
  ['project-manage', 'policy', projectId] as const

/** All that a project can bring, take along or give its name to. */
export const OF_A_PROJECT = [RQKEY_PROJECTS, 'shops', ...PRODUCT_LISTS, 'services', STAYS_ROOT]

/** All that a change of a project, its store, rooms or rules can show in. */
export const touchedBy = (projectId: string) => [
  ...OF_A_PROJECT,
  RQKEY_ROOM_TYPES(projectId),
  RQKEY_BOOKING_POLICY(projectId),
]
