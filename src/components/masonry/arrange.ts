import {useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {mediaOf} from '@/lib/records/post'

interface Tile {
  post: PostView
}

const isVideo = ({post}: Tile) => mediaOf(post)?.type === 'video'

/**
 * Chooses a video for every full row to play, at its end and at its beginning by turns, and moves it there.
 * The first tiles, as many as are `settled`, stay where they are.
 */
export function arrangeForAutoplay<T extends Tile>(
  tiles: readonly T[],
  columns: number,
  settled = 0,
): {tiles: T[]; playing: Set<number>} {
  const arranged = [...tiles]
  const playing = new Set<number>()
  for (let first = 0; first + columns <= tiles.length; first += columns) {
    const row = Array.from({length: columns}, (_, index) => first + index)
    if ((first / columns) % 2 === 0) row.reverse()
    const [target] = row
    const found = row.find(place => isVideo(arranged[place]))
    if (found === undefined) continue
    if (Math.min(found, target) < settled) {
      playing.add(found)
    } else {
      const video = arranged[found]
      arranged[found] = arranged[target]
      arranged[target] = video
      playing.add(target)
    }
  }
  return {tiles: arranged, playing}
}

interface Item extends Tile {
  uri: string
}

/** What was shown keeps its place, and what is new follows it. Another beginning is another grid. */
export function arrangeAfter<T extends Item>(
  shown: readonly string[],
  items: readonly T[],
  columns: number,
) {
  const byUri = new Map(items.map(item => [item.uri, item]))
  const before = shown.includes(items[0]?.uri) ? shown : []
  const kept = before.flatMap(uri => byUri.get(uri) ?? [])
  for (const {uri} of kept) byUri.delete(uri)
  const {tiles, playing} = arrangeForAutoplay([...kept, ...byUri.values()], columns, kept.length)
  return {tiles, playing: new Set([...playing].map(place => tiles[place].uri))}
}

export function useArranged<T extends Item>(items: readonly T[], columns: number) {
  const [shown, setShown] = useState<readonly string[]>([])
  const arranged = arrangeAfter(shown, items, columns)
  const {tiles} = arranged
  if (tiles.length !== shown.length || tiles.some(({uri}, place) => uri !== shown[place])) {
    setShown(tiles.map(({uri}) => uri))
  }
  return arranged
}
