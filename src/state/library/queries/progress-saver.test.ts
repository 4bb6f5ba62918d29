/*
 * Checks on a fake clock how reports are joined, held back and dropped. Each test has a new saver
 * whose `send` pushes into `sent`, so that array is what would have gone out. `read` saves for the
 * text 'kiln' unless `more` names another.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {ProgressReport} from '@/lib/library/api/types'
import {createProgressSaver} from './progress-saver'

let sent: ProgressReport[]
let saver: ReturnType<typeof createProgressSaver>
beforeEach(() => {
  vi.useFakeTimers()
  sent = []
  saver = createProgressSaver(report => sent.push(report))
})
afterEach(() => void vi.useRealTimers())

const read = (scrollPct: number, timeSpentSec: number, more: Partial<ProgressReport> = {}) =>
  saver.save({documentSlug: 'kiln', scrollPct, timeSpentSec, ...more})

test('what is read within five seconds is one report, and finished is finished', () => {
  read(0.9, 10)
  vi.advanceTimersByTime(3000)
  read(1, 12, {isCompleted: true})
  vi.advanceTimersByTime(1900)
  // 3000 and 1900 make 4900 ms since the first save. A later save doesn't start the timer anew, so
  // 100 ms more send it all.
  read(0.3, 8)
  expect(sent).toEqual([])
  vi.advanceTimersByTime(100)
  // The seconds add up, 10 + 12 + 8 = 30, while the place is the last one told, even if it lies
  // further up.
  expect(sent).toEqual([
    {documentSlug: 'kiln', scrollPct: 0.3, timeSpentSec: 30, isCompleted: true},
  ])
  saver.flush()
  expect(sent).toHaveLength(1)
})

test('a flush sends at once, and what comes next has five seconds of its own', () => {
  read(0.1, 1)
  vi.advanceTimersByTime(4000)
  saver.flush()
  read(0.2, 2)
  vi.advanceTimersByTime(4999)
  expect(sent.map(({scrollPct}) => scrollPct)).toEqual([0.1])
  vi.advanceTimersByTime(1)
  expect(sent.map(({scrollPct}) => scrollPct)).toEqual([0.1, 0.2])
})

test('another text takes the place of the one before, and adds nothing of it', () => {
  read(0.1, 10)
  read(0.5, 3, {documentSlug: 'goat'})
  vi.advanceTimersByTime(5000)
  expect(sent).toEqual([{documentSlug: 'goat', scrollPct: 0.5, timeSpentSec: 3}])
})

test('what one account has read is never told as another', () => {
  read(0.1, 10)
  // The reset drops the pending report and its timer, so the ten seconds that follow send nothing.
  resetAccountData()
  vi.advanceTimersByTime(10_000)
  read(0.2, 1)
  saver.flush()
  expect(sent).toEqual([{documentSlug: 'kiln', scrollPct: 0.2, timeSpentSec: 1}])
})
