import {createBottomTabNavigator} from '@react-navigation/bottom-tabs'
import {NavigationContainer, StackActions, usePreventRemove} from '@react-navigation/native'
import {createNativeStackNavigator} from '@react-navigation/native-stack'
import {act, cleanup, render} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {getCurrentRoute} from '../routes/state'
import {afterRoute} from './after-route'
import {useNavigationDeduped} from './deduped'
import {emitSoftReset, listenSoftReset} from './events'
import {giveWay, useGoBack} from './go-back'
import {navigate, navigationRef, openInItsTab, reset, resetToTab} from './ref'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})

const Tab = createBottomTabNavigator()
const Stack = createNativeStackNavigator()

let here: {back: () => void; deduped: ReturnType<typeof useNavigationDeduped>}
const Screen = () => {
  const screen = {back: useGoBack(), deduped: useNavigationDeduped()}
  if (screen.deduped.getState().index >= 0) here = screen
  return null
}
const asked = vi.fn()
const Form = () => {
  usePreventRemove(true, ({data}) => asked(data.action))
  return null
}
const stackOf = (root: string) => () => (
  <Stack.Navigator initialRouteName={root} screenOptions={{headerShown: false}}>
    {[root, 'Profile', 'Search'].map(name => (
      <Stack.Screen key={name} name={name} component={Screen} />
    ))}
    <Stack.Screen name="Form" component={Form} />
  </Stack.Navigator>
)
const HomeTab = stackOf('Today')
const MarketTab = stackOf('ShopHome')

/** The app's tabs in small, as a link left them. */
const App = ({linked}: {linked?: string}) => (
  <NavigationContainer
    ref={navigationRef}
    documentTitle={{enabled: false}}
    onUnhandledAction={openInItsTab}
    initialState={
      linked ? {routes: [{name: 'HomeTab', state: {routes: [{name: linked}]}}]} : undefined
    }
  >
    <Tab.Navigator backBehavior="initialRoute" tabBar={() => null}>
      <Tab.Screen name="HomeTab" component={HomeTab} />
      <Tab.Screen name="MarketTab" component={MarketTab} />
    </Tab.Navigator>
  </NavigationContainer>
)

const shown = () => getCurrentRoute(navigationRef.getRootState()).name
const homeStack = () => navigationRef.getRootState()?.routes[0]?.state?.routes.map(({name}) => name)

test('with nothing to go back to, back leads to the first screen', () => {
  render(<App linked="Profile" />)
  expect(navigationRef.canGoBack()).toBe(false)
  act(() => here.back())
  expect(homeStack()).toEqual(['Today'])
})

test('an answer that comes late takes away the page that waited for it, and no other', () => {
  render(<App />)
  const open = (name: string) => act(() => navigationRef.dispatch(StackActions.push(name)))
  open('Profile')
  const {back, deduped} = here
  open('Search')
  act(() => back())
  expect(homeStack()).toEqual(['Today', 'Search'])
  act(() => {
    back()
    giveWay(deduped as never, 'Store', {sellerDid: 'did:plc:gone'})
  })
  expect(homeStack()).toEqual(['Today', 'Search'])
})

test('a double tap opens a screen once', () => {
  render(<App />)
  act(() => {
    here.deduped.push('Profile', {name: 'a'})
    here.deduped.push('Profile', {name: 'a'})
  })
  expect(homeStack()).toEqual(['Today', 'Profile'])
})

test('code without a screen opens one as soon as the navigators are there', () => {
  navigate('Search')
  render(<App />)
  expect(shown()).toBe('Search')
  act(() => navigate('MarketTab'))
  expect(shown()).toBe('ShopHome')
  act(() => navigate('Search'))
  act(() => resetToTab('HomeTab'))
  expect([shown(), homeStack()]).toEqual(['Today', ['Today']])
})

test('the first screen of another tab opens in its own tab', () => {
  render(<App />)
  act(() => here.deduped.push('ShopHome'))
  expect([shown(), homeStack()]).toEqual(['ShopHome', ['Today']])
})

test('the wait for a page is over when it has gone, whatever another tab has open', () => {
  render(<App />)
  act(() => navigate('Profile', {name: 'a'}))
  act(() => navigate('MarketTab'))
  const then = vi.fn()
  afterRoute('Profile', then)
  act(() => navigate('Search'))
  act(() => navigate('Profile', {name: 'b'}))
  expect(then).not.toHaveBeenCalled()
  act(() => navigationRef.goBack())
  expect(then).toHaveBeenCalledOnce()
})

test('a page that asks first is asked also from another tab', () => {
  render(<App />)
  act(() => navigationRef.dispatch(StackActions.push('Form')))
  const form = navigationRef.getCurrentRoute()
  act(() => navigate('MarketTab'))
  act(() => resetToTab('HomeTab'))
  expect([asked.mock.calls.length, homeStack()]).toEqual([1, ['Today', 'Form']])
  // Whoever is asked sees what about.
  expect(navigationRef.getCurrentRoute()).toEqual(form)
  act(() => navigationRef.dispatch(asked.mock.calls[0]![0]))
  expect([shown(), homeStack()]).toEqual(['Today', ['Today']])
})

test('a reset settles when it has been applied, at once without navigators, and at the latest after a second', async () => {
  await reset()

  render(<App />)
  act(() => navigate('Search'))
  await act(() => reset())
  expect(shown()).toBe('Today')

  const dispatch = vi.spyOn(navigationRef, 'dispatch').mockReturnValue()
  const settled = vi.fn()
  void reset().then(settled)
  await vi.advanceTimersByTimeAsync(999)
  expect(settled).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(settled).toHaveBeenCalled()
  dispatch.mockRestore()
})

test('each listener ends for itself', () => {
  const one = vi.fn()
  const other = vi.fn()
  const stop = listenSoftReset(one)
  const stopOther = listenSoftReset(other)
  emitSoftReset()
  stop()
  emitSoftReset()
  stopOther()
  expect([one.mock.calls.length, other.mock.calls.length]).toEqual([1, 2])
})
