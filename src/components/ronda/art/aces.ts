/*
 * Builds the middle of the four aces: O and C get their sign in front of a sunburst, E and B a
 * larger sign with a ribbon across it. The shapes come back in the order they are painted, so the
 * sign follows the sunburst and the ribbon follows the sign.
 */
import type {Suit} from '@/lib/ronda/deck'
import {SUIT} from '@/lib/ronda/look'
import {disc, line, path, place, r2, type Shape} from './shapes'
import {suitShapes} from './signs'

/** Rays of light about the middle of the card. */
function sunburst(y: number, radius: number, rays: number): Shape[] {
  const at = (angle: number, reach: number) =>
    `${r2(50 + reach * Math.cos(angle))} ${r2(y + reach * Math.sin(angle))}`
  // A ray takes up 0.84 of its share of the circle at the foot. With 24 rays the share is 15
  // degrees and half a foot 3.15.
  const half = (0.42 * Math.PI) / rays
  const d = Array.from({length: rays}, (_, i) => {
    const angle = (2 * Math.PI * i) / rays
    const foot = 0.62 * radius
    // Long and short rays take turns: for a radius of 40 the tips reach 40 and 33.6, from feet at
    // 24.8.
    return `M${at(angle - half, foot)}L${at(angle, i % 2 ? 0.84 * radius : radius)}L${at(angle + half, foot)}Z`
  })
  return [
    disc(50, y, r2(1.05 * radius), {fill: 'url(#sunburst)'}),
    path(d.join(''), {fill: SUIT.oro, op: 0.55}),
  ]
}

/** A band that waves across the card. */
function ribbon(y: number, ink: string, edge: string): Shape[] {
  return [
    path(
      `M22 ${y + 3.6}L14 ${y + 5.4}L17.4 ${y + 8.8}L14.6 ${y + 13}L24 ${y + 9.6}ZM78 ${y + 3.4}L86 ${y + 1.6}L82.6 ${y - 1.8}L85.4 ${y - 6}L76 ${y - 2.6}Z`,
      {fill: edge, stroke: edge, sw: 0.6, round: true},
    ),
    path(
      `M22 ${y + 2}C31 ${y - 4} 41 ${y - 3} 50 ${y}S69 ${y + 4} 78 ${y - 2}L80 ${y + 5}C71 ${y + 11} 59 ${y + 10} 50 ${y + 7}S31 ${y + 3} 20 ${y + 9}Z`,
      {fill: ink, stroke: edge, sw: 0.9, round: true},
    ),
    line(
      `M24.5 ${y + 3.2}C32 ${y - 1.2} 41 ${y - 0.6} 50 ${y + 2.2}S68 ${y + 5.6} 76.6 ${y + 0.8}`,
      '#FFFFFF',
      0.7,
      0.4,
    ),
  ]
}

/**
 * Functions, so an ace's shapes are built when that ace is asked for.
 */
const ACES: Readonly<Record<Suit, () => Shape[]>> = {
  O: () => [...sunburst(76, 40, 24), place(suitShapes('O'), 50, 76, 0.6)],
  C: () => [...sunburst(72, 38, 20), place(suitShapes('C'), 50, 78, 0.76)],
  E: () => [place(suitShapes('E'), 50, 76, 1.24), ...ribbon(96, SUIT.copa, SUIT.copaDeep)],
  B: () => [place(suitShapes('B'), 50, 76, 1.22, -6), ...ribbon(98, SUIT.oro, SUIT.oroDeep)],
}

export const ace = (suit: Suit) => ACES[suit]()
