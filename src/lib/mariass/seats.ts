/** In the order of play. Partners sit opposite: 0 and 2 against 1 and 3. */
export type Seat = 0 | 1 | 2 | 3
export type Team = 0 | 1
/** Two values, by team. */
export type ByTeam<T> = readonly [T, T]

export const SEATS: readonly Seat[] = [0, 1, 2, 3]

/** The seat n places on. */
export const next = (seat: Seat, n = 1) => ((seat + n) % 4) as Seat
export const teamOf = (seat: Seat) => (seat % 2) as Team
export const partnerOf = (seat: Seat) => next(seat, 2)
export const sameSide = (a: Seat, b: Seat) => teamOf(a) === teamOf(b)
export const isOpponent = (a: Seat, b: Seat) => !sameSide(a, b)

export const otherTeam = (team: Team) => (1 - team) as Team

/** A value for one team and another for its opponents. */
export const byTeam = <T>(team: Team, own: T, others: T): ByTeam<T> =>
  team === 0 ? [own, others] : [others, own]
