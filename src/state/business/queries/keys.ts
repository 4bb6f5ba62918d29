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

/** All that a change of a project, its store, rooms or rules can show in. */
export const touchedBy = (projectId: string) => [
  RQKEY_PROJECTS,
  COMMERCE_QUERY_KEYS.storeProfile,
  RQKEY_ROOM_TYPES(projectId),
  RQKEY_BOOKING_POLICY(projectId),
  'services',
  STAYS_ROOT,
]
