import {isRecord} from '@/base/values'
import {wireOf} from '@/lib/api/mirvak/wire'
import type {SigOnlineTable} from '@/lib/voz/table/record'
import type {SigMessage, SigSocket} from './types'

/** A change of the table that the service may not have heard of yet. */
export interface SigKeptAsk {
  key: string
  m: SigMessage
  at: number
  /** The socket on which it went out last. */
  on?: SigSocket
  /** How many messages had gone out there by then. */
  mark: number
  went: boolean
}

interface KeptPart {
  key: string
  m: SigMessage
}

/** What a table ask is kept as; nothing for what is sent at once or never. A newer part replaces an older one. */
export function keptParts(m: SigMessage): KeptPart[] | undefined {
  switch (m.t) {
    case 'kick':
    case 'seat':
      return [{key: `${m.t}:${m.did}`, m}]
    case 'start':
    case 'side':
      return [{key: m.t, m}]
    case 'layout': {
      const {t, sides, pieces, rules, name} = m
      return [
        ...(sides ? [{key: 'layout:sides', m: {t, sides}}] : []),
        ...(pieces ? [{key: 'layout:pieces', m: {t, pieces}}] : []),
        ...(isRecord(rules) ? Object.entries(rules) : []).map(([rule, value]) => ({
          key: `layout:rules:${rule}`,
          m: {t, rules: {[rule]: value}},
        })),
        ...(typeof name === 'string' ? [{key: 'layout:name', m: {t, name}}] : []),
      ]
    }
    default:
      return
  }
}

/** Whether the table shows already what was asked. */
export function keptDone({m}: KeptPart, table: SigOnlineTable | null, me?: string): boolean {
  if (!table) return false
  switch (m.t) {
    case 'start':
      return table.phase === 'playing'
    case 'seat':
    case 'side': {
      const did = m.t === 'seat' ? m.did : me
      if (!did) return false
      if (m.team === null) return table.spectators.some(person => person.did === did)
      return table.seats.some(({team, person}) => team === m.team && person?.did === did)
    }
    case 'layout':
      return isLaidOut(m, table)
    default:
      return false
  }
}

function isLaidOut({sides, pieces, rules, name}: SigMessage, table: SigOnlineTable): boolean {
  if (Array.isArray(sides) && sides.some((size, side) => table.sides[side] !== size)) return false
  if (pieces && table.pieces !== pieces) return false
  const now = wireOf(table.rules)
  if (isRecord(rules) && Object.entries(rules).some(([rule, value]) => now[rule] !== value)) {
    return false
  }
  if (typeof name !== 'string') return true
  const expected = name || ownerName(table)
  return !!expected && table.name === expected
}

function ownerName({owner, seats, spectators}: SigOnlineTable) {
  const isOwner = (person: {did: string} | null) => person?.did === owner
  return (
    seats.find(({person}) => isOwner(person))?.person?.name ?? spectators.find(isOwner)?.name ?? ''
  )
}
