import type {PostView} from '@/atproto/lexicon/feed'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {
  estimateCardWordsHeight,
  estimateVideoPostCardHeight,
  isVideoPostCardPost,
} from '@/components/videos/video-card/measures'
import {mediaOf} from '@/lib/records/post'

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

const known = new WeakMap<Tile, {key: string; height: number}>()

/** How high a tile will be, before it is drawn. */
export function estimateTileHeight(tile: Tile, width: number, {fontScale, textScale}: Scales) {
  const key = [width, fontScale, textScale].join('|')
  const before = known.get(tile)
  if (before?.key === key) return before.height
  const {post, moderation} = tile
  const height = estimateVideoPostCardHeight(post, {
    width,
    aspectRatio: getClampedAspectRatio(post),
    listBlurred: moderation.ui('contentList').blur,
    fontScale,
    textScale,
  })
  known.set(tile, {key, height})
  return height
}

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

export interface SkeletonSpec {
  key: string
  /** Its place among them all, from 0 to 1. */
  order: number
  aspectRatio: number
  /** Of text under the picture. */
  lines: number
  /** Likes stand beside the name. */
  aside: boolean
}

/** Looks thrown together, and is the same each time. */
function skeletonNoise(index: number, channel: number) {
  const wave = Math.sin(index * 127.1 + channel * 311.7) * 43758.5453
  return wave - Math.floor(wave)
}

const MOST_SKELETON_TILES = 24

const skeletonWordsHeight = (
  {lines, aside}: Omit<SkeletonSpec, 'order'>,
  width: number,
  scales: Scales,
) => estimateCardWordsHeight({text: lines > 1 ? '\n' : ' ', aside, width, ...scales})

export const skeletonHeight = (tile: Omit<SkeletonSpec, 'order'>, width: number, scales: Scales) =>
  width / tile.aspectRatio + skeletonWordsHeight(tile, width, scales)

/** Tiles that fill a height until the posts are there. */
export function skeletonSpecs(
  columns: number,
  width: number,
  minHeight: number,
  scales: Scales,
): SkeletonSpec[] {
  const tiles: Omit<SkeletonSpec, 'order'>[] = []
  const heights = Array.from({length: columns}, () => 0)
  while (tiles.length < MOST_SKELETON_TILES && Math.min(...heights) < minHeight) {
    const index = tiles.length
    const spread = Math.max(0, skeletonNoise(index, 1) - 0.5) * 2
    const tile = {
      key: `skeleton-${index}`,
      aspectRatio: MIN_TILE_ASPECT_RATIO + (MAX_TILE_ASPECT_RATIO - MIN_TILE_ASPECT_RATIO) * spread,
      lines: skeletonNoise(index, 2) < 0.7 ? 2 : 1,
      aside: skeletonNoise(index, 3) < 0.8,
    }
    tiles.push(tile)
    heights[heights.indexOf(Math.min(...heights))] += skeletonHeight(tile, width, scales) + GRID_GAP
  }
  return tiles.map((tile, index) => ({...tile, order: index / Math.max(1, tiles.length - 1)}))
}

export const skeletonColumns = (
  columns: number,
  width: number,
  minHeight: number,
  scales: Scales,
) =>
  dealTiles(skeletonSpecs(columns, width, minHeight, scales), columns, tile =>
    skeletonHeight(tile, width, scales),
  )

/** A window holds no more tiles. */
export const tilesThatFit = (height: number) => Math.ceil(height / 110)
