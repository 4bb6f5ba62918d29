export type Suit = 'S' | 'H' | 'D' | 'C'
export type Rank = '7' | '8' | '9' | 'T' | 'J' | 'Q' | 'K' | 'A'
/** Rank, then suit: "TD" is the ten of diamonds. */
export type Card = `${Rank}${Suit}`

export const SUITS: readonly Suit[] = ['S', 'H', 'D', 'C']
export const RANKS: readonly Rank[] = ['7', '8', '9', 'T', 'J', 'Q', 'K', 'A']
export const DECK: readonly Card[] = SUITS.flatMap(suit =>
  RANKS.map(rank => `${rank}${suit}` as const),
)

export const PLAIN_VALUE: Readonly<Record<Rank, number>> = {
  A: 11,
  T: 10,
  K: 4,
  Q: 3,
  J: 2,
  9: 0,
  8: 0,
  7: 0,
}
export const TRUMP_VALUE: Readonly<Record<Rank, number>> = {
  J: 20,
  9: 14,
  A: 11,
  T: 10,
  K: 4,
  Q: 3,
  8: 0,
  7: 0,
}

export const SUIT_SYMBOL: Readonly<Record<Suit, string>> = {S: '♠', H: '♥', D: '♦', C: '♣'}
/** For cards that are written; the app's own are drawn, and spoken by `words.ts`. */
export const RANK_LABEL: Readonly<Record<Rank, string>> = {
  7: '7',
  8: '8',
  9: '9',
  T: '10',
  J: 'J',
  Q: 'Q',
  K: 'K',
  A: 'A',
}

const PLAIN_ORDER = '789JQKTA'
const TRUMP_ORDER = '78QKTA9J'
const DISPLAY_ORDER = 'SHCD'

export const rankOf = (card: Card) => card[0] as Rank
export const suitOf = (card: Card) => card[1] as Suit

export const isCard = (value: unknown): value is Card => DECK.includes(value as Card)

/** Strength from 0 to 7 among cards of a suit that is not trump. */
export const plainPower = (rank: Rank) => PLAIN_ORDER.indexOf(rank)
/** Strength from 0 to 7 among trumps. */
export const trumpPower = (rank: Rank) => TRUMP_ORDER.indexOf(rank)

/** For cards that are written; the app's own are drawn in their colours. */
export const isRed = (card: Card) => suitOf(card) === 'H' || suitOf(card) === 'D'

/** The cards as a player holds them: by suit, trumps first, the strongest of each first. */
export function sortHand(cards: readonly Card[], trump?: Suit): Card[] {
  const place = (card: Card) => {
    const suit = suitOf(card)
    const power = suit === trump ? trumpPower(rankOf(card)) : plainPower(rankOf(card))
    return (suit === trump ? -1 : DISPLAY_ORDER.indexOf(suit)) * 8 - power
  }
  return [...cards].sort((a, b) => place(a) - place(b))
}
