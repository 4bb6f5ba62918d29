import {NavigationContainer, StackActions} from '@react-navigation/native'
import {act, cleanup, render, renderHook, screen} from '@testing-library/react'
import {useState} from 'react'
import {Text} from 'react-native'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {useDeepLinks} from '@/shell/deep-links/follow'
import {useLoggedOutView, useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {endedSession} from '@/state/session/ended'
import {useBackButton} from '@/state/shell/layers'
import {navigationRef} from '@/state/shell/navigation/ref'
import {useAccountChange, useEndedSession, useHeldRoute} from './after-sign-in'
import {createNativeStackNavigatorWithAuth} from './gated-stack'

let session: {hasSession: boolean; currentAccount?: {did: string}}
vi.mock('@/state/session', () => ({useSession: () => session}))
vi.mock('@/screens/account/Login/accounts/useAccountSwitcher', () => ({
  useAskToSignIn: () => () => {},
}))
vi.mock('./surfaces', () => ({
  LoggedOut({onClose}: {onClose?: () => void}) {
    const [isOnForm, setOnForm] = useState(useLoggedOutView().requestedAccountSwitchTo === 'new')
    useBackButton(() => setOnForm(false), isOnForm)
    if (isOnForm) return <Text>join</Text>
    return <Text onPress={onClose}>{onClose ? 'sign in or go back' : 'sign in'}</Text>
  },
  SignupQueued: () => null,
}))

const Stack = createNativeStackNavigatorWithAuth()
const drawn = vi.fn()

const page = (name: string) => () => {
  drawn(name)
  return <Text>{name}</Text>
}
const pages = Object.fromEntries(
  ['HomeTab', 'Today', 'Orders', 'Product'].map(name => [name, page(name)]),
)

function HeldRoute() {
  useAccountChange()
  useEndedSession()
  useHeldRoute()
  return null
}

const app = (initial: string) => (
  <NavigationContainer ref={navigationRef} documentTitle={{enabled: false}}>
    <HeldRoute />
    <Stack.Navigator initialRouteName={initial} screenOptions={{headerShown: false}}>
      <Stack.Screen name="HomeTab" component={pages.HomeTab!} options={{allowGuest: true}} />
      <Stack.Screen name="Today" component={pages.Today!} options={{requireAuth: true}} />
      <Stack.Screen name="Orders" component={pages.Orders!} />
      <Stack.Screen name="Product" component={pages.Product!} options={{allowGuest: true}} />
    </Stack.Navigator>
  </NavigationContainer>
)
const open = (name: string) => act(() => navigationRef.dispatch(StackActions.push(name)))
const stack = () => navigationRef.getRootState()?.routes.map(({name}) => name)

afterEach(cleanup)
beforeEach(() => {
  session = {hasSession: false}
  drawn.mockClear()
})

test('a guest signs in and is where they wanted to be, once', () => {
  const {rerender} = render(app('Today'))
  expect(screen.getByText('sign in')).toBeTruthy()
  expect(drawn).not.toHaveBeenCalled()

  session = {hasSession: true}
  rerender(app('Today'))
  expect(screen.queryByText('sign in')).toBeNull()
  expect(screen.getByText('Today')).toBeTruthy()
  expect(stack()).toEqual(['Today'])
})

test('a guest who turns back from a gated screen finds it after a later sign-in', () => {
  const {rerender} = render(app('Product'))
  expect(screen.getByText('Product')).toBeTruthy()
  open('Orders')
  expect(drawn).not.toHaveBeenCalledWith('Orders')
  act(() => screen.getByText('sign in or go back').click())
  expect(stack()).toEqual(['Product'])

  session = {hasSession: true}
  rerender(app('Product'))
  expect(stack()).toEqual(['Product', 'Orders'])
})

const as = (did?: string) => {
  session = did ? {hasSession: true, currentAccount: {did}} : {hasSession: false}
  return app('HomeTab')
}

test.each([
  ['the next account does not get the screen that the last one had open', 'did:b', false],
  ['nor does it when the last one was signed out by its service', 'did:b', true],
  ['who signed out starts at the beginning', 'did:a', false],
  ['who was signed out by their service goes on where they were', 'did:a', true],
])('%s', async (_, next, isEnded) => {
  const {rerender} = render(as('did:a'))
  open('Orders')
  if (isEnded) endedSession.set({service: 'https://pds.test', did: 'did:a', handle: 'a.test'})
  rerender(as())
  await act(async () => {})
  rerender(as(next))
  await act(async () => {})
  const isBack = isEnded && next === 'did:a'
  expect(stack()).toEqual(isBack ? ['HomeTab', 'Orders'] : ['HomeTab'])
})

function Links() {
  useDeepLinks()
  const {setShowLoggedOut} = useLoggedOutViewControls()
  return <Text onPress={() => setShowLoggedOut(true)}>add an account</Text>
}

const withLinks = (initial: string) => (
  <>
    <Links />
    {app(initial)}
  </>
)

test('a guest who came by a link is at its page after the sign-in', () => {
  const {rerender} = render(withLinks('Today'))
  act(() => preview.links.set('mirvak://product/bowl'))
  expect(stack()).toEqual(['Today', 'HomeTab'])
  session = {hasSession: true}
  rerender(withLinks('Today'))
  expect(stack()).toEqual(['Today', 'HomeTab'])
})

test('a link opens its page in front of the sign-in to another account', () => {
  session = {hasSession: true}
  render(withLinks('Product'))
  act(() => screen.getByText('add an account').click())
  expect(screen.getByText('sign in or go back')).toBeTruthy()
  act(() => preview.links.set('mirvak://home'))
  expect(screen.queryByText('sign in or go back')).toBeNull()
  expect(stack()?.at(-1)).toBe('HomeTab')
})

test('Back leads from a form to what lies before it, and then out, where the form is forgotten', () => {
  render(withLinks('Product'))
  const controls = renderHook(useLoggedOutViewControls).result.current
  act(() => controls.requestSwitchToAccount({requestedAccount: 'new'}))
  expect(screen.getByText('join')).toBeTruthy()
  act(() => void preview.back())
  expect(screen.getByText('sign in or go back')).toBeTruthy()
  act(() => void preview.back())
  expect(screen.queryByText('sign in or go back')).toBeNull()
  act(() => screen.getByText('add an account').click())
  expect(screen.getByText('sign in or go back')).toBeTruthy()
})
