/*
 * Pins down the arithmetic behind the story tray and its flight by worked numbers: sizes from a
 * width, the header's reveal, the flight's progress. The faces go through a real store
 * subscription, and the tab drive through a running animation.
 */
import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {type ClusterFace, setClusterFaces, useClusterFaces} from './cluster'
import {driveTabAway, flightK, STORIES_TRAVEL, tabAway} from './flight'
import {revealStep} from './reveal'
import {STORIES_ROW_H, storyTrayMetrics, storyTrayMetricsFit, TOP_ICONS_W} from './tray-metrics'

test.each([
  [320, 72, 4, 64, 2, 58, 10, 3, 13, 7, 32, 22, 10, 46, 12, 3, 22],
  [360, 82, 4, 74, 2, 68, 11, 3, 14, 7, 38, 26, 12, 53, 14, 5, 22],
  [393, 90, 4, 82, 2, 76, 12, 3, 15, 8, 42, 29, 13, 59, 15, 7, 23],
  [402, 93, 4, 85, 2, 79, 12.5, 4, 16, 8.5, 44, 30, 14, 61, 16, 7, 20],
  [412, 95, 5, 85, 2, 79, 12.5, 4, 16, 8.5, 44, 30, 14, 61, 16, 7, 22],
  [480, 104, 5, 94, 2, 88, 13, 4, 16, 9, 49, 33, 15, 68, 18, 9, 54],
])('the story tray of a screen %i wide', (width, ...sizes) => {
  // The width is floored before it serves as the cache key, so 402.7 and 402 must give the very
  // same record. For 402 the slot is floor(372 / 4) = 93, the ring 93 - 8 = 85, and 402 - 10 - 372
  // = 20 points of a fifth face show.
  const m = storyTrayMetrics(width + 0.7)
  const {slot, itemPad, ring, border, avatar, label, labelGap, labelLine, badgeText} = m
  expect([
    slot,
    itemPad,
    ring,
    border,
    avatar,
    label,
    labelGap,
    labelLine,
    badgeText,
    m.addW,
    m.addH,
    m.addR,
    m.addTop,
    m.addIcon,
    m.suggestGap,
    m.peek,
  ]).toEqual(sizes)
  expect(storyTrayMetrics(width)).toBe(m)
})

test('the tray at its limits, and for faces of a given height', () => {
  // The slot is held between 60 and 104: 240 would give 52, 274 is the first width to give 61, and
  // 446 gives exactly 104.
  expect([240, 273, 274, 446].map(width => storyTrayMetrics(width).slot)).toEqual([60, 60, 61, 104])
  expect(storyTrayMetrics(240).peek).toBe(0)
  expect(storyTrayMetrics(402)).toMatchObject({inner: 83, plus: 28, plusIcon: 14, badgePad: 5})
  expect(storyTrayMetricsFit(402, 56)).toMatchObject({
    slot: 64,
    itemPad: 4,
    ring: 56,
    avatar: 50,
    label: 10,
    labelGap: 3,
    labelLine: 13,
    addW: 28,
    addH: 19,
    addR: 9,
    addTop: 40,
    addIcon: 10,
    suggestGap: 3,
    peek: 136,
  })
  expect([STORIES_ROW_H, TOP_ICONS_W]).toEqual([115, 148])
})

test('the header follows the finger after 14 points against the last direction', () => {
  let state = {from: 0, to: 0}
  let before: number | null = null
  const scroll = (y: number) => {
    const {duration, ...next} = revealStep(state, y, before)
    state = next
    before = y
    return [next.to, duration]
  }
  // At 507 the finger is 13 points from the turning point 520, so nothing moves; at 506 it is 14,
  // and the header comes.
  expect([500, 520, 507, 506].map(scroll)).toEqual([
    [0, undefined],
    [0, undefined],
    [0, undefined],
    [1, 220],
  ])
  // Going on to 400 moves the starting point along, so 414 is far enough to hide the header. At 2
  // the top rule hides it whatever the distance.
  expect([400, 413, 414, 3, 2].map(scroll)).toEqual([
    [1, undefined],
    [1, undefined],
    [0, 200],
    [1, 220],
    [0, 160],
  ])
})

test('the faces fly with the scroll, or with the change of tab, whichever is further', () => {
  expect(flightK(-20, 0)).toBe(0)
  expect(flightK(STORIES_TRAVEL / 2, 0.2)).toBe(0.5)
  expect(flightK(10 * STORIES_TRAVEL, 0)).toBe(1)
  expect(flightK(0, 0.7)).toBe(0.7)
})

test('only faces that differ are published', () => {
  const face: ClusterFace = {did: 'did:plc:a', at: 0, unseen: true}
  const {result} = renderHook(useClusterFaces)
  act(() => setClusterFaces([face]))
  const first = result.current
  // A copy with equal fields leaves the old array in the store, so its readers keep the same
  // value.
  act(() => setClusterFaces([{...face}]))
  expect(result.current).toBe(first)
  act(() => setClusterFaces([{...face, unseen: false}]))
  expect(result.current).not.toBe(first)
  act(() => setClusterFaces([]))
  expect(result.current).toEqual([])
})

test('a drive that is turned back half-way ends where the last one went', async () => {
  driveTabAway(true)
  await vi.waitFor(() => expect(tabAway.get()).toBeGreaterThan(0.2))
  // The drive compares targets and not the current value, so it accepts the turn half-way. The way
  // back is 110 ms of delay and 480 ms of motion.
  driveTabAway(false)
  await vi.waitFor(() => expect(tabAway.get()).toBe(0), {timeout: 2000})
})
