/*
 * Checks when useRetryAfterOutage asks again for queries that ended in an error without data. The
 * network events and the app state are set by hand, and the number of calls to the query function
 * shows whether a retry took place. The queries have retries of their own switched off, so each
 * further call comes from the hook. The tests on passing trouble and on an unsteady server use
 * fake timers, as their pauses last from seconds to a minute.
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
  // The first failure has to be settled before events are sent, or the counts below would mix with
  // it.
  await vi.waitFor(() => expect(result.current.isError).toBe(true))
  // A service that answers with an error is not an outage.
  act(() => emitNetworkConfirmed())
  expect(ask).toHaveBeenCalledTimes(1)

  act(() => emitNetworkLost())
  act(() => preview.appState.set('background'))
  act(() => preview.appState.set('active'))
  // Coming to the front after a loss asks at once, without waiting for a confirmation.
  expect(ask).toHaveBeenCalledTimes(2)
  // The second failure has to be over while isOffline still holds, so that only a third call can
  // bring the posts.
  await vi.waitFor(() => expect(client.isFetching()).toBe(0))
  isOffline = false
  act(() => emitNetworkLost())
  act(() => emitNetworkConfirmed())
  // The backoff starts from 1000 ms, which is also the default limit of waitFor, so this one gets
  // 3000.
  await vi.waitFor(() => expect(result.current.data).toBe('posts'), 3000)
  act(() => emitNetworkConfirmed())
  // Asking again cleared the note of the loss, so the last confirmation leads to no fourth call.
  expect(ask).toHaveBeenCalledTimes(3)
})

test.each([503, 401])(
  'what fails with %i for a moment is asked for again, and a refusal is not',
  async status => {
    vi.useFakeTimers()
    const client = new QueryClient({defaultOptions: {queries: {retry: false}}})
    const answers = {trouble: vi.fn(), no: vi.fn()}
    answers.trouble.mockRejectedValueOnce({status}).mockResolvedValue('wallet')
    answers.no.mockRejectedValue({status: 403})
    const wrapper = ({children}: {children: ReactNode}) => (
      <QueryClientProvider client={client}>{children}</QueryClientProvider>
    )
    const open = (name: keyof typeof answers) =>
      renderHook(
        () => {
          useRetryAfterOutage()
          return useQuery({queryKey: [name], queryFn: answers[name]})
        },
        {wrapper},
      )
    open('no')
    const {result} = open('trouble')
    // Trouble is looked at again after 15 seconds, so after 5 the error still stands.
    await act(() => vi.advanceTimersByTimeAsync(5000))
    expect(result.current.isError).toBe(true)
    // In a pocket nobody asks.
    act(() => preview.appState.set('background'))
    await act(() => vi.advanceTimersByTimeAsync(60_000))
    expect(answers.trouble).toHaveBeenCalledTimes(1)
    // The look that came due in the background left its timer noted, and that lets this one ask
    // straight away.
    act(() => preview.appState.set('active'))
    await act(() => vi.advanceTimersByTimeAsync(100))
    expect(result.current.data).toBe('wallet')
    // A 403 is a refusal: neither the minute that passed nor the return to the app asks for it
    // again.
    expect(answers.no).toHaveBeenCalledTimes(1)
    vi.useRealTimers()
  },
)

test('a server that is back and away all the time is asked ever more rarely', async () => {
  vi.useFakeTimers()
  const client = new QueryClient({defaultOptions: {queries: {retry: false}}})
  const ask = vi.fn(async () => {
    emitNetworkLost()
    throw new Error('offline')
  })
  const wrapper = ({children}: {children: ReactNode}) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  )
  renderHook(
    () => {
      useRetryAfterOutage()
      return useQuery({queryKey: ['feed'], queryFn: ask})
    },
    {wrapper},
  )
  // One confirmation every 50 ms makes 1200 in the minute below, and each could start a retry if
  // nothing held it back.
  const others = setInterval(emitNetworkConfirmed, 50)
  await act(() => vi.advanceTimersByTimeAsync(60_000))
  clearInterval(others)
  // Between 4 and 8 calls are right: fewer would mean that it gave up, more that the pauses do not
  // grow.
  expect(ask.mock.calls.length).toBeGreaterThan(3)
  expect(ask.mock.calls.length).toBeLessThan(9)
  vi.useRealTimers()
})
