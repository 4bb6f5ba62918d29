/*
 * Keeps the one local match and gives it back only if it can be played on. `saveSig` stamps the
 * version; `readSaved` checks the shape with `playable`, completes the hands, and has the engine
 * try the next actions. Then the version decides: none means the older form, the present one is
 * read field by field, and any other gives null.
 */
import {isRecord} from '@/base/values'
import {goesOn} from '@/lib/games/stored'
import {applySig} from '@/lib/voz/engine/engine'
import {SIG_SIDE_MAX} from '@/lib/voz/engine/errors'
import {handsOf} from '@/lib/voz/engine/lookups'
import {movesFor} from '@/lib/voz/engine/moves'
import {isSigBoardSize} from '@/lib/voz/engine/protocol'
import {nextHands} from '@/lib/voz/engine/turn'
import type {SigAction, SigState} from '@/lib/voz/engine/types'
import type {SigTableSpec} from '@/lib/voz/seats/table'
import {oldTable, readSettings, readSide, type SigSettings} from './settings'
import {vozStore} from './store'

/** The local match in progress. */
export interface SigSave {
  v: number
  /**
   * A match of the older form gets its `savedAt` here, which is 0 where no time was stored.
   */
  key: number
  state: SigState
  /** One for each seat. */
  names: string[]
  /** What the match was started with. */
  settings: SigSettings
  table: SigTableSpec
  /** The seat of the phone's owner, or null when people share the phone. */
  me: number | null
  sideNames: [string, string] | null
  savedAt: number
}

const VERSION = 1
const SAVED = ['saved']
const PHASES: unknown[] = ['throwing', 'moving', 'endgame']

export const getSavedSig = () => readSaved(vozStore.get(SAVED))

/** Keeps the match, or drops the one that is kept. */
export function saveSig(save: Omit<SigSave, 'v'> | null) {
  if (save) vozStore.set(SAVED, {...save, v: VERSION})
  else vozStore.remove(SAVED)
}

/** The saved match, or null when what is stored can't be played on. */
export function readSaved(raw: unknown): SigSave | null {
  // This comes first because the casts below rest on it: by then `names` is known to be strings,
  // one for each seat.
  if (!isRecord(raw) || !playable(raw.state, raw.names)) return null
  const {v, names} = raw as {v: unknown; names: string[]}
  const savedAt = typeof raw.savedAt === 'number' ? raw.savedAt : 0
  const settings = readSettings(raw.settings)
  const state = readHands(raw.state as SigState)
  // A state can have the right shape and still lead nowhere, so the engine itself is tried on it
  // with the actions open to the seat in turn.
  if (
    !goesOn(
      () => nextActions(state),
      action => applySig(state, action),
    )
  )
    return null
  const match = {v: VERSION, state, names, settings, savedAt}
  if (v === undefined) return {...match, ...fromOld(raw.settings, settings, savedAt)}
  if (v !== VERSION || typeof raw.key !== 'number' || !isRecord(raw.table)) return null
  const {key, me, sideNames} = raw
  // Damage in these fields doesn't cost the match. A `me` without a name at its index, such as 4
  // among four names, becomes null, and so does anything but a pair of strings in `sideNames`.
  return {
    ...match,
    key,
    table: readTable(raw.table),
    me: Number.isInteger(me) && names[me as number] !== undefined ? (me as number) : null,
    sideNames: isSidePair(sideNames) ? sideNames : null,
  }
}

function nextActions(state: SigState): SigAction[] {
  const seat = state.turn
  // Outside `moving`, a throw is the one action there is.
  if (state.phase !== 'moving') return [{type: 'throw', seat}]
  return movesFor(state).map(({piece, steps, back}) => ({type: 'move', seat, piece, steps, back}))
}

/** People who share the phone are seated again by what was typed, so that must be whole. */
function readTable(table: Record<string, unknown>): SigTableSpec {
  // A house table is taken as stored, with only `way` looked at. For a phone table each side is
  // read by itself, and a missing list gives two undefined sides to `readSide`.
  if (table.way === 'house') return table as SigTableSpec
  const sides = Array.isArray(table.sides) ? table.sides : []
  return {way: 'phone', sides: [readSide(sides[0]), readSide(sides[1])]}
}

