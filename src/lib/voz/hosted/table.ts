/*
 * Builds the table record of a room's match by joining the by-seat lists of the match with the
 * people now in the room.
 */
import type {GameRoom} from '@/lib/games/api/rooms'
import type {SigState} from '../engine/types'
import type {SigOnlineTable, SigTableSeat} from '../table/record'

interface Hosted {
  state: Pick<SigState, 'rules' | 'seats' | 'phase'>
  /** All by seat. */
  names: readonly string[]
  dids: readonly (string | null)[]
  /**
   * A did here marks its seat as away, and names the person where `dids` has none.
   */
  held: readonly (string | null)[]
  avatars: readonly (string | null)[]
}

/** A match in a room, told as a table of the service tells it: its faces show the same signs. */
export function hostedTable({code, host, people}: GameRoom, match: Hosted): SigOnlineTable {
  const {state, names, dids, held, avatars} = match
  const seats = state.seats.map(({team}, at): SigTableSeat => {
    const did = dids[at] ?? held[at]
    const guest = people.find(one => one.did === did)
    if (!did) return {team, person: null}
    // Someone in the room but away is neither connected nor left; someone no longer among its
    // people has left.
    return {
      team,
      person: {did, name: names[at], avatar: avatars[at]},
      connected: !!guest && !guest.away,
      away: !!held[at],
      left: !guest,
    }
  })
  // Held seats count as taken, so their people are not listed as spectators too.
  const sitting = new Set([...dids, ...held])
  const size = (team: number) => seats.filter(seat => seat.team === team).length
  return {
    code,
    owner: host,
    private: true,
    rules: state.rules,
    seats,
    phase: state.phase === 'over' ? 'over' : 'playing',
    sides: [size(0), size(1)],
    spectators: people
      .filter(({did, away}) => !away && !sitting.has(did))
      .map(({did, name = '', avatar = null}) => ({did, name, avatar})),
  }
}
