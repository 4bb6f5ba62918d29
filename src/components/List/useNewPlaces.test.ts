import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {useNewPlaces} from './useNewPlaces'

test('a row that comes to stand where another was is new there for a moment', () => {
  vi.useFakeTimers()
  const inSight = {startIndex: 1, endIndex: 3}
  const list = {current: {getLayout: () => ({}) as never, computeVisibleIndices: () => inSight}}
  const view = renderHook(({rows}) => useNewPlaces(list, [...rows], String), {
    initialProps: {rows: ''},
  })
  const placesOf = (rows: string) => {
    view.rerender({rows})
    return view.result.current
  }
  // The first rows push nobody away, nor does what comes below them or out of sight.
  for (const rows of ['abc', 'abcd', 'xbcde']) expect(placesOf(rows)).toEqual([])

  expect(placesOf('xcbde')).toEqual([1, 2])
  act(() => void vi.advanceTimersByTime(299))
  expect(placesOf('xcbde')).toEqual([1, 2])
  act(() => void vi.advanceTimersByTime(1))
  expect(placesOf('xcbde')).toEqual([])
  vi.useRealTimers()
})

test('a list that goes back up to what has come at its top has new places there', () => {
  const inSight = {startIndex: 2, endIndex: 3}
  const list = {current: {getLayout: () => ({}) as never, computeVisibleIndices: () => inSight}}
  const view = renderHook(({rows}) => useNewPlaces(list, [...rows], String, true), {
    initialProps: {rows: 'abcd'},
  })
  view.rerender({rows: 'abcdef'})
  expect(view.result.current).toEqual([])
  view.rerender({rows: 'xyabcdef'})
  expect(view.result.current).toEqual([0, 1])
})
