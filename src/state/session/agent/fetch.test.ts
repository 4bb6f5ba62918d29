/*
 * Checks how `agentFetch` ends requests that get no answer, on a fake clock and with a `fetch`
 * that settles only when its signal aborts.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {isCancelledError, isNetworkError} from '@/lib/errors/kinds'
import {agentFetch} from './fetch'

const MINUTE = 60_000
const url = 'https://mirvak.test/xrpc/app.zudi.feed.getTimeline'

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', (_: string, {signal}: RequestInit) => {
    return new Promise((_, reject) => {
      signal?.addEventListener('abort', () => reject(new DOMException('Aborted', 'AbortError')))
    })
  })
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

async function outcome(init: RequestInit, after: () => void = () => {}) {
  // Stays like this unless the request fails, so 'waits' means still pending after the minute.
  let result: unknown = 'waits'
  agentFetch(url, init).catch(error => {
    result = error
  })
  // Runs before the clock moves, so the abort is the caller's and not the time limit's.
  after()
  // The async variant also lets promise callbacks run, without which `result` would not be set
  // yet.
  await vi.advanceTimersByTimeAsync(MINUTE)
  return result
}

test('a service that never answers counts as not reached, and not as a change of mind', async () => {
  const error = await outcome({method: 'GET'})
  expect([isNetworkError(error), isCancelledError(error)]).toEqual([true, false])
})

test('a file takes as long as it needs, and a caller can still give up', async () => {
  expect(await outcome({method: 'POST', body: new Blob(['film'])})).toBe('waits')
  const control = new AbortController()
  const error = await outcome({signal: control.signal}, () => control.abort())
  expect(isCancelledError(error)).toBe(true)
})
