import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {useFollowing} from './useFollowing'

function follow() {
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
  const scrollTo = (y: number, height: number, room: number) => {
    const event = {
      contentOffset: {x: 0, y},
      contentSize: {width: 360, height},
      layoutMeasurement: {width: 360, height: room},
    }
    result.current.onScroll(event as never, {})
  }
  return {...result.current, scrollToOffset, scrollTo}
}

test('the list follows its end into a smaller room, also when a scroll has told of that first', () => {
  const {onLayoutHeight, scrollTo, scrollToOffset} = follow()
  onLayoutHeight(560)
  expect(scrollToOffset).not.toHaveBeenCalled()
  scrollTo(1650, 2000, 270)
  onLayoutHeight(270)
  expect(scrollToOffset).toHaveBeenCalledOnce()
})

test('the list follows what has grown, also when a scroll has told of that first, until one goes up', async () => {
  const {onLayoutHeight, onContentSizeChange, scrollTo, scrollToOffset} = follow()
  onLayoutHeight(560)
  onContentSizeChange(360, 2000)
  // It shows what it has after a moment: until then it keeps to its end in any case.
  await new Promise(done => setTimeout(done, 100))
  scrollTo(1440, 2000, 560)
  scrollTo(1440, 2200, 560)
  onContentSizeChange(360, 2200)
  expect(scrollToOffset).toHaveBeenLastCalledWith({offset: 2200, animated: true})
  scrollTo(1500, 2200, 560)
  onContentSizeChange(360, 2400)
  expect(scrollToOffset).toHaveBeenLastCalledWith({offset: 2400, animated: true})
  scrollTo(1400, 2400, 560)
  onContentSizeChange(360, 2600)
  expect(scrollToOffset).toHaveBeenCalledTimes(3)
})
