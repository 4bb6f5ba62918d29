import {plainText} from '@/lib/strings/plain'
import type {NewPerson} from './api/types'

export type PersonForm = Record<Exclude<keyof NewPerson, 'targetAgentId'>, string>

export const EMPTY_FORM: PersonForm = {
  cin: '',
  firstName: '',
  lastName: '',
  phone: '',
  commune: '',
  neighborhood: '',
}

const trimmed = (form: PersonForm) =>
  Object.entries(form).map(([field, text]) => [field, text.trim()] as const)

/** One of the two names is enough. */
export const hasName = ({firstName, lastName}: PersonForm) =>
  !!(firstName.trim() || lastName.trim())

/** What stays empty is not sent. */
export const personOf = (targetAgentId: string, form: PersonForm): NewPerson => ({
  targetAgentId,
  ...Object.fromEntries(trimmed(form).filter(([, text]) => text)),
})

/** The next one often lives next door. */
export const nextForm = ({commune, neighborhood}: PersonForm): PersonForm => ({
  ...EMPTY_FORM,
  commune,
  neighborhood,
})

/** Nothing of a person is typed that would be missed. */
export const isEmptied = ({cin, firstName, lastName, phone}: PersonForm) =>
  ![cin, firstName, lastName, phone].some(text => text.trim())

const MOST = 3
/** Known neighbourhoods that begin with what is typed, unless that is one already. */
export function neighborhoodsLike(typed: string, known: readonly {name: string}[]): string[] {
  const start = plainText(typed)
  if (!start) return []
  const names = [...new Set(known.map(({name}) => name))]
  if (names.some(name => name === typed.trim())) return []
  return names.filter(name => plainText(name).startsWith(start)).slice(0, MOST)
}
