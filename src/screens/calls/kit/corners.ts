import {CALL} from './look'

/** The outermost places of the small window's upper left point. */
export interface Limits {
  left: number
  right: number
  upper: number
  lower: number
}

const RIGHT = 1
const BOTTOM = 2

export function placeOf(corner: number, {left, right, upper, lower}: Limits) {
  'worklet'
  return {x: corner & RIGHT ? right : left, y: corner & BOTTOM ? lower : upper}
}

interface Throw {
  x: number
  y: number
  velocityX: number
  velocityY: number
}

/** The corner that a window flies to when it is let go: where its middle would come to rest. */
export function cornerAfter({x, y, velocityX, velocityY}: Throw, limits: Limits): number {
  'worklet'
  const {left, right, upper, lower} = limits
  const aimX = x + velocityX * 0.14 + CALL.PIP_W / 2
  const aimY = y + velocityY * 0.14 + CALL.PIP_H / 2
  const isRight = aimX > (left + right + CALL.PIP_W) / 2
  const isBottom = aimY > (upper + lower + CALL.PIP_H) / 2
  return (isRight ? RIGHT : 0) | (isBottom ? BOTTOM : 0)
}
