import {lookOf, overlap} from './lookups'
import {FRAME} from './measures'
import type {Box, SigStage} from './types'

const FINGER = 44

interface FaceTapBox {
  left: number
  top: number
  width: number
  height: number
  /** How far around it a finger still means this face. */
  slop: number
}

type Seated = Pick<SigStage, 'seats' | 'seatSide' | 'look' | 'avatar'>

function frameOf(stage: Seated, seat: number): Box | null {
  const at = stage.seats[seat]
  if (!at) return null
  const side = lookOf(stage, seat).size + FRAME
  return {x: at.x - side / 2, y: at.y - side / 2, w: side, h: side}
}

const grown = ({x, y, w, h}: Box, by: number): Box => ({
  x: x - by,
  y: y - by,
  w: w + 2 * by,
  h: h + 2 * by,
})

/** Where a finger means the face of a seat. A small face has a margin, as far as no neighbour is touched. */
export function faceTapBox(stage: Seated, seat: number): FaceTapBox | null {
  const frame = frameOf(stage, seat)
  if (!frame) return null
  const others = stage.seats.flatMap((_, other) =>
    other === seat ? [] : (frameOf(stage, other) ?? []),
  )
  let slop = Math.max(0, Math.ceil((FINGER - frame.w) / 2))
  while (slop > 0 && others.some(other => overlap(grown(frame, slop), other))) slop--
  return {left: frame.x, top: frame.y, width: frame.w, height: frame.h, slop}
}

/** While sticks are held, the sand before the board is where they are thrown: no face takes that touch. */
export function faceTakesTouch(stage: SigStage, seat: number, held: boolean): boolean {
  const frame = frameOf(stage, seat)
  return !!frame && !(held && overlap(frame, stage.zone))
}
