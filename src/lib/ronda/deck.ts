export type Suit = 'O' | 'C' | 'E' | 'B'
export type Rank = 1 | 2 | 3 | 4 | 5 | 6 | 7 | 10 | 11 | 12
/** Suit, then rank: "C12" is the king of cups. */
export type Card = `${Suit}${Rank}`

/** Coins, cups, swords and clubs. */
export const SUITS: readonly Suit[] = ['O', 'C', 'E', 'B']
export const RANKS: readonly Rank[] = [1, 2, 3, 4, 5, 6, 7, 10, 11, 12]
export const DECK: readonly Card[] = SUITS.flatMap(suit =>
  RANKS.map(rank => `${suit}${rank}` as const),
)

export const rankOf = (card: Card) => Number(card.slice(1)) as Rank
export const suitOf = (card: Card) => card[0] as Suit

export const isCard = (value: unknown): value is Card => DECK.includes(value as Card)

export const rankIndex = (rank: number) => RANKS.indexOf(rank as Rank)

/** The rank that follows in a run, or null: a seven is followed by a ten, a king by nothing. */
export const nextRank = (rank: number): Rank | null =>
  rankIndex(rank) < 0 ? null : (RANKS[rankIndex(rank) + 1] ?? null)

/** For cards that are written; the app's own are drawn. */
export const isCourt = (card: Card) => rankOf(card) >= 10

/** By rank, and within a rank by suit. */
export function sortCards(cards: readonly Card[]): Card[] {
  const place = (card: Card) => 4 * rankIndex(rankOf(card)) + SUITS.indexOf(suitOf(card))
  return [...cards].sort((a, b) => place(a) - place(b))
}
