import {isPlaying, type SigOnlineTable, type SigPerson} from './record'

/** Everybody who was at the table since the match began, in the order in which they were seen. */
export interface SeenPeople {
  code: string
  playing: boolean
  people: ReadonlyMap<string, SigPerson>
}

const peopleOf = ({seats, spectators}: SigOnlineTable): SigPerson[] => [
  ...seats.flatMap(({person}) => person ?? []),
  ...spectators,
]

/**
 * The same record when nobody new came. For a list of whom one met at a table; the app has none. So is
 * `departedBefore`.
 */
export function seenBefore(
  seen: SeenPeople | null,
  table: SigOnlineTable | null,
): SeenPeople | null {
  if (!table) return null
  const {code} = table
  const playing = isPlaying(table)
  const goesOn = seen?.code === code && (seen.playing || !playing)
  const last = goesOn ? seen : null
  const people = new Map(last?.people)
  for (const person of peopleOf(table)) if (!people.has(person.did)) people.set(person.did, person)
  const same = last?.playing === playing && people.size === last.people.size
  return same ? last : {code, playing, people}
}

/** Who played or watched and has gone since, once the match is over. */
export function departedBefore(
  seen: SeenPeople | null,
  table: SigOnlineTable | null,
  me: string | null,
): SigPerson[] {
  if (!seen || !table || isPlaying(table) || seen.code !== table.code) return []
  const here = new Set(peopleOf(table).map(({did}) => did))
  return [...seen.people.values()].filter(({did}) => did !== me && !here.has(did))
}
