import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider, useInfiniteQuery} from '@tanstack/react-query'
import {cleanup, render, waitFor} from '@testing-library/react'
import {useEffect} from 'react'
import {View} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {PagedList} from './PagedList'
import {useReadOn} from './useReadOn'

vi.mock('@/state/shell/bar-metrics/offsets', () => ({useBottomBarOffset: () => 0}))
/** So short that its end is always in sight. */
vi.mock('./List', () => ({
  List({onEndReached}: {onEndReached: () => void}) {
    useEffect(onEndReached)
    return null
  },
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const asked: number[] = []

function Filtered() {
  const query = useInfiniteQuery({
    queryKey: ['things'],
    queryFn: async ({pageParam}) => {
      asked.push(pageParam)
      await new Promise(done => setTimeout(done, 5))
      return [pageParam]
    },
    initialPageParam: 0,
    getNextPageParam: (_last, pages) => (pages.length < 5 ? pages.length : undefined),
  })
  // The first page has nothing of it, the others have a little.
  const found = (query.data?.pages ?? []).flat().filter(page => page > 0)
  useReadOn(query, true, found.length)
  return (
    <PagedList
      items={found}
      keyOf={String}
      renderItem={() => null}
      loading={null}
      top={<View />}
      query={query}
    />
  )
}

test('a filtered list asks for each page once, whoever wants it', async () => {
  render(
    <QueryClientProvider client={new QueryClient()}>
      <I18nProvider i18n={i18n}>
        <Filtered />
      </I18nProvider>
    </QueryClientProvider>,
  )
  await waitFor(() => expect(asked).toContain(4))
  expect(asked).toEqual([0, 1, 2, 3, 4])
})
