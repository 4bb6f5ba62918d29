/*
 * Holds the state of the distribution area in memory and fills it with its first data. Request
 * handlers get the Distribution from distributionOf and change it in place. The filling follows a
 * fixed order: offices come before staff, who point to them by position, staff before people, who
 * are spread over agent ids, and people before the claims on them.
 */
import type {DistributionAgent, Neighborhood, Office, Run} from '@/lib/distribution/api/types'
import {didOf} from '../world/identities'
import {uuidOf} from '../world/ids'
import {perWorld} from '../world/per-world'
import type {World} from '../world/world'
import {Register} from './register'
import {seededImports} from './seed/imports'
import {seededPeople} from './seed/people'
import {OFFICES, polygonOf, ZONES} from './seed/places'
import {STAFF} from './seed/staff'

/** Without what is counted when somebody asks. */
export interface Agent
  extends Pick<DistributionAgent, 'id' | 'name' | 'phone' | 'officeId' | 'role'> {
  did: string
  status: string
  enabled: boolean
  runId?: string
}

export interface Batch {
  id: string
  fileName: string
  isRolledBack: boolean
  /**
   * For an upload, this and the errors add up to the total.
   */
  imported: number
  total: number
  errors: number
  /** For whom, and by whom. */
  agentId: string
  byId: string
}

export interface StoredOffice extends Office {
  runId?: string
}

interface StoredRun extends Run {
  id: string
}

/** An agent says that somebody of another agent's belongs to them. */
interface Claim {
  id: string
  personId: string
  /**
   * The one who claims, not the one who holds the person now.
   */
  agentId: string
}

/** Everything that the backend of the distribution knows. */
export class Distribution {
  readonly register = new Register()
  readonly agents = new Map<string, Agent>()
  readonly offices = new Map<string, StoredOffice>()
  readonly zones = new Map<string, Neighborhood>()
  /** Newest first, as the two below. */
  imports: Batch[] = []
  runs: StoredRun[] = []
  claims: Claim[] = []
  /** Issues that were waved away, record by record. */
  readonly dismissed = new Set<string>()
  columns = [
    'code',
    'lastName',
    'firstName',
    'cin',
    'phone',
    'commune',
    'neighborhood',
    'agent',
    'confirmed',
  ]

  /**
   * Agents are keyed by id, so an account is found by going through them; the first match wins.
   */
  agentOf(did: string): Agent | undefined {
    for (const agent of this.agents.values()) if (agent.did === did) return agent
  }

  /**
   * Gives undefined both without an agent and for one who was deleted, so callers need a fallback.
   */
  nameOf(agentId: string | undefined) {
    return agentId ? this.agents.get(agentId)?.name : undefined
  }
}

/**
 * Both must hold: an active agent who is not enabled counts as away, and is reported if people are
 * still assigned to them.
 */
export const isAtWork = ({status, enabled}: Agent) => status === 'active' && enabled

/** It is made when somebody first opens the area, so that a start costs nothing. */
export const distributionOf = perWorld((_world: World) => {
  const made = new Distribution()
  for (const {name, commune} of OFFICES) {
    const id = uuidOf(`office ${name}`)
    made.offices.set(id, {id, name, commune})
  }
  // A Map keeps the order of insertion, so position 1 is the second of OFFICES. The staff list
  // relies on this.
  const offices = [...made.offices.keys()]
  for (const {corners, ...zone} of ZONES) {
    const id = uuidOf(`zone ${zone.name}`)
    // Without corners the polygon is null, which inspect reports as "zone_no_shape".
    made.zones.set(id, {id, ...zone, polygon: corners ? polygonOf(corners) : null})
  }
  // The position also sets the end of the phone number: 10 for the first, 15 for the sixth.
  for (const [index, {name, person, role = 'agent', office, isOff = false}] of STAFF.entries()) {
    const id = uuidOf(`agent ${name}`)
    made.agents.set(id, {
      id,
      name,
      role,
      did: didOf(person ?? `agent ${index}`),
      officeId: offices[office],
      phone: `+2126000990${10 + index}`,
      status: isOff ? 'inactive' : 'active',
      enabled: !isOff,
    })
  }
  const agentIds = [...made.agents.keys()]
  const people = seededPeople(agentIds)
  made.imports = seededImports(people, agentIds)
  for (const entry of people) made.register.put(entry)
  // Picks the people at 4000, 5000 and 9000, so at least 9001 must have been seeded. The claimant
  // is the first agent who is neither the holder nor first on the staff list: with agents a, b and
  // c, somebody held by b is claimed by c.
  made.claims = [4, 5, 9].map(index => {
    const {id: personId, agentId} = people[index * 1000]
    return {
      id: uuidOf(`claim ${index}`),
      personId,
      agentId: agentIds.find(id => id !== agentId && id !== agentIds[0])!,
    }
  })
  return made
})
