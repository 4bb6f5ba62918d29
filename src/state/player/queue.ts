import {useMemo} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {type AudioTrack, ownId} from './track'

interface PlayQueue {
  /** In their own order; told apart by `id` alone. */
  tracks: AudioTrack[]
  /** While shuffled: the places of `tracks` in the order in which they play. */
  order: number[]
  shuffle: boolean
  repeat: 'off' | 'one'
}

/** The tracks around the one that plays. It plays nothing itself. */
const queue = createStore<PlayQueue>({tracks: [], order: [], shuffle: false, repeat: 'off'})

/** The same order for as many tracks, always: its numbers are rounded as doubles are. */
function shuffledOrder(count: number): number[] {
  const order = Array.from({length: count}, (_, index) => index)
  let state = count * 7 + 13
  for (let last = count - 1; last > 0; last--) {
    // The low 31 bits of the whole, exact value of that double.
    state = (state * 1103515245 + 12345) & 0x7fffffff
    const other = state % (last + 1)
    ;[order[last], order[other]] = [order[other], order[last]]
  }
  return order
}

const ordered = (tracks: AudioTrack[], shuffle: boolean) => ({
  tracks,
  shuffle,
  order: shuffle ? shuffledOrder(tracks.length) : [],
})

/** Shuffle and repeat stay as they were chosen. */
export const setPlayQueue = (tracks: AudioTrack[]) =>
  queue.set(before => ({...before, ...ordered(tracks, before.shuffle)}))

export const toggleShuffle = () =>
  queue.set(before => ({...before, ...ordered(before.tracks, !before.shuffle)}))

export const cycleRepeat = () =>
  queue.set(before => ({...before, repeat: before.repeat === 'off' ? 'one' : 'off'}))

/** Where a track stands in the order of play; -1 for a stranger. A dub in the list stands for its document. */
function placeOf(id: string | undefined, {tracks, order, shuffle}: PlayQueue): number {
  const index = tracks.findIndex(track => track.id === id || ownId(track.id) === id)
  return shuffle && index >= 0 ? order.indexOf(index) : index
}

/** The track so many steps further on. It never begins anew at the other end. */
export function neighbourTrack(id: string | undefined, step: number): AudioTrack | null {
  const now = queue.get()
  const place = placeOf(id, now)
  if (place < 0) return null
  const next = place + step
  return now.tracks[now.shuffle ? now.order[next] : next] ?? null
}

/** What follows a track that has ended, if anything does. A dub stands where its document does. */
export const trackAfter = (ended: AudioTrack): AudioTrack | null =>
  queue.get().repeat === 'one' ? ended : neighbourTrack(ownId(ended.id), 1)

export const useSpineQueue = () => queue.useValue()

export function useQueueEdges(id: string | undefined) {
  const count = queue.useValue(({tracks}) => tracks.length)
  const place = queue.useValue(now => placeOf(id, now))
  const hasQueue = count > 1
  const canNext = place >= 0 && place < count - 1
  const canPrev = place > 0
  return useMemo(() => ({hasQueue, canNext, canPrev}), [hasQueue, canNext, canPrev])
}

registerAccountReset('play queue', () => setPlayQueue([]))
