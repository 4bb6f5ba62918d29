import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {useFollowing} from './useFollowing'

test('the list follows its end into a smaller room, also when a scroll has told of that first', () => {
  const scrollToOffset = vi.fn()
  const {result} = renderHook(() =>
    useFollowing({
      list: {current: {scrollToOffset}} as never,
      count: 30,
      isFetchingHistory: false,
      isComplete: true,
      hasScrolled: true,
      setHasScrolled() {},
      onNearTop() {},
    }),
  )
  const {onLayoutHeight, onScroll} = result.current
  onLayoutHeight(560)
  expect(scrollToOffset).not.toHaveBeenCalled()
  const scrolled = {
    contentOffset: {x: 0, y: 1650},
    contentSize: {width: 360, height: 2000},
    layoutMeasurement: {width: 360, height: 270},
  }
  onScroll(scrolled as never, {})
  onLayoutHeight(270)
  expect(scrollToOffset).toHaveBeenCalledOnce()
})
