import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {plainText} from '@/lib/strings/plain'
import type {SheetRow} from './sheet'
import {EITHER_NAME, FIELD_WORDS} from './words'

/** Which field each column feeds, by its name. An empty one leaves it out. */
export type ColumnMapping = Record<string, string>

interface ImportField {
  key: string
  label: MessageDescriptor
}

export const IMPORT_FIELDS: ImportField[] = [
  {key: '', label: msg`Leave out`},
  {key: 'cin', label: msg`Identity card`},
  {key: 'firstName', label: msg`First name`},
  {key: 'lastName', label: msg`Last name`},
  {key: 'phone', label: msg`Phone`},
  {key: 'commune', label: msg({message: 'Commune', context: 'Where somebody lives'})},
  {key: 'neighborhood', label: msg`Neighbourhood`},
]

export const fieldLabel = (key: string): MessageDescriptor =>
  (IMPORT_FIELDS.find(field => field.key === key) ?? IMPORT_FIELDS[0]).label

const wordsOf = (column: string) => plainText(column.replace(/[^\p{L}\p{M}\p{N}]+/gu, ' '))

/** Columns that are called as a field is come first, then those that have its name in theirs. */
export function guessMapping(columns: string[]): ColumnMapping {
  const names = new Map(columns.map(column => [column, wordsOf(column)]))
  const fed = new Map<string, string>()
  const isFed = (key: string) => [...fed.values()].includes(key)
  const feed = (key: string, fits: (name: string) => boolean) => {
    const column = columns.find(one => !fed.has(one) && fits(names.get(one)!))
    if (column !== undefined && !isFed(key)) fed.set(column, key)
  }
  const isCalled = (words: string[]) => (name: string) => words.includes(name)
  const speaksOf = (words: string[]) => (name: string) =>
    words.some(word => ` ${name} `.includes(` ${word} `))
  for (const by of [isCalled, speaksOf]) {
    for (const [key, words] of Object.entries(FIELD_WORDS)) feed(key, by(words))
    feed('lastName', by(EITHER_NAME))
    feed('firstName', by(EITHER_NAME))
  }
  return Object.fromEntries(columns.map(column => [column, fed.get(column) ?? '']))
}

/** The rows to send: only what feeds a field, and no empty texts. */
export function applyMapping(mapping: ColumnMapping, rows: SheetRow[]): Record<string, unknown>[] {
  const feeding = Object.entries(mapping).filter(([, key]) => key)
  return rows.map(({row, cells}) => {
    const sent: Record<string, unknown> = {row}
    for (const [column, key] of feeding) if (cells[column]) sent[key] = cells[column]
    return sent
  })
}

export interface Review {
  /** Fed by two columns or more. */
  twice?: string
  hasName: boolean
  /** So many rows have neither name. */
  nameless: number
}

const NAMES = ['firstName', 'lastName']

/** What keeps a mapping from being sent, and what to expect of it. */
export function reviewMapping(mapping: ColumnMapping, rows: SheetRow[]): Review {
  const keys = Object.values(mapping).filter(Boolean)
  const columns = Object.keys(mapping).filter(column => NAMES.includes(mapping[column]))
  return {
    twice: keys.find((key, index) => keys.indexOf(key) < index),
    hasName: columns.length > 0,
    nameless: rows.filter(({cells}) => !columns.some(column => cells[column])).length,
  }
}

export const isReady = ({twice, hasName}: Review) => !twice && hasName
