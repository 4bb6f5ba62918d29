/** The games whose table can stand in a live. */
type LiveTableGame = 'mariass' | 'ronda' | 'sig'

export interface SeatPlace {
  seat: number
  name: string
  /** Who holds it; nobody where the house plays. */
  holder: string | null
  /** The host's own. */
  yours: boolean
}

/** What the table of a live offers to the one who leads it. */
export interface LiveSeats {
  game: LiveTableGame
  places: SeatPlace[]
  give(seat: number, did: string): void
  deal(): void
  phase: 'waiting' | 'playing' | 'over'
  /** The next game can be dealt while one is played. */
  nextGame?: boolean
  /** Dealing is allowed at any time; where it isn't said, as `nextGame`. */
  anytime?: boolean
}

export const mayDealAnytime = ({anytime, nextGame}: LiveSeats) => anytime ?? nextGame ?? false

export const mayDeal = (seats: LiveSeats) => seats.phase !== 'playing' || mayDealAnytime(seats)
