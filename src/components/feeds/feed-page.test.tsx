/*
 * Tests the feed page inside a real navigation stack, with the list, the button for new posts and
 * the loading replaced by stubs. The stubbed list hands its onHasNew callback to the test, which
 * thereby plays the part of arriving posts. Timers are faked, so each test moves time on by hand.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {createNavigationContainerRef, NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {emitSoftReset} from '@/state/shell/navigation/events'

/**
 * Set at each render of the stubbed list, so it can be called only after open.
 */
let tellNew: (hasNew: boolean) => void
const flush = vi.fn()
vi.mock('./PostFeed', () => ({
  PostFeed({onHasNew}: {onHasNew: typeof tellNew}) {
    tellNew = onHasNew
    return null
  },
}))
// The stub is bare text, so finding “New posts” on the screen means the page has drawn the button.
vi.mock('./newest/LoadLatestBtn', () => ({LoadLatestBtn: () => 'New posts'}))
vi.mock('@/components/Toast', () => ({show: vi.fn()}))
// Resolves to false, which plays the load that brought nothing.
vi.mock('@/state/queries/truncate', () => ({loadNewest: async () => false}))
// The rest of the module stays real; only the hook is swapped, to make flush observable.
vi.mock('@/state/feeds/feed-feedback/feed-feedback', async load => ({
  ...(await load<object>()),
  useFeedFeedback: () => ({flush}),
}))
const {FeedPage} = await import('./FeedPage')

i18n.loadAndActivate({locale: 'en', messages: {}})
const Stack = createNativeStackNavigator()
const Home = () => <FeedPage feed="following" renderEmptyState={() => null} />
const navigation = createNavigationContainerRef<{Home: undefined; Other: undefined}>()
/**
 * Moves the clock 100 ms and lets promises settle too, which the synchronous advance would not do.
 */
const pass = () => act(() => vi.advanceTimersByTimeAsync(100))

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  // Unmounts while the timers are still fake, so that clean-up in the page meets the same clock it
  // started with.
  cleanup()
  vi.useRealTimers()
})

async function open() {
  render(
    <QueryClientProvider client={new QueryClient()}>
      <I18nProvider i18n={i18n}>
        <NavigationContainer ref={navigation} documentTitle={{enabled: false}}>
          <Stack.Navigator>
            <Stack.Screen name="Home" component={Home} />
            <Stack.Screen name="Other">{() => null}</Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </I18nProvider>
    </QueryClientProvider>,
  )
  await pass()
}

test('new posts are still offered after a way to the top that could not load them', async () => {
  await open()
  act(() => tellNew(true))
  screen.getByText('New posts')
  // The offer goes away at once with the reset, and comes back only after the failed load has
  // settled.
  act(emitSoftReset)
  expect(screen.queryByText('New posts')).toBeNull()
  await pass()
  screen.getByText('New posts')
})

test('what was done with the posts is told as another page opens', async () => {
  await open()
  expect(flush).not.toHaveBeenCalled()
  // The stack keeps Home mounted below the new screen, so the flush must come from losing focus
  // and not from unmounting.
  act(() => navigation.navigate('Other'))
  expect(flush).toHaveBeenCalledOnce()
})
