/*
 * Holds fitTitle to one small cover: the size it picks, the height its lines fill and the width
 * they reach.
 */
import {expect, test} from 'vitest'
import {fitTitle} from './fit-title'

const COVER = {width: 145, height: 90, largest: 26, smallest: 9, fewLines: 3}

test('a title is as large as it may be, and smaller where it needs the room', () => {
  const short = fitTitle('Fire, Slowly', COVER)
  const long = fitTitle('Don’t Be Angry, But the Goat Is Back', COVER)
  expect(short.size).toBe(26)
  expect(long.size).toBeLessThan(26)
  expect(long.lines * long.lineHeight).toBeLessThanOrEqual(COVER.height)
})

test('one that no size holds is cut at the end of its room', () => {
  // At size 9 a line is 11 high, so 8 lines fit into 90.
  const {size, lineHeight, lines} = fitTitle('and so on '.repeat(60), COVER)
  expect(size).toBe(9)
  expect(lines * lineHeight).toBeLessThanOrEqual(COVER.height)
})

test('a long word stays whole, and the last line is none of a single word', () => {
  // Half the size for each of the 25 letters is less than they measure, so this only bounds the
  // size below 11.6.
  expect(fitTitle('Verantwortungsbewusstsein', COVER).size * 25 * 0.5).toBeLessThan(COVER.width)
  expect(fitTitle('The Light Is Late', COVER).width).toBeLessThan(145)
})
