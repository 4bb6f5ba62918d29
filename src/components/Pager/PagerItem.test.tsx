/*
 * Checks when a pager's page is mounted, when it is told that it is near, and which header height
 * it is given. `PagerItem` keeps state between renders, so `rerender` tests what a page remembers,
 * while `cleanup` and a new `render` start with a page that remembers nothing.
 */
import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {Text} from '@/components/Text/Text'
import {usePagerHeaderContext} from './header-context'
import {PagerItem} from './PagerItem'

afterEach(cleanup)

const page = {headerHeight: 100, minHeight: 800, index: 1, registerRef: () => {}}

const Follower = () => <Text>{usePagerHeaderContext().headerHeight}</Text>

test('a page beside the open one comes later, or at once when it is opened or a finger turns to it', async () => {
  const item = (isFocused: boolean, isReady = true, isSwiped = false) => (
    <PagerItem
      {...page}
      isNear
      isSwiped={isSwiped}
      isReady={isReady}
      isFocused={isFocused}
      onScrollWorklet={undefined}
      renderTab={({headerHeight}) => <Text>{`below ${headerHeight}`}</Text>}
    />
  )
  const {rerender} = render(item(false))
  expect(screen.queryByText('below 100')).toBeNull()
  // Focus mounts the page during this very render, without the 500 ms delay.
  rerender(item(true))
  expect(screen.getByText('below 100')).toBeTruthy()
  // A page that is not ready draws nothing, even if it was mounted before.
  rerender(item(true, false))
  expect(screen.queryByText('below 100')).toBeNull()
  cleanup()
  render(item(false))
  // `findByText` keeps looking for up to a second by default, which covers the delay of 500 ms.
  expect(await screen.findByText('below 100')).toBeTruthy()
  cleanup()
  // The first render must be without the swipe, to show that a finger cuts a running wait short.
  render(item(false)).rerender(item(false, true, true))
  expect(screen.getByText('below 100')).toBeTruthy()
})

test('a page that no swipe can reach yet hears so, until it has been near or is opened', async () => {
  const registerRef = vi.fn()
  // `isSwiped` mounts the page at once, so that only nearness is tested. The `isNear` inside
  // `renderTab` is what the item passes on, not this argument.
  const item = (isNear: boolean, isFocused = false) => (
    <PagerItem
      {...page}
      isSwiped
      isReady
      isNear={isNear}
      isFocused={isFocused}
      onScrollWorklet={undefined}
      registerRef={registerRef}
      renderTab={(_, isNear) => <Text>{isNear ? 'drawn' : 'asked for'}</Text>}
    />
  )
  const {rerender} = render(item(false))
  expect(screen.getByText('asked for')).toBeTruthy()
  // A page that only asks for its things has no scroller to register yet.
  expect(registerRef).not.toHaveBeenCalled()
  rerender(item(true))
  // Nearness is taken over in a transition, so the test waits for it.
  expect(await screen.findByText('drawn')).toBeTruthy()
  rerender(item(false))
  expect(screen.getByText('drawn')).toBeTruthy()
  // Moving away again neither takes the scroller back nor registers it anew.
  expect(registerRef).toHaveBeenCalledOnce()
  cleanup()
  // An opened page does not wait for that transition: it is drawn in the same render.
  render(item(false)).rerender(item(true, true))
  expect(screen.getByText('drawn')).toBeTruthy()
})

test('a header that grows draws no page beside the open one, until somebody turns to it', async () => {
  const registerRef = vi.fn()
  const item = (headerHeight: number, isSwiped = false) => (
    <PagerItem
      {...page}
      headerHeight={headerHeight}
      isNear
      isReady
      isSwiped={isSwiped}
      isFocused={false}
      onScrollWorklet={undefined}
      registerRef={registerRef}
      renderTab={({headerHeight}) => <Text>{`below ${headerHeight}`}</Text>}
    />
  )
  const {rerender} = render(item(0))
  // Nothing is shown yet, so the new height is taken over at once and the page first appears with
  // 100.
  rerender(item(100))
  expect(await screen.findByText('below 100')).toBeTruthy()
  rerender(item(300))
  // Now it is shown but nobody has turned to it, so it keeps 100 while the header has 300.
  expect(screen.getByText('below 100')).toBeTruthy()
  // Forgets the registration from mounting, so that the last check can only be met by a new one.
  registerRef.mockClear()
  rerender(item(300, true))
  expect(screen.getByText('below 300')).toBeTruthy()
  // It finds the header where the open page has left it.
  expect(registerRef).toHaveBeenLastCalledWith(expect.anything(), 1)
})

test('only a pager’s header can follow the pager', () => {
  expect(() => render(<Follower />)).toThrow(
    'usePagerHeaderContext must be used within a HeaderProvider',
  )
})
