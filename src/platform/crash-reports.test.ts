/*
 * Checks crash reports by sending error events to the global object and reading what a mocked
 * `fetch` was given. Reports wait in a store that outlasts a single start, so a start may send
 * older ones first.
 */
import {expect, test, vi} from 'vitest'
import {startCrashReports} from './crash-reports'

const settings = {
  enabled: true,
  address: 'https://key@reports.test/42',
  environment: 'production',
  distribution: 'abc',
  release: '1.0.0',
  ignoreErrors: ['Network request failed'],
  sampleRate: 1,
}

test('uncaught errors go to the report address, but for those to ignore and those not sampled', () => {
  const sent = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response())
  const fail = (message: string) => {
    const event = new ErrorEvent('error', {error: new TypeError(message), cancelable: true})
    globalThis.dispatchEvent(event)
  }
  // The first two starts return before they listen. A rate of 0 drops every error, as
  // `Math.random()` is never below it, and a rate of 1 drops none.
  startCrashReports({...settings, enabled: false})
  startCrashReports({...settings, address: ''})
  startCrashReports({...settings, sampleRate: 0})
  startCrashReports(settings)

  fail('Network request failed')
  expect(sent).not.toHaveBeenCalled()
  fail('x is undefined')
  expect(sent).toHaveBeenCalledOnce()
  const [url, request] = sent.mock.calls[0]!
  // The part before the @ is left out of the URL, and 42 becomes the project in its path.
  expect(url).toBe('https://reports.test/api/42/envelope/')
  // The body is three lines of JSON: the envelope's header, the item's type and the event.
  const event = JSON.parse((request!.body as string).split('\n')[2]!)
  expect(event).toMatchObject({environment: 'production', dist: 'abc', release: '1.0.0'})
  expect(event.exception.values[0]).toMatchObject({type: 'TypeError', value: 'x is undefined'})
  expect(event.exception.values[0].stacktrace.frames.length).toBeGreaterThan(0)
})

// The three dots after the second mark in the JSON case are the engine's own; only the quotes are
// replaced.
test.each([
  ['amina@mail.example with Bearer eyJhbGciOi.x.y', '… with …'],
  [
    'Unexpected token \'S\', "See you at "... is not valid JSON',
    'Unexpected token …, …... is not valid JSON',
  ],
  ['No answer of https://a.example/did:plc:x?key=1 to did:plc:abc', 'No answer of … to …'],
  ['Call +212 612-345678 now', 'Call … now'],
  ['key 4f1c9be2a0d34c5f9f0a4be1c2d3e4f5', 'key …'],
  ['undefined is not a function', 'undefined is not a function'],
])('what people wrote stays out of a report: %s', (message, told) => {
  const sent = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response())
  startCrashReports(settings)
  const error = new TypeError(message)
  globalThis.dispatchEvent(new ErrorEvent('error', {error, cancelable: true}))
  // The last call belongs to this error, since waiting reports go out at the start, before it.
  const {exception} = JSON.parse((sent.mock.lastCall![1]!.body as string).split('\n')[2]!)
  expect(exception.values[0].value).toBe(told)
})

test('the report of a crash that the process did not survive goes out at the next start', async () => {
  // An answer that never comes leaves the report in the store, as a crash would.
  const sent = vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}))
  startCrashReports(settings)
  globalThis.dispatchEvent(
    new ErrorEvent('error', {error: new TypeError('gone'), cancelable: true}),
  )
  const report = sent.mock.lastCall![1]!.body

  // `isKept` tells whether this start still sends the report, so it shows what the answers before
  // it did: the first success comes third, and only the fourth start is without the report.
  for (const [answer, isKept] of [
    [Promise.reject(new TypeError('fetch failed')), true],
    [Promise.resolve(new Response('', {status: 503})), true],
    [Promise.resolve(new Response()), true],
    [Promise.resolve(new Response()), false],
  ] as const) {
    sent.mockReset().mockReturnValue(answer)
    startCrashReports(settings)
    await vi.waitFor(() =>
      expect(sent.mock.calls.map(([, request]) => request?.body).includes(report)).toBe(isKept),
    )
    // Lets the answer reach the store before the next start reads it.
    await new Promise(resolve => setTimeout(resolve))
  }
})
