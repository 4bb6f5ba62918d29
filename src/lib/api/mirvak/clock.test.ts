import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {backendNow, hearClock} from './clock'

const MINUTE = 60_000
let now = Date.parse('2026-06-01T10:00:00Z')

/** An answer that was written so long ago, and asked for before that. */
function hear({ago = 0, took = 0, age}: {ago?: number; took?: number; age?: string} = {}) {
  const date = new Date(now - ago).toUTCString()
  const headers = {date, ...(age && {age})}
  hearClock(new Response('', {headers}), Date.now() - took)
}

beforeEach(() => {
  now += 60 * MINUTE
  vi.useFakeTimers({now, toFake: ['Date']})
  hear()
})
afterAll(() => void vi.useRealTimers())

test.each([10, -10])('a phone that is %i minutes off knows the time of the backend', minutes => {
  vi.setSystemTime(now + minutes * MINUTE)
  hear()
  expect(backendNow()).toBe(now)
})

test.each([
  ['a cache has dated anew', {age: '3600'}],
  ['the phone itself has kept', {ago: 5 * MINUTE}],
  ['the phone slept over', {ago: 5 * MINUTE, took: 5 * MINUTE}],
])('an answer that %s does not move the clock', (_, answer) => {
  vi.setSystemTime(now + 20_000)
  hear(answer)
  expect(backendNow()).toBe(now + 20_000)
})
