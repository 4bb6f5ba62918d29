/*
 * Tells buyer cards from the other cards of an answer and prepares them for two uses.
 * `isBuyerCard` decides for both, so a type added to its set changes them together. `cardRefs`
 * shortens cards to small references, while `cardRuns` groups neighbours for drawing and loses no
 * card.
 */
import {isRecord} from '@/base/values'
import type {AnswerCard, BuyerCard, CardRef} from './card'

/**
 * `satisfies` catches an entry that is no buyer type, but not a buyer type that was left out: such
 * cards would be drawn by themselves and give no reference.
 */
const BUYER_TYPES = new Set<unknown>([
  'product',
  'service',
  'store',
  'place',
  'availability',
  'confirmation',
  'booking',
  'order',
  'ride',
  'message',
  'start-store',
] satisfies BuyerCard['type'][])

export function isBuyerCard(card: unknown): card is BuyerCard {
  if (!isRecord(card) || !BUYER_TYPES.has(card.type)) return false
  // For the other types the type alone decides; a confirmation also needs its action and summary.
  if (card.type !== 'confirmation') return true
  return typeof card.action === 'string' && isRecord(card.summary)
}

export function cardRefs(cards: unknown): CardRef[] {
  if (!Array.isArray(cards)) return []
  return cards.filter(isBuyerCard).flatMap(card => refOf(card) ?? [])
}

function refOf(card: BuyerCard): CardRef | undefined {
  switch (card.type) {
    case 'product':
    case 'service': {
      const {id, title, price, currency} = card
      // A service booked by the night is referred to as a stay; any other keeps its own type.
      const isStay = card.type === 'service' && card.bookingUnit === 'night'
      return {kind: isStay ? 'stay' : card.type, id, title, price, currency}
    }
    case 'store':
      // A store is referred to by its handle, not by an id.
      return {kind: 'store', id: card.handle, title: card.name}
    case 'place':
      return {kind: 'place', id: card.id, title: card.name}
    case 'booking':
      return {kind: 'booking', id: card.id, title: card.serviceTitle, status: card.status}
    case 'order': {
      const {id, total, currency, status} = card
      return {kind: 'order', id, price: total, currency, status}
    }
    case 'ride':
      return {kind: 'ride', id: card.requestId, status: card.status}
    // Availability, confirmation, message and start-store cards end here, and `cardRefs` leaves
    // them out.
    default:
      return undefined
  }
}

/** Neighbouring buyer cards are drawn together, every other card by itself. */
type CardRun =
  | {key: string; buyer: BuyerCard[]; card?: undefined}
  | {key: number; card: AnswerCard; buyer?: undefined}

/** The keys stay as they are when cards are added at the end, and with them what each view knows. */
export function cardRuns(cards: readonly AnswerCard[]): CardRun[] {
  const runs: CardRun[] = []
  for (const [at, card] of cards.entries()) {
    // Undefined at the start and after a card of another kind, so the next buyer card opens a new
    // run. Product, ride, another kind, store give the keys "buyer:0" with two cards, 2, and
    // "buyer:3".
    const open = runs.at(-1)?.buyer
    if (!isBuyerCard(card)) runs.push({key: at, card})
    else if (open) open.push(card)
    else runs.push({key: `buyer:${at}`, buyer: [card]})
  }
  return runs
}
