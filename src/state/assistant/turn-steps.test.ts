import {afterEach, expect, test, vi} from 'vitest'
import type {TurnStep} from '@/lib/assistant/api/assistant'
import {preview} from '@/platform/preview'

const read = vi.hoisted(() => vi.fn())
vi.mock('@/lib/assistant/api/assistant', () => ({readTurnSteps: read}))
const {followTurn} = await import('./turn-steps')

afterEach(() => {
  vi.useRealTimers()
  preview.appState.set('active')
})

test('a slow answer is waited for, and a phone in a pocket asks nothing', async () => {
  vi.useFakeTimers()
  let answer = (_: TurnStep[]) => {}
  read.mockImplementation(() => new Promise(done => (answer = done)))
  const told = vi.fn()
  const stop = followTurn('turn', told)
  await vi.advanceTimersByTimeAsync(5000)
  expect(read).toHaveBeenCalledTimes(1)

  preview.appState.set('background')
  answer([{label: 'Looking'}])
  await vi.advanceTimersByTimeAsync(5000)
  expect(told).toHaveBeenCalledWith([{label: 'Looking'}])
  expect(read).toHaveBeenCalledTimes(1)

  preview.appState.set('active')
  await vi.advanceTimersByTimeAsync(700)
  stop()
  answer([{label: 'Too late'}])
  await vi.advanceTimersByTimeAsync(5000)
  expect(read).toHaveBeenCalledTimes(2)
  expect(told).toHaveBeenCalledOnce()
})
