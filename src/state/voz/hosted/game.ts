import {isRecord} from '@/base/values'
import type {SigView} from '@/lib/voz/engine/protocol'
import type {SigState} from '@/lib/voz/engine/types'
import {keepRoomMatch, roomMatch} from '@/state/games/rooms/kept'
import {playable} from '../saved'

/** A match that runs on its host's phone, for everybody in a room or a live show. */
export interface HostedSigGame {
  /** When it was dealt, in milliseconds. It names the match. */
  key: number
  initial: SigState
  /** All by seat. */
  names: string[]
  /** Null is a seat of the house. */
  dids: (string | null)[]
  /** Whose seat the house plays meanwhile. */
  held: (string | null)[]
  avatars: (string | null)[]
  /** The number of the first step. */
  seqBase: number
  /** The sticks of a match that is taken up again fall in new ways. */
  salt: number
}

/** How the match stood after its last step. */
interface KeptVozGame extends Omit<HostedSigGame, 'initial' | 'seqBase'> {
  state: SigState
  seq: number
}

export const freshSalt = () => Math.floor(Math.random() * 2 ** 31)

export const keepHostedGame = (code: string, game: KeptVozGame) =>
  keepRoomMatch(code, game.state.phase === 'over' ? null : game)

/** The match of a room that its host left, when it can be played on. */
export function keptGame(code: string | null | undefined): HostedSigGame | null {
  const kept = code ? roomMatch(code) : null
  if (!isRecord(kept) || !Array.isArray(kept.dids) || typeof kept.key !== 'number') return null
  const {state, names, dids, held, avatars, key, seq, salt} = kept
  if (!playable(state, names) || dids.length !== state.seats.length) return null
  const bySeat = <T>(list: unknown): (T | null)[] =>
    Array.isArray(list) ? list : state.seats.map(() => null)
  return {
    key,
    initial: state,
    names: names as string[],
    dids,
    held: bySeat<string>(held),
    avatars: bySeat<string>(avatars),
    seqBase: (typeof seq === 'number' ? seq : 0) + 1,
    salt: typeof salt === 'number' ? salt : freshSalt(),
  }
}

/** What the host sends to everybody after a step. */
export interface VozSnap extends Pick<HostedSigGame, 'key' | 'names' | 'dids' | 'avatars'> {
  seq: number
  view: SigView
  held?: HostedSigGame['held']
}

const textOf = (list: readonly unknown[] | undefined) => JSON.stringify(list ?? [])
const seatsOf = ({view}: VozSnap) => view.seats.map(({team, house}) => `${team}${house}`).join()

/** Two of them show the same. */
export const sameSnap = (one: VozSnap | undefined, other: VozSnap | undefined): boolean =>
  !!one &&
  !!other &&
  one.key === other.key &&
  typeof one.seq === 'number' &&
  one.seq === other.seq &&
  textOf(one.dids) === textOf(other.dids) &&
  textOf(one.names) === textOf(other.names) &&
  textOf(one.avatars) === textOf(other.avatars) &&
  textOf(one.held) === textOf(other.held) &&
  seatsOf(one) === seatsOf(other)
