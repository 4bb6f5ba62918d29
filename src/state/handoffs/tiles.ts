import type {ViewHandle} from './photo-flight'

/** The first picture of a post, as a list shows it now. */
export interface Tile {
  view: ViewHandle
  thumbUri: string
}

/** By the post's address. The one that was drawn last counts. */
const tiles = new Map<string, Tile>()

/** Lets the picture fly into the post's thread. Returns what takes the offer back. */
export function offerTile(postUri: string, tile: Tile): () => void {
  tiles.set(postUri, tile)
  return () => {
    if (tiles.get(postUri) === tile) tiles.delete(postUri)
  }
}

export const tileOf = (postUri: string): Tile | undefined => tiles.get(postUri)
