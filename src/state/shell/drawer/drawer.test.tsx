import {act, renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {
  consumePendingDrawerReopen,
  Provider,
  setPendingDrawerReopen,
  useIsDrawerOpen,
  useSetDrawerOpen,
} from './open'

test('the drawer opens within its provider only', () => {
  for (const wrapper of [Provider, undefined]) {
    const {result} = renderHook(() => [useIsDrawerOpen(), useSetDrawerOpen()] as const, {wrapper})
    expect(result.current[0]).toBe(false)
    act(() => result.current[1](true))
    expect(result.current[0]).toBe(wrapper === Provider)
  }
})

test('a wish to open the drawer again is told once', () => {
  setPendingDrawerReopen(true)
  expect([consumePendingDrawerReopen(), consumePendingDrawerReopen()]).toEqual([true, false])
})
