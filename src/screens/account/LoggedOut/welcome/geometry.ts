interface Window {
  width: number
  height: number
  insetTop: number
  insetBottom: number
}

const DESIGN_WIDTH = 390
const WIDEST = 480
const DOME = 0.86
const ORB_HEIGHT = 0.31
const ORB_RADIUS = 62
const FLOOR_RADIUS = 158

/** Where the parts of the welcome stand in a window. */
export function welcomeGeometry({width, height, insetTop, insetBottom}: Window) {
  const column = Math.min(width, WIDEST)
  const s = column / DESIGN_WIDTH
  const domeY = height + insetBottom
  const orbY = Math.round(height * ORB_HEIGHT)
  return {
    width,
    height,
    insetTop,
    insetBottom,
    s,
    cx: width / 2,
    domeY,
    domeR: column * DOME,
    orbY,
    orbR: ORB_RADIUS * s,
    floorR: FLOOR_RADIUS * s,
    /** The way of the star from the horizon to where it rests. */
    travel: Math.max(1, domeY - orbY),
    plumeScaleY: Math.max(0.55, (orbY - 12) / 300),
  }
}

export type WelcomeGeometry = ReturnType<typeof welcomeGeometry>
