/** In the window. */
export interface MorphOrigin {
  x: number
  y: number
  width: number
  height: number
}

let kept: MorphOrigin | null = null

/** For a view that grows out of what was pressed; pictures have `photo-open.ts`. */
export function setMorphOrigin(origin: MorphOrigin | null) {
  kept = origin
}

/** It is given once. */
export function takeMorphOrigin(): MorphOrigin | null {
  const origin = kept
  kept = null
  return origin
}
