/*
 * Checks the arithmetic behind the tab bar, the row of pages and the sliding header with plain
 * numbers, without rendering anything. Most bar cases start from one measured bar and its mirror
 * image, so that both reading directions are held to the same distances from the start.
 */
import {expect, test} from 'vitest'
import {
  type Bar,
  collapsed,
  furthestUp,
  indexToOffset,
  indicatorAt,
  isInView,
  pageOffset,
  pageProgress,
  progressToOffset,
  scrollOffset,
} from './geometry'

/** Four tabs of 100 in a bar that shows 200 of them, and 12 of padding. */
const tabs = [0, 100, 200, 300].map(x => ({x, width: 100}))
const bar: Bar = {count: 4, layouts: tabs, containerSize: 212, contentSize: 400, rtl: false}
const mirrored: Bar = {...bar, layouts: tabs.toReversed(), rtl: true}

// Tab 1 is a third of the way along: 100 - (200 - 100) / 3 is about 67. Unmeasured, the guess is a
// third of the 200 that can be scrolled, also 67.
test.each([
  ['from the left', bar, [0, 67, 133, 200]],
  ['from the right', mirrored, [0, 67, 133, 200]],
  ['before it is measured', {...bar, layouts: []}, [0, 67, 133, 200]],
])('the first tab stands at the start, the last at the end: %s', (_, of, expected) => {
  expect([0, 1, 2, 3].map(index => Math.round(indexToOffset(index, of)))).toEqual(expected)
  expect(progressToOffset(2.5, of)).toBeCloseTo((indexToOffset(2, of) + indexToOffset(3, of)) / 2)
})

test('a bar of one tab has nowhere to scroll', () => {
  const one: Bar = {...bar, count: 1, layouts: [{x: 0, width: 60}], contentSize: 200}
  expect([indexToOffset(0, one), progressToOffset(0.4, one)]).toEqual([0, 0])
  // The tab's centre at 30 lies 70 left of the content's centre at 100. The title's 50 is cut to
  // 60 - 12 = 48, and 48 / 200 is 0.24.
  expect(indicatorAt(0, one, [50])).toEqual({center: -70, scale: 0.24})
})

test('a scroll view that is read from the right starts at its far end', () => {
  expect([0, 50, 900].map(offset => scrollOffset(offset, bar))).toEqual([0, 50, 200])
  expect([0, 50, 900].map(offset => scrollOffset(offset, mirrored))).toEqual([200, 150, 0])
})

// 30 is raised to the minimum of 45, and 120 is cut to the tab's 100 less 12 of padding.
test.each([
  [30, 45],
  [70, 70],
  [120, 88],
])('under a title of %i the line is %i wide', (title, width) => {
  const {scale = 0} = indicatorAt(0, bar, [title, title, title, title]) ?? {}
  expect(scale * bar.contentSize).toBeCloseTo(width)
})

test('half way between two tabs the line stands between them', () => {
  expect(indicatorAt(1.5, bar, [60, 60, 80, 60])).toEqual({center: 0, scale: 70 / 400})
  // Tab 2 has no title width here, and one unmeasured end is enough to give no line.
  expect(indicatorAt(1.5, bar, [60, 60])).toBeUndefined()
})

// With 28 on either side, tab 1 needs 72 to 228 in sight. An offset of 60 shows 60 to 260; 0 ends
// too early, and 80 starts too late.
test('a tab is seen only with a little of its neighbour', () => {
  expect([0, 60, 80, 100].map(scrollX => isInView(tabs[1], scrollX, bar))).toEqual([
    false,
    true,
    false,
    false,
  ])
})

test('pages stand in reading order', () => {
  expect([pageOffset(0, 2, 390, false), pageOffset(0, 2, 390, true)]).toEqual([0, 780])
  expect([pageProgress(195, 2, 390, false), pageProgress(195, 2, 390, true)]).toEqual([0.5, 1.5])
  // 389.5 / 390 is less than 0.01 away from 1, so it counts as that page.
  expect(pageProgress(389.5, 2, 390, false)).toBe(1)
})

test('a header slides up as far as it may, and down only where that is wanted', () => {
  expect(collapsed(300, furthestUp(200, 40))).toBe(160)
  expect([collapsed(-30, 200), collapsed(-30, 200, true)]).toEqual([0, -30])
})
