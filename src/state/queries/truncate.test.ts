import {InfiniteQueryObserver, QueryClient} from '@tanstack/react-query'
import {expect, test} from 'vitest'
import {truncateAndInvalidate} from './truncate'

test('a list that is refreshed asks for its first page alone', async () => {
  const queryClient = new QueryClient()
  const asked: number[] = []
  const list = new InfiniteQueryObserver(queryClient, {
    queryKey: ['feed', 'following'],
    queryFn: async ({pageParam}) => asked.push(pageParam),
    initialPageParam: 0,
    getNextPageParam: (_page, pages) => pages.length,
  })
  const stop = list.subscribe(() => {})
  await list.fetchNextPage()
  await list.fetchNextPage()
  asked.length = 0
  await truncateAndInvalidate(queryClient, ['feed'])
  expect(asked).toEqual([0])
  expect(list.getCurrentResult().data?.pageParams).toEqual([0])
  stop()
})
