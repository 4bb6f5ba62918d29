import {isSame} from '@/base/same'
import {isRecord} from '@/base/values'

type Cursor = string | undefined

const rowsOf = (page: object | undefined): unknown[] =>
  Object.values(page ?? {}).find(Array.isArray) ?? []

/** By its name, where it has one: links to its pictures can be signed anew each time. */
function isSameRow(one: unknown, other: unknown) {
  const [name, otherName] = [one, other].map(row => isRecord(row) && (row.uri ?? row.id))
  return name ? name === otherName : isSame(one, other, Number.POSITIVE_INFINITY)
}

/** As many rows, with the same first and last one. Empty pages say nothing: the next one can have rows. */
function repeats(page: object | undefined, before: object | undefined) {
  const rows = rowsOf(page)
  const known = rowsOf(before)
  return (
    rows.length > 0 &&
    rows.length === known.length &&
    [0, -1].every(at => isSameRow(rows.at(at), known.at(at)))
  )
}

/**
 * Where the next page begins. A service that sends one back to where one was already, or gives the same rows once
 * more, has no further pages.
 */
export const nextCursor = (
  {cursor}: {cursor?: string | null},
  pages: readonly object[],
  _last: Cursor,
  asked: Cursor[],
): Cursor =>
  cursor && !asked.includes(cursor) && !repeats(pages.at(-1), pages.at(-2)) ? cursor : undefined
