/*
 * Turns whatever is stored under one key into complete settings, and writes changes back under
 * that key. Fields are checked one at a time and fall back by themselves, so a bad value doesn't
 * cost the good ones beside it. The plain getter and the hook share one reader, and a write reads
 * first and lays its patch over the result. From the finished settings come the seats of a table
 * and the rules that a match lays over its preset.
 */
import {isRecord} from '@/base/values'
import {IS_GAMES_APP} from '@/env'
import {whole} from '@/lib/games/stored'
import {SIG_SIDE_MAX} from '@/lib/voz/engine/errors'
import {isSigBoardSize, SIG_NAME_MAX} from '@/lib/voz/engine/protocol'
import type {SigRules} from '@/lib/voz/engine/rules'
import type {SigBoard} from '@/lib/voz/look/pieces'
import {isPieces, type SigPieces, type SigSide, type SigTableSpec} from '@/lib/voz/seats/table'
import {useStorage} from '@/storage'
import {vozStore} from './store'

export interface SigSettings {
  /** People share the phone, or one person plays with and against the house. */
  way: 'phone' | 'house'
  /**
   * From 0 to SIG_SIDE_MAX - 1, while the rivals start at 1: there is somebody to play against.
   */
  partners: number
  rivals: number
  sides: [SigSide, SigSide]
  showTurn: boolean
  firstEntry: boolean
  board: SigBoard
  /**
   * While this is false the board reads as 'sand', even if another one is stored.
   */
  boardPicked: boolean
  openStart: boolean
  startPicked: boolean
  holes: number
  preset: string
  /** The pieces of the player's side. */
  pieces: SigPieces
  /** How well the house plays, 0 to 2. */
  level: number
  sound: boolean
  autoMove: boolean
  autoThrow: boolean
}

const SETTINGS = ['settings']
/**
 * Typed as unknown so that includes() takes a stored value that has not been checked yet.
 */
const BOARDS: unknown[] = ['sand', 'wood'] satisfies SigBoard[]
const PRESETS: unknown[] = ['tagant', 'adrar']

export function readSide(raw: unknown): SigSide {
  const side = isRecord(raw) ? raw : {}
  const name = typeof side.name === 'string' ? side.name.slice(0, SIG_NAME_MAX) : ''
  // What is not text goes before the cut, so it takes nobody's place: ['Ali', 3, 'Sidi'] leaves
  // two people.
  const people = (Array.isArray(side.people) ? side.people : [''])
    .filter(person => typeof person === 'string')
    .slice(0, SIG_SIDE_MAX)
    .map(person => person.slice(0, SIG_NAME_MAX))
  const house = whole(side.house, 0, SIG_SIDE_MAX - people.length)
  // An empty list of people stands only if the house fills the side. Otherwise one person without
  // a name sits there, so a side has at least one seat.
  return {name, people: people.length + house > 0 ? people : [''], house}
}

/** Who sits at the table. Older records named a whole table by one word. */
function readTable(stored: Record<string, unknown>) {
  // Once a record has a way, its old word no longer counts: {table: 'here', way: 'house', rivals:
  // 3} keeps its 3 rivals.
  const old = stored.way === undefined && stored.table !== undefined
  const {partners, rivals} = old ? oldTable(stored.table) : stored
  const way: SigSettings['way'] =
    stored.way === 'phone' || (old && stored.table === 'here') ? 'phone' : 'house'
  return {
    way,
    partners: whole(partners, 0, SIG_SIDE_MAX - 1),
    rivals: whole(rivals, 1, SIG_SIDE_MAX),
  }
}

export const oldTable = (table: unknown) =>
  table === 'teams' ? {partners: 1, rivals: 2} : {partners: 0, rivals: 1}

/** Complete settings, whatever is stored. */
export function readSettings(raw: unknown, gamesApp = IS_GAMES_APP): SigSettings {
  const stored = isRecord(raw) ? raw : {}
  const sides = Array.isArray(stored.sides) ? stored.sides : []
  const boardKnown = BOARDS.includes(stored.board)
  // A record without the mark counts as picked only with 'wood', because 'sand' is also what
  // stands there when nobody chose.
  const boardPicked = boardKnown && flag(stored.boardPicked, stored.board === 'wood')
  const startKnown = typeof stored.openStart === 'boolean'
  // Likewise a stored true counts as picked and a bare false does not, so the games edition still
  // reads that false as true.
  const startPicked = startKnown && flag(stored.startPicked, stored.openStart === true)
  return {
    ...readTable(stored),
    sides: [readSide(sides[0]), readSide(sides[1])],
    showTurn: stored.showTurn !== false,
    firstEntry: gamesApp && stored.firstEntry !== false,
    board: boardPicked ? (stored.board as SigBoard) : 'sand',
    boardPicked,
    openStart: gamesApp && !startPicked ? true : stored.openStart === true,
    startPicked,
    holes: gamesApp && isSigBoardSize(stored.holes) ? stored.holes : 12,
    preset: PRESETS.includes(stored.preset) ? (stored.preset as string) : 'tagant',
    pieces: isPieces(stored.pieces) ? stored.pieces : 'twigs',
    level: stored.level === undefined ? 1 : whole(stored.level, 0, 2),
    sound: flag(stored.sound, true),
    autoMove: flag(stored.autoMove, false),
    autoThrow: flag(stored.autoThrow, false),
  }
}

const flag = (value: unknown, otherwise: boolean) =>
  typeof value === 'boolean' ? value : otherwise

export const getSigSettings = () => readSettings(vozStore.get(SETTINGS))

/** Changes some settings. A board or a start that comes this way was picked by the player. */
export function setSigSettings(patch: Partial<SigSettings>) {
  // The patch comes last, so a mark that it brings itself wins over the one set here. The start is
  // compared with undefined because false is a choice too.
  vozStore.set(SETTINGS, {
    ...getSigSettings(),
    ...(patch.board && {boardPicked: true}),
    ...(patch.openStart !== undefined && {startPicked: true}),
    ...patch,
  })
}

export function useSigSettings(): SigSettings {
  const [stored] = useStorage(vozStore, SETTINGS)
  return readSettings(stored)
}

export const tableOf = ({way, sides, partners, rivals}: SigSettings): SigTableSpec =>
  way === 'phone' ? {way, sides} : {way, partners, rivals}

/** The rules of a match on this phone, to lay over its preset's. */
export function sigLocalRules(settings: SigSettings, gamesApp = IS_GAMES_APP): Partial<SigRules> {
  const {holes, openStart, firstEntry} = settings
  // 12 is left out, so the preset's own size stands.
  const size = holes === 12 ? {} : {holes}
  // Here an open start is told by sharib, and only when it is on; the other edition passes
  // openStart either way.
  if (gamesApp) return {edition: 2, oct31: true, ...size, ...(openStart && {sharib: true})}
  return {openStart, ...size, ...(firstEntry && {firstEntry})}
}
