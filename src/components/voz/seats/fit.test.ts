/*
 * Checks the plain arithmetic by which names and waiting words are fitted, without drawing
 * anything.
 */
import {describe, expect, test} from 'vitest'
import {NAME_LAST_SCALE, NAME_MIN_SCALE} from '@/lib/voz/stage/measures'
import {nameSet, underSlot, WAITING, waitingShort} from './fit'

describe('a name', () => {
  // A name of two words in a room of 102, unless a case changes it.
  const set = (fit: number | null, more: object = {}) =>
    nameSet({fit, word: 40, room: 102, small: false, breaks: true, ...more})

  // Only the listed fields are compared, so the least scale goes unchecked here.
  test.each([
    ['not measured yet', set(null), {lines: 1, scale: 1}],
    ['short', set(50), {lines: 1, scale: 1}],
    ['a little long', set(100), {lines: 1, scale: NAME_MIN_SCALE}],
    ['long, of two words', set(130), {lines: 2, scale: 1}],
    ['long, of two words, under a small face', set(130, {small: true}), {lines: 2, scale: 0.8}],
    ['long, of one word', set(140, {breaks: false}), {lines: 1, scale: NAME_LAST_SCALE}],
    ['long, across, where one line still goes', set(105, {far: true}), {lines: 1}],
    ['very long, across', set(200, {far: true}), {lines: 2, scale: NAME_LAST_SCALE}],
  ])('%s', (_, found, expected) => expect(found).toMatchObject(expected))
})

test('a name hangs from the nearer edge, and stands under its face while it fits', () => {
  const edges = {left: 4, right: 636}
  // Both edges are 316 away; a tie goes to the left, and twice 316 gives the centre.
  expect(underSlot(320, 48, 90, edges)).toMatchObject({from: 'left', centre: 632, width: 632})
  const near = underSlot(600, 48, 90, edges)
  expect(near).toMatchObject({from: 'right', centre: 72, width: 102})
  // Brings left back onto the stage: 576 - 42 + 102 is 636, so the slot ends exactly at the edge.
  expect(600 - 24 + near.left + near.width).toBe(edges.right)
})

test('waiting words take a second line before they get too small', () => {
  expect(waitingShort(200, 1, 'Waits for a sig')).toMatchObject({lines: 1, fontSize: WAITING.size})
  // One line would get (64 - 12) / (15 * 0.52), about 6.7, below the least of 8.8. Broken at the
  // middle space, the longer half of 9 letters could have 11.1.
  expect(waitingShort(64, 1, 'Waits for a sig')).toMatchObject({text: 'Waits for\na sig', lines: 2})
  // Even the longer half would get only about 3.8, so the words stay whole at the last size.
  const none = waitingShort(30, 1, 'Waits for a sig')
  expect(none).toMatchObject({lines: 1, fontSize: WAITING.size * WAITING.last})
})
