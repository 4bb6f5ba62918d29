/*
 * Plays the frames by hand to check how many rows each one draws, first at rest and then while
 * scrolling.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {takeTurn} from './turns'

afterEach(() => vi.unstubAllGlobals())

test('rows come together while nobody scrolls, and one by one from the moment that somebody does', () => {
  let frame: (() => void) | undefined
  // Keeps the callback asked for last; calling it is one frame.
  vi.stubGlobal('requestAnimationFrame', (next: () => void) => (frame = next))
  const drawn: number[] = []
  let isStill = true
  for (let row = 0; row < 7; row++) {
    takeTurn(
      () => drawn.push(row),
      () => isStill,
    )
  }
  frame?.()
  expect(drawn).toEqual([0, 1, 2, 3])
  isStill = false
  frame?.()
  expect(drawn).toEqual([0, 1, 2, 3, 4])
  frame?.()
  frame?.()
  // Rows 5 and 6 took a frame each, so this one finds nothing waiting and asks for no other.
  frame?.()
  expect(drawn).toEqual([0, 1, 2, 3, 4, 5, 6])
})
