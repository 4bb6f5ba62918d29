import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {createTypingSignal, Typists} from './typing'

beforeEach(() => void vi.useFakeTimers({now: 1_000_000}))
afterEach(() => void vi.useRealTimers())

test('the others are told now and then while the keys go, and once when they rest', () => {
  const sent: [second: number, isTyping: boolean][] = []
  const tell = createTypingSignal(isTyping => {
    sent.push([(Date.now() - 1_000_000) / 1000, isTyping])
  })
  for (let key = 0; key < 8; key++) {
    tell(true)
    vi.advanceTimersByTime(500)
  }
  vi.advanceTimersByTime(20_000)
  tell(false)
  expect(sent).toEqual([
    [0, true],
    [3, true],
    [8.5, false],
  ])
  tell(true)
  tell(false)
  tell(true)
  expect(sent.slice(3).map(([, isTyping]) => isTyping)).toEqual([true, false, true])
})

test('whose phone falls silent types no more', () => {
  const onChange = vi.fn()
  const typists = new Typists(onChange)
  typists.set('did:plc:a', true)
  vi.advanceTimersByTime(5000)
  typists.set('did:plc:a', true)
  vi.advanceTimersByTime(5000)
  expect(typists.dids).toEqual(['did:plc:a'])
  vi.advanceTimersByTime(1000)
  expect(typists.dids).toEqual([])
  expect(onChange).toHaveBeenCalledTimes(2)
})
