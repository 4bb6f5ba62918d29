import {csvOf} from '@/lib/strings/csv'
import type {Person} from './api/types'

/** What the backend can give each person's row, in the order of a form. */
export const COLUMNS = [
  ...(['code', 'cin', 'firstName', 'lastName', 'phone'] as const),
  ...(['commune', 'neighborhood', 'confirmed', 'agent'] as const),
]

/** Spreadsheets run what begins like this. A phone number and a negative one begin with their sign, too. */
const RUNS = /^([=@\t\r\n]|[+-](?!\d[\d\s().-]*$))/

interface Words {
  /** The head of a column. */
  head: (column: string) => string
  agentName: (agentId: string | undefined) => string
  yes: string
  no: string
}

/** A table of people, as spreadsheets in French read it. */
export function peopleTable(people: readonly Person[], columns: readonly string[], words: Words) {
  const cellOf = (person: Person, column: string): string => {
    if (column === 'agent') return words.agentName(person.agentId)
    if (column === 'confirmed') return person.confirmed ? words.yes : words.no
    return String(person[column as keyof Person] ?? '')
  }
  const rows = people.map(person => columns.map(column => cellOf(person, column)))
  return csvOf([columns.map(words.head), ...rows], {separator: ';', runs: RUNS})
}

/** With the column, or without it. Those that this app doesn't know stay where they are, at the end. */
export function toggled(columns: readonly string[], column: string): string[] {
  const wanted = columns.includes(column)
    ? columns.filter(other => other !== column)
    : [...columns, column]
  const known: readonly string[] = COLUMNS
  return [
    ...known.filter(name => wanted.includes(name)),
    ...wanted.filter(name => !known.includes(name)),
  ]
}
