/*
 * Builds the whole drawing of a card as one list of shapes and keeps it in a map, so a second
 * request for that card returns the same list. The list runs from the bottom layer up: paper,
 * frame, the art in the middle, then the corner index twice, once upright and once turned.
 */
import {type Card, type Rank, rankOf, type Suit, suitOf} from '@/lib/ronda/deck'
import {R} from '@/lib/ronda/look'
import {ace} from './aces'
import {rey, sota} from './court'
import {frame} from './frame'
import {pips} from './pips'
import {caballo} from './rider'
import {flip, place, type Shape} from './shapes'
import {INK, markShapes} from './signs'

const PAPER: Shape[] = [
  {k: 'rect', x: 0, y: 0, w: 100, h: 152, rx: 7, fill: 'url(#paper)'},
  {
    k: 'rect',
    x: 0.6,
    y: 0.6,
    w: 98.8,
    h: 150.8,
    rx: 6.6,
    fill: 'none',
    stroke: R.paperEdge,
    sw: 1.2,
  },
]

/** What tells a card by its corner alone. */
const index = (suit: Suit, rank: Rank): Shape[] => [
  {
    k: 'text',
    x: 13.6,
    y: 20.5,
    s: String(rank),
    anchor: 'middle',
    weight: '800',
    ...(rank >= 10 ? {size: 13.5, ls: -0.8} : {size: 16, ls: 0}),
    fill: INK[suit],
  },
  place(markShapes(suit), 13.6, 28.5, 0.105),
]

/**
 * A rank missing here falls through to pips, which has layouts for 2 to 7.
 */
const ART: Partial<Record<Rank, (suit: Suit) => Shape[]>> = {1: ace, 10: sota, 11: caballo, 12: rey}

function draw(card: Card): Shape[] {
  const rank = rankOf(card)
  const suit = suitOf(card)
  const corner = index(suit, rank)
  const art = ART[rank]?.(suit) ?? pips(suit, rank)
  // The half turn about (50, 76), the middle of the box, carries the corner's number from (13.6,
  // 20.5) to (86.4, 131.5).
  return [...PAPER, ...frame(suit), ...art, ...corner, flip(corner, 50, 76)]
}

const faces = new Map<Card, readonly Shape[]>()

/** The face of a card in its box of 100 by 152; drawn once, and kept. */
export function faceShapes(card: Card): readonly Shape[] {
  const known = faces.get(card)
  if (known) return known
  const shapes = draw(card)
  faces.set(card, shapes)
  return shapes
}
