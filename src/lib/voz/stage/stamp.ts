import {throwValue} from '../engine/board'
import type {SigState} from '../engine/types'
import {benchReach} from './clear'
import {summitFoot} from './floor'
import {faceReach, lookOf, pileBox, plateEdges, plateLeft} from './lookups'
import {PILE_HALF, PILE_W, PLATE_H, PLATE_PAD} from './measures'
import {bundleBox} from './throw/bundle'
import type {Box, SigStage} from './types'

/** The stamp: a word in the sand with a small line that explains it. */

/** Sizes at scale 1. */
export const GLOSS_SIZE = 13
export const GLOSS_LINE = 1.3
export const WORD_LINE = 40
const GLOSS_MIN = 0.8
const WORD_MIN = 0.6
export const STAMP_PAD_TOP = 2
export const STAMP_PAD_BOTTOM = 4
export const STAMP_TALL = 80

const SUMMIT_GAP = 4
const BUNDLE_CLEAR = 4
const STAMP_BAND = STAMP_TALL
const WIDE_SIDE_PAD = 12
const WIDE_GAP = 8
const WIDE_FACTOR = 1.4
const WIDE_MOST = 640
/** A face's name hangs so far below it. */
const FACE_FOOT = PLATE_H
/** The plate of a seat without a look. */
const PLAIN_PLATE = 114

export interface StampRoom {
  top: number
  /** From the stage's left edge and from its right one. */
  left: number
  right: number
  /** On the prompt's line, or the word above its gloss. */
  order: 'line' | 'word'
  /** The wider room that a stamp may take when nothing stands beside it. */
  wide?: {left: number; right: number} | null
  /** It reaches no lower. */
  floor?: number
}

interface StampOptions {
  /** The coach sits at the bottom. */
  coachLow?: boolean
  gathered?: boolean
  numbers?: Box
}

export function stampRoom(stage: SigStage, options: StampOptions = {}): StampRoom | null {
  const {scene, zone, w, prompt} = stage
  if (scene || options.coachLow) return null
  const sides = {left: zone.x, right: w - (zone.x + zone.w)}
  if (!options.gathered) return {top: prompt, ...sides, order: 'line'}
  const top = summitFoot(stage) + SUMMIT_GAP
  return {
    top,
    ...sides,
    order: 'word',
    wide: stampWide(stage, top, options.numbers),
    floor: bundleBox(stage).y - BUNDLE_CLEAR,
  }
}

/** The room beside the throw zone that nothing takes at the stamp's height, the same on both sides. */
export function stampWide(
  stage: SigStage,
  top: number,
  numbers?: Box,
): {left: number; right: number} | null {
  const {w, zone, insets, piles = []} = stage
  const bottom = top + STAMP_BAND
  const middle = zone.x + zone.w / 2
  const side = Math.max(insets.left, insets.right) + WIDE_SIDE_PAD
  const things = [
    ...nearFaces(stage),
    ...piles.map(pile => pileBox(pile, PILE_W, PILE_HALF)),
    ...(numbers ? [numbers] : []),
  ].filter(({y, h}) => y + h > top && y < bottom)
  const isLeft = ({x, w: width}: Box) => x + width / 2 < middle
  const left = things.filter(isLeft).map(({x, w: width}) => x + width)
  const right = things.filter(thing => !isLeft(thing)).map(({x}) => x)
  const low = Math.max(
    side,
    ...[...left, benchReach(stage, 'left', top, bottom) ?? 0].map(x => x + WIDE_GAP),
  )
  const high = Math.min(
    w - side,
    ...[...right, benchReach(stage, 'right', top, bottom) ?? w].map(x => x - WIDE_GAP),
  )
  const half = Math.min(middle - low, high - middle, WIDE_MOST / 2, (zone.w * WIDE_FACTOR) / 2)
  if (2 * half <= zone.w) return null
  return {left: middle - half, right: w - (middle + half)}
}

/** Each near face with the name below it. */
function nearFaces(stage: SigStage): Box[] {
  const edges = plateEdges(stage)
  return stage.seats.flatMap(({x, y}, seat) => {
    if (stage.seatSide[seat] !== 'near') return []
    const {size, name, nameMax} = lookOf(stage, seat)
    const reach = faceReach(size)
    const plate = name === 'below' ? (nameMax === undefined ? PLAIN_PLATE : nameMax + PLATE_PAD) : 0
    const from = plate > 0 ? plateLeft(x, plate, edges) : x
    const left = Math.min(x - reach, from)
    const right = Math.max(x + reach, from + plate)
    return [{x: left, y: y - reach, w: right - left, h: 2 * reach + FACE_FOOT}]
  })
}

/** How far the gloss and the word shrink to stay above the floor: the gloss first. */
export function stampFit(
  {top, floor}: StampRoom,
  wordScale: number,
  glossScale: number,
  lines = 2,
): {gloss: number; word: number} {
  if (floor === undefined) return {gloss: 1, word: 1}
  const room = floor - top - STAMP_PAD_TOP - STAMP_PAD_BOTTOM
  const gloss = lines * GLOSS_LINE * GLOSS_SIZE * glossScale
  const word = WORD_LINE * wordScale
  const shrunk = Math.min(1, (room - word) / gloss)
  if (shrunk >= GLOSS_MIN) return {gloss: shrunk, word: 1}
  const left = (room - GLOSS_MIN * gloss) / word
  return {gloss: GLOSS_MIN, word: Math.min(1, Math.max(WORD_MIN / wordScale, left))}
}

/** The box of a stamp that is shown. For what keeps clear of a stamp; nothing on the board does. */
export function stampTold(stage: SigStage, {top, left, right, wide}: StampRoom): Box {
  const x = Math.min(left, wide?.left ?? left)
  const end = Math.min(right, wide?.right ?? right)
  return {x, y: top, w: stage.w - x - end, h: STAMP_TALL}
}

interface Plate<Stamp> {
  /** A prompt is up. */
  prompting: boolean
  stamp?: Stamp | null
  ready: boolean
}

/** The stamp that the plate tells: null for none, nothing as long as that isn't known. */
export function plateTell<Stamp>({
  prompting,
  stamp,
  ready,
}: Plate<Stamp>): Stamp | null | undefined {
  if (prompting) return undefined
  return stamp ?? (ready ? null : undefined)
}

/** The numbers that are written in the sand: a four is not played during atyar. */
export const sandNumbers = ({atyar}: SigState, numbers: readonly number[]) =>
  numbers.filter(number => !atyar || number !== throwValue('four'))
