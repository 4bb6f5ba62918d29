/** One scale and a way, from the centre of the safe area: a point p goes to scale * p + (x, y). */
export type ImageTransform = {scale: number; x: number; y: number}

export interface Point {
  x: number
  y: number
}

export function createTransform(): ImageTransform {
  'worklet'
  return {scale: 1, x: 0, y: 0}
}

/** Each of these changes the transform in place: what is prepended happens before it. */
export function prependTransform(to: ImageTransform, first: ImageTransform) {
  'worklet'
  to.x += to.scale * first.x
  to.y += to.scale * first.y
  to.scale *= first.scale
}

export function prependPan(to: ImageTransform, by: Point) {
  'worklet'
  prependTransform(to, {scale: 1, x: by.x, y: by.y})
}

export function prependPinch(to: ImageTransform, scale: number, origin: Point, by: Point) {
  'worklet'
  const x = origin.x - scale * origin.x + by.x
  const y = origin.y - scale * origin.y + by.y
  prependTransform(to, {scale, x, y})
}
