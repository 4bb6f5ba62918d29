/*
 * Reads people and invites from raw replies, then picks from the invites what a screen lists. The
 * readers check field by field and drop an entry that lacks something essential, so one bad row
 * doesn't spoil the rest. Whether an invite is still pending is asked of `stateAt` with the time
 * that the caller passes; nothing here reads a clock.
 */
import {hasProp, isRecord, someText} from '@/base/values'
import {SIG_INVITE_TTL_MS} from '../engine/protocol'
import type {Team} from '../engine/types'
import {type SigInvite, stateAt} from './invite'
import type {SigPerson} from './record'

/** How often the lists are asked for while somebody looks at them. */
export const SIG_INVITE_POLL_MS = 10_000

const STATES = ['pending', 'accepted', 'declined', 'cancelled', 'expired'] as const

/**
 * Takes date texts and milliseconds alike. A text that is no date parses to NaN, which ends as
 * undefined.
 */
function timeOf(value: unknown): number | undefined {
  const time = typeof value === 'string' ? Date.parse(value) : value
  return typeof time === 'number' && Number.isFinite(time) ? time : undefined
}

/**
 * Only the `did` is required: a missing name becomes "", a missing avatar null.
 */
export function readPerson(raw: unknown): SigPerson | undefined {
  const did = isRecord(raw) && someText(raw.did)
  if (!did) return
  const {name, displayName, avatar} = raw as Record<string, unknown>
  return {
    did,
    name: someText(name) ?? someText(displayName) ?? '',
    avatar: someText(avatar) ?? null,
  }
}

/** Somebody in a list of people. */
export interface SigPersonRow extends SigPerson {
  handle: string
  /** Whether they play here, where the service tells. */
  onSig?: boolean
}

/** What a reply carries, in the own envelope or bare. */
const bare = (reply: unknown) =>
  hasProp(reply, 'success') && hasProp(reply, 'data') ? reply.data : reply

export function readPeople(reply: unknown): SigPersonRow[] {
  const body = bare(reply)
  // The rows may be the body itself, or stand in it under `people` or `users`.
  const rows = Array.isArray(body) ? body : isRecord(body) ? (body.people ?? body.users) : []
  return (Array.isArray(rows) ? rows : []).flatMap(row => {
    const person = readPerson(row)
    if (!person) return []
    const {handle, onSig} = row
    // `onSig` is left out where the service doesn't tell, so that unknown is not mistaken for no.
    return [{...person, handle: someText(handle) ?? '', ...(typeof onSig === 'boolean' && {onSig})}]
  })
}

export function readInvite(raw: unknown): SigInvite | null {
  if (!isRecord(raw)) return null
  const table = isRecord(raw.table) ? raw.table : undefined
  const id = someText(raw.id)
  // Upper case here lets the lists below compare codes with a plain `===`.
  const code = (someText(raw.code) ?? someText(table?.code))?.toUpperCase()
  const from = readPerson(raw.from)
  const to = readPerson(raw.to)
  const state = STATES.find(one => one === raw.state)
  const at = timeOf(raw.at) ?? timeOf(raw.createdAt)
  // `at` is compared with undefined because 0 is a valid time.
  if (!id || !code || !from || !to || !state || at === undefined) return null
  const {team, seat} = raw
  const sides = table?.sides
  // Unless there are exactly two numbers, the invite goes without its whole `table`, name
  // included.
  const hasSides =
    Array.isArray(sides) && sides.length === 2 && sides.every(size => typeof size === 'number')
  return {
    id,
    code,
    from,
    to,
    state,
    at,
    team: team === 0 || team === 1 ? (team as Team) : null,
    seat: Number.isInteger(seat) && (seat as number) >= 0 ? (seat as number) : null,
    expiresAt: timeOf(raw.expiresAt) ?? at + SIG_INVITE_TTL_MS,
    ...(hasSides && {table: {name: someText(table?.name) ?? '', sides: sides as [number, number]}}),
  }
}

export const readInvites = (raw: unknown): SigInvite[] =>
  (Array.isArray(raw) ? raw : []).flatMap(one => readInvite(one) ?? [])

/** The invites that wait for the player's answer: one a table, the newest. */
export function waitingForMe(
  invites: readonly SigInvite[],
  me: string | undefined,
  time: number,
  answeredHere: readonly string[] = [],
): SigInvite[] {
  if (!me) return []
  const kept: SigInvite[] = []
  // Newest first, on a copy since the list is the caller's. Of two pending invites to AB, at 100
  // and at 200, the one at 200 is kept and the other then finds its code taken.
  for (const invite of [...invites].sort((one, other) => other.at - one.at)) {
    const {id, to, from, code} = invite
    if (to.did !== me || from.did === me || answeredHere.includes(id)) continue
    // The state is checked before anything is kept, so a newer invite that has expired doesn't
    // hide an older one that still waits.
    if (stateAt(invite, time) !== 'pending' || kept.some(one => one.code === code)) continue
    kept.push(invite)
  }
  return kept
}

/**
 * `state` is what the record says, `now` what it amounts to at the time asked about.
 */
export type SigTableInvite = SigInvite & {now: SigInvite['state']}

/** Who was invited to a table, each once, the oldest first. */
export function tableInvites(
  code: string,
  first: readonly SigInvite[],
  second: readonly SigInvite[],
  time: number,
): SigTableInvite[] {
  // A Map keeps the last entry for an id, so where both lists hold an invite, the copy from
  // `first` wins.
  const byId = new Map([...second, ...first].map(invite => [invite.id, invite]))
  const byPerson = new Map<string, SigInvite>()
  for (const invite of byId.values()) {
    if (invite.code !== code) continue
    const before = byPerson.get(invite.to.did)
    if (!before || invite.at >= before.at) byPerson.set(invite.to.did, invite)
  }
  // Withdrawn invites go only after the latest for each person is chosen. Somebody declined at 100
  // and withdrawn at 200 is therefore not listed at all, rather than shown as declined.
  return [...byPerson.values()]
    .filter(({state}) => state !== 'cancelled')
    .sort((one, other) => one.at - other.at)
    .map(invite => ({...invite, now: stateAt(invite, time)}))
}

/** Those that were not there before. */
export const arrivals = (seen: ReadonlySet<string>, invites: readonly SigInvite[]) =>
  invites.filter(({id}) => !seen.has(id))

const REFUSALS: Record<number, string | undefined> = {
  403: 'not_seated',
  404: 'gone',
  409: 'answered',
  410: 'expired',
  429: 'too_many',
}

export function inviteRefusal(failure: unknown): string {
  const status =
    isRecord(failure) || failure instanceof Error ? (failure as {status?: unknown}).status : 0
  // Any other status, or none, is `failed`: 429 gives `too_many`, 500 gives `failed`.
  return REFUSALS[typeof status === 'number' ? status : 0] ?? 'failed'
}
