import {copyWalker} from './lookups'
import type {SigState, SigThrow} from './types'

/** What the app and the server of the online tables share. Both read this file. */

export const SIG_PROTOCOL = 1
/** The full length of a turn, for a move and for a throw. */
export const SIG_CLOCK = {moveMs: 30_000, throwMs: 15_000}
export const SIG_API_PATH = '/api/v1/games/sig'

export const SIG_BOARD_SIZES = [12, 16, 21]
export const isSigBoardSize = (n: unknown): n is number => SIG_BOARD_SIZES.includes(n as number)

/** How many names house players have; a table keeps a name as an index below it. */
export const SIG_HOUSE_NAMES = 13
/** The longest name of a player, a side or a table. */
export const SIG_NAME_MAX = 24
/** The shortest text that the player search sends, and the longest. */
export const SIG_SEARCH = {min: 2, max: 40}

/** The push reason that marks an invite, and how long an invite without an end lasts. */
export const SIG_INVITE_PUSH = 'sig_invite'
export const SIG_INVITE_TTL_MS = 10 * 60_000

/** What can be said at a table, by id: the first set, and the one for who knows "say-2" or "emote-2". */
export const SIG_PHRASES_1 = ['salam', 'bravo', 'hurry', 'thanks']
export const SIG_PHRASES = [...SIG_PHRASES_1, 'luck', 'oops', 'again', 'bye']
export const SIG_EMOTES_1 = ['tea', 'laugh', 'wow', 'angry', 'clap', 'fire']
export const SIG_EMOTES = [...SIG_EMOTES_1, 'strong', 'heart', 'crown', 'donkey']

/** A match as one seat sees it: all but the generator, which would foretell the throws. */
export interface SigView extends Omit<SigState, 'seed' | 'rng'> {
  /** The viewer's seat; a watcher has none. */
  me: number | null
}

/** Copies field by field, so that nothing a host keeps beside the match goes out with it. */
export function sigViewFor(state: SigState, me: SigView['me']): SigView {
  return {
    me,
    rules: {...state.rules},
    seats: state.seats.map(({team, house}) => ({team, house})),
    turn: state.turn,
    phase: state.phase,
    pieces: state.pieces.map(({id, team, at, locked, owners, shila}) => ({
      id,
      team,
      at,
      locked,
      ...(owners && {owners: [...owners]}),
      ...(shila && {shila}),
    })),
    open: [...state.open],
    tlab: [...state.tlab],
    chain: state.chain.map(copyThrow),
    banked: [...state.banked],
    bankedFrees: state.bankedFrees,
    marks: [[...state.marks[0]], [...state.marks[1]]],
    last: state.last && copyThrow(state.last),
    winner: state.winner,
    drawn: state.drawn,
    duel: state.duel,
    ...optionalFields(state),
  }
}

/** What only some matches have is absent from the view where it is absent from the match. */
function optionalFields(state: SigState): Partial<SigView> {
  const {hands, entered, atyar, calm, rode, shilaSpent, backInPlay, inPlay, walkers} = state
  const {pending, redouf, waiting} = state
  return {
    ...(hands && {hands: [...hands]}),
    ...(entered && {entered: [...entered]}),
    ...(atyar && {atyar}),
    ...(calm !== undefined && {calm}),
    ...(pending && {
      pending: pending.map(one => ({name: one.name, frees: one.frees, throw: one.throw})),
    }),
    ...(redouf && {redouf: redouf.map(one => ({by: one.by, for: one.for, after: one.after}))}),
    ...(rode && {rode: [...rode]}),
    ...(shilaSpent && {shilaSpent: [...shilaSpent]}),
    ...(backInPlay && {backInPlay: [...backInPlay]}),
    ...(inPlay && {inPlay: [...inPlay]}),
    ...(walkers && {walkers: [copyWalker(walkers[0]), copyWalker(walkers[1])]}),
    ...(waiting && {waiting: {seat: waiting.seat, team: waiting.team, victim: waiting.victim}}),
  }
}

export function copyThrow({name, count, faces, plain}: SigThrow): SigThrow {
  return {name, count, faces: [...faces], plain}
}

const LISTS = ['pieces', 'chain', 'banked'] as const
/** A match without a redouf, say, lacks its list: there an empty one says something. */
const OPTIONAL = ['pending', 'redouf', 'rode', 'shilaSpent', 'backInPlay', 'inPlay'] as const

/** Before the first throw most lists are empty, which some services write as null. */
export function withLists(view: SigView): SigView {
  const [ours, theirs] = view.marks ?? []
  const isEmpty = (name: keyof SigView) => view[name] === null
  const empty = [...LISTS.filter(name => !view[name]), ...OPTIONAL.filter(isEmpty)]
  const lists = Object.fromEntries(empty.map(name => [name, []]))
  return {...view, ...lists, marks: [ours ?? [], theirs ?? []]}
}

/** A match for the screens and the predicates to read. Its throws mean nothing: the server throws. */
export function stateOfView({me: _, ...view}: SigView): SigState {
  return {...view, seed: 0, rng: 0}
}
