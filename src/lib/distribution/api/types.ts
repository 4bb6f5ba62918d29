import {
  flag,
  having,
  id,
  list,
  map,
  need,
  number,
  or,
  type Read,
  row,
  text,
} from '@/atproto/lexicon/read'
import {isRecord} from '@/base/values'

/** Spreadsheets make numbers of what is written in digits. */
const written: Read<string> = value => text(value) ?? number(value)?.toString()

/** One entry of the register, as the backend sends it and the phone keeps it. */
export interface Person {
  id: string
  /** What the backend calls somebody: agents read it out. */
  code?: string
  /** The number of the identity card. */
  cin?: string
  firstName?: string
  lastName?: string
  phone?: string
  commune?: string
  neighborhood?: string
  /** Whose register they stand in. */
  agentId?: string
  confirmed?: boolean
  /** Merged, rolled back or purged: no search finds them any more. */
  deleted?: boolean
}

/** Fields that are not named here stay: the phone keeps somebody whole. */
const readPerson = row<Person>({
  id: need(id),
  code: written,
  cin: written,
  firstName: written,
  lastName: written,
  phone: written,
  commune: written,
  neighborhood: written,
  agentId: id,
  confirmed: flag,
  deleted: flag,
})

export interface PeoplePage {
  people?: Person[]
  /** Where the next page begins. */
  cursor?: string
  hasMore?: boolean
}

export const readPeoplePage = row<PeoplePage>({
  people: list(readPerson),
  cursor: id,
  hasMore: flag,
})

export type Role = 'agent' | 'super_agent' | 'admin' | (string & {})

export interface OwnAgent {
  agent: {id: string; role: Role; name?: string}
}

export const readOwnAgent = row<OwnAgent>({
  agent: need(having({id: need(id), role: or(text, 'agent'), name: text})),
})

export interface DistributionAgent {
  id: string
  name?: string
  status?: 'active' | 'inactive' | (string & {})
  enabled?: boolean
  role?: Role
  officeName?: string
  officeId?: string
  phone?: string
  confirmedCount: number
  peopleCount: number
}

export const readAgent = row<DistributionAgent>({
  id: need(id),
  name: written,
  status: text,
  enabled: flag,
  role: text,
  officeName: written,
  officeId: id,
  phone: written,
  confirmedCount: or(number, 0),
  peopleCount: or(number, 0),
})

/** Only these agents work. */
export const isAtWork = ({status, enabled}: DistributionAgent) =>
  status === 'active' && enabled !== false

export interface Office {
  id: string
  name: string
  commune?: string
}

export const readOffice = row<Office>({id: need(id), name: or(written, ''), commune: written})

/** A zone: people read "zone" on the map and "neighbourhood" in a person's form. */
export interface Neighborhood extends Office {
  color?: string
  polygon?: GeoPolygon | null
}

/** As GeoJSON has it. */
export interface GeoPolygon {
  type: 'Polygon'
  coordinates: [longitude: number, latitude: number][][]
}

const isPoint = (value: unknown) =>
  Array.isArray(value) && value.length > 1 && value.every(Number.isFinite)

/** One point that is none would take the whole map with it. */
const readPolygon: Read<GeoPolygon> = value =>
  isRecord(value) &&
  Array.isArray(value.coordinates) &&
  value.coordinates.every(ring => Array.isArray(ring) && ring.every(isPoint))
    ? {type: 'Polygon', coordinates: value.coordinates}
    : undefined

export const readNeighborhood = row<Neighborhood>({
  ...readOffice.fields,
  color: text,
  polygon: readPolygon,
})

export interface NeighborhoodStats {
  id: string
  people: number
  confirmed: number
}

export const readNeighborhoodStats = row<NeighborhoodStats>({
  id: need(id),
  people: or(number, 0),
  confirmed: or(number, 0),
})

/** The backend keeps these names. */
export interface ImportBatch {
  id: string
  status: string
  file_name: string
  imported_count: number
  total_rows: number
  error_count: number
  agent_name?: string
}

export const readImportBatch = row<ImportBatch>({
  id: need(id),
  status: or(text, ''),
  file_name: or(written, ''),
  imported_count: or(number, 0),
  total_rows: or(number, 0),
  error_count: or(number, 0),
  agent_name: written,
})

