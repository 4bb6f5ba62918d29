/*
 * Turns a match round by exchanging teams 0 and 1 in states, events and feeds. Seat numbers, piece
 * ids and positions stay as they are, so a mirrored event still fits a mirrored state.
 */
import type {SigEvent, SigState, Team} from '@/lib/voz/engine/types'

/** The match as the second side sees it: its own pieces near, the others' across. */

const flip = (team: Team): Team => (team === 0 ? 1 : 0)
const swap = <T>([one, other]: readonly [T, T]): [T, T] => [other, one]

/** A match from a server is told in the same terms. */
export function mirrorState<State extends Omit<SigState, 'seed' | 'rng'>>(state: State): State {
  // The optional pairs are added back just when present, so a missing one gets no key.
  const {hands, entered, walkers, winner, waiting} = state
  return {
    ...state,
    seats: state.seats.map(seat => ({...seat, team: flip(seat.team)})),
    pieces: state.pieces.map(piece => ({...piece, team: flip(piece.team)})),
    open: swap(state.open),
    tlab: swap(state.tlab),
    marks: swap(state.marks),
    ...(hands && {hands: swap(hands)}),
    ...(entered && {entered: swap(entered)}),
    ...(walkers && {walkers: swap(walkers)}),
    winner: winner === null ? null : flip(winner),
    ...(waiting && {waiting: {...waiting, team: flip(waiting.team)}}),
  }
}

/**
 * The cast in `mirrorEvent` hides gaps from the type checker: a new event with a `team` must be
 * listed here, or it keeps the wrong side.
 */
const WITH_TEAM = new Set<SigEvent['type']>([
  ...(['throw', 'open', 'free', 'move', 'kill', 'tlab', 'entry'] as const),
  ...(['shila', 'walker', 'lap', 'walker-off', 'taken'] as const),
])

export function mirrorEvent(event: SigEvent): SigEvent {
  if (event.type === 'over') {
    return event.winner === null ? event : {...event, winner: flip(event.winner)}
  }
  if (!WITH_TEAM.has(event.type)) return event
  return {...event, team: flip((event as {team: Team}).team)} as SigEvent
}

export const mirrorFeed = <State extends Omit<SigState, 'seed' | 'rng'>>(feed: {
  seq: number
  events: SigEvent[]
  before: State
}) => ({...feed, events: feed.events.map(mirrorEvent), before: mirrorState(feed.before)})
