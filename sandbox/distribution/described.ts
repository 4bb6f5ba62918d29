import type {Fields} from '../http/fields'
import type {Entry} from './register'

const PERSON_FIELDS = [
  ...(['cin', 'firstName', 'lastName'] as const),
  ...(['phone', 'commune', 'neighborhood'] as const),
]

/** A card's number, however it is typed. */
export const sameCard = (cin: string) => cin.replace(/\s/g, '').toUpperCase()

/** What a form or a spreadsheet says of somebody. */
export function describedBy(fields: Fields) {
  const told = PERSON_FIELDS.map(name => [name, fields.textOr(name, '').trim()] as const)
  return Object.fromEntries(told.filter(([, text]) => text)) as Partial<Entry>
}
