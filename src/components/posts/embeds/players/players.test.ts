/*
 * Checks how seconds are written and which video is chosen to play from the places of several.
 */
import {expect, test, vi} from 'vitest'
import {videosInSight} from './choice'
import {timeText} from './VideoControls'

vi.mock('expo-image', () => ({Image: () => null}))

test.each([
  [0, '0:00'],
  [59, '0:59'],
  [61, '1:01'],
  [3600, '60:00'],
  [Number.NaN, undefined],
])('%s seconds are written %s', (seconds, text) => expect(timeText(seconds)).toBe(text))

const WINDOW = {width: 400, height: 800}

test.each([
  ['the one in the middle of two', [100, 380], 380],
  ['the upper one when the lower is half out of sight', [70, 620], 70],
  ['none that lies under the head', [-120], undefined],
  ['none on the page beside', [300], undefined, 400],
])('plays %s', (_, tops, chosen, x = 0) => {
  // In the first case the middles lie at 225 and 505, so 505 is nearer to 400. In the second only
  // 116 of 250 show above the lower bar.
  const videos = tops.map(y => ({box: {x, y, width: 400, height: 250}}))
  expect(videosInSight(videos, WINDOW)[0]?.box.y).toBe(chosen)
})
