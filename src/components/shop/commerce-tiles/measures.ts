import {dealTiles} from '@/components/feeds/masonry/layout'

export const SHELF_TILE_RADIUS = 6

export const COMMERCE_GRID_HORIZONTAL_PADDING = 4
export const COMMERCE_GRID_GAP = 20
/** What the text under a tile's picture is reckoned to take. */
export const COMMERCE_GRID_TEXT_ROW_HEIGHT = 30
export const COMMERCE_MIN_ASPECT_RATIO = 0.75
export const COMMERCE_MAX_ASPECT_RATIO = 1

/** A shape between the two that is always the same for the same key. */
export function deterministicCommerceAspectRatio(key: string): number {
  let hash = 0
  for (let at = 0; at < key.length; at++) hash = (Math.imul(hash, 31) + key.charCodeAt(at)) | 0
  const spread = COMMERCE_MAX_ASPECT_RATIO - COMMERCE_MIN_ASPECT_RATIO
  return COMMERCE_MIN_ASPECT_RATIO + (((hash >>> 0) % 1000) / 1000) * spread
}

const WIDER = [650, 1050, 1420, 1800]

/** How many columns a window has room for, and how wide each is. */
export function commerceColumns(window: number, columns?: number) {
  const count = columns ?? 2 + WIDER.filter(width => window >= width).length
  const free = window - 2 * COMMERCE_GRID_HORIZONTAL_PADDING - COMMERCE_GRID_GAP * (count - 1)
  return {count, width: free / count}
}

/** Deals tiles out to columns by what their pictures and texts take. */
export const dealCommerceTiles = <Tile extends {aspectRatio: number}>(
  tiles: readonly Tile[],
  {count, width}: {count: number; width: number},
) =>
  dealTiles(
    tiles,
    count,
    ({aspectRatio}) => width / aspectRatio + COMMERCE_GRID_TEXT_ROW_HEIGHT,
    COMMERCE_GRID_GAP,
  )
