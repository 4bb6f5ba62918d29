import {EDGE_PAD, FACE_RIM, FRAME, SMALL_FACE} from './measures'
import type {Box, Insets, SeatLook, SigStage, Spot} from './types'

/** Plain questions about a stage. */

type Row = {y: number; cm: number}

/** One centimetre of the board at a height, on the line through the near row and the far one. */
export const cmBetween = (near: Row, far: Row, y: number) =>
  far.cm + ((near.cm - far.cm) * (y - far.y)) / (near.y - far.y)

export const cmAt = ({cmNear, cmFar}: Pick<SigStage, 'cmNear' | 'cmFar'>, y: number) =>
  cmBetween(cmNear, cmFar, y)

export function rowMean(row: readonly Spot[]): Row {
  const sum = row.reduce((so, {y, cm}) => ({y: so.y + y, cm: so.cm + cm}), {y: 0, cm: 0})
  return {y: sum.y / row.length, cm: sum.cm / row.length}
}

/** Half of the square that a face takes. */
export const faceReach = (size: number) => (size + FRAME) / 2 + FACE_RIM

interface Room {
  w: number
  h: number
  insets: Insets
}

/** Between which sides a name lies, and how low it may reach. */
export const plateEdges = ({w, h, insets}: Room) => ({
  left: insets.left + EDGE_PAD,
  right: w - insets.right - EDGE_PAD,
  foot: h - insets.bottom,
})

/** The left edge of a name so wide under a face at x. */
export const plateLeft = (x: number, width: number, edges: {left: number; right: number}) =>
  Math.max(edges.left, Math.min(x - width / 2, edges.right - width))

type Seated = Pick<SigStage, 'seats' | 'seatSide' | 'look' | 'avatar'>

/** A seat's look; a stage that decides none has the plain one. */
export const lookOf = (
  {seatSide, look, avatar}: Seated,
  seat: number,
): Partial<SeatLook> & Pick<SeatLook, 'size' | 'name'> =>
  look?.[seat] ?? {size: avatar, name: seatSide[seat] === 'far' ? 'right' : 'below'}

export const isSmall = (size: number) => size < SMALL_FACE

/** The far seat is the only one across, with a full face. */
export const isAloneAcross = (stage: Seated, seat: number) =>
  stage.seatSide[seat] === 'far' &&
  stage.seatSide.filter(side => side === 'far').length === 1 &&
  !isSmall(lookOf(stage, seat).size)

export const overlap = (a: Box, b: Box) =>
  a.x < b.x + b.w && b.x < a.x + a.w && a.y < b.y + b.h && b.y < a.y + a.h

/** The box of a pile of taken pieces. */
export const pileBox = (
  {x, y, toward}: {x: number; y: number; toward: 'left' | 'right'},
  width: number,
  half: number,
): Box => ({x: toward === 'right' ? x : x - width, y: y - half, w: width, h: 2 * half})
