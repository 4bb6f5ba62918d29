import {act, cleanup, renderHook, waitFor} from '@testing-library/react'
import {useState} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {useLoadOn} from './useLoadOn'

afterEach(cleanup)

/** Pages that hold nothing to see. */
function useEmptyPages({round, mostPages}: {round: number; mostPages?: number}) {
  const [pageCount, setPageCount] = useState(1)
  const load = useLoadOn({
    count: 0,
    enough: 8,
    pageCount,
    round,
    mostPages,
    query: {
      hasNextPage: true,
      isFetchingNextPage: false,
      isFetchNextPageError: false,
      fetchNextPage: () => setPageCount(pageCount + 1),
    },
  })
  return {...load, pageCount}
}

test.each([
  [undefined, 6, 11],
  [4, 5, 9],
])(
  'of empty pages %s are asked for in a row, and as many in another round',
  async (mostPages, first, second) => {
    const {result, rerender} = renderHook(useEmptyPages, {initialProps: {round: 0, mostPages}})
    await waitFor(() => expect(result.current.isLoadingOn).toBe(false))
    expect(result.current.pageCount).toBe(first)
    rerender({round: 1, mostPages})
    await waitFor(() => expect(result.current.isLoadingOn).toBe(false))
    expect(result.current.pageCount).toBe(second)
  },
)

test('a long list that is loaded anew has as many pages as one that was just opened', () => {
  const query = {
    hasNextPage: true,
    isFetchingNextPage: false,
    isFetchNextPageError: false,
    fetchNextPage: vi.fn(),
  }
  const {result, rerender} = renderHook(
    ({pageCount}) => useLoadOn({count: pageCount * 2, enough: 4, pageCount, query}),
    {initialProps: {pageCount: 10}},
  )
  act(() => result.current.more())
  expect(query.fetchNextPage).toHaveBeenCalledOnce()
  rerender({pageCount: 2})
  expect(query.fetchNextPage).toHaveBeenCalledOnce()
})
