/*
 * Checks the rules behind the call display: how time is counted and written, how an ending is
 * worded, where a thrown window lands, when video tracks are counted again and how the halo heeds
 * reduced motion. Plain functions get plain values, while the hooks run against fake timers or a
 * bare event target. Timers and the motion setting outlive a single test, so they are put back
 * after each one. The message catalogue is empty, so the English source texts are what comes out.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, render, renderHook, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {Provider as A11yProvider} from '@/state/device/a11y'
import {Halo} from './CallIdentity'
import {clockOf, endedReasonText, useCallSeconds} from './clock'
import {cornerAfter} from './corners'
import {useVideoTracks} from './useVideoTracks'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('expo-linear-gradient', () => ({LinearGradient: () => null}))
i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  vi.useRealTimers()
  preview.reduceMotion.set(false)
})

// 59.9 shows that a part of a second is cut off and not rounded up, -5 that a negative length is
// written as zero.
test.each([
  [0, '0:00'],
  [59.9, '0:59'],
  [60, '1:00'],
  [3599, '59:59'],
  [3600, '1:00:00'],
  [36_000, '10:00:00'],
  [-5, '0:00'],
])('%d seconds are written %s', (seconds, text) => expect(clockOf(seconds)).toBe(text))

test('the seconds of a call are told just after each is full', () => {
  // From 8000 to 10 400 are 2400 ms, so 2 full seconds. The next tick is due after 1000 - 400 + 10
  // = 610 ms: 609 leave the count at 2, and one more makes it 3.
  vi.useFakeTimers({now: 10_400})
  const {result, rerender} = renderHook(({since}) => useCallSeconds(since), {
    initialProps: {since: 8000 as number | undefined},
  })
  expect(result.current).toBe(2)
  act(() => vi.advanceTimersByTime(609))
  expect(result.current).toBe(2)
  act(() => vi.advanceTimersByTime(1))
  expect(result.current).toBe(3)
  // A start that lies ahead gives 0 and no negative count. Without a start the timer has to be
  // gone as well.
  rerender({since: 99_000})
  expect(result.current).toBe(0)
  rerender({since: undefined})
  expect([result.current, vi.getTimerCount()]).toEqual([0, 0])
})

test('how a call ended, with its length where it had one', () => {
  // The cast lets in any string, so that 'something' can reach the default branch.
  const say = (reason: string, durationSec = 0) =>
    endedReasonText({reason: reason as never, durationSec}, message => i18n._(message))
  expect(say('failed')).not.toMatch(/\d/)
  expect(say('failed', 75)).toContain('1:15')
  expect(say('something', 75)).toBe('Call ended after 1:15')
  expect(say('busy', 75)).not.toMatch(/\d/)
})

test('the small picture flies to where its throw would carry it', () => {
  // The window is 104 wide, so the dividing line is at (16 + 240 + 104) / 2 = 180. At x = 20 its
  // middle is at 72; a speed of 700 adds 98 and gives 170, still left, while 900 adds 126 and
  // gives 198, which is right.
  const limits = {left: 16, right: 240, upper: 60, lower: 360}
  const still = {x: 20, y: 70, velocityX: 0, velocityY: 0}
  expect(cornerAfter(still, limits)).toBe(0)
  expect(cornerAfter({...still, velocityX: 700}, limits)).toBe(0)
  expect(cornerAfter({...still, velocityX: 900}, limits)).toBe(1)
  expect(cornerAfter({...still, y: 300}, limits)).toBe(2)
  // Upright, the line is at 284. The middle is at 374, but the throw takes off 280 and leaves 94,
  // so the window goes up.
  expect(cornerAfter({x: 200, y: 300, velocityX: 0, velocityY: -2000}, limits)).toBe(1)
})

test('a picture that comes in the middle of a call is noticed', () => {
  // The ended track doesn't count. The array is the one the stream hands out, so a later push
  // changes the stream, yet the hook counts again only on the event.
  const tracks = [{readyState: 'ended'}]
  const stream = Object.assign(new EventTarget(), {getVideoTracks: () => tracks})
  const {result} = renderHook(() => useVideoTracks(stream as unknown as MediaStream))
  const before = result.current
  expect(before.count).toBe(0)
  tracks.push({readyState: 'live'})
  act(() => void stream.dispatchEvent(new Event('addtrack')))
  expect(result.current).toEqual({count: 1, version: before.version + 1})
})

test('one ring stands still for whom motion troubles', () => {
  const draw = () =>
    render(
      <I18nProvider i18n={i18n}>
        <A11yProvider>
          <Halo />
        </A11yProvider>
      </I18nProvider>,
    ).unmount
  // The first halo is taken down before the second is counted, because `screen` searches the whole
  // document.
  const stop = draw()
  expect(screen.getAllByTestId('callHalo')).toHaveLength(2)
  stop()
  preview.reduceMotion.set(true)
  draw()
  expect(screen.getAllByTestId('callHalo')).toHaveLength(1)
})
