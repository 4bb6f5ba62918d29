import {uuidOf} from '../../world/ids'
import {createRandom} from '../../world/random'
import type {Entry} from '../register'
import {ARABIC, LATIN} from './names'
import {ZONES} from './places'
import {STAFF, UNASSIGNED} from './staff'

const DAY = 24 * 3600_000

/** So many people stand in the register when a world begins. */
const COUNT = STAFF.reduce((sum, {people}) => sum + people, UNASSIGNED)

/** Somebody who was registered twice or more: later ones share the card of the first. */
const DOUBLES: Record<number, number> = {4106: 702, 9051: 702, 12345: 3010, 18222: 7777, 19003: 260}

const LACKS: Record<string, (index: number) => boolean> = {
  phone: index => index % 500 === 7,
  cin: index => index % 900 === 11,
  neighborhood: index => index % 1100 === 13,
}

/** Each place of a row of all people goes to one agent, and everybody's people stand mixed. */
const placeOf = (index: number) => (index * 7919) % COUNT

function agentAt(place: number) {
  let from = 0
  for (const [agent, {people}] of STAFF.entries()) {
    if (place < from + people) return {agent, nth: place - from}
    from += people
  }
  return {agent: undefined, nth: place - from}
}

/** Everybody whom the register begins with, by one fixed rule. */
export function seededPeople(agentIds: string[], now = Date.now()): Entry[] {
  const random = createRandom(36)
  const people: Entry[] = []
  for (let index = 0; index < COUNT; index++) {
    const {agent, nth} = agentAt(placeOf(index))
    const post = agent === undefined ? undefined : STAFF[agent]
    const names = random.next() < 0.45 ? ARABIC : LATIN
    const zone = ZONES[post ? random.pick(post.zones) : index % ZONES.length]
    const same = people[DOUBLES[index]]
    const isConfirmed = post !== undefined && nth < Math.round(post.people * post.confirmed)
    const age = nth < (post?.today ?? 0) ? 0 : Math.ceil(random.next() * 60)
    const entry: Entry = {
      id: idOf(index),
      code: String(210_001 + index),
      cin: same?.cin ?? `${zone.commune.slice(0, 1)}A${100_000 + ((index * 37) % 900_000)}`,
      firstName: same?.firstName ?? random.pick(names.first),
      lastName: same?.lastName ?? random.pick(names.last),
      phone: `+2126000${String((index * 7919) % 100_000).padStart(5, '0')}`,
      commune: zone.commune,
      neighborhood: zone.name,
      agentId: agent === undefined ? undefined : agentIds[agent],
      confirmed: isConfirmed,
      confirmedAt: isConfirmed ? new Date(now - age * DAY).toISOString() : undefined,
    }
    for (const [field, lacks] of Object.entries(LACKS)) {
      if (lacks(index)) delete entry[field as 'phone']
    }
    people.push(entry)
  }
  return people
}

const idOf = (index: number) => uuidOf(`registered ${index}`)
