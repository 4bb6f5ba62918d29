import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import type {GamesReport} from '@/lib/games/api/reports'
import type {SigHeard} from '@/lib/voz/api/line/types'
import type {SigPerson} from '@/lib/voz/table/record'

/** A player of the house, as a table shows them. */
export interface VozHouse {
  name: string
  /** How well they play, 0 to 2. Any other number: nobody knows. */
  level: number
  /** The cloth of the face. */
  skin: number
}

/** The table at which somebody was met. */
interface VozMetAt {
  game: GamesReport['game']
  code: string
  /** The owner's DID. */
  owner: string | null
  /** The person has left the table. */
  departed: boolean
  /** What was said at the table, as of now. */
  heard: () => readonly SigHeard[]
  /** Only for the owner of a table that is not quick. */
  kick?: (did: string) => void
}

export interface VozPersonTarget extends SigPerson {
  kind: 'person'
  at?: VozMetAt
}

/** Where the settings were opened: an online table, a match on the phone, or anywhere else. */
export type VozAtGame = 'table' | 'mound'

/** Which of the profiles, or the settings, is asked for. */
export type SigProfileTarget =
  | {kind: 'me'; table?: string; atGame?: VozAtGame; lesson?: () => void; friends?: () => void}
  | VozPersonTarget
  | {kind: 'house'; table?: string; house: VozHouse}
  | {kind: 'settings'; table?: string; atGame?: VozAtGame; lesson?: () => void}

const current = createStore<SigProfileTarget | null>(null)
registerAccountReset('sig-profile', closeSigProfile)

export const openSigProfile = (target: SigProfileTarget) => current.set(target)

export function closeSigProfile() {
  current.set(null)
}

export const sigProfileTarget = () => current.get()
export const useSigProfileTarget = () => current.useValue()

export function sigProfileTable(target: SigProfileTarget | null): string | null {
  if (!target) return null
  return (target.kind === 'person' ? target.at?.code : target.table) ?? null
}

/** A table that is left takes its profiles with it. */
export function closeSigProfileAt(code: string) {
  if (sigProfileTable(current.get()) === code) closeSigProfile()
}

/** Whoever taps their own face sees their own sheet. */
export function sigProfileSheet(target: SigProfileTarget | null, me: string | undefined) {
  if (!target) return null
  return target.kind === 'person' && me && target.did === me ? 'me' : target.kind
}
