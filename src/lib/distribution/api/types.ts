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

export interface PeoplePage {
  people?: Person[]
  /** Where the next page begins. */
  cursor?: string
  hasMore?: boolean
}

export type Role = 'agent' | 'super_agent' | 'admin' | (string & {})

export interface OwnAgent {
  agent: {id: string; role: Role; name?: string}
}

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

/** Only these agents work. */
export const isAtWork = ({status, enabled}: DistributionAgent) =>
  status === 'active' && enabled !== false

export interface Office {
  id: string
  name: string
  commune?: string
}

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

export interface NeighborhoodStats {
  id: string
  people: number
  confirmed: number
}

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

export interface Run {
  kind: 'rehearsal' | (string & {})
  name: string
}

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

export interface IssueDetail {
  kind: Issue['kind']
  records: {id: string; name?: string; detail?: string}[]
}

export interface MetricsRow {
  agentId: string
  agentName: string | null
  confirmed: number
  assigned: number
  confirmedToday: number
  rate: number | null
}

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

/** What a backup file holds. */
export interface Backup {
  version: number
  tables: Record<string, unknown>
  counts: Record<string, number>
}

export interface PurgeWish {
  scope: 'rehearsal' | 'agent' | 'everything'
  agentId?: string
}

export interface PurgePreview {
  people: number
  agents: number
}

export interface Purged {
  /** The only copy of what is gone. */
  backup: Backup
  removed: PurgePreview
}
