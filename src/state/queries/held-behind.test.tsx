import {QueryClient, QueryClientProvider, skipToken, useQuery} from '@tanstack/react-query'
import {act, renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {expect, test, vi} from 'vitest'
import {createStore} from '@/base/store'
import {useHeldBehind} from './held-behind'

const screen = createStore(true)
vi.mock('@react-navigation/native', () => ({
  useNavigation: () => ({isFocused: screen.get}),
  useIsFocused: () => screen.useValue(),
}))

test('a covered screen is drawn for nothing that comes, and has the newest as it comes back', async () => {
  const queryClient = new QueryClient()
  const wrapper = ({children}: PropsWithChildren) => (
    <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
  )
  const draw = vi.fn(
    () =>
      useQuery<string>({
        queryKey: ['chats'],
        queryFn: skipToken,
        ...useHeldBehind().query,
      }).data,
  )
  const {result} = renderHook(draw, {wrapper})
  // What a query tells comes with the next task.
  const say = (words: string) =>
    act(async () => {
      queryClient.setQueryData(['chats'], words)
      await new Promise(done => setTimeout(done))
    })
  await say('two')
  expect(result.current).toBe('two')

  act(() => screen.set(false))
  draw.mockClear()
  await say('three')
  await say('four')
  expect(draw).not.toHaveBeenCalled()
  act(() => screen.set(true))
  expect(draw.mock.results[0]?.value).toBe('four')
})
