/*
 * Runs `useMatchEnd` under fake timers with a mocked audio player, and checks when the cheer gives
 * way to the card and when the music starts and closes. Both tests open the hook on a match
 * already over and won, and call `finish` by hand.
 */
import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {SigState} from '@/lib/voz/engine/types'
import {CHEER_MS} from '../board/cheer'
import {useMatchEnd} from './useMatchEnd'

/**
 * Shared by both tests, so its call counts have to be cleared after each.
 */
const player = {play: vi.fn(), close: vi.fn(), seek: vi.fn(), setVolume: vi.fn()}
vi.mock('../sound/sounds', () => ({WIN_MUSIC: 1}))
vi.mock('@/platform/audio-player', () => ({openPlayer: () => player}))

beforeEach(() => vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.clearAllMocks()
  vi.useRealTimers()
})

const over = {phase: 'over', winner: 0} as SigState
const open = (isLate: boolean) =>
  renderHook(() => useMatchEnd({state: over, isLate, hasWon: true, sound: true, inFront: true}))

test('the music of a win plays on behind the card, and goes with the match', () => {
  const {result, unmount} = open(false)
  act(() => result.current.finish())
  expect(result.current.end).toBe('cheer')
  act(() => void vi.advanceTimersByTime(CHEER_MS + 1000))
  expect(result.current.end).toBe('card')
  // `end` is set by now, so a second `finish` must not start the music again.
  act(() => result.current.finish())
  expect(player.play).toHaveBeenCalledOnce()
  expect(player.close).not.toHaveBeenCalled()
  unmount()
  // The close may come by a timer after the unmount, so a second passes before it is counted.
  vi.advanceTimersByTime(1000)
  expect(player.close).toHaveBeenCalledOnce()
})

test('whoever comes when all is over sees the card, and hears nothing', () => {
  const {result} = open(true)
  act(() => result.current.finish())
  expect(result.current.end).toBe('card')
  expect(player.play).not.toHaveBeenCalled()
})
