import {between} from '@/base/between'
import type {WindowRect} from '@/lib/media/window-rect'

/** A rectangle on its way to another, as a place on the screen. */
export function rectBetween(from: WindowRect, to: WindowRect, progress: number) {
  'worklet'
  return {
    left: between(from.x, to.x, progress),
    top: between(from.y, to.y, progress),
    width: between(from.width, to.width, progress),
    height: between(from.height, to.height, progress),
  }
}

export function radiusBetween(radius: {from: number; to: number} | undefined, progress: number) {
  'worklet'
  return radius ? between(radius.from, radius.to, progress) : 0
}

const FADE = {from: 0.35, to: 0.8}

/** The words appear once most of the ground is there for them. */
export function wordsOpacity(ground: number) {
  'worklet'
  return Math.min(1, Math.max(0, (ground - FADE.from) / (FADE.to - FADE.from)))
}

/** Where a row's text begins, from the row's corner, and its size by that in the thread. */
const ROW_TEXT = {x: 54, y: 30, scale: 0.8}

/**
 * The words of a page on their way: under the picture that flies, or, where there is none, out of the row
 * that was pressed. `side` is -1 where the row runs from right to left.
 */
export function wordsPlace(from: WindowRect, to: WindowRect, progress: number, side: 1 | -1) {
  'worklet'
  const end = to.y + to.height
  if (to.height > 0) {
    return {
      transform: [
        {translateX: 0},
        {translateY: between(from.y + from.height, end, progress)},
        {scale: 1},
      ],
    }
  }
  return {
    transform: [
      {translateX: between(ROW_TEXT.x * side, 0, progress)},
      {translateY: between(from.y + ROW_TEXT.y, end, progress)},
      {scale: between(ROW_TEXT.scale, 1, progress)},
    ],
  }
}
