/*
 * Checks that a cut keeps the words, that a line without a usable cut comes back whole, and that
 * the time windows join without gaps.
 */
import {expect, test} from 'vitest'
import {buildLineWindows, LONGEST_LINE, splitLongLine} from './quote-lines'

const words = (count: number) => 'word '.repeat(count).trim()

test('a long line is cut at a pause near its middle, else at a space', () => {
  const left = words(10)
  const right = words(11)
  // The line has 105 characters, so its middle is 52.5; the pause ends at 51.
  expect(splitLongLine(`${left}, ${right}`)).toEqual([`${left},`, right])
  expect(splitLongLine(`${left}، ${right}`)).toEqual([`${left}،`, right])
  const all = splitLongLine(words(40))
  expect(all.every(line => line.length <= LONGEST_LINE)).toBe(true)
  expect(all.join(' ')).toBe(words(40))
  const endless = 'x'.repeat(200)
  expect(splitLongLine(endless)).toEqual([endless])
  // What ends in its only space can't be cut there.
  expect(splitLongLine(`${endless} `)).toEqual([`${endless} `])
})

test('each line has its share of the time', () => {
  // Three of four characters get 6 of 8.
  expect(buildLineWindows(['abc', 'd'], 0, 8)).toEqual([
    {start: 0, end: 6},
    {start: 6, end: 8},
  ])
  // Without characters, the shares are equal.
  expect(buildLineWindows(['', ''], 0, 8)).toEqual([
    {start: 0, end: 4},
    {start: 4, end: 8},
  ])
  expect(buildLineWindows([], 0, 8)).toEqual([])
})
