export const TILE_GAP = 8
/** A picture on its own. */
const ALONE = 250

interface Place {
  top?: number
  bottom?: number
  left?: number
  right?: number
}

/** The side of each square tile in a row as wide as this. */
export const tileSide = (width: number, count: number) =>
  count === 1 ? ALONE : (width - TILE_GAP * (count - 1)) / count

/** Where a tile's controls stand. Small tiles have them in opposite corners. */
export function controlPlaces(count: number): {alt: Place; controls: Place} {
  const controls = {top: 4, right: 4}
  return {alt: count > 2 ? {left: 4, bottom: 4} : {left: 4, top: 4}, controls}
}
