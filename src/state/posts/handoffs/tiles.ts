import {createContext} from 'react'
import type {ViewHandle} from './photo-flight'

/** The first picture of a post, as a row shows it now. */
export interface Tile {
  view: ViewHandle
  thumbUri: string
}

/** Where a row keeps its own picture. The same post may stand in other rows, and in other rooms. */
interface TileHolder {
  /** Lets the picture fly into the post's thread. Returns what takes the offer back. */
  offer(tile: Tile): () => void
  current(): Tile | undefined
}

export function createTileHolder(): TileHolder {
  let held: Tile | undefined
  return {
    offer(tile) {
      held = tile
      return () => {
        if (held === tile) held = undefined
      }
    },
    current: () => held,
  }
}

export const RowTile = createContext<TileHolder | null>(null)
RowTile.displayName = 'RowTile'
