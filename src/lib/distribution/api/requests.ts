import {createStore} from '@/base/store'
import {idInPath} from '@/lib/api/mirvak/request'
import {type DistributionApiClient, DistributionApiError, getDistributionApiClient} from './client'
import type {
  Backup,
  Confirmation,
  ConfirmationEvent,
  CreatedPerson,
  DistributionAgent,
  ImportBatch,
  ImportResult,
  Issue,
  IssueDetail,
  MetricsRow,
  Neighborhood,
  NeighborhoodStats,
  NewPerson,
  Office,
  OwnAgent,
  PeopleImport,
  PeoplePage,
  Purged,
  PurgePreview,
  PurgeWish,
  Run,
} from './types'

/** A repeated key makes nothing new: the backend gives the first answer again. */
export interface Keyed {
  requestKey?: string
}

/** The backend works on many records at once. */
const LONG = 120_000

/** Tells of each call that failed for want of a session: only a new one helps. */
export const sessionMissed = createStore(undefined, 'always')

const isSessionMissed = (error: unknown) =>
  error instanceof DistributionApiError && (error.status === 401 || error.code === 'NO_SESSION')

async function ask<T>(...request: Parameters<DistributionApiClient['request']>): Promise<T> {
  try {
    return await getDistributionApiClient().request<T>(...request)
  } catch (error) {
    if (isSessionMissed(error)) sessionMissed.set(undefined)
    throw error
  }
}

const get = <T>(path: string) => ask<T>(path)
const send =
  (method: 'POST' | 'PUT' | 'PATCH' | 'DELETE', within?: number) =>
  <T>(path: string, body?: unknown) =>
    ask<T>(path, {method, body, within})
const post = send('POST')
const patch = send('PATCH')
const postLong = send('POST', LONG)
const remove = send('DELETE')

const listAt =
  <Row>(path: string) =>
  async (): Promise<Row[]> => {
    const rows = await get<Row[] | undefined>(path)
    return Array.isArray(rows) ? rows : []
  }

export function syncPeople({since, agentId}: {since?: string; agentId?: string} = {}) {
  const given = Object.entries({since, agentId}).filter(([, value]) => value)
  const query = given.map(([name, value]) => `${name}=${encodeURIComponent(value!)}`).join('&')
  return get<PeoplePage>(`/super/people/sync${query && `?${query}`}`)
}

export const getOwnAgent = () => get<OwnAgent>('/me')

export const listAgents = listAt<DistributionAgent>('/agents')

export interface NewAgent extends Keyed {
  did: string
  name?: string
  phone?: string
  officeId?: string
  role?: string
}
export const createAgent = (agent: NewAgent) => post('/agents', agent)

export type AgentChange = {id: string} & Partial<
  Pick<DistributionAgent, 'name' | 'phone' | 'officeId' | 'role' | 'enabled' | 'status'>
>
export const updateAgent = ({id, ...change}: AgentChange) =>
  patch(`/agents/${idInPath(id)}`, change)

export const listOffices = listAt<Office>('/offices')
export const createOffice = (office: {name: string; commune?: string} & Keyed) =>
  post('/offices', office)
/** A commune of null clears it. */
export const updateOffice = (id: string, office: {name: string; commune: string | null}) =>
  patch(`/offices/${idInPath(id)}`, office)
export const deleteOffice = (id: string) => remove(`/offices/${idInPath(id)}`)

export const createPerson = (person: NewPerson & Keyed) => post<CreatedPerson>('/people', person)
export const confirmPerson = (event: ConfirmationEvent) =>
  post<Confirmation>('/people/confirmations', event)
export const importPeopleForAgent = (file: PeopleImport & Keyed) =>
  postLong<ImportResult>('/people/import', file)

const COLUMNS = '/people/columns'
export const getPeopleColumns = async () =>
  (await get<{columns?: string[]}>(COLUMNS))?.columns ?? []
export const setPeopleColumns = (columns: string[]) => send('PUT')(COLUMNS, {columns})

export const listImports = listAt<ImportBatch>('/imports')
export const listMyImports = listAt<ImportBatch>('/imports/mine')
export const rollbackImport = (id: string) => post(`/imports/${idInPath(id)}/rollback`)

export const listRuns = listAt<Run>('/runs')
export const generateRehearsal = (wish: {
  agents: number
  offices: number
  people: number
  confirmedRatio: number
}) => postLong('/runs/rehearsal', wish)

const ZONES = '/neighborhoods'
export const listNeighborhoods = listAt<Neighborhood>(ZONES)
export const listNeighborhoodStats = listAt<NeighborhoodStats>(`${ZONES}/stats`)
export const createNeighborhood = (zone: {name: string; commune?: string} & Keyed) =>
  post(ZONES, zone)
export const updateNeighborhood = ({id, ...change}: {id: string} & Partial<Neighborhood>) =>
  patch(`${ZONES}/${idInPath(id)}`, change)
export const deleteNeighborhood = (id: string) => remove(`${ZONES}/${idInPath(id)}`)

export const listIssues = listAt<Issue>('/issues')
export const getIssueDetail = (id: string) => get<IssueDetail>(`/issues/${idInPath(id)}`)
/** Of the records that are one person, the one to keep. */
export const mergeIssue = ({id, ...merge}: {id: string; keepId: string; ids: string[]}) =>
  post(`/issues/${idInPath(id)}/merge`, merge)
export const dismissIssue = (id: string) => post(`/issues/${idInPath(id)}/dismiss`)

export const getMetrics = async () => (await get<{rows?: MetricsRow[]}>('/metrics'))?.rows ?? []

const MAINTENANCE = '/maintenance'
export const backupRun = () => postLong<Backup>(`${MAINTENANCE}/backup`)
export const restore = (backup: Backup) =>
  postLong<{restored: Record<string, number>}>(`${MAINTENANCE}/restore`, backup)
export const previewPurge = (wish: PurgeWish) =>
  post<PurgePreview>(`${MAINTENANCE}/purge/preview`, wish)
export const purge = (wish: PurgeWish & Keyed) => postLong<Purged>(`${MAINTENANCE}/purge`, wish)
