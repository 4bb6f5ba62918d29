import {msg} from '@lingui/core/macro'
import {headOf, isolated} from '@/lib/strings/text'
import {SIG_NAME_MAX} from '@/lib/voz/engine/protocol'
import type {Translate} from '@/lib/voz/words/call'
import type {SigOnlineTable} from './record'

type Named = Pick<SigOnlineTable, 'name' | 'owner' | 'seats' | 'spectators'>

/** Control characters, and the marks that turn the direction of whatever follows them. */
const UNSEEN = /[\p{Cc}\u200E\u200F\u202A-\u202E\u2066-\u2069]/gu
const HANDLE = /^[a-z0-9-]+(\.[a-z0-9-]+)+$/i
const RTL_LETTER = /[\u0590-\u08FF\uFB1D-\uFDFF\uFE70-\uFEFC]/

export const cleanTableName = (name: unknown): string =>
  typeof name === 'string' ? headOf(name.replace(UNSEEN, '').trim(), SIG_NAME_MAX).trim() : ''

export function ownerNameOf({owner, seats, spectators}: Named): string | null {
  if (!owner) return null
  const seated = seats.find(({person}) => person?.did === owner)?.person
  const person = seated ?? spectators.find(({did}) => did === owner)
  return cleanTableName(person?.name) || null
}

/** A table that is called like its owner was never given a name. */
export function isUnnamed(table: Named): boolean {
  const name = cleanTableName(table.name)
  return !name || name === ownerNameOf(table)
}

/** What a table is called after its owner. */
export function suggestedTableName(owner: string | null | undefined, translate: Translate): string {
  const clean = cleanTableName(owner)
  const short = HANDLE.test(clean) ? clean.split('.')[0] : clean
  if (!short) return translate(msg`Dud table`)
  const say = (name: string) => translate(msg`${{name}}’s table`)
  const title = say(short)
  // Where one of them runs from right to left, the name keeps its direction, and a full stop its end.
  return RTL_LETTER.test(title) ? say(isolated(short)) : title
}

export const tableTitle = (table: Named, translate: Translate): string =>
  isUnnamed(table)
    ? suggestedTableName(ownerNameOf(table) ?? table.name, translate)
    : cleanTableName(table.name)

/** What is sent for the name that was typed: null is nothing, and "" takes the name away. */
export function renameOf(table: Named, typed: string, translate: Translate): string | null {
  const name = cleanTableName(typed)
  const owner = ownerNameOf(table)
  const isReset =
    !name ||
    (owner !== null &&
      (name === owner || name === cleanTableName(suggestedTableName(owner, translate))))
  if (isReset) return isUnnamed(table) ? null : ''
  return name === cleanTableName(table.name) ? null : name
}
