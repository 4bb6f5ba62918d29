import {overlap} from './lookups'
import type {Box, SigStage} from './types'

export interface NumbersRoom {
  box: Box
  /** The corner of the box where the numbers begin: the outer one. */
  corner: 'left' | 'right'
  /** The box lies where sticks rest: they are picked up before the numbers are written. */
  overSticks: boolean
}

/** Where the numbers of a throw are written in the sand. */
export function numbersRoom(stage: SigStage, rtl: boolean): NumbersRoom {
  const {numbers, numbersEnd, zone, w} = stage
  const box = (numbersEnd && rtl ? numbersEnd : numbers) ?? {...zone, w: 0, h: 0}
  const isLeft = box.x + box.w / 2 < w / 2
  return {box, corner: isLeft ? 'left' : 'right', overSticks: overlap(box, zone)}
}
