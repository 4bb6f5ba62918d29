/** From 0 up, in the order in which cards are dealt and played. */
export type Seat = number
/** Who scores together: each seat alone, or with four players the partners who sit opposite. */
export type Side = number
export type Players = 2 | 3 | 4

const upTo = (count: number) => Array.from({length: count}, (_, at) => at)

export const seatsOf = (players: Players): Seat[] => upTo(players)
export const sidesOf = (players: Players) => (players === 3 ? 3 : 2)
export const sideOf = (seat: Seat, players: Players): Side => seat % sidesOf(players)

export const seatsOfSide = (side: Side, players: Players): Seat[] =>
  seatsOf(players).filter(seat => sideOf(seat, players) === side)

export const nextSeat = (seat: Seat, players: Players): Seat => (seat + 1) % players
export const previousSeat = (seat: Seat, players: Players): Seat => (seat + players - 1) % players

/** A value for each side. */
export const bySide = <T>(players: Players, value: (side: Side) => T): T[] =>
  upTo(sidesOf(players)).map(value)
