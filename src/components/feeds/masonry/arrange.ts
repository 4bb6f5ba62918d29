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

/**
 * What was shown keeps its place, and what is new follows it. Another beginning is another grid, unless it
 * is known to be the same.
 */
export function arrangeAfter<T extends Item>(
  shown: readonly string[],
  items: readonly T[],
  columns: number,
  isSame = shown.includes(items[0]?.uri),
) {
  const byUri = new Map(items.map(item => [item.uri, item]))
  const before = isSame ? shown : []
  const kept = before.flatMap(uri => byUri.get(uri) ?? [])
  for (const {uri} of kept) byUri.delete(uri)
  const {tiles, playing} = arrangeForAutoplay([...kept, ...byUri.values()], columns, kept.length)
  return {tiles, playing: new Set([...playing].map(place => tiles[place].uri))}
}

/** `round` changes with each grid that begins anew. Without it, the first item tells. */
export function useArranged<T extends Item>(items: readonly T[], columns: number, round?: string) {
  const [held, setHeld] = useState<{shown: readonly string[]; round?: string}>({shown: [], round})
  const {shown} = held
  const isSame = round === undefined ? undefined : round === held.round
  const arranged = arrangeAfter(shown, items, columns, isSame)
  const {tiles} = arranged
  const isOther = tiles.length !== shown.length || tiles.some(({uri}, at) => uri !== shown[at])
  if (isOther || round !== held.round) setHeld({shown: tiles.map(({uri}) => uri), round})
  return arranged
}
