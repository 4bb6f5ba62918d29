import {hashKey} from '@tanstack/react-query'
import {type Section, toStored} from '@/lib/web-store/kinds'

/** A section while it is edited: it stays the same one wherever it is moved. */
export interface Row extends Section {
  id: number
}

/** A page as it is stored, and as it stands in the editor. */
export interface PageDraft {
  stored: readonly Row[]
  rows: readonly Row[]
  /** What a save is taking along. */
  sent?: readonly Row[]
}

/** A draft can outlive the app: sections that are made later are none of its own. */
let made = Date.now()
export const rowOf = (section: Section): Row => ({...section, id: ++made})

export function openPage(sections: readonly Section[]): PageDraft {
  const rows = sections.map(rowOf)
  return {stored: rows, rows}
}

const isSame = (one: readonly Section[], other: readonly Section[]) =>
  hashKey(one.map(toStored)) === hashKey(other.map(toStored))

export const isChanged = ({stored, rows}: PageDraft) => !isSame(stored, rows)

/** Whether something would be lost that no save takes along. */
export const isUnsent = ({stored, sent = stored, rows}: PageDraft) => !isSame(sent, rows)

/** What was sent is stored now. What was changed since is not. */
export const afterSave = ({rows}: PageDraft, sent: readonly Row[]): PageDraft => ({
  stored: sent,
  rows,
  sent: undefined,
})

/**
 * The page was changed elsewhere, such as in the shop window. What was not touched here follows, and what was
 * stays as it is written.
 */
export function follow(draft: PageDraft, sections: readonly Section[]): PageDraft {
  const {stored, rows} = draft
  if (isSame(stored, sections)) return draft
  const isAlike =
    sections.length === stored.length && sections.every(({type}, i) => type === stored[i].type)
  if (!isAlike)
    return isChanged(draft) ? {...draft, stored: sections.map(rowOf)} : openPage(sections)
  const next = sections.map((section, i) => ({...section, id: stored[i].id}))
  return {
    stored: next,
    rows: rows.map(row => {
      const at = stored.findIndex(({id}) => id === row.id)
      return at >= 0 && isSame([stored[at]], [row]) ? next[at] : row
    }),
  }
}

export const changeRow = (rows: readonly Row[], id: number, change: Partial<Section>) =>
  rows.map(row => (row.id === id ? {...row, ...change} : row))

export const removeRow = (rows: readonly Row[], id: number) => rows.filter(row => row.id !== id)

/** Exchanges a section with its neighbour, above (-1) or below (1). */
export function moveRow(rows: readonly Row[], id: number, by: 1 | -1) {
  const at = rows.findIndex(row => row.id === id)
  const other = rows[at + by]
  if (at < 0 || !other) return rows
  return rows.map((row, i) => (i === at ? other : i === at + by ? rows[at] : row))
}
