/*
 * Checks the reckoning behind the controls, the playlist texts and the comments sheet without
 * drawing a component. Shared values come from `makeMutable`, since a hook would need one. The
 * bar's values belong to a module and outlive a test, so they are set back after each.
 */
import {makeMutable} from 'react-native-reanimated'
import {afterEach, expect, test} from 'vitest'
import {stripSheetShape} from '@/components/spine/strip-sheet'
import type {VideoPlayer} from '@/platform/video-player'
import {frameAt, isDrawnAway} from '@/screens/videos/VideoFeed/clip/comments/frame'
import {spineSeekActive, spineWatchDuration, spineWatchProgress} from '@/state/shell/spine/context'
import {formatPlaylistAge, formatPlaylistCount} from './playlist-texts'
import {createSeek} from './seek'
import {followTime} from './updates'

const clock = (mirrorToSpine: boolean) => ({
  currentTimeSV: makeMutable(0),
  durationSV: makeMutable(0),
  mirrorToSpine,
})

afterEach(() => {
  spineSeekActive.set(false)
  spineWatchDuration.set(0)
  spineWatchProgress.set(0)
})

test('the bar follows the video, but for a finger that has it', () => {
  const seen = () => [spineWatchDuration.get(), spineWatchProgress.get()]
  // Neither call reaches the bar: the first does not mirror, and the second has no duration yet.
  followTime(clock(false), 5, 10)
  followTime(clock(true), 5, 0)
  expect(seen()).toEqual([0, 0])
  followTime(clock(true), 5, 10)
  expect(seen()).toEqual([10, 0.5])
  // While a finger has the bar, its duration still changes but its progress stands. Once let go,
  // 25 of 20 seconds is cut to 1.
  spineSeekActive.set(true)
  followTime(clock(true), 25, 20)
  expect(seen()).toEqual([20, 0.5])
  spineSeekActive.set(false)
  followTime(clock(true), 25, 20)
  expect(seen()).toEqual([20, 1])
})

test('after a jump the times from before count for nothing, but not for long', () => {
  let now = 0
  const player = {duration: 100, currentTime: 0} as VideoPlayer
  // The clock is handed in, so the test decides when the wait is over.
  const seek = createSeek(player, () => now)
  expect(seek.isStale(3)).toBe(false)
  // The target is 50. A time of 3 is too far from it, but 50.2 lies within 0.4 and ends the wait,
  // so the second 3 is believed.
  seek.to(0.5)
  expect([player.currentTime, seek.isStale(3), seek.isStale(50.2), seek.isStale(3)]).toEqual([
    50,
    true,
    false,
    false,
  ])
  // This wait ends at 500. At exactly 500 it is over, though 3 is far from 90.
  seek.to(0.9)
  now = 500
  expect(seek.isStale(3)).toBe(false)
})

test('a playlist writes its counts and ages in its own way', () => {
  expect([999, 10_000, 25_000, 1_234_567].map(formatPlaylistCount)).toEqual([
    '999',
    '10.0K',
    '25.0K',
    '1.2M',
  ])
  const minute = 60_000
  const hour = 3_600_000
  const day = 86_400_000
  // Each age stands at or just under a change of unit, and parts are cut off, not rounded: a
  // minute short of a day is 23h, and 20 days are 2w.
  const ages = [59 * minute, hour, day - minute, day, 6 * day, 7 * day, 20 * day]
  const start = Date.parse('2026-01-01T00:00:00Z')
  const written = ages.map(age => formatPlaylistAge(new Date(start).toISOString(), start + age))
  expect(written.join(', ')).toBe('59m ago, 1h ago, 23h ago, 1d ago, 6d ago, 1w ago, 2w ago')
})

test('the comments grow out of the bar', () => {
  const place = {insets: {bottom: 24}, sheetHeight: 500}
  const halfway = frameAt(stripSheetShape({...place, fromStrip: false}), 0.5)
  expect(halfway).toMatchObject({left: 10, right: 10, bottom: 14, borderTopLeftRadius: 24.5})
  const fromStrip = frameAt(stripSheetShape({...place, fromStrip: true}), 0)
  expect(fromStrip).toMatchObject({height: 72, left: 0, bottom: 0, borderTopLeftRadius: 0})
})

// Over 90 points is enough without speed, and 1000 a second is enough after 20 points. Exactly 90
// at 900 is not, nor is a fast move upwards.
test.each([
  [91, 0, true],
  [90, 900, false],
  [20, 1000, true],
  [-200, -2000, false],
])('let go after %i points at %i a second', (translationY, velocityY, leaves) => {
  expect(isDrawnAway({translationY, velocityY})).toBe(leaves)
})
