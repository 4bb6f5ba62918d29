import {renderHook} from '@testing-library/react'
import {expect, test} from 'vitest'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import {rowsThatFit, useBottomBarOffset, widthClassesOf} from './offsets'

test('the room for the bottom bar follows the system’s own bar up to a limit', () => {
  for (const [inset, extra, room] of [
    [0, 0, 60],
    [10, 0, 70],
    [34, 0, 75],
    [0, 20, 80],
  ]) {
    preview.insets.set({top: 0, right: 0, bottom: inset, left: 0})
    const {result} = renderHook(() => useBottomBarOffset(extra), {wrapper: SafeAreaProvider})
    expect(result.current).toBe(room)
  }
})

test('a list draws at least one row at first', () => {
  expect(rowsThatFit(800 - 24 - 60, 100)).toBe(7)
  expect(rowsThatFit(40, 100)).toBe(1)
})

test('only a browser’s window is ever wide', () => {
  const names = (width: number, web: boolean) =>
    Object.entries(widthClassesOf(width, web))
      .filter(([, holds]) => holds)
      .map(([name]) => name)
  expect(names(799, true)).toEqual(['isMobile', 'isTabletOrMobile'])
  expect(names(1299, true)).toEqual(['isTablet', 'isTabletOrMobile', 'isTabletOrDesktop'])
  expect(names(1300, true)).toEqual(['isDesktop', 'isTabletOrDesktop'])
  expect(names(1300, false)).toEqual(['isMobile', 'isTabletOrMobile'])
})
