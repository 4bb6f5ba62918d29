import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {device} from '@/storage'
import {homeSeenBefore, markHomeSeen} from './home-seen'

const DAY = 24 * 3600_000
const START = Date.parse('2026-03-01T12:00:00Z')
let person = 0
let did = ''

beforeEach(() => {
  vi.useFakeTimers({now: START})
  did = `did:plc:${person++}`
})
afterEach(() => {
  vi.runOnlyPendingTimers()
  vi.useRealTimers()
})

const stored = () =>
  device.get(['homeSeen']) as {did: string; seen: Record<string, number>} | undefined

test('a post keeps the time when it was first seen', () => {
  markHomeSeen(did, ['a'])
  vi.setSystemTime(START + 10)
  markHomeSeen(did, ['a', 'b'])
  expect([...homeSeenBefore(did, START)]).toEqual([])
  expect([...homeSeenBefore(did, START + 10)]).toEqual(['a'])
  expect([...homeSeenBefore(did, START + 11)]).toEqual(['a', 'b'])
})

test('marks go to the phone together, two seconds after the first, and come back from it', () => {
  const write = vi.spyOn(device, 'set')
  for (const key of 'abcdefghij') {
    markHomeSeen(did, [key])
    vi.advanceTimersByTime(150)
  }
  vi.advanceTimersByTime(2000)
  expect(write).toHaveBeenCalledTimes(1)
  expect(stored()).toMatchObject({did, seen: {a: START}})
  const kept = stored()
  homeSeenBefore('did:plc:other', START)
  device.set(['homeSeen'], kept)
  expect(homeSeenBefore(did, START + DAY).size).toBe(10)
  expect(homeSeenBefore('did:plc:other', START + DAY).size).toBe(0)
})

test('after three weeks, and beyond two thousand, the oldest are forgotten', () => {
  markHomeSeen(did, ['old'])
  vi.setSystemTime(START + 21 * DAY + 1)
  const many = Array.from({length: 2000}, (_, index) => `post ${index}`)
  markHomeSeen(did, many)
  markHomeSeen(did, ['last'])
  const seen = homeSeenBefore(did, Date.now() + 1)
  expect(seen.size).toBe(2000)
  expect([seen.has('old'), seen.has('post 0'), seen.has('last')]).toEqual([false, false, true])
})
