import type {Reading} from '@/components/kit/reading'

export const TILE_GAP = 8
/** A picture on its own. */
const ALONE = 250

/** The side of each square tile in a row as wide as this. */
export const tileSide = (width: number, count: number) =>
  count === 1 ? ALONE : (width - TILE_GAP * (count - 1)) / count

/** Where a tile's controls stand. Small tiles have them in opposite corners. */
export function controlPlaces(count: number, {atStart, atEnd}: Reading) {
  return {
    alt: [atStart(4), count > 2 ? {bottom: 4} : {top: 4}],
    controls: [atEnd(4), {top: 4}],
  }
}
