import {withQuery} from '../client'
import {apiCall, idInPath} from '../commerce/request'

/** Something that the assistant changed, or proposes to. */
export interface LedgerEntry {
  id: string
  title: string
  summary?: string
  status: string
  createdAt: string
  diff?: {label: string; before?: string; after?: string}[]
  canUndo: boolean
}

export async function readLedger(projectId?: string): Promise<LedgerEntry[]> {
  const path = withQuery('/api/v1/ai/ledger', {projectId})
  const reply = await apiCall<{entries?: LedgerEntry[]} | null>('GET', path)
  return reply?.entries ?? []
}

/** A fact that the assistant knows of the user. */
export interface MemoryItem {
  mkey: string
  value: string
  /** "user" when the user told it. */
  source: string
}

const PATH = '/api/v1/ai/memory'

export const readMemory = async (): Promise<MemoryItem[]> =>
  (await apiCall<{items?: MemoryItem[]} | null>('GET', PATH))?.items ?? []

export const remember = (key: string, value: string) => apiCall('POST', PATH, {key, value})

export const forget = (key: string) => apiCall('DELETE', `${PATH}/${idInPath(key)}`)
