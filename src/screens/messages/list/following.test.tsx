/*
 * These tests drive the hook that keeps a conversation at its end, with a fake list whose scroll
 * calls are recorded and whose position never moves by itself. Each test plays the platform: it
 * reports room, content height and scroll positions by hand, then checks where the hook sent the
 * list. The order of the reports matters, as a scroll may bring a new height before the layout or
 * content callback does. Delays are real, so the waits must outlast the hook's own timers.
 */
import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {createStore} from '@/base/store'
import {useFollowing} from './useFollowing'

const hasScrolled = createStore(true)

function follow(count = 30) {
  const scrollToOffset = vi.fn()
  const onNearTop = vi.fn()
  // One object serves as the layout of each row, so changing its flag changes them all at once.
  const row = {isHeightMeasured: true}
  const list = {
    scrollToOffset,
    computeVisibleIndices: () => ({startIndex: 20, endIndex: 29}),
    getLayout: () => row,
    // 2000 of content less a room of 560 leaves 1440, so the list counts as standing at its end.
    getAbsoluteLastScrollOffset: () => 1440,
  }
  const view = (count: number) =>
    useFollowing({
      list: {current: list} as never,
      count,
      newest: `${count}`,
      isFetchingHistory: false,
      isComplete: true,
      hasScrolled,
      onNearTop,
    })
  const {result, rerender} = renderHook(view, {initialProps: count})
  const scrollTo = (y: number, height: number, room: number) => {
    const event = {
      contentOffset: {x: 0, y},
      contentSize: {width: 360, height},
      layoutMeasurement: {width: 360, height: room},
    }
    result.current.onScroll(event as never, {})
  }
  return {...result.current, result, rerender, scrollToOffset, scrollTo, onNearTop, row}
}

test('the list follows its end into a smaller room, also when a scroll has told of that first', () => {
  const {onLayoutHeight, scrollTo, scrollToOffset} = follow()
  onLayoutHeight(560)
  expect(scrollToOffset).not.toHaveBeenCalled()
  // 1650 + 270 is 1920, past 2000 - 100, so this is still the end. The scroll changes the shared
  // height but not the room last laid out, so 270 against 560 still reads as smaller.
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
  // 1440 + 560 is now 200 short of the end, but the offset did not fall, so the list goes on
  // following.
  scrollTo(1440, 2200, 560)
  onContentSizeChange(360, 2200)
  expect(scrollToOffset).toHaveBeenLastCalledWith({offset: 2200, animated: true})
  scrollTo(1500, 2200, 560)
  onContentSizeChange(360, 2400)
  expect(scrollToOffset).toHaveBeenLastCalledWith({offset: 2400, animated: true})
  // 1400 is less than 1500 and far from the end: only now is following given up. The three calls
  // are those for 2000, 2200 and 2400.
  scrollTo(1400, 2400, 560)
  onContentSizeChange(360, 2600)
  expect(scrollToOffset).toHaveBeenCalledTimes(3)
})

test('a conversation shows itself once the rows in sight are drawn', async () => {
  const {onLayoutHeight, onContentSizeChange, reveal, row} = follow()
  row.isHeightMeasured = false
  onLayoutHeight(560)
  onContentSizeChange(360, 2000)
  await new Promise(done => setTimeout(done, 150))
  expect(reveal.get()).toBe(0)
  row.isHeightMeasured = true
  await expect.poll(() => reveal.get(), {timeout: 250}).toBe(1)
})

test('a film that plays stays in its place while others write, and a pill tells of that', async () => {
  const {result, rerender, onWatch, expectOwn, scrollTo, scrollToOffset} = follow()
  result.current.onLayoutHeight(560)
  result.current.onContentSizeChange(360, 2000)
  await new Promise(done => setTimeout(done, 100))
  scrollTo(1440, 2000, 560)
  scrollToOffset.mockClear()
  // The new count has to be rendered first, since the size callback compares it with the one it
  // saw last.
  const grow = (count: number, height: number) => {
    rerender(count)
    act(() => result.current.onContentSizeChange(360, height))
  }
  const end = onWatch()
  // Somebody types.
  grow(30, 2050)
  expect(result.current.hasPill).toBe(false)
  grow(31, 2300)
  expect(scrollToOffset).not.toHaveBeenCalled()
  expect(result.current.hasPill).toBe(true)
  // An own message outranks the playing film, so the next growth scrolls although the film has not
  // ended.
  expectOwn()
  grow(32, 2400)
  expect(scrollToOffset).toHaveBeenLastCalledWith({offset: 2400, animated: true})
  end()
  // The pill had marked the end as left; 1840 + 560 reaches 2400 and marks it as reached again.
  scrollTo(1840, 2400, 560)
  grow(33, 2500)
  expect(scrollToOffset).toHaveBeenLastCalledWith({offset: 2500, animated: true})
})

test('older messages are asked for when the reader comes near them, not as the list opens', async () => {
  const {result, rerender, scrollTo, onNearTop} = follow(0)
  result.current.onLayoutHeight(560)
  // This is near the top, but with no rows and no growth noted yet nothing is asked for.
  scrollTo(0, 172, 560)
  rerender(50)
  await new Promise(done => setTimeout(done))
  act(() => result.current.onContentSizeChange(360, 4600))
  scrollTo(4040, 4600, 560)
  await new Promise(done => setTimeout(done, 350))
  expect(onNearTop).not.toHaveBeenCalled()
  // Two screens are 1120, so 900 counts as near, and the 300 ms of settling have passed.
  scrollTo(900, 4600, 560)
  await expect.poll(() => onNearTop).toHaveBeenCalledOnce()
})
