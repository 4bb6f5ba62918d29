import {afterEach, beforeEach, expect, test, vi} from 'vitest'

const MINUTE = 60_000
const NOW = Date.parse('2026-06-01T10:00:00Z')
let clock: typeof import('./clock')
/** How much the phone's clock is ahead of the backend's. */
let off: number

interface Answer {
  /** What its date is off by. */
  dated?: number
  took?: number
  age?: string
}

/** A second later an answer comes. */
function hear({dated = 0, took = 0, age}: Answer = {}) {
  vi.advanceTimersByTime(1000)
  const date = new Date(Date.now() - off + dated).toUTCString()
  clock.hearClock(new Response('', {headers: {date, ...(age && {age})}}), Date.now() - took)
}

const isRight = () => clock.backendNow() === Date.now() - off

function setPhone(ahead: number) {
  vi.setSystemTime(Date.now() - off + ahead)
  off = ahead
}

beforeEach(async () => {
  vi.resetModules()
  clock = await import('./clock')
  vi.useFakeTimers({now: NOW})
  off = 0
})
afterEach(() => void vi.useRealTimers())

test.each([10, -10])('a phone that is %i minutes off knows the time of the backend', minutes => {
  for (const ahead of [minutes * MINUTE, 0]) {
    setPhone(ahead)
    hear()
    hear()
    expect(isRight()).toBe(true)
  }
})

test.each([1, -1])('one answer with a wrong date does not move the clock (%i)', sign => {
  const wrong = {dated: sign * 40 * 24 * 60 * MINUTE}
  hear(wrong)
  expect(isRight()).toBe(true)
  hear()
  hear(wrong)
  expect(isRight()).toBe(true)
  // Two in a row do, and two right ones set it right again.
  hear(wrong)
  expect(isRight()).toBe(false)
  hear()
  hear()
  expect(isRight()).toBe(true)
})

test('answers that were asked for together confirm nothing', () => {
  for (const took of [500, 1500, 2500]) hear({dated: MINUTE, took})
  expect(isRight()).toBe(true)
})

test.each([
  ['a cache has dated anew', {dated: -5 * MINUTE, age: '300'}],
  ['the phone slept over', {dated: -5 * MINUTE, took: 5 * MINUTE}],
])('answers that %s do not move the clock', (_, answer) => {
  hear(answer)
  hear(answer)
  expect(isRight()).toBe(true)
})

test('an answer that the phone has kept is read twice, and does not move the clock', () => {
  const kept = new Response('', {headers: {date: new Date(NOW - 5 * MINUTE).toUTCString()}})
  for (const later of [0, 5000]) {
    vi.setSystemTime(NOW + later)
    clock.hearClock(kept, Date.now())
  }
  expect(isRight()).toBe(true)
})
