import {expect, test, vi} from 'vitest'
import {addTransport} from './index'
import {nativeLine, traceNote} from './trace'

test('a note stands in the log and, as one line, in the system’s', () => {
  const hook = vi.fn()
  const heard = vi.fn()
  const stop = addTransport(heard)
  vi.stubGlobal('nativeLoggingHook', hook)
  traceNote('sig line: lost', {why: 'silent'})
  traceNote('sig line: up')
  vi.unstubAllGlobals()
  traceNote('nowhere else')
  stop()
  expect(hook.mock.calls).toEqual([
    ['[sig] sig line: lost {"why":"silent"}', 1],
    ['[sig] sig line: up', 1],
  ])
  expect(heard).toHaveBeenCalledTimes(3)
})

test('a context that is no JSON is left out, and a hook that fails harms nobody', () => {
  const circle: Record<string, unknown> = {}
  circle.self = circle
  const lines: string[] = []
  nativeLine('round', circle, (line: string) => {
    lines.push(line)
    throw new Error('full')
  })
  expect(lines).toEqual(['[sig] round'])
})