/** The older form named the table in its settings, and kept no key. */
function fromOld(raw: unknown, {sides}: SigSettings, savedAt: number) {
  const old = isRecord(raw) ? raw.table : undefined
  // `here` meant people sharing the phone, so nobody is `me`. Anything else, even a missing value,
  // becomes a house table with the owner in seat 0.
  const here = old === 'here'
  const table: SigTableSpec = here ? {way: 'phone', sides} : {way: 'house', ...oldTable(old)}
  return {key: savedAt, table, me: here ? null : 0, sideNames: null}
}

const isSidePair = (value: unknown): value is [string, string] =>
  Array.isArray(value) && value.length === 2 && value.every(name => typeof name === 'string')

const isPlace = (value: unknown) => Number.isInteger(value) && Number(value) >= 0

/** Older matches did not keep whose hand comes next. */
function readHands(state: SigState): SigState {
  if (state.rules.oct31) return state
  // Unless there are exactly two whole numbers from 0 up, the hands are passed on as undefined,
  // and `nextHands` works without them.
  const kept = Array.isArray(state.hands) && state.hands.length === 2 && state.hands.every(isPlace)
  const hands = kept ? state.hands : undefined
  return {...state, hands: nextHands({...state, hands})}
}

/** The engine can go on from this state, and every seat has a name. */
export function playable(state: unknown, names: unknown): state is SigState {
  // Everything below reads into `rules` and `seats`, so these are checked before the rest.
  if (!isRecord(state) || !isRecord(state.rules) || !Array.isArray(state.seats)) return false
  const {seats, turn, phase, rules, rng} = state
  const {holes} = state.rules
  if (!Array.isArray(names) || names.length !== seats.length) return false
  if (!names.every(name => typeof name === 'string')) return false
  if (!seats.every(seat => isRecord(seat) && (seat.team === 0 || seat.team === 1))) return false
  // Both teams need at least one seat; an empty side would leave nobody to play for it.
  const sizes = [handsOf(seats, 0).length, handsOf(seats, 1).length]
  if (sizes.some(size => size < 1 || size > SIG_SIDE_MAX)) return false
  // Boards of 10 holes are let through by name, beside the sizes the engine's check accepts.
  if (!isSigBoardSize(holes) && holes !== 10) return false
  // One piece per hole for each of the two teams: 12 holes make 24 pieces.
  if (!Array.isArray(state.pieces) || state.pieces.length !== 2 * (holes as number)) return false
  if (!state.pieces.every((piece, id) => isPiece(piece, id, holes as number))) return false
  // A negative or too large `turn` finds no seat and fails here too.
  if (!Number.isInteger(turn) || !seats[turn as number] || !Number.isFinite(rng)) return false
  return PHASES.includes(phase) && hasLists(state, rules as Record<string, unknown>)
}

function isPiece(piece: unknown, id: number, holes: number): boolean {
  // The id is the place in the list, and the team follows from it: with 12 holes, 0 to 11 are team
  // 0 and 12 to 23 team 1.
  if (!isRecord(piece) || piece.id !== id || piece.team !== Math.floor(id / holes)) return false
  const {at, locked} = piece
  // A locked piece has to be at its own number within the team: with 12 holes, id 15 belongs at 3.
  // One that is not locked may be anywhere from -1 to 47.
  if (locked === true) return at === id % holes
  return locked === false && Number.isInteger(at) && Number(at) >= -1 && Number(at) < 4 * holes
}

function hasLists(state: Record<string, unknown>, rules: Record<string, unknown>): boolean {
  const lists = ['open', 'tlab', 'marks', 'chain', 'banked']
  // These two lists are asked for only under the rules that need them, so a match without those
  // rules isn't refused for lacking them.
  if (rules.edition === 2) lists.push('pending')
  if (rules.oct31) lists.push('walkers')
  return lists.every(name => Array.isArray(state[name])) && (state.marks as []).every(Array.isArray)
}
