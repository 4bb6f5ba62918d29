import type {SigState} from '../engine/types'
import {houseNameIn} from '../words/house-names'
import {seatTable} from './plan'
import {type SigPieces, type SigTableSpec, theirPieces} from './table'

interface SavedNames {
  names: string[]
  sideNames: [string, string] | null
  table: SigTableSpec
  state: Pick<SigState, 'seats'>
  me: number | null
  settings: {pieces: SigPieces}
}

/** What the app's language says now. */
interface NamesNow {
  /** The owner's name, or null while it isn't known: the saved one stays. */
  me: string | null
  arabic: boolean
  /** What a person without a name is called. */
  player: (number: number) => string
  pieces: (kind: SigPieces) => string
}

const isBlank = (name: string | null | undefined) => name?.trim() === ''

/** A match that is taken up again speaks the language of today, but for the names that were typed. */
export function namesForResume(
  saved: SavedNames,
  now: NamesNow,
): Pick<SavedNames, 'names' | 'sideNames'> {
  const {names, sideNames, table, state, me} = saved
  const plan = seatTable(table)
  const same =
    plan.seats.length === state.seats.length &&
    names.length === plan.seats.length &&
    plan.seats.every(
      ({team, house}, i) => team === state.seats[i].team && house === state.seats[i].house,
    )
  if (!same) return {names, sideNames}
  const kinds = [saved.settings.pieces, theirPieces(saved.settings.pieces)]
  const side = (i: 0 | 1) =>
    isBlank(plan.sideNames?.[i]) ? now.pieces(kinds[i]) : (sideNames?.[i] ?? '')
  return {
    names: names.map((name, seat) => {
      if (seat === me) return now.me ?? name
      if (plan.seats[seat].house) return houseNameIn(name, now.arabic) ?? name
      const number = plan.numbers[seat]
      return number !== null && isBlank(plan.people[seat]) ? now.player(number) : name
    }),
    sideNames: sideNames && plan.sideNames ? [side(0), side(1)] : sideNames,
  }
}
