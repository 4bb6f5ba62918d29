import {NavigationContainer} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, cleanup, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {useIsInFront, useWhileInFront} from './in-front'
import {navigate, navigationRef} from './ref'

let told: string[]
beforeEach(() => {
  told = []
  vi.useFakeTimers()
})
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const Stack = createNativeStackNavigator()
const Other = () => null
function Feed() {
  useWhileInFront(() => {
    told.push('begins')
    return () => void told.push('ends')
  })
  return useIsInFront() ? 'in front' : 'covered'
}

function open() {
  render(
    <NavigationContainer ref={navigationRef} documentTitle={{enabled: false}}>
      <Stack.Navigator screenOptions={{headerShown: false}}>
        <Stack.Screen name="Home" component={Feed} />
        <Stack.Screen name="Search" component={Other} />
      </Stack.Navigator>
    </NavigationContainer>,
  )
  return {
    shows: (words: string) => screen.queryByText(words) !== null,
    frame: () => act(() => vi.advanceTimersByTimeAsync(20)),
  }
}

test('what goes on in a screen begins once the way there is on the glass, and ends at once', async () => {
  const {shows, frame} = open()
  expect(told).toEqual([])
  await frame()
  expect(told).toEqual(['begins'])

  act(() => navigate('Search'))
  expect([told.at(-1), shows('in front')]).toEqual(['ends', true])
  await frame()
  expect(shows('covered')).toBe(true)

  act(() => navigationRef.goBack())
  expect([told.at(-1), shows('covered')]).toEqual(['ends', true])
  await frame()
  expect([told.at(-1), shows('in front')]).toEqual(['begins', true])
})

test('whoever only passes through a screen starts nothing there', async () => {
  const {shows, frame} = open()
  await frame()
  act(() => navigate('Search'))
  await frame()
  act(() => navigationRef.goBack())
  act(() => navigate('Search'))
  await frame()
  expect([told, shows('covered')]).toEqual([['begins', 'ends'], true])
})
