import {InfiniteQueryObserver, QueryClient} from '@tanstack/react-query'
import {expect, test} from 'vitest'
import {nextCursor} from './next-cursor'

test.each([
  ['ends', [undefined, 'a', 'b'], {a: 'b'}],
  ['stays where it is', [undefined, 'a'], {a: 'a'}],
  ['runs in a circle', [undefined, 'a', 'b'], {a: 'b', b: 'a'}],
])('a list is read once where its service %s', async (_, expected, next) => {
  const asked: (string | undefined)[] = []
  const query = new InfiniteQueryObserver(new QueryClient(), {
    queryKey: ['list'],
    queryFn: async ({pageParam}): Promise<{cursor?: string}> => {
      asked.push(pageParam)
      return {cursor: pageParam ? next[pageParam as 'a'] : 'a'}
    },
    initialPageParam: undefined as string | undefined,
    getNextPageParam: nextCursor,
  })
  await query.refetch()
  for (let more = 5; more && query.getCurrentResult().hasNextPage; more--) {
    await query.fetchNextPage()
  }
  expect(asked).toEqual(expected)
})
