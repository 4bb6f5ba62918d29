/*
 * Puts cards, calls, catches and seats into words in the reader's language. The messages here are
 * only descriptors, and the caller passes in the translate function that makes strings of them.
 * Ranks and suits are translated on their own first and then joined by a sentence that is
 * translated too, so a language can change their order.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {type Card, type Rank, rankOf, type Suit, suitOf} from './deck'
import type {Players, Seat, Side} from './seats'
import {seatsOfSide} from './seats'
import type {DarbaLevel, RondaCall} from './types'

type Translate = (words: MessageDescriptor) => string

const RANKS = new Map<number, MessageDescriptor>([
  [1, msg`Ace`],
  [10, msg`Sota`],
  [11, msg`Caballo`],
  [12, msg`Rey`],
])

const RANKS_MANY = new Map<number, MessageDescriptor>([
  [1, msg`Aces`],
  [10, msg`Sotas`],
  [11, msg`Caballos`],
  [12, msg`Reyes`],
])

const SUITS: Record<Suit, MessageDescriptor> = {
  O: msg`oros`,
  C: msg`copas`,
  E: msg`espadas`,
  B: msg`bastos`,
}

/**
 * Ranks without a name are read as digits: 7 gives "7", while 12 gives the word for Rey.
 */
export function rankName(rank: number, translate: Translate): string {
  const name = RANKS.get(rank)
  return name ? translate(name) : String(rank)
}

export const rankPlural = (rank: number, translate: Translate): string =>
  translate(RANKS_MANY.get(rank) ?? msg`Cards of ${{rank}}`)

/**
 * hasOwn keeps inherited keys such as "toString" from passing as suits; an unknown suit gives
 * undefined.
 */
export const suitName = (suit: string, translate: Translate): string | undefined =>
  Object.hasOwn(SUITS, suit) ? translate(SUITS[suit as Suit]) : undefined

/** A card as it is read out. */
export function cardName(card: Card, translate: Translate): string {
  const rank = rankName(rankOf(card) as Rank, translate)
  const suit = suitName(suitOf(card), translate) ?? ''
  return translate(msg`${{rank}} of ${{suit}}`)
}

export const callWord = (kind: RondaCall['kind'], translate: Translate): string =>
  translate(kind === 'tringa' ? msg`Tringa!` : msg`Ronda!`)

/**
 * Levels 0 and 1 share the last word.
 */
export const darbaWord = (level: DarbaLevel, translate: Translate): string =>
  translate(level === 3 ? msg`Bachra` : level === 2 ? msg`Bkhamsa` : msg`Darba`)

export const seatName = (
  seat: Seat,
  me: Seat,
  names: readonly string[],
  translate: Translate,
): string => (seat === me ? translate(msg`You`) : (names[seat] ?? ''))

export function sideName(
  side: Side,
  me: Seat,
  players: Players,
  names: readonly string[],
  translate: Translate,
): string {
  const seats = seatsOfSide(side, players)
  // With four players side 1 is seats 1 and 3, so a viewer in seat 3 reads "Us" for it. With two
  // or three players a side has one seat, and that seat's name will do.
  if (players === 4) return translate(seats.includes(me) ? msg`Us` : msg`Them`)
  return seatName(seats[0], me, names, translate)
}
