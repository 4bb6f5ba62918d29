import {type Card, rankIndex, rankOf, SUITS, sortCards, suitOf} from '@/lib/ronda/deck'
import {RONDA_RATIO} from '@/lib/ronda/look'
import type {Players, Seat} from '@/lib/ronda/seats'

export interface At {
  x: number
  y: number
}

export interface Slot extends At {
  angle: number
}

/** Where everything at Ronda's table is, in points. By seat, the player's first. */
export interface RondaLayout {
  width: number
  height: number
  top: number
  bottom: number
  felt: {x: number; y: number; w: number; h: number}
  seats: readonly At[]
  /** 0 near, 1 on the right, 2 across, 3 on the left. */
  places: readonly number[]
  avatar: number
  hand: {cx: number; baseY: number; card: number}
  tableCard: number
  backCard: number
  /** The middle of the cloth. */
  hit: At
  /** Where a side's cards lie, by side. */
  piles: readonly At[]
  /** Where the cards are that wait to be dealt, by dealer. */
  stocks: readonly At[]
}

const BAR = 56
const PLACES: Record<Players, readonly number[]> = {2: [0, 2], 3: [0, 1, 3], 4: [0, 1, 2, 3]}

export function rondaLayout(
  width: number,
  height: number,
  top: number,
  bottom: number,
  players: Players,
): RondaLayout {
  const cx = width / 2
  const card = Math.min(Math.round(width / 5.1), 92)
  const ch = card * RONDA_RATIO
  const y = top + BAR + 40
  const line = height - bottom - ch - 26
  const felt = {x: 10, y, w: width - 20, h: Math.max(300, line - y + ch * 0.3)}
  const avatar = Math.round(Math.min(56, width * 0.14))
  const cy = felt.y + felt.h * 0.47
  const side = 16 + avatar / 2
  const at: At[] = [
    {x: 20 + avatar / 2, y: line - avatar * 0.62},
    {x: width - side, y: cy - avatar * 1.5},
    {x: cx, y: felt.y + 4},
    {x: side, y: cy - avatar * 1.5},
  ]
  const places = PLACES[players]
  const pileAt = (place: number): At => {
    if (place === 0) return {x: width - 44, y: line - 26}
    if (place === 2) return {x: cx + 96, y: felt.y + 44}
    return {x: at[place].x, y: at[place].y + avatar * 2.1}
  }
  const stockAt = (place: number): At => {
    if (place === 0) return {x: width - 108, y: line - 26}
    if (place === 2) return {x: cx - 96, y: felt.y + 44}
    return {x: place === 1 ? width - 92 : 92, y: felt.y + 52}
  }
  const sides = players === 3 ? 3 : 2
  return {
    ...{width, height, top, bottom, felt, places, avatar},
    seats: places.map(place => at[place]),
    hand: {cx, baseY: height - bottom - 16, card},
    tableCard: Math.min(Math.round(width / 6.6), 68),
    backCard: Math.round(card * 0.36),
    hit: {x: cx, y: cy + 10},
    piles: places.slice(0, sides).map(pileAt),
    stocks: places.map(stockAt),
  }
}

export const originOf = ({seats, hand}: RondaLayout, seat: Seat): At =>
  seat === 0 ? {x: hand.cx, y: hand.baseY - hand.card} : seats[seat]

/** The player's cards stand by rank. */
export const handOrder = (cards: readonly Card[]) => sortCards(cards)

/** Few cards: they stand apart, and hardly lean. */
export function fanSlot({hand}: Pick<RondaLayout, 'hand'>, index: number, count: number): Slot {
  const {cx, baseY, card} = hand
  const step = card * 0.86
  const t = count > 1 ? index / (count - 1) - 0.5 : 0
  return {
    x: cx + (index - (count - 1) / 2) * step,
    y: baseY - card * RONDA_RATIO * 0.5 + t * t * card * 0.2,
    angle: t * 4 * (count - 1),
  }
}

const ROW = 5

/** Two rows of five, filled from the middle. Every card leans a little, and always alike. */
export function tableSlots(
  {hit, tableCard}: Pick<RondaLayout, 'hit' | 'tableCard'>,
  cards: readonly Card[],
): Map<Card, Slot> {
  const rows = cards.length > ROW ? [cards.slice(0, ROW), cards.slice(ROW)] : [cards]
  const high = tableCard * RONDA_RATIO + 10
  return new Map(
    rows.flatMap((row, at) =>
      row.map((card, index): [Card, Slot] => {
        const lean = ((rankIndex(rankOf(card)) * 7 + SUITS.indexOf(suitOf(card)) * 3) % 5) - 2
        return [
          card,
          {
            x: hit.x + (index - (row.length - 1) / 2) * (tableCard + 8),
            y: hit.y + (at - (rows.length - 1) / 2) * high,
            angle: lean * 1.4,
          },
        ]
      }),
    ),
  )
}

/** A card that takes another lies half over it. */
export const landingOn = ({x, y, angle}: Slot, tableCard: number): Slot => ({
  x: x + tableCard / 3,
  y: y + tableCard / 3,
  angle: angle + 9,
})
