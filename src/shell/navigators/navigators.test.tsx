/*
 * Mounts the games, tabs and flat navigators in a real container and moves through them by
 * navigate, goBack and link states. The session, the web frame and the screens are replaced, so
 * what is checked is which page is open, the order of the stack and the options. The tests share
 * one navigationRef, and so depend on the cleanup between them.
 */
import {i18n} from '@lingui/core'
import {NavigationContainer} from '@react-navigation/native'
import {act, cleanup, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {Dimensions, Text} from 'react-native'
import {afterEach, beforeAll, expect, test, vi} from 'vitest'
import {themes} from '@/components/theme'
import {unread} from '@/state/notifications/unread'
import {navigate, navigationRef} from '@/state/shell/navigation/ref'
import {getCurrentRoute} from '@/state/shell/routes/state'
import {routeNames, routeOf} from '@/state/shell/routes/table'
import {keepSidewaysThroughRestart} from '@/state/shell/sideways'
import {openState, stateOfLink} from '../deep-links/follow'
import {FlatNavigator} from './FlatNavigator'
import {GamesNavigator} from './GamesNavigator'
import {screenOptions} from './stack-props'
import {TabsNavigator} from './TabsNavigator'

vi.mock('@/state/session', () => ({useSession: () => ({hasSession: true})}))
vi.mock('../web/WebChrome', () => ({
  WebChrome: ({children}: {children: ReactNode}) => children,
}))
// Each page prints its route's name, which is how the tests tell what is open.
vi.mock('../screens', () => ({
  screenOf: (name: string) => () => <Text>{`the ${name} page`}</Text>,
}))

// Titles pass through i18n, which needs an active locale. No test compares translated words, so
// the messages may be empty.
beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))
afterEach(cleanup)

const open = (navigator: ReactNode) =>
  render(
    <NavigationContainer ref={navigationRef} documentTitle={{enabled: false}}>
      {navigator}
    </NavigationContainer>,
  )
/**
 * The innermost route: in the tabs this gives 'MyProfile', not 'MyProfileTab'.
 */
const shown = () => getCurrentRoute(navigationRef.getRootState()).name

test('the games edition starts at its games, and opens players and groups above them', () => {
  open(<GamesNavigator />)
  screen.getByText('the Games page')
  act(() => navigate('GamerProfile', {name: 'amina'}))
  screen.getByText('the GamerProfile page')
  expect(navigationRef.canGoBack()).toBe(true)
  act(() => navigate('GroupConversation', {conversation: 'c'}))
  screen.getByText('the GroupConversation page')
  act(() => navigate('GroupDetails', {conversation: 'c'}))
  screen.getByText('the GroupDetails page')
})

test('the older tabs start at home, and each at its own first screen', () => {
  open(<TabsNavigator />)
  screen.getByText('the Home page')
  act(() => navigate('MyProfileTab'))
  expect(shown()).toBe('MyProfile')
  expect(navigationRef.getCurrentRoute()?.params).toEqual({name: 'me', hideBackButton: true})
  act(() => navigationRef.goBack())
  expect(shown()).toBe('Home')
})

test('a link that is followed again opens no second page', () => {
  open(<TabsNavigator />)
  // The second 'a' finds its page on top and adds nothing. The last one lies above 'b', so it
  // opens anew. The undefined in the result is Home, which has no name parameter.
  for (const name of ['a', 'a', 'b', 'a']) {
    act(() => openState(stateOfLink(`mirvak://profile/${name}`)!))
  }
  const [home] = navigationRef.getRootState()!.routes
  const names = home!.state!.routes.map(({params}) => (params as {name?: string})?.name)
  expect(names).toEqual([undefined, 'a', 'b', 'a'])
})

test('a player’s page opens above the match that runs, and a table once', () => {
  open(<GamesNavigator />)
  const follow = (name: string, params: object) =>
    act(() => openState({routes: [{name: 'Games'}, {name, params}]}))
  follow('GamerProfile', {did: 'a'})
  follow('SigTable', {code: 'TEAA'})
  follow('GamerProfile', {did: 'b'})
  const names = () => navigationRef.getRootState()!.routes.map(({name}) => name)
  expect(names()).toEqual(['Games', 'GamerProfile', 'SigTable', 'GamerProfile'])
  // This table is already in the stack, so following it returns there and drops the player's page
  // above it.
  follow('SigTable', {code: 'TEAA'})
  expect(names()).toEqual(['Games', 'GamerProfile', 'SigTable'])
})

// 29 and 2 make 31. "30+" is read as 30, and with 80 makes 110, shown as 99+. An empty string
// counts as 0, and then the title has no brackets.
test.each([
  [{social: '29', own: 2}, '(31)'],
  [{social: '30+', own: 80}, '(99+)'],
  [{social: '', own: 0}, ''],
])('the flat stack’s titles count %j', (waiting, count) => {
  unread.set(waiting)
  open(<FlatNavigator />)
  screen.getByText('the Home page')
  const {title} = navigationRef.getCurrentOptions() as {title: string}
  expect(title.match(/\(.*\)/)?.[0] ?? '').toBe(count)
})

test('every screen says how the phone may be held, and only a table turns with it', () => {
  const optionsOf = screenOptions(themes.light)
  const turning = routeNames.filter(name => {
    const {orientation} = optionsOf({route: {name}})
    expect(orientation, name).toBeDefined()
    return orientation !== 'portrait_up'
  })
  expect(turning).toEqual(routeNames.filter(name => routeOf(name)?.turns))
  // Without this, two empty lists would also pass as equal.
  expect(turning).toContain('Voz')
})

test('after a restart the phone stays as it was held, until a table was in front', () => {
  const held = () => (navigationRef.getCurrentOptions() as {orientation?: string}).orientation
  const sideways = {width: 844, height: 390, scale: 1, fontScale: 1}
  const window = vi.spyOn(Dimensions, 'get').mockReturnValue(sideways)
  keepSidewaysThroughRestart()
  // The window is given back before the render, so 'landscape' below can come only from what was
  // kept. Opening Voz ends that, and Games is upright afterwards.
  window.mockRestore()
  open(<GamesNavigator />)
  expect(held()).toBe('landscape')
  act(() => navigate('Voz'))
  expect(held()).toBe('all')
  act(() => navigationRef.goBack())
  expect(held()).toBe('portrait_up')
})
