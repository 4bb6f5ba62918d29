import {isRecord} from '@/base/values'
import {isTame, whole} from '@/lib/games/stored'
import {SIG_SIDE_MAX} from '@/lib/voz/engine/errors'
import {type SigView, sigViewFor, stateOfView} from '@/lib/voz/engine/protocol'
import type {SigAction, SigEvent, SigState, Team} from '@/lib/voz/engine/types'
import type {HouseCounts} from '@/lib/voz/hosted/sides'
import {safePicture} from '@/lib/voz/people/picture'
import {isPieces, type SigPieces} from '@/lib/voz/seats/table'
import {moveAction, redoufAction} from '../driver/actions'
import type {VozFeed} from '../driver/match'
import {playable} from '../saved'
import type {HostedSigGame, VozSnap} from './game'

/** What the phones of a hosted match say to each other. Whatever comes from another phone is read with care. */

/** The host, to everybody: how the match stands, and what the last step did. Nobody gets the match itself. */
interface StepWord extends VozSnap {
  events: SigEvent[]
  before: SigView
  /** Its sticks fall alike on all phones. */
  salt: number
  /** What the first side plays with. */
  pieces: SigPieces
}

/** A step as another phone shows it. */
export interface HeardStep extends VozSnap {
  state: SigState
  events: SigEvent[]
  before: SigState
  held: (string | null)[]
  salt: number
  pieces: SigPieces
}

/** A hosted match at one moment, on whatever phone. */
export type HostedMatch = Omit<HeardStep, 'view'>

type People = Pick<HostedSigGame, 'key' | 'names' | 'dids' | 'held' | 'avatars' | 'salt'>

export const stepWord = (
  {key, names, dids, held, avatars, salt}: People,
  state: SigState,
  {seq, events, before}: VozFeed,
  pieces: SigPieces,
): StepWord => ({
  key,
  seq,
  names,
  dids,
  held,
  avatars,
  salt,
  pieces,
  events,
  view: sigViewFor(state, null),
  before: sigViewFor(before, null),
})

/** What a match tells of both sides. */
const PAIRS = ['open', 'tlab', 'marks', 'hands', 'entered', 'walkers'] as const
const isPair = (value: unknown) => Array.isArray(value) && value.length === 2

function readView(view: unknown, names: unknown): SigState | undefined {
  if (!isRecord(view) || !isTame(view)) return
  const state = stateOfView(view as unknown as SigView)
  if (!PAIRS.every(name => state[name] === undefined || isPair(state[name]))) return
  // A match that is over is as whole as one that goes on.
  const asPlayed = state.phase === 'over' ? {...state, phase: 'throwing'} : state
  return playable(asPlayed, names) ? state : undefined
}

/** What the board's words count, by the kind of event. */
const COUNTED = new Map<unknown, readonly string[]>([
  ['donkey', ['lost']],
  ['pass', ['lost']],
  ['redouf-made', ['pieces']],
  ['redouf-split', ['kept', 'mine']],
])

const isEvent = (event: unknown) =>
  isRecord(event) && (COUNTED.get(event.type) ?? []).every(name => Array.isArray(event[name]))

const textsOf = (list: unknown, count: number) =>
  Array.from({length: count}, (_, at) => {
    const text: unknown = Array.isArray(list) ? list[at] : null
    return typeof text === 'string' ? text : null
  })

export function readStep(data: unknown): HeardStep | undefined {
  if (!isRecord(data)) return
  const {key, seq, view, events, before, names, salt, pieces} = data
  if (typeof key !== 'number' || typeof seq !== 'number') return
  const state = readView(view, names)
  if (!state) return
  const {length} = state.seats
  const from = readView(before, names)
  const areEvents = Array.isArray(events) && events.every(isEvent) && isTame(events)
  return {
    key,
    seq,
    state,
    view: view as SigView,
    names: names as string[],
    events: from && areEvents ? (events as SigEvent[]) : [],
    before: from ?? state,
    dids: textsOf(data.dids, length),
    held: textsOf(data.held, length),
    avatars: textsOf(data.avatars, length).map(one => safePicture(one) ?? null),
    salt: typeof salt === 'number' ? salt : 0,
    pieces: isPieces(pieces) ? pieces : 'twigs',
  }
}

/** What waits between matches. */
export interface Lobby {
  /** How many of the house sit on each side. */
  house: HouseCounts
  /** What the first side plays with. */
  pieces: SigPieces
}

/** The host, to everybody, between matches. */
export const lobbyWord = (lobby: Lobby): Lobby => lobby

export function readLobby(data: unknown): Lobby | undefined {
  if (!isRecord(data) || !Array.isArray(data.house)) return
  const [one, other] = data.house.map(count => whole(count, 0, SIG_SIDE_MAX))
  return {house: [one, other], pieces: isPieces(data.pieces) ? data.pieces : 'twigs'}
}

/** A guest, to the host: to be told again how things stand, a side to sit on, or a move in the match. */
export const ASK = {ask: true}
export const sideWord = (side: Team) => ({side})
export const actWord = (key: number, seq: number, action: SigAction) => ({key, seq, action})

export type GuestWord =
  | {kind: 'ask'}
  | {kind: 'side'; side: Team}
  | {kind: 'act'; key: number; seq: number; action: SigAction}

export function readGuest(data: unknown): GuestWord | undefined {
  if (!isRecord(data)) return
  const {ask, side, key, seq} = data
  if (ask === true) return {kind: 'ask'}
  if (side === 0 || side === 1) return {kind: 'side', side}
  const action = readAction(data.action)
  if (!action || typeof key !== 'number' || typeof seq !== 'number') return
  return {kind: 'act', key, seq, action}
}

const isWhole = (value: unknown): value is number => Number.isInteger(value)

function readAction(raw: unknown): SigAction | undefined {
  if (!isRecord(raw) || !isWhole(raw.seat)) return
  const {type, seat, piece, steps, back} = raw
  if (type === 'throw') return {type, seat}
  if (type === 'redouf' && isWhole(raw.for)) return redoufAction(seat, raw.for)
  if (type !== 'move' || !isWhole(piece) || !isWhole(steps)) return
  return moveAction(seat, {piece, steps, back: back === true})
}
