import {toEnd} from '@/lib/games/think'
import type {SigSeat} from '../engine/types'
import {seatTable} from '../seats/plan'
import type {SigTableSpec} from '../seats/table'
import {type HousePlace, houseHostOf, houseTableAt, houseTableSpec, type SigHouseHost} from './host'
import {
  HOUSE_DONE_MAX,
  HOUSE_PAUSE_MS,
  HOUSE_RUNNING_MAX,
  HOUSE_SLICE_MS,
  HOUSE_WARM_DELAY_MS,
} from './measures'
import {type HouseGame, type PlayedPosition, type PlayTask, playHouseTable} from './play'
import type {SigHouseTable} from './tables'

/** Matches that are being played forward, and those that are far enough. */
const running = new Map<string, PlayTask>()
const finished = new Map<string, PlayedPosition>()

const keyOf = ({host, place, seats, me}: HouseGame) =>
  [
    place.window,
    place.slot,
    host.holes,
    me,
    seats.map(({team, house}) => `${team}${house ? 'h' : 'p'}`).join(''),
  ].join()

/** The oldest go first. */
function trim(map: Map<string, unknown>, most: number) {
  for (const key of map.keys()) {
    if (map.size <= most) return
    map.delete(key)
  }
}

function keep(key: string, played: PlayedPosition) {
  running.delete(key)
  finished.set(key, played)
  trim(finished, HOUSE_DONE_MAX)
  return played
}

interface Options {
  /** The dice from here on, so that nobody can foretell them. */
  luck?: number
  want?: number
}

const withLuck = ({state, turns}: PlayedPosition, luck: number | undefined): PlayedPosition => ({
  state: luck === undefined ? state : {...state, rng: luck >>> 0},
  turns,
})

/** The match at a house table as it stands by now. One that nobody has warmed is played on the spot. */
export function houseTableGame(
  host: SigHouseHost,
  place: HousePlace,
  seats: SigSeat[],
  me: number,
  {luck, want}: Options = {},
): PlayedPosition {
  const game = {host, place, seats, me, want}
  if (want !== undefined) return withLuck(toEnd(playHouseTable(game)), luck)
  const key = keyOf(game)
  const played = finished.get(key) ?? keep(key, toEnd(running.get(key) ?? playHouseTable(game)))
  return withLuck(played, luck)
}

const gameOf = (spec: SigTableSpec): HouseGame | null => {
  const {seats, me} = seatTable(spec)
  const host = houseHostOf(spec)
  const place = host && houseTableAt(host)
  return me === null || !host || !place ? null : {host, place, seats, me}
}

let sliceEnd = 0
const isDue = () => performance.now() >= sliceEnd

/** Works for one slice on a table. True once its position is there. */
function workOn(game: HouseGame): boolean {
  const key = keyOf(game)
  if (finished.has(key)) return true
  const task = running.get(key) ?? playHouseTable({...game, isDue})
  running.set(key, task)
  trim(running, HOUSE_RUNNING_MAX)
  sliceEnd = performance.now() + HOUSE_SLICE_MS
  do {
    const {done, value} = task.next()
    if (done) {
      keep(key, value)
      return true
    }
  } while (!isDue())
  return false
}

/** Plays the tables of a list forward, in small pieces. Call what it returns to stop. */
export function warmHouseTables(tables: readonly SigHouseTable[], delay = HOUSE_WARM_DELAY_MS) {
  const left = tables.flatMap(table => gameOf(houseTableSpec(table)) ?? [])
  let timer: ReturnType<typeof setTimeout>
  const work = () => {
    if (left.length && workOn(left[0])) left.shift()
    if (left.length) timer = setTimeout(work, HOUSE_PAUSE_MS)
  }
  timer = setTimeout(work, delay)
  return () => {
    left.length = 0
    clearTimeout(timer)
  }
}

/** Finishes one table without holding the phone up, for who has tapped it already. */
export async function readyHouseTable(table: SigTableSpec): Promise<void> {
  const game = gameOf(table)
  while (game && !workOn(game)) await new Promise(resolve => setTimeout(resolve, 0))
}
