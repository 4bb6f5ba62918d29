/*
 * Reads the data of a push that invites to a table, and the team and seat numbers that come with
 * it. Each field is checked before use, and data with another reason or without a well-formed code
 * gives null.
 */
import {someText} from '@/base/values'
import {SIG_INVITE_PUSH} from '../engine/protocol'

interface InvitePush {
  code: string
  /** The invite's id. */
  invite?: string
  team: 0 | 1 | null
  seat: number | null
}

/** Whole numbers come from pushes and addresses as texts. */
const wholeOf = (value: unknown) => {
  // "07" becomes 7, while "", "-1" and "123" stay texts and end as null.
  const number = typeof value === 'string' && /^\d{1,2}$/.test(value) ? Number(value) : value
  return Number.isInteger(number) && (number as number) >= 0 ? (number as number) : null
}

export function readTeam(value: unknown): 0 | 1 | null {
  const team = wholeOf(value)
  return team === 0 || team === 1 ? team : null
}

export const readSeat = wholeOf

/** The table that a push invites to. */
export function sigInvitePush(data: unknown): InvitePush | null {
  if (typeof data !== 'object' || data === null) return null
  const {reason, code, url, inviteId, invite, team, seat} = data as Record<string, unknown>
  if (reason !== SIG_INVITE_PUSH) return null
  // The address counts only where there is no code: "/games/sig/ab12" gives "ab12".
  const named = someText(code) ?? /\/games\/sig\/([a-z0-9]{4,8})\b/i.exec(someText(url) ?? '')?.[1]
  // A code from its own field has not met the pattern yet.
  if (!named || !/^[a-z0-9]{4,8}$/i.test(named)) return null
  return {
    code: named.toUpperCase(),
    invite: someText(inviteId) ?? someText(invite),
    team: readTeam(team),
    seat: readSeat(seat),
  }
}
