/*
 * Turns each call to the distribution backend into a small typed function. Every request ends in
 * `ask`, which sends it, reads the answer with the reader it was given and throws on failure.
 * Writes reach it through the senders that `send` makes, plain lists through `listAt`. A missing
 * session is told through `sessionMissed` as well, so that one listener can serve all callers;
 * each caller still gets the error.
 */
import {having, ignored, list, or, type Read, text} from '@/atproto/lexicon/read'
import {createStore} from '@/base/store'
import {promised} from '@/lib/api/mirvak/client'
import {idInPath} from '@/lib/api/mirvak/request'
import {type DistributionApiClient, DistributionApiError, getDistributionApiClient} from './client'
import {
  type Backup,
  type ConfirmationEvent,
  type DistributionAgent,
  type Neighborhood,
  type NewPerson,
  type PeopleImport,
  type PurgeWish,
  readAgent,
  readBackup,
  readConfirmation,
  readCreatedPerson,
  readImportBatch,
  readImportResult,
  readIssue,
  readIssueDetail,
  readMetricsRow,
  readNeighborhood,
  readNeighborhoodStats,
  readOffice,
  readOwnAgent,
  readPeoplePage,
  readPurged,
  readPurgePreview,
  readRestored,
  readRun,
} from './types'

/** A repeated key makes nothing new: the backend gives the first answer again. */
export interface Keyed {
  /**
   * It travels in the body with the other fields. To count as a repeat, a second try has to carry
   * the same key as the first.
   */
  requestKey?: string
}

/** The backend works on many records at once. */
const LONG = 120_000

/** Tells of each call that failed for want of a session: only a new one helps. */
export const sessionMissed = createStore(undefined, 'always')

/**
 * Either sign is enough: an error may carry the code under a status other than 401.
 */
const isSessionMissed = (error: unknown) =>
  error instanceof DistributionApiError && (error.status === 401 || error.code === 'NO_SESSION')

/** What the backend said, read whole: without what was promised, the answer counts as lost. */
async function ask<T>(
  read: Read<T>,
  ...request: Parameters<DistributionApiClient['request']>
): Promise<T> {
  try {
    // The await stands inside the try, so a request that fails reaches the catch just as an answer
    // that can't be read.
    return promised(read)(await getDistributionApiClient().request(...request))
  } catch (error) {
    // The value is undefined each time: the signal is the setting itself, not what is set.
    if (isSessionMissed(error)) sessionMissed.set(undefined)
    throw error
  }
}

/**
 * Method and time are fixed first; path, body and reader come with each call. A call without a
 * reader goes with `ignored`, and its result is typed as unknown.
 */
const send =
  (method: 'POST' | 'PUT' | 'PATCH' | 'DELETE', within?: number) =>
  <T = unknown>(path: string, body?: unknown, read: Read<T> = ignored) =>
    ask(read, path, {method, body, within})
const post = send('POST')
const patch = send('PATCH')
const postLong = send('POST', LONG)
const remove = send('DELETE')

/** Rows that can't be read are left out, and close no page to its people. */
const listAt =
  <Row>(path: string, read: Read<Row>) =>
  () =>
    ask(or(list(read), []), path)

export function syncPeople({since, agentId}: {since?: string; agentId?: string} = {}) {
  // Leaves out what is undefined or empty: `since=` without a value is never sent. That is also
  // why the `!` below holds.
  const given = Object.entries({since, agentId}).filter(([, value]) => value)
  const query = given.map(([name, value]) => `${name}=${encodeURIComponent(value!)}`).join('&')
  // With neither value the query is '' and no question mark follows the path. A `since` of "a b"
  // alone gives `/super/people/sync?since=a%20b`.
  return ask(readPeoplePage, `/super/people/sync${query && `?${query}`}`)
}

export const getOwnAgent = () => ask(readOwnAgent, '/me')

export const listAgents = listAt('/agents', readAgent)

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
/**
 * The id goes into the path only; the body holds just the fields that change.
 */
