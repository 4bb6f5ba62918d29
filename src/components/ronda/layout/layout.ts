import {type Card, rankIndex, rankOf, SUITS, sortCards, suitOf} from '@/lib/ronda/deck'
import {RONDA_RATIO} from '@/lib/ronda/look'
import {bySide, type Players, type Seat, seatsOf, seatsOfSide} from '@/lib/ronda/seats'

export interface At {
  x: number
  y: number
}

export interface Slot extends At {
  angle: number
}

/** Where everything at Ronda's table is, in points. */
export interface RondaLayout {
  width: number
  height: number
  top: number
  bottom: number
  /** A wide table is drawn small as a whole: its words are so much larger. */
  zoom: number
  felt: {x: number; y: number; w: number; h: number}
  /** By seat, as all lists here that don't say otherwise. */
  seats: readonly At[]
  /** 0 near, 1 on the right, 2 across, 3 on the left. */
  places: readonly number[]
  avatar: number
  hand: {cx: number; baseY: number; card: number}
  tableCard: number
  backCard: number
  /** Of a pile, and of the stock. */
  stackCard: number
  /** The middle of the cards that lie open. */
  hit: At
  /** Where a side's cards lie, by side. */
  piles: readonly At[]
  /** Where the cards are that wait to be dealt, by dealer. */
  stocks: readonly At[]
}

const BAR = 56
/** Over a face somebody thinks. */
const DOTS = 14
/** So far does a card rise under the finger. */
const LIFT = 30
const PILL_ROW = 48
/** On a table that is nearly as wide as high, in a live, the one across sits in the corner. */
const WIDE = 0.8
const ZOOM = 1.4
const GAP = 8
const ROW_GAP = 10
/** The near face leaves room for the hand. */
export const NEAR_FACE = 0.78

/** Seen from the player at `me`, in the order of play. */
const PLACES: Record<Players, readonly number[]> = {2: [0, 2], 3: [0, 1, 3], 4: [0, 1, 2, 3]}

const tallest = (cards: number) => 2 * cards * RONDA_RATIO + ROW_GAP

export function rondaLayout(
  width: number,
  height: number,
  top: number,
  bottom: number,
  players: Players,
  me: Seat = 0,
): RondaLayout {
  const isWide = players === 2 && width > WIDE * height
  const zoom = isWide ? ZOOM : 1
  const bar = top + BAR * zoom
  const cx = width / 2
  const card = Math.round(Math.min(width / 5.1, 92, height * 0.15))
  const baseY = height - bottom - 16
  const handTop = baseY - card * RONDA_RATIO
  const avatar = Math.round(Math.min(56, width * 0.14, height * 0.12))
  const backCard = Math.round(card * 0.36)
  const stackCard = backCard + 2
  const edge = 16 + avatar / 2

  const farY = bar + (isWide ? GAP : DOTS) + avatar / 2
  // Cards on the table have the whole width, between what is held on the far side and the hand.
  const held = avatar / 2 + 26 + backCard * (0.84 * RONDA_RATIO + 0.5)
  const low = handTop - (isWide ? 50 : LIFT + PILL_ROW)
  const high = isWide ? bar : farY + held + GAP
  const between = isWide ? Math.min(92, (width - 4 * avatar) / 5 - GAP) : Math.min(68, width / 6.3)
  const room = (low - high - ROW_GAP) / 2 / RONDA_RATIO
  const tableCard = Math.round(Math.max(20, Math.min(between, room)))
  const free = low - high - tallest(tableCard)
  const drop = players === 2 ? 0 : Math.max(0, Math.min(60, free / 3))
  const sideY = farY + drop

  const corner = width - 16 - stackCard / 2
  const beside = edge + avatar / 2 + 10 + stackCard / 2
  const apart = 47 + stackCard / 2
  const seatAt = [
    {x: 12 + (avatar * NEAR_FACE) / 2, y: handTop + avatar * 0.4},
    {x: width - edge, y: sideY},
    {x: isWide ? 62 : cx, y: farY},
    {x: edge, y: sideY},
  ]
  const pileAt = [
    {x: corner, y: handTop + 26},
    {x: width - beside, y: sideY - 6},
    {x: isWide ? corner : cx + apart, y: farY},
    {x: beside, y: sideY - 6},
  ]
  const next = stackCard + 6
  const stockAt = [
    {x: corner, y: handTop - 36 * zoom},
    {x: width - beside - next, y: sideY - 6},
    {x: isWide ? corner : cx - apart, y: isWide ? farY + 72 : farY},
    {x: beside + next, y: sideY - 6},
  ]

  const places = seatsOf(players).map(seat => PLACES[players][(seat - me + players) % players])
  /** Where the first of a side sits, from the player on. */
  const firstOf = (side: number) =>
    Math.min(...seatsOfSide(side, players).map(seat => places[seat]))
  const feltY = isWide ? bar : farY
  return {
    width,
    height,
    top,
    bottom,
    zoom,
    places,
    avatar,
    tableCard,
    backCard,
    stackCard,
    felt: {x: 10, y: feltY, w: width - 20, h: handTop + card * 0.3 - feltY},
    seats: places.map(place => seatAt[place]),
    hand: {cx, baseY, card},
    hit: {x: cx, y: (high + drop * 0.6 + low) / 2},
    piles: bySide(players, side => pileAt[firstOf(side)]),
    stocks: places.map(place => stockAt[place]),
  }
}

/** What is called at a seat stands beside it, inside the table. */
export const CALL = {width: 100, height: 44}

export function callAt({width, seats, places, avatar}: RondaLayout, seat: Seat): At {
  const {x, y} = seats[seat]
  const half = avatar / 2
  return {
    x: Math.min(Math.max(x - CALL.width / 2, GAP), width - GAP - CALL.width),
    y: places[seat] === 0 ? y - half - CALL.height : y + half + 18,
  }
}

/** On a wide table the near name begins under its face, and runs on towards the hand. */
export const runsOn = ({places, zoom}: RondaLayout, seat: Seat) => places[seat] === 0 && zoom > 1

/** How wide a name can be under its face. */
export function nameWidth(layout: RondaLayout, seat: Seat) {
  const {width, seats, zoom} = layout
  if (runsOn(layout, seat)) return 108 * zoom
  return Math.min(84 * zoom, 2 * Math.min(seats[seat].x, width - seats[seat].x) - GAP)
}

export const originOf = ({seats, places, hand}: RondaLayout, seat: Seat): At =>
  places[seat] === 0 ? {x: hand.cx, y: hand.baseY - hand.card} : seats[seat]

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
  const high = tableCard * RONDA_RATIO + ROW_GAP
  return new Map(
    rows.flatMap((row, at) =>
      row.map((card, index): [Card, Slot] => {
        const lean = ((rankIndex(rankOf(card)) * 7 + SUITS.indexOf(suitOf(card)) * 3) % 5) - 2
        return [
          card,
          {
            x: hit.x + (index - (row.length - 1) / 2) * (tableCard + GAP),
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
