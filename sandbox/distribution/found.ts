/*
 * Scans a Distribution for entries that are double, incomplete or left behind and groups them into
 * issues, each with the records it concerns. The result is worked out anew on each call from the
 * register, agents, zones and claims, so an issue goes away once its cause does. Only dismissals
 * are stored, as keys of issue id and record id, and they are taken out in the last step.
 */
import type {IssueDetail, IssueKind} from '@/lib/distribution/api/types'
import {uuidOf} from '../world/ids'
import {sameCard} from './described'
import {type Distribution, isAtWork} from './office'
import type {Entry} from './register'

export interface Found {
  /**
   * Has to come out the same on each scan, because dismissals are kept under it and later requests
   * look the issue up by it. Duplicates derive it from the card; the other kinds use the kind
   * itself.
   */
  id: string
  kind: IssueKind
  about?: string
  records: IssueDetail['records']
}

const LACKS = {
  unassigned: 'agentId',
  missing_neighborhood: 'neighborhood',
  missing_cin: 'cin',
  missing_phone: 'phone',
} as const

const joined = (...parts: (string | undefined)[]) => parts.filter(Boolean).join(' · ')

/** Looks through all that is kept for what is double, missing or left behind. */
export function inspect(made: Distribution): Found[] {
  const people = made.register.all()
  const recordOf = (entry: Entry) => ({
    id: entry.id,
    name: joined([entry.firstName, entry.lastName].filter(Boolean).join(' ')),
    detail: joined(entry.code, entry.phone, made.nameOf(entry.agentId)),
  })
  const found: Found[] = doubles(people).map(({card, same}) => ({
    id: uuidOf(`card ${card}`),
    kind: 'duplicate_cin',
    about: joined(same[0]?.cin, recordOf(same[0]!).name),
    records: same.map(recordOf),
  }))
  const add = (kind: IssueKind, records: Found['records']) => found.push({id: kind, kind, records})

  for (const [kind, field] of Object.entries(LACKS)) {
    add(kind as IssueKind, people.filter(entry => !entry[field]).map(recordOf))
  }
  // People without an agent are counted under undefined, which matches no agent's id.
  const held = new Map<string | undefined, number>()
  for (const {agentId} of people) held.set(agentId, (held.get(agentId) ?? 0) + 1)
  const idle = [...made.agents.values()].filter(agent => !isAtWork(agent) && held.has(agent.id))
  add(
    'inactive_with_people',
    idle.map(({id, name, phone}) => ({id, name, detail: joined(phone, String(held.get(id)))})),
  )
  add(
    'zone_no_shape',
    [...made.zones.values()]
      .filter(({polygon}) => !polygon)
      .map(({id, name, commune}) => ({id, name, detail: commune})),
  )
  add(
    'open_claims',
    made.claims.flatMap(({id, personId, agentId}) => {
      // Claims on somebody who was deleted drop out here, since get() returns undefined for them.
      const entry = made.register.get(personId)
      if (!entry) return []
      const {name, detail} = recordOf(entry)
      return {id, name, detail: joined(detail, made.nameOf(agentId))}
    }),
  )
  const isOpen = (issue: Found) => (record: {id: string}) =>
    !made.dismissed.has(`${issue.id} ${record.id}`)
  // Duplicates need two open records: of three people with one card, one dismissal leaves the
  // issue standing and a second one ends it.
  return found
    .map(issue => ({...issue, records: issue.records.filter(isOpen(issue))}))
    .filter(({kind, records}) => records.length > (kind === 'duplicate_cin' ? 1 : 0))
}

function doubles(people: Entry[]) {
  const byCard = Map.groupBy(
    people.filter(({cin}) => cin),
    ({cin}) => sameCard(cin!),
  )
  return [...byCard].flatMap(([card, same]) => (same.length > 1 ? {card, same} : []))
}
