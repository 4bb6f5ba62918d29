/*
 * Checks the arithmetic behind the tab line with plain numbers, without drawing a view or running
 * an animation.
 */
import {expect, test} from 'vitest'
import {along, arrowAt, centresOf, LINE_W, stripScroll, underlineAt} from './line'

test('the line under the tabs stretches at its leading end, and the arrowhead leaves half-way', () => {
  expect(underlineAt(100, 3, 1)).toEqual({left: 91, width: LINE_W})
  expect(arrowAt(100, 3, 1, 1).opacity).toBe(0)

  // At 3.2 the pager is 0.2 from rest, and three times that is 0.6 of the full stretch: 13 * 0.6 =
  // 7.8. The left edge stays at 100 - 18 / 2 = 91, as the shift is half the growth.
  const moving = underlineAt(100, 3.2, 1)
  expect(moving.width).toBeCloseTo(LINE_W + 7.8)
  expect(moving.left).toBeCloseTo(91)
  const arrow = arrowAt(100, 3.2, 1, 1)
  expect([arrow.left, arrow.depth, arrow.opacity]).toEqual([
    expect.closeTo(91 + LINE_W + 7.8),
    expect.closeTo(5.3),
    1,
  ])
  // 3.6 rounds to 4, so it lies before its nearest tab, against the direction of travel, and the
  // arrowhead is hidden.
  expect(arrowAt(100, 3.6, 1, 1).opacity).toBe(0)
  expect(arrowAt(100, 3.2, 0, 0).opacity).toBe(0)
})

test('read from the right, the next tab lies to the left, and so does the leading end', () => {
  const {left, width} = underlineAt(100, 3.2, -1)
  expect(left + width).toBeCloseTo(109)
  const arrow = arrowAt(100, 3.2, 1, -1)
  expect(arrow.left + arrow.depth).toBeCloseTo(left)
})

test('a row that is not measured has no centres', () => {
  const tabs = [
    {x: 0, width: 40},
    {x: 60, width: 20},
  ]
  expect(centresOf(tabs, 2)).toEqual([20, 70])
  expect(centresOf(tabs, 3)).toBeUndefined()
  expect(centresOf([tabs[0], {x: 60, width: 0}], 2)).toBeUndefined()
  expect(centresOf([], 0)).toBeUndefined()
})

// 1.25 lies a quarter of the way from 30 to 70, hence 40.
test.each([
  ['between two', [10, 30, 70], 1.25, undefined, 40],
  ['beyond the ends', [10, 30, 70], -1, undefined, 10],
  ['beyond the last', [10, 30, 70], 5, undefined, 70],
  ['by pager index', [10, 30], 3, [2, 4], 20],
  ['one tab alone', [10], 7, [2], 10],
])('a place along the tabs: %s', (_, values, at, indices, expected) => {
  expect(along(values, at, indices)).toBe(expected)
})

test('the strip of scopes keeps the active one centred, as far as it can scroll', () => {
  // 12 + 300 - 200 / 2 = 212. The furthest offset is 900 - 200 = 700, and -1 means that the
  // viewport has no width yet.
  expect(stripScroll(300, 12, 200, 900)).toBe(212)
  expect([stripScroll(20, 12, 200, 900), stripScroll(880, 12, 200, 900)]).toEqual([0, 700])
  expect([stripScroll(100, 12, 300, 250), stripScroll(100, 12, 0, 250)]).toEqual([0, -1])
})
