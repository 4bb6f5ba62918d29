import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {
  clearLandingLive,
  copyOf,
  keepPicture,
  type LandingRect,
  landingTarget,
  markLandingReady,
  measureLandingNow,
  PICTURE_PART,
  partOf,
  settleLanding,
  whenLandingReady,
} from './landing'

const rect = (x: number, y: number): LandingRect => ({x, y, width: 390, height: 100})
let made = 0
let key = ''
beforeEach(() => {
  vi.useFakeTimers()
  key = `flight ${++made}`
})
afterEach(() => void vi.useRealTimers())

test('a target counts once it stands in its place', () => {
  const part = partOf(key)
  for (const [at, taken] of [
    [rect(200, 80), false],
    [rect(0, -10), false],
    [rect(0, 900), false],
    [undefined, false],
    [rect(1, 80), true],
  ] as const) {
    expect(settleLanding(part, at, 844)).toBe(taken)
  }
  expect(landingTarget(key)).toEqual(rect(1, 80))
})

test('no flight waits for a target that never answers, and none lands there', () => {
  const done = vi.fn()
  measureLandingNow(key, done)
  expect(done).toHaveBeenCalledOnce()

  const part = partOf(key)
  part.frame = rect(0, 80)
  let answer = (_: LandingRect | undefined) => {}
  part.measure = reply => {
    answer = reply
  }
  measureLandingNow(key, done)
  vi.advanceTimersByTime(399)
  expect(done).toHaveBeenCalledOnce()
  vi.advanceTimersByTime(1)
  expect(done).toHaveBeenCalledTimes(2)
  expect(landingTarget(key)).toBeUndefined()
  answer(rect(0, 90))
  expect(done).toHaveBeenCalledTimes(2)

  measureLandingNow(key, done)
  answer(rect(0, 100))
  expect(done).toHaveBeenCalledTimes(3)
  expect(landingTarget(key)).toEqual(rect(0, 100))
  clearLandingLive(key)
  expect(landingTarget(key)).toEqual(rect(0, 80))
})

test('who waits for a screen hears of it once: when it is ready, or when the time is over', () => {
  const heard: string[] = []
  const wait = (name: string) => whenLandingReady(key, () => heard.push(name), 1500)
  wait('early')
  wait('stopped')()
  const gone = markLandingReady(key)
  expect(heard).toEqual(['early'])
  wait('at once')
  gone()
  wait('late')
  vi.advanceTimersByTime(2000)
  expect(heard).toEqual(['early', 'at once', 'late'])
})

test('the picture of a page goes with its account', () => {
  const part = partOf(key, PICTURE_PART)
  keepPicture(part, '/tmp/a.jpg', 'the inbox of one account')
  part.live = rect(0, 0)
  part.liveCopy = 'the same, just now'
  expect(copyOf(part)).toBe('the same, just now')
  expect(resetAccountData()).toEqual([])
  expect([copyOf(part), part.file]).toEqual([undefined, undefined])
})
