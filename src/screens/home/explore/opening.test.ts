/*
 * Pins down the scroll arithmetic of the explore pager: where the row of tabs stands, where a page
 * comes in, and where a drag or a scroll comes to rest. The two helpers build a page with stories
 * above it and one without. Expected values lean on STORIES_TRAVEL, so most cases outlast a change
 * of it.
 */
import {expect, test} from 'vitest'
import {STORIES_TRAVEL} from '@/state/stories/stories-flight/flight'
import {arrivalOf, between, liftOf, pulled, restingPage, storiesSnap, tabsTopOf} from './opening'

const people = (scrollY: number) => ({scrollY, hasStories: true, head: 0})
const things = (scrollY: number, head = 0) => ({scrollY, hasStories: false, head})

test('a page closes the gap that the stories leave, and never moves by more', () => {
  expect(liftOf(people(0), 0)).toBe(0)
  // At 4000 the page is past the stories, so the lift is 0 and the row stands at STORIES_TRAVEL -
  // 4000.
  expect([0, 100, 4000].map(y => tabsTopOf(people(y), 1))).toEqual([0, 0, STORIES_TRAVEL - 4000])
  expect([0, 40].map(y => tabsTopOf(things(y), 1))).toEqual([0, -40])
  // The sentence stands between the header and the tabs.
  expect([0, 40].map(y => tabsTopOf(things(y, 50), 1))).toEqual([50, 10])
})

test('a page comes in from its top, with the stories as they were', () => {
  expect([0, 30, 4000].map(y => arrivalOf(true, y))).toEqual([0, 30, STORIES_TRAVEL])
  expect(arrivalOf(false, 4000)).toBe(0)
})

test('between two pages the tabs stand between their places', () => {
  const tops = [120, 0, -300]
  const at = (p: number) => between(p, 3, page => tops[page]!)
  // Halfway from 120 to 0 gives 60; 2.3 and -1 are clamped to pages 2 and 0.
  expect([at(0), at(0.5), at(2), at(2.3), at(-1)]).toEqual([120, 60, -300, -300, 120])
})

test('a pull beyond the ends is heavy, and a swipe turns one page at most', () => {
  expect([pulled(-0.4, 3), pulled(1.4, 3), pulled(3.4, 3)]).toEqual([-0.1, 1.4, 3.1])
  expect(restingPage(1, 1.3, 0, 3)).toBe(1)
  expect(restingPage(1, 1.3, 2, 3)).toBe(2)
  // 1.9 + 20 * 0.2 rounds to 6, which is held to one page beyond 1.
  expect(restingPage(1, 1.9, 20, 3)).toBe(2)
  expect(restingPage(0, -0.2, -9, 3)).toBe(0)
})

test('the stories are never left half-way', () => {
  const half = STORIES_TRAVEL / 2
  // Exactly half falls back to 0, as the comparison is strict.
  expect([half, half + 1, 1, STORIES_TRAVEL - 1].map(y => storiesSnap(y, 0))).toEqual([
    0,
    STORIES_TRAVEL,
    undefined,
    undefined,
  ])
  expect(storiesSnap(half, 0.2)).toBeUndefined()
})
