import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {networkRetry, retry, until} from './retry'
import {createToggleQueue} from './toggle-queue'
import {wait} from './wait'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

/** How long a promise takes, and how it ends. */
async function timed(promise: Promise<unknown>) {
  const start = Date.now()
  const end = promise.then(
    value => ({value, after: Date.now() - start}),
    error => ({error, after: Date.now() - start}),
  )
  await vi.runAllTimersAsync()
  return end
}

test('a step takes at least its minimum duration, a failure shows at once', async () => {
  expect(await timed(wait(1000, Promise.resolve('done')))).toEqual({value: 'done', after: 1000})
  expect(await timed(wait(1000, Promise.reject('broken')))).toEqual({error: 'broken', after: 0})
})

test('only network failures are tried again, without a pause', async () => {
  const offline = new TypeError('Network request failed')
  const action = vi
    .fn<() => Promise<string>>()
    .mockRejectedValueOnce(offline)
    .mockRejectedValueOnce(offline)
    .mockResolvedValue('third')
  expect(await timed(networkRetry(3, action))).toEqual({value: 'third', after: 0})
  expect(action).toHaveBeenCalledTimes(3)

  const refused = vi.fn().mockRejectedValue('refused')
  expect(await timed(networkRetry(3, refused))).toEqual({error: 'refused', after: 0})
  expect(refused).toHaveBeenCalledOnce()
})

test('the pause also follows the last try, and no try means failure', async () => {
  const action = vi.fn().mockRejectedValue('lost')
  expect(await timed(retry(2, () => true, action, 500))).toEqual({error: 'lost', after: 1000})
  action.mockClear()
  expect(await timed(retry(0, () => true, action))).toEqual({error: undefined, after: 0})
  expect(action).not.toHaveBeenCalled()
})

test('polling ends with an approved result or failure, else when the tries run out', async () => {
  const missing = vi.fn().mockRejectedValue('not found')
  expect(await timed(until(5, 200, record => !!record, missing))).toEqual({
    value: false,
    after: 1000,
  })
  expect(missing).toHaveBeenCalledTimes(5)
  expect((await timed(until(5, 200, (_, error) => error === 'not found', missing))).after).toBe(0)

  const written = vi.fn().mockResolvedValueOnce(null).mockResolvedValue('record')
  expect(await timed(until(5, 200, Boolean, written))).toEqual({value: true, after: 200})
})

/** Presses the buttons in one go; `fails` tells which requests the server refuses. */
async function press(presses: boolean[], fails: boolean[] = []) {
  const sent: [string, boolean][] = []
  const onSuccess = vi.fn()
  const toggle = createToggleQueue(() => ({
    initialState: '',
    onSuccess,
    async runMutation(state: string, isOn: boolean) {
      const mine = sent.push([state, isOn])
      await Promise.resolve()
      if (fails[mine - 1]) throw new Error('refused')
      return isOn ? `like ${mine}` : ''
    },
  }))
  const ends = await Promise.allSettled(presses.map(toggle))
  await vi.runAllTimersAsync()
  return {
    sent,
    ends: ends.map(end => (end.status === 'fulfilled' ? end.value : end.reason.name)),
    final: onSuccess.mock.calls,
  }
}

test('like, unlike, like: one request, and nobody waits for ever', async () => {
  expect(await press([true, false, true])).toEqual({
    sent: [['', true]],
    ends: ['like 1', 'AbortError', 'AbortError'],
    final: [['like 1']],
  })
})

test('the last press is sent when the first one failed', async () => {
  expect(await press([true, false, true], [true])).toEqual({
    sent: [
      ['', true],
      ['', true],
    ],
    ends: ['Error', 'AbortError', 'like 2'],
    final: [['like 2']],
  })
})

test('each request starts from what the one before it confirmed', async () => {
  expect(await press([true, true, false])).toEqual({
    sent: [
      ['', true],
      ['like 1', false],
    ],
    ends: ['like 1', 'AbortError', ''],
    final: [['']],
  })
})