export interface Run {
  kind: 'rehearsal' | (string & {})
  name: string
}

export const readRun = row<Run>({kind: or(text, ''), name: or(written, '')})

export type IssueKind =
  | 'duplicate_cin'
  | 'unassigned'
  | 'inactive_with_people'
  | 'open_claims'
  | 'missing_neighborhood'
  | 'zone_no_shape'
  | 'missing_cin'
  | 'missing_phone'

export interface Issue {
  id: string
  kind: IssueKind | (string & {})
  count: number
  /** What tells it from others of its kind: a card's number, a name. */
  about?: string
}

export const readIssue = row<Issue>({
  id: need(id),
  kind: or(text, ''),
  count: or(number, 0),
  about: written,
})

export interface IssueDetail {
  kind: Issue['kind']
  records: {id: string; name?: string; detail?: string}[]
}

export const readIssueDetail = row<IssueDetail>({
  kind: or(text, ''),
  records: or(list(having({id: need(id), name: written, detail: written})), []),
})

export interface MetricsRow {
  agentId: string
  agentName: string | null
  confirmed: number
  assigned: number
  confirmedToday: number
  rate: number | null
}

export const readMetricsRow = row<MetricsRow>({
  agentId: need(id),
  agentName: or(written, null),
  confirmed: or(number, 0),
  assigned: or(number, 0),
  confirmedToday: or(number, 0),
  rate: or(number, null),
})

export interface NewPerson {
  targetAgentId: string
  cin?: string
  firstName?: string
  lastName?: string
  phone?: string
  commune?: string
  neighborhood?: string
}

export interface CreatedPerson {
  person: {code: string}
  /** Somebody with the same identity was there already. */
  duplicateOf?: {code: string; agentName?: string} | null
}

export const readCreatedPerson = row<CreatedPerson>({
  person: need(having({code: or(written, '')})),
  duplicateOf: having({code: or(written, ''), agentName: written}),
})

/** Somebody is confirmed, or a confirmation is taken back. Sent again, it keeps its `clientEventId`. */
export interface ConfirmationEvent {
  personId: string
  clientEventId: string
  kind: 'confirm' | 'unconfirm'
  /** In UTC. */
  occurredAt: string
}

export interface Confirmation {
  state: 'confirmed' | 'unconfirmed'
}

export const readConfirmation = row<Confirmation>({state: need(text)})

export interface PeopleImport {
  targetAgentId: string
  fileName: string
  fileKind: 'csv' | 'xlsx'
  columnMapping: Record<string, string>
  /** Each with its line in the file as `row`. */
  rows: Record<string, unknown>[]
}

export interface ImportResult {
  imported: number
  totalRows: number
  errors?: {row?: number; message?: string}[]
  batchId?: string
}

const readErrorRecord = having({row: number, message: text})
/** Some come as plain words. */
const readImportError: Read<{row?: number; message?: string}> = value =>
  typeof value === 'string' ? {message: value} : readErrorRecord(value)

export const readImportResult = row<ImportResult>({
  imported: need(number),
  totalRows: or(number, 0),
  errors: list(readImportError),
  batchId: id,
})

/** What a backup file holds. */
export interface Backup {
  version: number
  tables: Record<string, unknown>
  counts: Record<string, number>
}

/** A backup stays whole, whatever it holds: what is restored is what was saved. */
export const readBackup: Read<Backup> = value =>
  isRecord(value) && isRecord(value.tables) ? (value as object as Backup) : undefined

export interface PurgeWish {
  scope: 'rehearsal' | 'agent' | 'everything'
  agentId?: string
}

export interface PurgePreview {
  people: number
  agents: number
}

export const readPurgePreview = row<PurgePreview>({people: need(number), agents: or(number, 0)})

export interface Purged {
  /** The only copy of what is gone. */
  backup: Backup
  removed: PurgePreview
}

export const readPurged = row<Purged>({
  backup: need(readBackup),
  removed: or(readPurgePreview, {people: 0, agents: 0}),
})

export const readRestored = having({restored: or(map(number), {})})
