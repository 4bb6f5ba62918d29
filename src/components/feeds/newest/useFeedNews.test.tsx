import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {QueryClient, QueryClientProvider, QueryObserver} from '@tanstack/react-query'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {outdateFollowing, RQKEY} from '@/state/feeds/queries/keys'
import type {FeedDisplayPage} from '@/state/feeds/queries/types'
import type * as truncate from '@/state/queries/truncate'
import {emitPostCreated} from '@/state/shell/navigation/events'
import {navigate, navigationRef} from '@/state/shell/navigation/ref'
import {useFeedNews} from './useFeedNews'

const loadNewest = vi.hoisted(() => vi.fn<typeof truncate.loadNewest>(async () => true))
vi.mock('@/state/queries/truncate', () => ({loadNewest}))
vi.mock('@/state/session', () => ({useAgent: () => ({did: 'did:plc:me'})}))

i18n.loadAndActivate({locale: 'en', messages: {}})
beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.clearAllMocks()
  vi.useRealTimers()
})

const queryClient = new QueryClient()
const Stack = createNativeStackNavigator()
const Other = () => null
const App = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>
    <I18nProvider i18n={i18n}>
      <NavigationContainer ref={navigationRef} documentTitle={{enabled: false}}>
        <Stack.Navigator screenOptions={{headerShown: false}}>
          <Stack.Screen name="Home">{() => children}</Stack.Screen>
          <Stack.Screen name="Search" component={Other} />
        </Stack.Navigator>
      </NavigationContainer>
    </I18nProvider>
  </QueryClientProvider>
)

test.each([
  ['an hour ago', 3600_000, 1, 1],
  ['just now', 0, 1, 0],
  ['an hour ago', 3600_000, 2, 0],
])(
  'a feed that was read %s, %i ms old, and is shown on %i pages, is read anew %i times as it opens',
  async (_, age, pages, loads) => {
    const query = {queryKey: RQKEY('author|did:plc:friend'), enabled: false}
    const views = Array.from({length: pages}, () => new QueryObserver(queryClient, query))
    const ends = views.map(view => view.subscribe(() => {}))
    const options = {
      feed: 'author|did:plc:friend',
      firstPage: {fetchedAt: Date.now() - age, slices: [{}]} as FeedDisplayPage,
      pollInterval: 60_000,
      list: {current: null},
      headerOffset: 0,
    }
    const {rerender} = renderHook(() => useFeedNews(options as never), {wrapper: App})
    await act(() => vi.advanceTimersByTimeAsync(20))
    rerender()
    expect(loadNewest).toHaveBeenCalledTimes(loads)
    for (const end of ends) end()
  },
)

test('whoever reads by the time the newer posts come keeps what they read', async () => {
  let scrolled = 0
  const options = {
    feed: 'author|did:plc:friend',
    firstPage: {fetchedAt: Date.now() - 3600_000, slices: [{}]} as FeedDisplayPage,
    pollInterval: 60_000,
    list: {current: {getAbsoluteLastScrollOffset: () => scrolled, scrollToOffset() {}} as never},
    headerOffset: 0,
  }
  renderHook(() => useFeedNews(options), {wrapper: App})
  await act(() => vi.advanceTimersByTimeAsync(20))
  const isTooLate = loadNewest.mock.calls[0]![2]!
  expect(isTooLate()).toBe(false)
  scrolled = 900
  expect(isTooLate()).toBe(true)
  scrolled = 0
  await act(() => vi.advanceTimersByTimeAsync(3001))
  expect(isTooLate()).toBe(true)
})

test.each([
  ['makes room for those who are followed', true, 0, {loads: 1, isOffered: false}],
  ['waits for a reader who is further down', true, 900, {loads: 0, isOffered: true}],
  ['is no matter where there is none', false, 0, {loads: 0, isOffered: false}],
])('after a follow on another page, what stood in for the timeline %s', async (...row) => {
  const [, isFallbackMarker, scrolled, expected] = row
  const onHasNew = vi.fn()
  const options = {
    feed: 'following',
    firstPage: {fetchedAt: Date.now(), slices: [{isFallbackMarker}]} as FeedDisplayPage,
    pollInterval: 60_000,
    onHasNew,
    list: {current: {getAbsoluteLastScrollOffset: () => scrolled, scrollToOffset() {}} as never},
    headerOffset: 0,
  }
  const frame = () => act(() => vi.advanceTimersByTimeAsync(20))
  renderHook(() => useFeedNews(options), {wrapper: App})
  await frame()
  act(() => navigate('Search'))
  await frame()
  void outdateFollowing(queryClient)
  expect(loadNewest).not.toHaveBeenCalled()

  act(() => navigationRef.goBack())
  await frame()
  const isOffered = onHasNew.mock.calls.some(([hasNew]) => hasNew)
  expect({loads: loadNewest.mock.calls.length, isOffered}).toEqual(expected)
})

test.each([
  ['comes up at the top', 0, {loads: 1, isOffered: false, at: 0}],
  ['is shown where only what stands above has gone by', 250, {loads: 1, isOffered: false, at: 0}],
  [
    'is offered to whoever wrote it from further down, and keeps their place',
    900,
    {loads: 0, isOffered: true, at: 900},
  ],
])('what the reader has just written %s', async (_, scrolled, expected) => {
  let at = scrolled
  const post = {uri: 'at://me/app.zudi.feed.post/new', record: {}}
  const firstPage = {
    fetchedAt: Date.now(),
    slices: [{items: [{uri: 'at://lea/app.zudi.feed.post/old'}]}],
    api: {peekLatest: async () => ({post})},
    tuner: {tune: (posts: unknown[]) => posts},
  } as never
  const onHasNew = vi.fn()
  const options = {
    feed: 'following',
    firstPage,
    pollInterval: 60_000,
    onHasNew,
    list: {
      current: {
        getAbsoluteLastScrollOffset: () => at,
        getFirstItemOffset: () => 400,
        scrollToOffset({offset}: {offset: number}) {
          at = Math.max(0, offset)
        },
      } as never,
    },
    headerOffset: 0,
  }
  renderHook(() => useFeedNews(options), {wrapper: App})
  await act(() => vi.advanceTimersByTimeAsync(20))
  emitPostCreated()
  await act(() => vi.advanceTimersByTimeAsync(20))
  const isOffered = onHasNew.mock.calls.some(([hasNew]) => hasNew)
  expect({loads: loadNewest.mock.calls.length, isOffered, at}).toEqual(expected)
})
