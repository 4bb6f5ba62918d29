import {isRecord} from '@/base/values'
import type {SigRules} from '../engine/rules'
import type {Team} from '../engine/types'
import type {SigPieces} from '../seats/table'
import {readPerson} from './invites'

export interface SigPerson {
  did: string
  name: string
  avatar: string | null
}

export interface SigTableSeat {
  team: Team
  /** Null where a house player sits. */
  person: SigPerson | null
  connected?: boolean
  /** The person is away, and the house plays for them. */
  away?: boolean
  /** The house player's place in the list of names. */
  houseName?: number
  /** The person has left the table, and may come back to the seat. */
  left?: boolean
  /** The person is out of the match for good. */
  out?: boolean
}

/** An online table, as its service tells of it. */
export interface SigOnlineTable {
  code: string
  /** "playing" while a match runs. */
  phase: string
  private: boolean
  quick?: boolean
  /** The owner's DID. */
  owner: string | null
  name?: string
  rules: SigRules
  /** How many seats each side has. */
  sides: [number, number]
  pieces?: SigPieces
  seats: SigTableSeat[]
  spectators: SigPerson[]
  /** Who has to renew the app before these rules can be played. */
  needsUpdateFor?: Record<string, string[]>
}

const isTable = (value: unknown): value is SigOnlineTable =>
  isRecord(value) && typeof value.code === 'string' && Array.isArray(value.seats)

/** Its people may lack a name, and a free seat may be null. Where the service doesn't say who watches, nobody does. */
export function readOnlineTable(value: unknown): SigOnlineTable | undefined {
  if (!isTable(value)) return
  const {seats, spectators} = value
  return {
    ...value,
    seats: seats.map(seat => ({...seat, person: readPerson(seat?.person) ?? null})),
    spectators: (Array.isArray(spectators) ? spectators : []).flatMap(
      person => readPerson(person) ?? [],
    ),
  }
}

type PlayedTable = SigOnlineTable & {phase: 'playing'}

export const isPlaying = (table: SigOnlineTable | null): table is PlayedTable =>
  table?.phase === 'playing'
