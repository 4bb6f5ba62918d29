import type {Team} from '../engine/types'
import type {SigPerson} from './record'

/** An invite to an online table. Times are in milliseconds. */
export interface SigInvite {
  id: string
  code: string
  from: SigPerson
  to: SigPerson
  state: 'pending' | 'accepted' | 'declined' | 'cancelled' | 'expired'
  team: Team | null
  seat: number | null
  at: number
  expiresAt: number
  table?: {name: string; sides: [number, number]}
}

/** An invite that nobody answered in time is over, whatever its record says. */
export const stateAt = ({state, expiresAt}: SigInvite, time: number): SigInvite['state'] =>
  state === 'pending' && time >= expiresAt ? 'expired' : state
