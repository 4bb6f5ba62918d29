/*
 * Runs the hook of the chat bubble on a fake clock, with one fixed waiting chat and no navigator.
 * Each test plays the header by turning `isFree` on and off and the hidden measure by calling
 * `onMeasured`, then reads the shared values and the peek.
 */
import {act, cleanup, renderHook} from '@testing-library/react'
import {type EffectCallback, useEffect, useEffectEvent} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'

const waiting = vi.hoisted(() => ({total: 1, newest: {convoId: 'a', who: 'Omar', words: 'Tea?'}}))
vi.mock('@/state/home/waiting-chats', async load => ({
  ...(await load<object>()),
  useWaitingChats: () => waiting,
}))
// Keeps what the hook relies on: the effect begins when `isWanted` turns true, and its cleanup
// runs when it turns false.
vi.mock('@/state/shell/navigation/in-front', () => ({
  useWhileInFront: (effect: EffectCallback, isWanted: boolean) => {
    const begin = useEffectEvent(effect)
    useEffect(() => (isWanted ? begin() : undefined), [isWanted])
  },
}))
const {useBubblePeek} = await import('./useBubblePeek')
const {peekOpen, peekWide} = await import('@/state/home/waiting-chats')

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  cleanup()
  resetAccountData()
  vi.useRealTimers()
})

const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const header = (isFree: boolean) =>
  renderHook(({isFree}) => useBubblePeek({isFree, maxWide: 200}), {initialProps: {isFree}})

// Nothing starts while the header is busy. Once free, the peek comes after 900 ms; 52 + 500 + 18 =
// 570 is held to 200. The last 5000 ms outlast the hold of 2800 and the closing of 360.
test('the bubble opens once, as wide as its words and no wider than it may', async () => {
  const {result, rerender} = header(false)
  await pass(5000)
  expect(result.current.peek).toBeNull()
  rerender({isFree: true})
  await pass(1000)
  expect(result.current.peek?.who).toBe('Omar')
  act(() => result.current.onMeasured(500))
  expect(peekWide.get()).toBe(200)
  await pass(500)
  expect(peekOpen.get()).toBe(1)
  await pass(5000)
  expect([peekOpen.get(), result.current.peek]).toEqual([0, null])
  rerender({isFree: false})
  rerender({isFree: true})
  await pass(5000)
  expect(result.current.peek).toBeNull()
})

// Free again after 60 of the 180 ms, the hook starts the closing afresh instead of opening, so 250
// ms more are enough to end it.
test('a header that has something else to do closes it early, for good', async () => {
  const {result, rerender} = header(true)
  await pass(1000)
  act(() => result.current.onMeasured(60))
  await pass(500)
  rerender({isFree: false})
  await pass(60)
  rerender({isFree: true})
  await pass(250)
  expect([peekOpen.get(), result.current.peek]).toEqual([0, null])
})
