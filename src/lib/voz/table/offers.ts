import type {Team} from '../engine/types'
import {type SigInvite, stateAt} from './invite'
import {isPlaying, type SigOnlineTable} from './record'
import {seatLeft} from './signs'

/** The seat that an invite offers. */
export interface SeatOffer {
  /** The invite's id. */
  invite: string
  team: Team | null
  seat: number | null
}

/** The newest invite to this table that still counts. `accepted`: one that was taken counts, too. */
export function offerFrom(
  invites: SigInvite[],
  code: string | null | undefined,
  me: string | null | undefined,
  now: number,
  accepted = false,
): SeatOffer | null {
  if (!code || !me) return null
  let newest: SigInvite | undefined
  for (const invite of invites) {
    if (invite.code !== code || invite.to.did !== me) continue
    const state = stateAt(invite, now)
    const counts =
      state === 'pending' || (accepted && state === 'accepted' && now < invite.expiresAt)
    if (counts && (!newest || invite.at > newest.at)) newest = invite
  }
  return newest ? {invite: newest.id, team: newest.team, seat: newest.seat} : null
}

/** The seat that a watcher may take. Whoever left one gets that one back, whatever an invite names. */
export function seatToTake(
  table: SigOnlineTable | null,
  me: string | null,
  offer: SeatOffer | null,
): number | null {
  if (!me || !isPlaying(table) || !table.private) return null
  const {seats, spectators} = table
  const isMine = (seat: (typeof seats)[number]) => seat.person?.did === me
  if (seats.some(seat => isMine(seat) && !seatLeft(seat))) return null
  if (!spectators.some(({did}) => did === me)) return null
  const own = seats.findIndex(isMine)
  if (own >= 0) return own
  if (!offer) return null
  if (offer.seat !== null) {
    const seat = seats[offer.seat]
    return seat && !seat.person ? offer.seat : null
  }
  const free = seats.findIndex(({team, person}) => team === offer.team && !person)
  return free >= 0 ? free : null
}
