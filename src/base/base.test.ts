/*
 * Checks the small helpers for timing, order and shared state: stores, account resets, backoff,
 * time limits, slots and queues. The tests call the real helpers and replace only what lies around
 * them, such as `fetch`, the clock or `console.warn`. Resets, slots and those replacements outlive
 * a test, so the tests that touch them undo them at their end. Where order matters, a list of what
 * ran is compared as a whole.
 */
import {expect, test, vi} from 'vitest'
import {registerAccountReset, resetAccountData} from './account-scope'
import {createBackoff} from './backoff'
import {fetchWithin, limitFor} from './fetch-within'
import {createInOneGo} from './in-one-go'
import {createLatest} from './latest'
import {createOnce} from './once'
import {createSerial} from './serial'
import {createSlot, emptySlots} from './slot'
import {createStore} from './store'

test('a store tells its listeners of changes, or of every set', () => {
  for (const [notify, calls] of [
    ['change', 1],
    ['always', 2],
  ] as const) {
    const store = createStore(1, notify)
    const heard = vi.fn()
    const stop = store.subscribe(heard)
    store.set(2)
    // Sets the value that is already there: "change" stays silent, "always" calls a second time.
    // The set after `stop` counts for neither.
    store.set(value => value)
    stop()
    store.set(3)
    expect(heard).toHaveBeenCalledTimes(calls)
  }
})

test('one reset that throws does not keep the others from running', () => {
  const second = vi.fn()
  const undo = [
    registerAccountReset('first', () => {
      throw new Error('full')
    }),
    registerAccountReset('second', second),
  ]
  expect(resetAccountData()).toEqual(['first'])
  expect(second).toHaveBeenCalledOnce()
  // The resets sit in a map of the whole module, and the throwing one would go on failing in later
  // calls of `resetAccountData`.
  for (const stop of undo) stop()
})

test('what is due in one moment runs in one go', async () => {
  const soon = createInOneGo()
  const ran: string[] = []
  const moment = vi.fn()
  soon(() => {
    ran.push('first')
    // A microtask runs as soon as the current task is over. Had the second callback a task of its
    // own, it would count 1 moment instead of 0.
    queueMicrotask(moment)
  })
  soon(() => ran.push(`second, after ${moment.mock.calls.length} moments`))
  soon(() => ran.push('taken back'))()
  await vi.waitFor(() => expect(ran).toEqual(['first', 'second, after 0 moments']))
})

test('only the latest question gets its answer', () => {
  const ask = createLatest()
  const first = ask.start()
  const second = ask.start()
  expect([first(), second()]).toEqual([false, true])
  ask.cancel()
  expect(second()).toBe(false)
})

test('changes of one record run one at a time, also after a failure', async () => {
  const serial = createSerial()
  const order: string[] = []
  const step =
    (name: string, fail = false) =>
    async () => {
      order.push(`${name}+`)
      // Gives way once in the middle of the step. Without the queue, "b+" would come before "a-".
      await Promise.resolve()
      order.push(`${name}-`)
      if (fail) throw new Error(name)
    }
  const first = serial('prefs', step('a', true))
  const second = serial('prefs', step('b'))
  await expect(first).rejects.toThrow('a')
  await second
  expect(order).toEqual(['a+', 'a-', 'b+', 'b-'])
})

test('a second press joins the running action, a later one starts anew', async () => {
  const send = vi.fn(async (text: string) => text)
  const once = createOnce(send)
  // The second call's argument is dropped: "b" is never sent, and both callers get the answer to
  // "a".
  expect(await Promise.all([once('a'), once('b')])).toEqual(['a', 'a'])
  expect(await once('c')).toBe('c')
})

test('an empty slot gives its answer, and says so once; it goes back to that with its filling', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const open = createSlot<[string], string>('open', 'nothing', 'the market')
  expect([open('a'), open('b')]).toEqual(['nothing', 'nothing'])
  expect(warn.mock.calls).toEqual([
    ['The slot "open" (waits for the market) was called while it is empty'],
  ])
  expect(emptySlots()).toContain('"open" (waits for the market)')

  const first = open.fill(name => `first ${name}`)
  const second = open.fill(name => `second ${name}`)
  // A view that leaves late takes out its own filling alone.
  first()
  expect([open('a'), emptySlots().length]).toEqual(['second a', 0])
  second()
  expect([open('a'), open.isFilled()]).toEqual(['nothing', false])
  warn.mockRestore()
})

test('a request ends, though the service stops half-way and nothing heeds the signal', async () => {
  // The reply comes at once, but its body never does, and the stub ignores the signal. So
  // `fetchWithin` has to end the wait by itself.
  vi.stubGlobal('fetch', async () => ({json: () => new Promise(() => {})}))
  const read = (reply: Response) => reply.json()
  await expect(fetchWithin('/x', read, {within: 5})).rejects.toThrow(
    expect.objectContaining({name: 'TimeoutError'}),
  )
  const control = new AbortController()
  // Without a time limit, only the caller's abort can end this one.
  const upload = fetchWithin('/x', read, {within: Infinity, signal: control.signal})
  control.abort()
  await expect(upload).rejects.toThrow(expect.objectContaining({name: 'AbortError'}))
  vi.unstubAllGlobals()
})

test('a stream may take long, and ends once it falls silent', async () => {
  vi.stubGlobal('fetch', async () => ({}))
  let signs = 0
  const read = (_: Response, onSign: () => void) =>
    new Promise<never>(() => {
      const talk = () => {
        onSign()
        // Signs come at about 0, 20, 40, 60, 80 and 100 ms, then stop. A limit of 60 counted from
        // the start would cut them off before the sixth; counted from the latest sign, it ends the
        // call after all six.
        if (++signs < 6) setTimeout(talk, 20)
      }
      talk()
    })
  await expect(fetchWithin('/x', read, {within: 60})).rejects.toThrow(
    expect.objectContaining({name: 'TimeoutError'}),
  )
  expect(signs).toBe(6)
  vi.unstubAllGlobals()
})

test('a file has longer than words, and not for ever', () => {
  const bytes = new Uint8Array(1_000_000)
  const limits = [bytes, bytes.buffer, new Blob([bytes])].map(limitFor)
  expect(new Set(limits).size).toBe(1)
  expect(limits[0]).toBeGreaterThan(limitFor('words') * 4)
  expect(limits[0]).toBeLessThan(600_000)
})

test('what asks all the time is let through after ever longer pauses, and forgiven after a quiet time', () => {
  vi.useFakeTimers()
  const backoff = createBackoff(1000, 8000)
  const times: number[] = []
  const start = Date.now()
  for (let i = 0; i < 600; i++) {
    backoff.run(() => times.push((Date.now() - start) / 1000))
    vi.advanceTimersByTime(50)
  }
  // The pauses double from 1 to 2, 4 and 8 seconds and stay at 8. The loop covers 30 seconds, so
  // the next attempt, due at 31, is still waiting when it ends.
  expect(times.map(Math.round)).toEqual([0, 1, 3, 7, 15, 23])
  // That attempt runs at 31 seconds, and the clock stops at 50. The 19 quiet seconds are more than
  // twice the longest pause (16), so the next attempt runs at once and the pause starts from 1
  // second again.
  vi.advanceTimersByTime(20_000)
  times.length = 0
  backoff.run(() => times.push(0))
  backoff.run(() => times.push(1))
  vi.advanceTimersByTime(1000)
  expect(times).toEqual([0, 1])
  vi.useRealTimers()
})