export const updateAgent = ({id, ...change}: AgentChange) =>
  patch(`/agents/${idInPath(id)}`, change)

export const listOffices = listAt('/offices', readOffice)
export const createOffice = (office: {name: string; commune?: string} & Keyed) =>
  post('/offices', office)
/** A commune of null clears it. */
export const updateOffice = ({id, ...office}: {id: string; name: string; commune: string | null}) =>
  patch(`/offices/${idInPath(id)}`, office)
export const deleteOffice = (id: string) => remove(`/offices/${idInPath(id)}`)

/**
 * An answer without `person` fails here, though the record may have been made by then. Trying
 * again with the same `requestKey` makes no second one.
 */
export const createPerson = (person: NewPerson & Keyed) =>
  post('/people', person, readCreatedPerson)
/**
 * An answer that can't be read gives null and is no failure: the event has arrived, and nobody
 * needs to send it again for that.
 */
export const confirmPerson = (event: ConfirmationEvent) =>
  post('/people/confirmations', event, or(readConfirmation, null))
export const importPeopleForAgent = (file: PeopleImport & Keyed) =>
  postLong('/people/import', file, readImportResult)

const COLUMNS = '/people/columns'
export const getPeopleColumns = async () =>
  (await ask(having({columns: or(list(text), [])}), COLUMNS)).columns
/**
 * The list goes out whole, in the same wrapping in which it is read above.
 */
export const setPeopleColumns = (columns: string[]) => send('PUT')(COLUMNS, {columns})

export const listImports = listAt('/imports', readImportBatch)
export const listMyImports = listAt('/imports/mine', readImportBatch)
export const rollbackImport = (id: string) => post(`/imports/${idInPath(id)}/rollback`)

export const listRuns = listAt('/runs', readRun)
export const generateRehearsal = (wish: {
  agents: number
  offices: number
  people: number
  confirmedRatio: number
}) => postLong('/runs/rehearsal', wish)

const ZONES = '/neighborhoods'
export const listNeighborhoods = listAt(ZONES, readNeighborhood)
export const listNeighborhoodStats = listAt(`${ZONES}/stats`, readNeighborhoodStats)
export const createNeighborhood = (zone: {name: string; commune?: string} & Keyed) =>
  post(ZONES, zone)
export const updateNeighborhood = ({id, ...change}: {id: string} & Partial<Neighborhood>) =>
  patch(`${ZONES}/${idInPath(id)}`, change)
export const deleteNeighborhood = (id: string) => remove(`${ZONES}/${idInPath(id)}`)

export const listIssues = listAt('/issues', readIssue)
export const getIssueDetail = (id: string) => ask(readIssueDetail, `/issues/${idInPath(id)}`)
/** Of the records that are one person, the one to keep. */
export const mergeIssue = ({id, ...merge}: {id: string; keepId: string; ids: string[]}) =>
  post(`/issues/${idInPath(id)}/merge`, merge)
export const dismissIssue = (id: string) => post(`/issues/${idInPath(id)}/dismiss`)

/**
 * The rows come wrapped in an object, so `listAt` doesn't fit. Without a readable list there are
 * none.
 */
export const getMetrics = async () =>
  (await ask(having({rows: or(list(readMetricsRow), [])}), '/metrics')).rows

const MAINTENANCE = '/maintenance'
/**
 * `readBackup` hands the answer on as it came, with fields unknown here, so `restore` can send
 * back the same.
 */
export const backupRun = () => postLong(`${MAINTENANCE}/backup`, undefined, readBackup)
export const restore = (backup: Backup) => postLong(`${MAINTENANCE}/restore`, backup, readRestored)
export const previewPurge = (wish: PurgeWish) =>
  post(`${MAINTENANCE}/purge/preview`, wish, readPurgePreview)
/**
 * The answer has to hold the backup, the only copy of what is gone: without it the call fails,
 * even if people were removed. The same `requestKey` brings the first answer again. Missing counts
 * only become zeros.
 */
export const purge = (wish: PurgeWish & Keyed) => postLong(`${MAINTENANCE}/purge`, wish, readPurged)
