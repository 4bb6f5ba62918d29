/*
 * Keeps how a local table is set up and turns it into rules for the engine. What comes from the
 * store passes through `readSettings`, which judges each field on its own, so one bad value falls
 * back to its default and the others stay.
 */
import {isRecord} from '@/base/values'
import {HOUSE_LEVELS, type HouseLevel} from '@/lib/ronda/house/levels'
import type {Players} from '@/lib/ronda/seats'
import type {RondaRules} from '@/lib/ronda/types'
import {useStorage} from '@/storage'
import {rondaStore} from './store'

/** Alone against one or two others, or with a partner against two. */
export type RondaMode = 'duel' | 'three' | 'teams'

/** How a local table is played. */
export interface RondaSettings {
  mode: RondaMode
  /** How well the house plays. */
  level: HouseLevel
  hints: boolean
  sound: boolean
}

export const MODE_PLAYERS: Readonly<Record<RondaMode, Players>> = {duel: 2, three: 3, teams: 4}

/**
 * The reverse of `MODE_PLAYERS`, kept by hand: a mode added there needs a branch here, or its
 * count falls through to 'teams' and its results are recorded under that mode.
 */
export const modeOf = (players: Players): RondaMode =>
  players === 2 ? 'duel' : players === 3 ? 'three' : 'teams'

const SETTINGS = ['settings']
const DEFAULTS: RondaSettings = {mode: 'duel', level: 'normal', hints: true, sound: true}

/** Complete settings, whatever is stored. */
export function readSettings(raw: unknown): RondaSettings {
  const {mode, level, hints, sound} = isRecord(raw) ? raw : {}
  return {
    mode: isMode(mode) ? mode : DEFAULTS.mode,
    level: HOUSE_LEVELS.find(one => one === level) ?? DEFAULTS.level,
    hints: typeof hints === 'boolean' ? hints : DEFAULTS.hints,
    sound: typeof sound === 'boolean' ? sound : DEFAULTS.sound,
  }
}

/**
 * The `in` operator would let inherited names such as 'toString' through.
 */
const isMode = (value: unknown): value is RondaMode =>
  typeof value === 'string' && Object.hasOwn(MODE_PLAYERS, value)

export const getSettings = () => readSettings(rondaStore.get(SETTINGS))

/**
 * Stores the full set, not the patch: the first change of `sound` also writes the defaults of the
 * rest, which then hold even if `DEFAULTS` changes.
 */
export const setSettings = (patch: Partial<RondaSettings>) =>
  rondaStore.set(SETTINGS, {...getSettings(), ...patch})

export function useTableSettings(): RondaSettings {
  const [stored] = useStorage(rondaStore, SETTINGS)
  return readSettings(stored)
}

/** The rules of a new table. */
export const rulesFrom = ({mode}: RondaSettings): Partial<RondaRules> => ({
  players: MODE_PLAYERS[mode],
})
