/*
 * Turns tables of either source into rows of one shape, so that the list and the sheet can show
 * them without knowing where the words came from. Both functions are plain and take the reading
 * direction and the translator as arguments, which lets `useTableRows` call them inside a map,
 * where a hook could not be used.
 */
import {msg, plural} from '@lingui/core/macro'
import {readingOf} from '@/components/kit/reading'
import type {SigHouseTable} from '@/lib/voz/house-tables/tables'
import {houseLevelWord, houseTableTitle} from '@/lib/voz/house-tables/words'
import type {SigOpenTable} from '@/lib/voz/table/open-tables'
import {sayName} from '@/lib/voz/table/say-name'
import type {Translate} from '@/lib/voz/words/call'
import {houseNameAt} from '@/lib/voz/words/house-names'

interface Said {
  /** Stays the same as long as the table is listed. */
  id: string
  title: string
  line: string
  status: string
  /** The table has left the list since it was opened. */
  gone?: boolean
}

/**
 * `kind` tells the two apart and fixes the type of `table`. It also belongs to a row's identity:
 * `useShownTable` compares it along with the id.
 */
export type OnlineRow = Said & {kind: 'online'; table: SigOpenTable}
export type HouseRow = Said & {kind: 'house'; table: SigHouseTable; host: string}
/** A table in the lobby's list, and in the sheet that it opens. */
export type TableRow = OnlineRow | HouseRow

export function onlineRow(table: SigOpenTable, rtl: boolean, translate: Translate): OnlineRow {
  const {code, named, face, quick, taken, sides, playing, full, holes} = table
  const name = sayName(face?.name ?? '')
  // The first that is not blank wins: the table's own name, the quick game's words, the opener's
  // name, then the code.
  const title = named || (quick ? translate(msg`Quick game`) : name || code)
  const [near, far] = sides
  const against = translate(msg`${near} against ${far}`)
  const board = translate(msg({message: plural(holes, {one: '# hole', other: '# holes'})}))
  // `taken` has one flag per seat, so [true, false, false, true] gives 2 and "2 seats free". Play
  // is tested first: a table that is both playing and full says "In play".
  const free = taken.filter(isTaken => !isTaken).length
  const status = playing
    ? translate(msg`In play`)
    : full
      ? translate(msg`Full`)
      : translate(msg({message: plural(free, {one: '# seat free', other: '# seats free'})}))
  // The opener's name is not said twice. If it is already the title, the board fills its place, as
  // in "12 holes" with "2 against 2".
  const line = readingOf(rtl).inLine(title === name ? board : name, against)
  return {kind: 'online', id: code, title, line, status, table}
}

export function houseRow(table: SigHouseTable, rtl: boolean, translate: Translate): HouseRow {
  const host = houseNameAt(table.name, rtl)
  const level = houseLevelWord(table.level, translate)
  return {
    kind: 'house',
    id: table.id,
    table,
    host,
    title: houseTableTitle(table.title, translate),
    line: readingOf(rtl).inLine(host, level),
    status: translate(msg`In play`),
  }
}
