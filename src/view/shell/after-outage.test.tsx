/*
 * Mounts the retry hook next to a query that fails while a flag says offline, then plays network
 * and app-state events and counts the asks. The count goes from 1 to 3: the first load, a retry on
 * coming to the front that fails again, and the one that succeeds.
 */
import {QueryClient, QueryClientProvider, useQuery} from '@tanstack/react-query'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {emitNetworkConfirmed, emitNetworkLost} from '@/state/shell/navigation/events'
import {useRetryAfterOutage} from './after-outage'

afterEach(cleanup)

test('a page that stayed empty without a network fills by itself, once, when there is one again', async () => {
  const client = new QueryClient({defaultOptions: {queries: {retry: false}}})
  let isOffline = true
  const ask = vi.fn(async () => {
    if (isOffline) throw new Error('offline')
    return 'posts'
  })
  const {result} = renderHook(
    () => {
      useRetryAfterOutage()
      return useQuery({queryKey: ['feed'], queryFn: ask})
    },
    {
      wrapper: ({children}: {children: ReactNode}) => (
        <QueryClientProvider client={client}>{children}</QueryClientProvider>
      ),
    },
  )
  await vi.waitFor(() => expect(result.current.isError).toBe(true))
  // A service that answers with an error is not an outage.
  act(() => emitNetworkConfirmed())
  // No loss was reported before this confirmation, so the failed query is left as it is.
  expect(ask).toHaveBeenCalledTimes(1)

  act(() => emitNetworkLost())
  act(() => preview.appState.set('background'))
  act(() => preview.appState.set('active'))
  expect(ask).toHaveBeenCalledTimes(2)
  // While an ask without data runs, the query is not in error and the next retry would pass it by,
  // so that ask has to end first.
  await vi.waitFor(() => expect(client.isFetching()).toBe(0))
  isOffline = false
  act(() => emitNetworkLost())
  act(() => emitNetworkConfirmed())
  await vi.waitFor(() => expect(result.current.data).toBe('posts'))
  act(() => emitNetworkConfirmed())
  expect(ask).toHaveBeenCalledTimes(3)
})
