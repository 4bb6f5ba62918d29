import {QueryClient, QueryClientProvider, useInfiniteQuery} from '@tanstack/react-query'
import {cleanup, renderHook, waitFor} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, expect, test} from 'vitest'
import {useAskOn} from './useAskOn'

afterEach(cleanup)

const client = new QueryClient()
const wrapper = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={client}>{children}</QueryClientProvider>
)

function usePages() {
  const query = useInfiniteQuery({
    queryKey: ['pages'],
    queryFn: async ({pageParam}) => pageParam,
    initialPageParam: 1,
    getNextPageParam: page => (page < 5 ? page + 1 : undefined),
  })
  useAskOn(query.hasNextPage && !query.isFetching, query.fetchNextPage)
  return query
}

test('a list is read to its end, also where each page is there at once', async () => {
  const {result} = renderHook(usePages, {wrapper})
  await waitFor(() => expect(result.current.data?.pages).toEqual([1, 2, 3, 4, 5]))
})
