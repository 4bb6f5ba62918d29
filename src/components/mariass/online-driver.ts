import type {TableRecord} from '@/lib/mariass/api/tables'
import {houseNameAt} from '@/lib/mariass/match/house-tables'
import {SEATS} from '@/lib/mariass/seats'
import type {MariassView} from '@/lib/mariass/view'
import {sayName} from '@/lib/voz/table/say-name'
import type {OnlineTableHook} from '@/state/mariass/online/useOnlineTable'
import type {TableDriver, TableRoom} from './driver'

/** Who sits where, as it is said at the table. */
export const seatNames = (table: TableRecord | null) =>
  SEATS.map(seat => {
    const person = table?.seats[seat]?.person
    return person ? sayName(person.name ?? '') || '·' : houseNameAt(table?.code ?? '', seat)
  })

/** A match that the service runs, as a table follows it. `more` is what can be done there beside the cards. */
export function onlineDriver(
  online: OnlineTableHook,
  table: TableRecord,
  view: MariassView,
  more: Partial<TableRoom> = {},
): TableDriver {
  const {watching, act, notice, events, thinking, clock, shout, sweep, speaking} = online
  const didAt = (seat: number) => table.seats[seat].person?.did
  return {
    me: view.me,
    watching,
    view,
    act,
    notice,
    events,
    thinking,
    clock,
    shout,
    sweep,
    faces: table.seats.map(({person}) => person?.avatar),
    room: {
      people: SEATS.flatMap(seat => {
        const did = didAt(seat)
        return did ? [{seat, did}] : []
      }),
      openSeats: [],
      things: [],
      onLanded: () => {},
      micSeats: new Set(SEATS.filter(seat => speaking.has(didAt(seat) ?? ''))),
      ...more,
    },
  }
}
