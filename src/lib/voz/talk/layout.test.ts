/*
 * Checks the sums behind the sheet: where rows wrap, how emotes shrink or regroup, and when the
 * content outgrows the window.
 */
import {expect, it} from 'vitest'
import {emoteFit, talkLayout, wrapRows} from './layout'

it('breaks lines where the next thing would pass the edge', () => {
  expect(wrapRows([], 100)).toBe(0)
  expect(wrapRows([200], 100)).toBe(1)
  // 46 + 8 + 46 is exactly 100 and still fits, so just the third width wraps.
  expect(wrapRows([46, 46, 46], 100)).toBe(2)
})

it('keeps emotes in one line while a finger finds each of them', () => {
  expect(emoteFit(300, 5)).toEqual({size: 49, cols: 5, row: 277})
  // Seven in one line would be 33 wide, under the 44 allowed, so they return to 56 in lines of
  // four.
  expect(emoteFit(300, 7)).toEqual({size: 56, cols: 4, row: 248})
})

it('scrolls where the phone is lower than what there is to say', () => {
  const words = Array.from({length: 8}, () => 150)
  const low = talkLayout({width: 740, height: 260}, words, 10)
  expect(low.card).toBe(260)
  expect(low.scroll).toBeGreaterThan(0)
  expect(low.shown).toBeLessThan(low.rows)
  const high = talkLayout({width: 740, height: 800}, words, 10)
  expect(high).toMatchObject({scroll: 0, shown: high.rows, card: high.content})
})
