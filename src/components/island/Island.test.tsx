/*
 * Checks the island from outside, by what is on the page and which callbacks ran, with time moved
 * by hand. A store holds what the island shows: a string opens it and null closes it, whether a
 * test writes that value or the `onClose` and `reopen` mocks do. Each test starts with a freshly
 * rendered, closed host, while the store and the mocks are shared by the whole module and have to
 * be put back afterwards.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {Pressable, Text} from 'react-native'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import {islandScreenListeners, openFromIsland} from '@/state/shell/islands/open-from-island'
import {closeLayers} from '@/state/shell/layers'
import {navigationRef} from '@/state/shell/navigation/ref'
import {Island} from './Island'
import {useIslandPress} from './press'

const request = createStore<string | null>(null)
const onClose = vi.fn(() => request.set(null))
const reopen = vi.fn(() => request.set('Amina again'))
const pressed = vi.fn()

const after = vi.fn()

/**
 * Both buttons take their handlers through the same hook, so the rule on early presses covers them
 * alike. `close` is handed a callback that has to wait until the island has gone.
 */
function Door({who, close}: {who: string; close: (after: () => void) => void}) {
  const press = useIslandPress()
  return (
    <>
      <Pressable accessibilityRole="button" {...press(pressed)}>
        <Text>{who}</Text>
      </Pressable>
      <Pressable accessibilityRole="button" {...press(() => close(after))}>
        <Text>Delete</Text>
      </Pressable>
    </>
  )
}

function Host() {
  return (
    <I18nProvider i18n={i18n}>
      <SafeAreaProvider>
        <Island
          of={request.useValue()}
          name="test"
          label="Profile"
          height={300}
          onClose={onClose}
          reopen={reopen}
        >
          {(who, close) => <Door who={who} close={close} />}
        </Island>
      </SafeAreaProvider>
    </I18nProvider>
  )
}

