/*
 * Renders parts of the layout kit into a stack navigator and reads the outcome from the DOM:
 * computed paddings and margins, or whether an element is still there. Insets and the keyboard
 * flag go through `preview`, the live's room through `spacePlayerRoom`. A test that needs such
 * values sets them before it calls `show`, as `cleanup` after each test only unmounts the views.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {KitDirection} from '@/components/kit/direction'
import * as Layout from '@/components/Layout'
import {BelowDrop} from '@/components/layer/BelowDrop'
import {KeyboardControllerProvider} from '@/platform/keyboard/controller'
import {preview} from '@/platform/preview'
import {SafeAreaProvider} from '@/platform/safe-area'
import {spacePlayerRoom} from '@/state/shell/bar-metrics/space-player'
import {useMinimalShell} from '@/state/shell/minimal-mode'

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})

function show(view: ReactNode) {
  const Stack = createNativeStackNavigator()
  // Starts on Top with Below under it, so that a back button has a screen to return to.
  const state = {index: 1, routes: [{name: 'Below'}, {name: 'Top'}]}
  return render(
    <I18nProvider i18n={i18n}>
      <SafeAreaProvider>
        <NavigationContainer initialState={state}>
          <Stack.Navigator screenOptions={{headerShown: false}}>
            <Stack.Screen name="Below">{() => null}</Stack.Screen>
            <Stack.Screen name="Top">{() => view}</Stack.Screen>
          </Stack.Navigator>
        </NavigationContainer>
      </SafeAreaProvider>
    </I18nProvider>,
  )
}

test('a screen keeps clear of the status bar', () => {
  preview.insets.set({top: 47, right: 0, bottom: 0, left: 0})
  show(
    <>
      <Layout.Screen testID="clear" />
      <Layout.Screen testID="under" noInsetTop />
    </>,
  )
  const top = (id: string) => getComputedStyle(screen.getByTestId(id)).paddingTop
  expect([top('clear'), top('under')]).toEqual(['47px', '0px'])
})

function Chat() {
  // This call is all that sets the chat apart from the feed's plain screen in the next test.
  useMinimalShell()
  return <Layout.Screen testID="chat" />
}

test('while a live goes on, what has no bottom bar begins below its drop', () => {
  preview.insets.set({top: 47, right: 0, bottom: 0, left: 0})
  spacePlayerRoom.set(64)
  show(
    <>
      <BelowDrop>
        <Layout.Screen testID="feed" />
      </BelowDrop>
      <BelowDrop>
        <Chat />
      </BelowDrop>
      <BelowDrop isWhole>
        <Layout.Screen testID="game" />
      </BelowDrop>
    </>,
  )
  const top = (id: string) => getComputedStyle(screen.getByTestId(id)).paddingTop
  // The feed keeps the inset of 47, while the other two begin 56 further down, at 103, for a room
  // of 64.
  expect(['feed', 'chat', 'game'].map(top)).toEqual(['47px', '103px', '103px'])
  // `act` has the mounted screens render again before their paddings are read.
  act(() => spacePlayerRoom.set(0))
  expect(['feed', 'chat', 'game'].map(top)).toEqual(['47px', '47px', '47px'])
})

test('a page with fields has the keyboard move it, by itself', async () => {
  show(
    <KeyboardControllerProvider>
      <Layout.KeyboardAwareContent />
    </KeyboardControllerProvider>,
  )
  expect(preview.keyboardController.get()).toBe(true)
  cleanup()
  // The flag is polled, as it may fall only some time after the unmount.
  await expect.poll(() => preview.keyboardController.get()).toBe(false)
})

test('the back button goes back, unless its screen says otherwise', () => {
  const stay = vi.fn(event => event.preventDefault())
  show(
    <>
      <Layout.Header.BackButton testID="stay" onPress={stay} />
      <Layout.Header.BackButton testID="leave" />
    </>,
  )
  fireEvent.click(screen.getByTestId('stay'))
  expect(stay).toHaveBeenCalledOnce()
  // Finding this button also proves that the first press went nowhere: had it gone back, Top and
  // both its buttons would be gone.
  fireEvent.click(screen.getByTestId('leave'))
  expect(screen.queryByTestId('leave')).toBeNull()
})

test('the back button stands and points to the side where reading starts', () => {
  const margins = (rtl: boolean) => {
    show(
      <KitDirection rtl={rtl}>
        <Layout.Header.BackButton testID="back" />
      </KitDirection>,
    )
    const {marginLeft, marginRight} = getComputedStyle(screen.getByTestId('back'))
    // Unmounts between the two directions, as `getByTestId` throws when it finds two elements. The
    // margins are read before that, while the button is still in the page.
    cleanup()
    return [marginLeft, marginRight]
  }
  expect(margins(false)).toEqual(['-8px', '0px'])
  expect(margins(true)).toEqual(['0px', '-8px'])
})
