import type {Wire} from '@/lib/api/mirvak/wire'
import type {Section} from '@/lib/web-store/kinds'
import {normalizeToSchema} from '@/lib/web-store/look/schema'

/** What was changed of a section. Without `blocks`, its repeated items stay as they are. */
export interface SectionEdits {
  values: Wire
  blocks?: Wire[]
}

/** An emptied field is the same as one that never had a text. */
const written = (value: unknown) =>
  JSON.stringify(value, (_, part) => (part === '' || part === false ? undefined : part))

/** Whether saving would change anything. */
export function isEdited({settings, blocks}: Section, edits: SectionEdits, keys: string[]) {
  const tidy = (values: Wire) => written(normalizeToSchema(values, keys))
  return (
    tidy(edits.values) !== tidy(settings) ||
    (!!edits.blocks && written(edits.blocks) !== written(blocks))
  )
}

/** The section as it is by now, with what was edited of it since it was opened. */
export function withEdits(now: Section, opened: Section, edits: SectionEdits, keys: string[]) {
  const tidy = (values: Wire) => normalizeToSchema(values, keys)
  const before = tidy(opened.settings)
  const edited = Object.entries(tidy(edits.values)).filter(
    ([key, value]) => JSON.stringify(value) !== JSON.stringify(before[key]),
  )
  const settings = tidy({...tidy(now.settings), ...Object.fromEntries(edited)})
  return {...now, settings, ...(edits.blocks && {blocks: edits.blocks})}
}

/** The list with two neighbours exchanged. */
export function swapped<Item>(list: readonly Item[], at: number, by: -1 | 1): Item[] {
  const next = [...list]
  const other = at + by
  if (other < 0 || other >= next.length) return next
  ;[next[at], next[other]] = [next[other], next[at]]
  return next
}
