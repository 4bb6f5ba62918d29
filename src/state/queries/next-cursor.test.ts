import {InfiniteQueryObserver, QueryClient} from '@tanstack/react-query'
import {expect, test} from 'vitest'
import {nextCursor} from './next-cursor'

type Page = {cursor?: string; rows?: {id: number; picture?: string}[]}

const row = (id: number) => ({id})
const three = [1, 2, 3].map(row)

test.each<[string, (string | undefined)[], Record<string, Page>]>([
  ['ends', [undefined, 'a', 'b'], {a: {cursor: 'b'}}],
  ['stays where it is', [undefined, 'a'], {a: {cursor: 'a'}}],
  ['runs in a circle', [undefined, 'a', 'b'], {a: {cursor: 'b'}, b: {cursor: 'a'}}],
  [
    'gives the same rows again',
    [undefined, 'a', 'b'],
    {a: {cursor: 'b', rows: three}, b: {cursor: 'c', rows: [...three]}, c: {}},
  ],
  [
    'signs the pictures of the same rows anew',
    [undefined, 'a', 'b'],
    {
      a: {cursor: 'b', rows: [{id: 1, picture: '/1?signed=a'}]},
      b: {cursor: 'c', rows: [{id: 1, picture: '/1?signed=b'}]},
    },
  ],
  [
    'has empty pages, and others that begin alike',
    [undefined, 'a', 'b', 'c', 'd'],
    {
      a: {cursor: 'b', rows: []},
      b: {cursor: 'c', rows: three},
      c: {cursor: 'd', rows: [1, 2, 4].map(row)},
    },
  ],
])('a list is read once where its service %s', async (_, expected, pages) => {
  const asked: (string | undefined)[] = []
  const query = new InfiniteQueryObserver(new QueryClient(), {
    queryKey: ['list'],
    queryFn: async ({pageParam}): Promise<Page> => {
      asked.push(pageParam)
      return pageParam ? (pages[pageParam] ?? {}) : {cursor: 'a', rows: []}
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
