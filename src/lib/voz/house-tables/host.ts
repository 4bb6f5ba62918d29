import {isRecord} from '@/base/values'
import {isSigBoardSize, SIG_HOUSE_NAMES} from '../engine/protocol'
import type {SigSeat} from '../engine/types'
import {MELHFA} from '../look/look'
import type {SigTableSpec} from '../seats/table'
import {HOUSE_LEVELS} from './measures'
import type {SigHouseTable} from './tables'

/** Who keeps a house table, and where it stands in its stretch of time. */
export interface SigHouseHost {
  name: number
  skin: number
  level: number
  holes: number
  window?: number
  slot?: number
}

export interface HousePlace {
  window: number
  slot: number
}

const isIndex = (value: unknown, below: number) =>
  Number.isInteger(value) && (value as number) >= 0 && (value as number) < below

export const houseTableAt = ({window, slot}: Partial<HousePlace>): HousePlace | null =>
  Number.isInteger(window) && isIndex(slot, Number.MAX_SAFE_INTEGER)
    ? {window: window as number, slot: slot as number}
    : null

/** The host of a table that was started from the house's list; nothing for any other table. */
export function houseHostOf(table: SigTableSpec | null | undefined): SigHouseHost | null {
  const host = table?.way === 'house' && isRecord(table.host) ? table.host : null
  if (!host) return null
  const {name, skin, level, holes} = host
  const isWhole = isIndex(name, SIG_HOUSE_NAMES) && isIndex(skin, MELHFA.length)
  if (!isWhole || !HOUSE_LEVELS.includes(level as number) || !isSigBoardSize(holes)) return null
  const known = {name, skin, level, holes} as SigHouseHost
  return {...known, ...houseTableAt(host as Partial<HousePlace>)}
}

/** The table as the player sits down at it: one against the host. */
export const houseTableSpec = ({
  name,
  skin,
  level,
  holes,
  window,
  slot,
}: SigHouseTable): SigTableSpec => ({
  way: 'house',
  partners: 0,
  rivals: 1,
  host: {name, skin, level, holes, window, slot},
})

/** The host sits on the other side, in its first seat. */
export const houseHostSeat = (seats: readonly SigSeat[]) =>
  seats.findIndex(({team, house}) => team === 1 && house)

export function sameHouseTable(one: SigTableSpec, other: SigTableSpec): boolean {
  const a = houseHostOf(one)
  const b = houseHostOf(other)
  return !!a && !!b && a.window !== undefined && a.window === b.window && a.slot === b.slot
}
