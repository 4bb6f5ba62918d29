/*
 * Reads what the assistant changed or proposes, and reads, adds and deletes the facts it keeps of
 * the user. Both lists are rebuilt field by field from unknown data, so screens get the declared
 * shape whatever the backend sends. `remember` and `forget` return the bare result of their call;
 * a list read earlier doesn't change with them and has to be read again.
 */
import {anything, having, orNone} from '@/atproto/lexicon/read'
import {asWritten} from '@/base/values'
import {promised, withQuery} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {asRecords} from '@/lib/assistant/cards/fields'

/** Something that the assistant changed, or proposes to. */
export interface LedgerEntry {
  id: string
  title: string
  /** May be empty. */
  summary: string
  status: string
  createdAt: string
  /** An empty text stands for nothing. */
  diff: {label: string; before: string; after: string}[]
  /**
   * True only when exactly `true` was sent; 1 or the text "true" gives false, so no undo is
   * offered on a vague answer.
   */
  canUndo: boolean
}

export async function readLedger(projectId?: string): Promise<LedgerEntry[]> {
  const path = withQuery('/api/v1/ai/ledger', {projectId})
  const reply = await apiCall('GET', path).then(promised(orNone(having({entries: anything}))))
  // An entry with missing fields stays in the list, so its `id` can be empty.
  return asRecords(reply?.entries).map(one => ({
    id: asWritten(one.id),
    title: asWritten(one.title),
    summary: asWritten(one.summary),
    status: asWritten(one.status),
    createdAt: asWritten(one.createdAt),
    diff: asRecords(one.diff).map(({label, before, after}) => ({
      label: asWritten(label),
      before: asWritten(before),
      after: asWritten(after),
    })),
    canUndo: one.canUndo === true,
  }))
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
  asRecords(
    (await apiCall('GET', PATH).then(promised(orNone(having({items: anything})))))?.items,
  ).map(({mkey, value, source}) => ({
    mkey: asWritten(mkey),
    value: asWritten(value),
    source: asWritten(source),
  }))

/**
 * The body calls it `key`, while the rows that `readMemory` gets carry `mkey`.
 */
export const remember = (key: string, value: string) => apiCall('POST', PATH, {key, value})

/**
 * Here the key is part of the path, so it goes through `idInPath`; `remember` sends it in the body
 * as it is.
 */
export const forget = (key: string) => apiCall('DELETE', `${PATH}/${idInPath(key)}`)
