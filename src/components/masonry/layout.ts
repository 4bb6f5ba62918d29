import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {
  estimateCardWordsHeight,
  estimateVideoPostCardHeight,
  isVideoPostCardPost,
  mediaOf,
} from '@/components/video-card/measures'

export const GRID_GAP = 8
/** The narrowest and the widest a tile's picture gets, width by height. */
export const MIN_TILE_ASPECT_RATIO = 0.7
export const MAX_TILE_ASPECT_RATIO = 1.25
const PORTRAIT = 0.75

export const isMasonryGridPost = isVideoPostCardPost

export const clampTileAspect = (ratio: number) =>
  Math.min(Math.max(ratio, MIN_TILE_ASPECT_RATIO), MAX_TILE_ASPECT_RATIO)

/** The shape that a post's picture has as a tile. */
export function getClampedAspectRatio(post: PostView) {
  const media = mediaOf(post)
  const told = media?.type === 'video' ? media.view.aspectRatio : media?.view.images[0].aspectRatio
  return told && told.width > 0 && told.height > 0
    ? clampTileAspect(told.width / told.height)
    : PORTRAIT
}

/** Two on a phone, more where there is room. */
export const columnsFor = (width: number) => Math.max(2, Math.floor(width / 240))

export const columnWidth = (width: number, columns: number) =>
  (width - GRID_GAP * (columns + 1)) / columns

export interface Scales {
  fontScale: number
  textScale: number
}

interface Tile {
  post: PostView
  moderation: ModerationDecision
}

export const estimateTileHeight = ({post, moderation}: Tile, width: number, scales: Scales) =>
  estimateVideoPostCardHeight(post, {
    width,
    aspectRatio: getClampedAspectRatio(post),
    listBlurred: moderation.ui('contentList').blur,
    ...scales,
  })

/** Deals tiles out: each goes to the column that is lowest by then. */
export function dealTiles<Tile>(
  tiles: readonly Tile[],
  columns: number,
  heightOf: (tile: Tile) => number,
  gap = GRID_GAP,
): Tile[][] {
  const dealt: Tile[][] = Array.from({length: columns}, () => [])
  const heights = dealt.map(() => 0)
  for (const tile of tiles) {
    const lowest = heights.indexOf(Math.min(...heights))
    dealt[lowest].push(tile)
    heights[lowest] += heightOf(tile) + gap
  }
  return dealt
}

interface SkeletonTile {
  key: string
  aspectRatio: number
  height: number
}

/** Looks thrown together, and is the same each time. */
function skeletonNoise(index: number, channel: number) {
  const wave = Math.sin(index * 127.1 + channel * 311.7) * 43758.5453
  return wave - Math.floor(wave)
}

const MOST_SKELETON_TILES = 24

/** Tiles that fill a screen until the posts are there. */
export function skeletonTiles(columns: number, width: number, minHeight: number): SkeletonTile[][] {
  const tiles = Array.from({length: MOST_SKELETON_TILES}, (_, index) => {
    const noise = skeletonNoise(index, 1)
    const spread = (MAX_TILE_ASPECT_RATIO - MIN_TILE_ASPECT_RATIO) * Math.max(0, noise - 0.5) * 2
    const aspectRatio = MIN_TILE_ASPECT_RATIO + spread
    const text = skeletonNoise(index, 2) < 0.7 ? '\n' : ' '
    const words = estimateCardWordsHeight({text, aside: false, width})
    return {key: `skeleton-${index}`, aspectRatio, height: width / aspectRatio + words}
  })
  return dealTiles(tiles, columns, ({height}) => height).map(column => {
    let filled = 0
    return column.filter(({height}) => {
      const isNeeded = filled < minHeight
      filled += height + GRID_GAP
      return isNeeded
    })
  })
}