/**
 * The async form lets promises settle between timers, and `act` applies the renders that follow
 * before the next check.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
const isThere = () => screen.queryByRole('dialog') !== null
const open = async (who: string) => {
  act(() => request.set(who))
  await pass(1000)
}

i18n.loadAndActivate({locale: 'en', messages: {}})
// The clock is faked before rendering, so timers set on mount are already under the test's
// control.
beforeEach(() => {
  vi.useFakeTimers()
  render(<Host />)
})
// Unmounting comes first, so that emptying the store doesn't set off a closing in a tree still on
// the page. `clearAllMocks` forgets calls but keeps implementations, which is why `onClose` and
// `reopen` still write to the store in the next test.
afterEach(() => {
  cleanup()
  request.set(null)
  vi.clearAllMocks()
  preview.reduceMotion.set(false)
  vi.useRealTimers()
})

test('back sends it away; it keeps what it shows until it is gone', async () => {
  await open('Amina')
  expect(screen.getByRole('dialog').getAttribute('aria-label')).toBe('Profile')
  act(() => void preview.back())
  expect(onClose).not.toHaveBeenCalled()
  expect(screen.getByText('Amina')).toBeTruthy()
  await pass(1000)
  expect(onClose).toHaveBeenCalledOnce()
  expect(isThere()).toBe(false)
})

test('closed in its store, it goes; opened again on its way, it stays', async () => {
  await open('Amina')
  act(() => request.set(null))
  await pass(100)
  expect(screen.getByText('Amina')).toBeTruthy()
  await open('Youssef')
  expect(screen.getByText('Youssef')).toBeTruthy()
  act(() => request.set(null))
  await pass(1000)
  expect(isThere()).toBe(false)
  // The store was emptied by its owner here, so there is nothing to report back, unlike after a
  // back press.
  expect(onClose).not.toHaveBeenCalled()
})

test('a press counts once it is open', async () => {
  act(() => request.set('Amina'))
  // Far less than the 1000 ms that `open` allows, so the press lands while the island is still
  // opening.
  await pass(32)
  fireEvent.click(screen.getByText('Amina'))
  expect(pressed).not.toHaveBeenCalled()
  await pass(1000)
  fireEvent.click(screen.getByText('Amina'))
  expect(pressed).toHaveBeenCalledOnce()
})

test.each([
  ['back', () => void preview.back()],
  ['a tap beside it', () => fireEvent.click(screen.getByLabelText('Close'))],
  ['its store', () => request.set(null)],
])('what waits for its end happens once, although %s closes it meanwhile', async (_, meanwhile) => {
  await open('Amina')
  fireEvent.click(screen.getByText('Delete'))
  await pass(100)
  expect(after).not.toHaveBeenCalled()
  act(meanwhile)
  await pass(1000)
  expect(after).toHaveBeenCalledOnce()
  expect(isThere()).toBe(false)
})

test('nothing of it outlives its account', async () => {
  await open('Amina')
  act(() => void resetAccountData())
  // No time passes between the reset and this check: the island must vanish at once, without its
  // closing motion.
  expect(isThere()).toBe(false)
  expect(request.get()).toBeNull()
})

test('with reduced motion it fades', async () => {
  preview.reduceMotion.set(true)
  await open('Amina')
  expect(isThere()).toBe(true)
  act(() => void preview.back())
  await pass(1000)
  expect(isThere()).toBe(false)
})

test('a screen that never shows itself does not keep the island over the app', async () => {
  // With `dispatch` replaced no screen ever mounts, so only the island's own time limit can end
  // the wait.
  const go = vi.spyOn(navigationRef, 'dispatch').mockReturnValue()
  await open('Amina')
  act(() => openFromIsland('test', 'Notifications', undefined, 'a flight without a target'))
  act(() => openFromIsland('test', 'Notifications'))
  await pass(600)
  expect(go).toHaveBeenCalledOnce()
  expect(go.mock.calls[0]).toMatchObject([{payload: {params: {island: 'test'}}}])
  // The page that it grows into asks all others to go.
  act(() => closeLayers('step'))
  expect(onClose).not.toHaveBeenCalled()
  expect(isThere()).toBe(true)
  // Together with the 600 ms above, 2200 ms have passed since the request.
  await pass(1600)
  expect(isThere()).toBe(false)
  expect(onClose).toHaveBeenCalledOnce()

  act(() => openFromIsland('test', 'Notifications'))
  // Had nothing been dispatched, `lastCall` would still be the earlier call, which carries
  // `island`, and the check would fail.
  const plain = go.mock.lastCall?.[0] as unknown as {payload: {params: object}}
  expect(plain.payload.params).not.toHaveProperty('island')
})

test('back from a screen that it flew to leads to the island, and then the screen goes', async () => {
  const dispatch = vi.fn()
  const back = {data: {action: {type: 'GO_BACK'}}, preventDefault: vi.fn()}
  const leave = (params: object) =>
    act(() =>
      islandScreenListeners({route: {key: 'k', params}, navigation: {dispatch}}).beforeRemove(back),
    )
  leave({island: 'test'})
  expect(back.preventDefault).not.toHaveBeenCalled()

  leave({island: 'test', islandLanding: 'views'})
  expect(back.preventDefault).toHaveBeenCalledOnce()
  await pass(100)
  expect(screen.getByText('Amina again')).toBeTruthy()
  expect(dispatch).not.toHaveBeenCalled()
  await pass(400)
  expect(dispatch).toHaveBeenCalledExactlyOnceWith(back.data.action)
  // The replayed action triggers the same removal again. It must pass this time, or the screen
  // could never leave, so the count of `preventDefault` stays at one.
  leave({island: 'test', islandLanding: 'views'})
  expect(back.preventDefault).toHaveBeenCalledOnce()

  // With nothing to open again, the screen still goes.
  act(() => void preview.back())
  await pass(1000)
  // The store now stays null after `reopen`, so the second dispatch can't depend on the island
  // appearing.
  reopen.mockImplementation(() => {})
  leave({island: 'test', islandLanding: 'views'})
  await pass(1000)
  expect(dispatch).toHaveBeenCalledTimes(2)
})
