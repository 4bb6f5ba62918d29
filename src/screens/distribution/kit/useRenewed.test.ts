/*
 * Checks when a return to the front makes useRenewed ask again, with a flag in place of the real
 * navigation.
 */
import {renderHook} from '@testing-library/react'
import {beforeEach, expect, test, vi} from 'vitest'
import {useRenewed} from './useRenewed'

/**
 * Hoisted along with the mock that reads it. The hook sees a new value only at the next render,
 * hence the rerender after each change.
 */
const screen = vi.hoisted(() => ({inFront: true}))
vi.mock('@/state/shell/navigation/in-front', () => ({useIsInFront: () => screen.inFront}))

const refetch = vi.fn(async () => ({}))
beforeEach(() => refetch.mockClear())

test.each([
  ['what is old', {isStale: true, isFetching: false}, 1],
  ['nothing that is new', {isStale: false, isFetching: false}, 0],
  ['nothing that is on its way', {isStale: true, isFetching: true}, 0],
])('who comes back to a page has it ask for %s', (_, state, times) => {
  screen.inFront = false
  const {rerender} = renderHook(() => useRenewed({...state, refetch}))
  expect(refetch).not.toHaveBeenCalled()
  screen.inFront = true
  rerender()
  // Once for each time that it comes to the front.
  rerender()
  expect(refetch).toHaveBeenCalledTimes(times)
})
