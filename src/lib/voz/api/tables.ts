import {hasProp} from '@/base/values'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {apiCall, idInPath} from '@/lib/api/mirvak/request'
import {SIG_API_PATH} from '@/lib/voz/engine/protocol'
import {readOnlineTable, type SigOnlineTable} from '@/lib/voz/table/record'
import {sayName} from '@/lib/voz/table/say-name'
import {hasSeat, seatLeft} from '@/lib/voz/table/signs'

const pathOf = (code: string) => `${SIG_API_PATH}/tables/${idInPath(code)}`

/** "unknown" says nothing of the table: the answer did not come. */
export async function readSigTable(code: string): Promise<SigOnlineTable | 'gone' | 'unknown'> {
  try {
    const data = await apiCall('GET', pathOf(code))
    const table = hasProp(data, 'table') ? data.table : data
    return readOnlineTable(table) ?? 'unknown'
  } catch (error) {
    return error instanceof MirvakApiError && error.status === 404 ? 'gone' : 'unknown'
  }
}

/** Whether the player can go back to their seat in a match. */
export async function askLiveTable(code: string, me: string): Promise<'live' | 'gone' | 'unknown'> {
  const table = await readSigTable(code)
  if (typeof table === 'string') return table
  return hasSeat(table, me) ? 'live' : 'gone'
}

/** Gives a seat up for good. */
export const leaveSigTable = (code: string) => apiCall('POST', `${pathOf(code)}/leave`)

/** Under whose name a table is offered that the player has left. */
export function leftTableName(
  {seats, owner, name}: Pick<SigOnlineTable, 'seats' | 'owner' | 'name'>,
  me: string,
): string | null {
  const people = seats.flatMap(seat =>
    seat.person && seat.person.did !== me && !seatLeft(seat) ? [seat.person] : [],
  )
  const person = people.find(({did}) => did === owner) ?? people.at(0)
  const other = sayName(person?.name ?? '')
  if (other) return other
  const own = sayName(seats.find(seat => seat.person?.did === me)?.person?.name ?? '')
  const title = sayName(name ?? '')
  return title && title !== own ? title : null
}
