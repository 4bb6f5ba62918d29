/*
 * Checks `useFollowingInFront` inside a real navigator, because the hook depends on whether its
 * screen is in front.
 */
import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {useFollowingInFront} from './follow'

const Stack = createNativeStackNavigator()
const App = ({children}: PropsWithChildren) => (
  <NavigationContainer documentTitle={{enabled: false}}>
    <Stack.Navigator screenOptions={{headerShown: false}}>
      <Stack.Screen name="Home">{() => children}</Stack.Screen>
    </Stack.Navigator>
  </NavigationContainer>
)

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

// No time passes before the first change, so the fade to 0 must work even if the effect for the
// screen in front has not begun. Each wait of 500 ms outlasts both durations, 220 and 140.
test('what stands from the start goes even in the first moment', async () => {
  const {result, rerender} = renderHook(({on}) => useFollowingInFront(on, {on: 220, off: 140}), {
    wrapper: App,
    initialProps: {on: true},
  })
  expect(result.current.get()).toBe(1)
  rerender({on: false})
  await act(() => vi.advanceTimersByTimeAsync(500))
  expect(result.current.get()).toBe(0)
  rerender({on: true})
  await act(() => vi.advanceTimersByTimeAsync(500))
  expect(result.current.get()).toBe(1)
})
