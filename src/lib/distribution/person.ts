import type {Person} from './api/types'

/** As it is said. Somebody can be known by one name alone. */
export const nameOf = ({firstName, lastName}: Pick<Person, 'firstName' | 'lastName'>) =>
  [firstName, lastName].filter(Boolean).join(' ')

export const countConfirmed = (people: readonly Person[]) =>
  people.reduce((count, {confirmed}) => (confirmed ? count + 1 : count), 0)

export type Choice = 'all' | 'open' | 'confirmed'

/**
 * Those of the choice. Who has once stood among those to confirm stays there (`seen`), so that nothing moves
 * under the finger when one of them is confirmed.
 */
export function chosen(people: readonly Person[], choice: Choice, seen: ReadonlySet<string>) {
  if (choice === 'all') return people
  if (choice === 'confirmed') return people.filter(({confirmed}) => confirmed)
  return people.filter(({id, confirmed}) => !confirmed || seen.has(id))
}
