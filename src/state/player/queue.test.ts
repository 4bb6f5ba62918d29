/*
 * Checks the order of play around a track: shuffled, repeated, at both ends and for ids that are
 * not in the list. The queue is one store shared by the whole module, so its state is put back
 * before each test. Changes go in through the exported functions and are read through hooks or
 * `neighbourTrack`.
 */
import {act, renderHook} from '@testing-library/react'
import {beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  cycleRepeat,
  neighbourTrack,
  setPlayQueue,
  toggleShuffle,
  trackAfter,
  useQueueEdges,
  useSpineQueue,
} from './queue'
import {type AudioTrack, dubOf} from './track'

const tracks = (ids: string) =>
  [...ids].map((id): AudioTrack => ({id, documentSlug: id, title: id, author: ''}))

const {result: queue} = renderHook(useSpineQueue)
// A new list keeps shuffle and repeat, so both are switched back by hand, and only if they are on.
beforeEach(() => {
  act(() => {
    setPlayQueue([])
    if (queue.current.shuffle) toggleShuffle()
    if (queue.current.repeat === 'one') cycleRepeat()
  })
})

/** All tracks as they follow each other. */
function playedFrom(id: string) {
  // Step 0 gives the track itself, and the walk ends at the first null. Ids must differ: a
  // repeated one would lead back to its first place and never end.
  const ids = []
  for (let track = neighbourTrack(id, 0); track; track = neighbourTrack(track.id, 1))
    ids.push(track.id)
  return ids.join('')
}

test('shuffled lists of one length always have the same order', () => {
  act(toggleShuffle)
  const orders = [2, 3, 4, 5, 6].map(count => {
    act(() => setPlayQueue(tracks('ABCDEF'.slice(0, count))))
    return queue.current.order.join('')
  })
  // Each digit is a place in the original list: 1032 plays ABCD as BADC.
  expect(orders).toEqual(['10', '102', '1032', '14203', '235014'])
  act(() => setPlayQueue(tracks('ABCD')))
  expect(playedFrom('B')).toBe('BADC')
  expect([neighbourTrack('B', -1), neighbourTrack('C', 1)]).toEqual([null, null])
  act(toggleShuffle)
  expect(queue.current.order).toEqual([])
  expect(playedFrom('A')).toBe('ABCD')
})

test('the ends of a queue are known, and strangers have no neighbours', () => {
  const edges = renderHook(({id}) => useQueueEdges(id), {initialProps: {id: 'A'}})
  act(() => setPlayQueue(tracks('ABCA')))
  const first = edges.result.current
  expect(first).toEqual({hasQueue: true, canNext: true, canPrev: false})
  // The second of two with one id stands where the first does.
  expect(neighbourTrack('A', 1)?.id).toBe('B')
  act(cycleRepeat)
  // The very same object, so a change that leaves the edges alone causes no redraw through them.
  expect(edges.result.current).toBe(first)
  edges.rerender({id: 'X'})
  // A stranger has place -1, which rules out both directions while the queue itself remains.
  expect(edges.result.current).toEqual({hasQueue: true, canNext: false, canPrev: false})
  expect(neighbourTrack('X', 1)).toBeNull()
  act(() => setPlayQueue(tracks('X')))
  expect(edges.result.current.hasQueue).toBe(false)
})

test('at its end a track is followed by its neighbour, by itself, or by nothing', () => {
  const [one, two, three] = tracks('ABC')
  act(() => setPlayQueue([one, two, three]))
  // The dub's id is led back to its document's, A, whose neighbour is B.
  expect(trackAfter(dubOf(one, 'https://a.test/ar.m4a'))).toBe(two)
  expect(trackAfter(three)).toBeNull()
  act(cycleRepeat)
  // Repeat returns the ended track before any place is looked up, so the end of the list does not
  // matter.
  expect(trackAfter(three)).toBe(three)
  act(cycleRepeat)
  expect(queue.current.repeat).toBe('off')
  act(() => void resetAccountData())
  expect(queue.current.tracks).toEqual([])
})
