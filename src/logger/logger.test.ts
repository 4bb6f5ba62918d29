import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {MirvakDebugLogger} from './debug'
import {addTransport, Logger, logger} from './index'

const printed = vi.spyOn(console, 'log')
beforeEach(() => {
  printed.mockReset().mockImplementation(() => {})
})

test('whatever is logged, and however a transport fails, the caller goes on', () => {
  const stop = addTransport(() => {
    throw new Error('full')
  })
  const circle: Record<string, unknown> = {big: 10n, error: new Error('inner')}
  circle.self = circle
  logger.error(new Error('outer'))
  logger.error('failed', {circle})
  stop()
  expect(printed.mock.calls.join()).toMatch(/failed.*"big": "10".*inner.*\[circular\]/s)
})

test('an entry carries its context, its base metadata, and a coloured clock', () => {
  const heard = vi.fn()
  const stop = addTransport(heard)
  Logger.create(Logger.Context.Metric, {area: 'x'}).warn('slow', {ms: 5})
  stop()
  expect(heard).toHaveBeenCalledWith(
    'warn',
    'metric',
    'slow',
    {area: 'x', ms: 5},
    expect.any(Number),
  )
  expect(printed.mock.calls[0]![0]).toMatch(
    // biome-ignore lint/suspicious/noControlCharactersInRegex: the colours are control characters.
    /^\x1b\[33m\d\d:\d\d:\d\d\x1b\[39m \x1b\[33m\(metric\)\x1b\[39m slow \{/,
  )
})

test('the tracer records only while it is on, only the wanted layers, and the last 200', () => {
  const trace = new MirvakDebugLogger()
  trace.log('HTTP', 'before')
  trace.enabled = true
  trace.filter = ['SOCKET']
  trace.log('HTTP', 'other layer')
  for (let i = 0; i <= 200; i++) trace.log('SOCKET', `${i}`)
  const actions = trace.getHistory().map(entry => entry.action)
  expect(actions).toHaveLength(200)
  expect([actions[0], actions.at(-1)]).toEqual(['1', '200'])
  trace.clear()
  expect(trace.getHistory()).toEqual([])
})

test('the tracer tells errors with three lines of their stack, changes of state, and durations', () => {
  vi.useFakeTimers()
  const trace = new MirvakDebugLogger()
  trace.enabled = true
  const error = new Error('lost')
  error.stack = 'a\nb\nc\nd'
  trace.error('HTTP', 'GET', error, {id: 1})
  trace.error('HTTP', 'GET', 'plain')
  trace.transition('SOCKET', 'open', 'closed')
  const end = trace.time('AGENT', 'resume')
  vi.advanceTimersByTime(40)
  end()
  expect(trace.getHistory().map(({action, data}) => [action, data])).toEqual([
    ['❌ GET', {error: 'lost', stack: 'a\nb\nc', id: 1}],
    ['❌ GET', {error: 'plain'}],
    ['open → closed', undefined],
    ['⏱ START resume', undefined],
    ['⏱ END resume (40ms)', undefined],
  ])
})

afterEach(() => {
  vi.useRealTimers()
})
