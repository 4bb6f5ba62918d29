/*
 * Turns what stands on the stage into boxes in the stage's own coordinates. The far and near lists
 * gather the seats of their side with its pile, and clearOf tests one box against such a list.
 * Names and kills are passed in, so a list holds only for the values it was made with.
 */
import {PIECE_CM, PIECE_DRAWN, PIECE_KINDS, pieceFoot} from '../look/pieces'
import {lookOf, overlap, pileBox, plateEdges, plateLeft} from '../stage/lookups'
import {DEFAULT_NAME_MAX, FRAME, PILE_HALF, PILE_W} from '../stage/measures'
import {numbersRoom} from '../stage/numbers-room'
import type {Box, SigStage, Spot} from '../stage/types'

/** What the coach's card stays off. */

const NAME_CHAR_W = 7.6

/** A box covers none of the others. */
export const clearOf = (box: Box, others: readonly Box[]) =>
  !others.some(other => overlap(box, other))

/** What any piece at a spot takes, with the ring around it. */
export function pieceClear(stage: Pick<SigStage, 'board'>, {x, y, cm}: Spot): Box {
  const unit = PIECE_CM * cm
  // Small boards keep a least half width: at 5 per cm, 2.4 * 5 is 12, and 14 is used.
  const half = Math.max(14, 2.4 * cm)
  // The tallest kind sets the height, so the box fits whichever piece stands there.
  const top = Math.max(
    ...PIECE_KINDS.map(kind => pieceFoot(kind, stage.board).y - PIECE_DRAWN[kind].y0),
  )
  return {x: x - half, y: y - top * unit, w: 2 * half, h: top * unit + half * 0.55}
}

/** A seat's face and name. */
export function seatClear(stage: SigStage, seat: number, name = ''): [face: Box, name: Box] {
  const {x, y} = stage.seats[seat]
  const {size, name: side, nameMax = DEFAULT_NAME_MAX} = lookOf(stage, seat)
  const frame = size + FRAME
  const half = (1.16 * frame) / 2
  // The limit holds for the letters only, and 31 are added after it: "Amina" takes 5 * 7.6 + 31 =
  // 69.
  const width = Math.min(nameMax, name.length * NAME_CHAR_W) + 14 + 17
  const places = {
    right: {x: x + frame / 2 + 2, y: y - 9},
    left: {x: x - frame / 2 - 2 - width, y: y - 9},
    below: {x: plateLeft(x, width, plateEdges(stage)), y: y + frame / 2 + 1},
  }
  return [
    {x: x - half, y: y - half, w: 2 * half, h: 2 * half},
    {...places[side], w: width, h: 18},
  ]
}

/** The pile of a side, once it has taken something. */
const pileClear = ({piles}: SigStage, side: 0 | 1, kills: number): Box[] =>
  piles && kills > 0 ? [pileBox(piles[side], PILE_W, PILE_HALF)] : []

/**
 * Names go by seat number; a seat without one counts as an empty name and still keeps the 31 for
 * its plate.
 */
const seatsClear = (stage: SigStage, side: 'near' | 'far', names: readonly string[]) =>
  stage.seats.flatMap((_, seat) =>
    stage.seatSide[seat] === side ? seatClear(stage, seat, names[seat]) : [],
  )

/**
 * Pile 1 belongs to the far side and pile 0 to the near one. Without kills there is no box for it.
 */
export const farClear = (stage: SigStage, names: readonly string[], kills: number): Box[] => [
  ...seatsClear(stage, 'far', names),
  ...pileClear(stage, 1, kills),
]

export const nearClear = (
  stage: SigStage,
  names: readonly string[],
  kills: number,
  isRTL: boolean,
  withNumbers: boolean,
): Box[] => [
  ...seatsClear(stage, 'near', names),
  ...(withNumbers ? [numbersRoom(stage, isRTL).box] : []),
  ...pileClear(stage, 0, kills),
]
