import {houseNameAt} from '../words/house-names'
import {isPlaying, type SigOnlineTable, type SigTableSeat} from './record'
import {sayName} from './say-name'

/** What a face tells of the person who sits there. */
type SeatSign = 'left' | 'lost' | 'lostHouse' | 'house'

export interface LineChange {
  did: string
  name: string
  kind: 'left' | 'lost' | 'back'
}

/** One entry for each seat. A house player has no picture and no DID. */
export interface SeatFaces {
  names: string[]
  avatars: (string | null)[]
  dids: (string | null)[]
}

/** How long a lost line may last before anybody hears of it: a tunnel is no alarm. */
export const SIG_LOST_GRACE_MS = 6000

/** The person went away; the seat is still theirs to take back. */
export const seatLeft = (seat: SigTableSeat) => !!seat.person && !!seat.left

/** The person is out of the match: the seat is the house's now. */
export const seatOut = (seat: SigTableSeat) => !!seat.out

const isGone = (seat: SigTableSeat) => seatLeft(seat) || seatOut(seat)

/** Somebody has a seat that they did not leave. */
export const hasSeat = (table: SigOnlineTable | null, did: string | null) =>
  !!table?.seats.some(seat => !!did && seat.person?.did === did && !isGone(seat))

/** The player still sits there without a connection. */
export const lineDown = (table: SigOnlineTable | null, did: string) =>
  !!table?.seats.some(seat => seat.person?.did === did && !seat.connected && !isGone(seat))

export function seatSigns(table: SigOnlineTable | null, me: string | null): Map<number, SeatSign> {
  const signs = new Map<number, SeatSign>()
  if (!isPlaying(table)) return signs
  for (const [i, seat] of table.seats.entries()) {
    if (!seat.person || seat.person.did === me || seatOut(seat)) continue
    const sign = signOf(seat)
    if (sign) signs.set(i, sign)
  }
  return signs
}

function signOf(seat: SigTableSeat): SeatSign | null {
  if (seatLeft(seat)) return 'left'
  if (!seat.connected) return seat.away ? 'lostHouse' : 'lost'
  return seat.away ? 'house' : null
}

/** The house plays for the person, and everybody may know. `down`: the lost line was announced. */
export const houseMarked = (sign: SeatSign | undefined, down: boolean) =>
  sign === 'house' || (sign === 'lostHouse' && down)

/** Who left, lost the line or came back between two snapshots of one match. */
export function lineChanges(
  before: SigOnlineTable | null,
  after: SigOnlineTable | null,
  me: string | null,
): LineChange[] {
  if (!isPlaying(before) || !isPlaying(after) || before.code !== after.code) return []
  const wasConnected = new Map<string, boolean>()
  const hadLeft = new Set<string>()
  for (const seat of before.seats) {
    if (!seat.person) continue
    wasConnected.set(seat.person.did, !!seat.connected)
    if (isGone(seat)) hadLeft.add(seat.person.did)
  }
  const changeOf = (seat: SigTableSeat, did: string): LineChange['kind'] | null => {
    if (isGone(seat)) return hadLeft.has(did) ? null : 'left'
    if (wasConnected.get(did) === !!seat.connected) return null
    return seat.connected ? 'back' : 'lost'
  }
  return after.seats.flatMap(seat => {
    const {person} = seat
    if (!person || person.did === me || !wasConnected.has(person.did)) return []
    const kind = changeOf(seat, person.did)
    return kind ? [{did: person.did, name: sayName(person.name), kind}] : []
  })
}

export function seatFaces(table: SigOnlineTable | null, count: number, arabic: boolean): SeatFaces {
  const faces: SeatFaces = {names: [], avatars: [], dids: []}
  for (let i = 0; i < count; i++) {
    const seat = table?.seats[i]
    const person = seat && !seatOut(seat) ? seat.person : null
    faces.names.push(person ? sayName(person.name) : houseNameAt(seat?.houseName ?? i, arabic))
    faces.avatars.push(person?.avatar ?? null)
    faces.dids.push(person?.did ?? null)
  }
  return faces
}
