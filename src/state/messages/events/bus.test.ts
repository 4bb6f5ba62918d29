import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Agent} from '@/atproto/agent'
import {type MessagesEvent, MessagesEventBus} from './bus'

beforeEach(() => {
  vi.useFakeTimers()
})
afterEach(() => {
  vi.useRealTimers()
})

const entry = (rev: string, convoId = 'a') => ({rev, convoId})

/** A log that grows, and how often it was asked for. */
function openLog() {
  const entries = [entry('1')]
  const asked: (string | undefined)[] = []
  let failure: unknown
  const call = async (_: string, {cursor}: {cursor?: string}) => {
    asked.push(cursor)
    if (failure) throw failure
    const logs = cursor ? entries.filter(({rev}) => rev > cursor) : []
    return {data: {cursor: entries.at(-1)?.rev, logs}}
  }
  return {
    agent: {call} as unknown as Agent,
    asked,
    add: (...more: ReturnType<typeof entry>[]) => entries.push(...more),
    fail(error: unknown) {
      failure = error
    },
  }
}

const pass = (time: number) => vi.advanceTimersByTimeAsync(time)

function heard(bus: MessagesEventBus, convoId?: string) {
  const events: unknown[] = []
  bus.on(
    (event: MessagesEvent) =>
      events.push(event.type === 'logs' ? event.logs.map(({rev}) => rev) : event.type),
    {convoId},
  )
  return events
}

test('the shortest wish decides how often is asked, and nobody is asked for nothing', async () => {
  const {agent, asked} = openLog()
  const bus = new MessagesEventBus({agent})
  await pass(0)
  const asksIn = async (time: number) => {
    const before = asked.length
    await pass(time)
    return asked.length - before
  }
  expect(await asksIn(120_000)).toBe(2)
  const slow = bus.requestPollInterval(30_000)
  const fast = bus.requestPollInterval(4000)
  expect(await asksIn(40_000)).toBe(10)
  fast()
  expect(await asksIn(60_000)).toBe(2)
  slow()
  bus.requestPollInterval(4000)
  bus.background()
  expect(await asksIn(299_000)).toBe(0)
  bus.resume()
  expect(await asksIn(8000)).toBe(2)
  bus.suspend()
  expect(await asksIn(999_000)).toBe(0)
})

test('each entry is handed out once, to those whom it concerns', async () => {
  const {agent, add} = openLog()
  const bus = new MessagesEventBus({agent})
  const all = heard(bus)
  const some = heard(bus, 'b')
  await pass(0)
  add(entry('2'), entry('3', 'b'))
  await pass(60_000)
  add(entry('4'))
  await pass(120_000)
  expect(all).toEqual(['connect', ['2', '3'], ['4']])
  expect(some).toEqual(['connect', ['3']])
})

test('after a failure nothing is asked until somebody says so, and nothing is missed', async () => {
  const {agent, add, asked, fail} = openLog()
  const bus = new MessagesEventBus({agent})
  const events = heard(bus)
  await pass(0)
  fail({status: 400})
  await pass(60_000)
  const before = asked.length
  await pass(600_000)
  expect(asked.length).toBe(before)
  add(entry('2'))
  fail(undefined)
  bus.resume()
  await pass(0)
  expect(events).toEqual(['connect', 'error', 'connect', ['2']])
})

test('a start that failed, or was left, is made up for', async () => {
  const {agent, add, fail} = openLog()
  fail({status: 400})
  const bus = new MessagesEventBus({agent})
  const events = heard(bus)
  await pass(0)
  fail(undefined)
  bus.resume()
  bus.background()
  await pass(0)
  expect(bus.getStatus()).toBe('backgrounded')
  bus.resume()
  await pass(0)
  add(entry('2'))
  await pass(60_000)
  expect(events).toEqual(['error', 'connect', ['2']])
})
