import {describe, expect, test, vi} from 'vitest'
import {tabFlagsOf} from '../navigation/tab-state'
import {matchPath} from './match'
import {buildStateObject, getCurrentRoute, getTabState, isStateAtTabRoot, TabState} from './state'
import {routeNames, routeOf} from './table'
import {
  canOpen,
  canOpenTab,
  isV1WebUrl,
  openable,
  seatCount,
  V1_INTERNAL,
  V1_ROUTES,
  V1_TABS,
  v1StateFromPath,
  v1TabState,
} from './v1'

// Where a real deployment has its stores.
vi.hoisted(() => {
  const store = {STORE_PAGES_URL: 'https://mirvak.test/store/'}
  globalThis.__MIRVAK_SETTINGS__ = {...globalThis.__MIRVAK_SETTINGS__, ...store}
})

/** Every address of the table, with an awkward value for each parameter. */
const addresses = routeNames.flatMap(name =>
  [routeOf(name)!.path ?? []].flat().map(pattern => {
    const params: {[name: string]: string} = {}
    const path = pattern.replace(/:(\w+)/g, (_, param) => {
      params[param] = `${param} é/1`
      return encodeURIComponent(params[param])
    })
    return {name, path, params}
  }),
)

test('every address leads to its own screen, with its parameters', () => {
  for (const {name, path, params} of addresses) {
    expect([path, ...matchPath(path)]).toEqual([path, name, params])
  }
})

test.each([
  ['profile/amina.mirvak.test/', 'Profile', {name: 'amina.mirvak.test'}],
  ['/search?q=cats%20from%3Ame&autoFocus=1', 'Search', {q: 'cats from:me', autoFocus: '1'}],
  ['/feeds/saved', 'SavedFeeds', {}],
  ['/messages/settings#top', 'MessagesSettings', {}],
  ['/store/a?handle=b', 'StoreByHandle', {handle: 'a'}],
  ['/me?island=profile&islandLanding=1&hideBackButton=1&x=1', 'MyProfile', {x: '1'}],
  ['/profile/%E0%A4%A', 'NotFound', {}],
  ['/profile/a/b/c/d', 'NotFound', {}],
  ['/constructor', 'NotFound', {}],
])('%s is %s', (path, name, params) => {
  expect(matchPath(path)).toEqual([name, params])
})

const open = (path: string) => {
  const {routes} = v1StateFromPath(path, ...matchPath(path))
  const [tab, ...more] = routes
  expect(more).toEqual([])
  return [tab!.name, ...tab!.state!.routes.map(({name}) => name)]
}

describe('a link into the main edition', () => {
  test.each([
    ['/', ['HomeTab', 'Today']],
    ['/?ref=mail', ['HomeTab', 'Today']],
    ['/home', ['HomeTab', 'Today', 'Home']],
    ['/explore', ['HomeTab', 'Today', 'Home']],
    ['/watch', ['HomeTab', 'Today', 'Home']],
    ['/nowhere', ['HomeTab', 'Today']],
    ['/profile/a/post/b', ['HomeTab', 'Today', 'PostThread']],
    ['/orders', ['MessagesTab', 'Orders']],
    ['/orders/12', ['MessagesTab', 'Orders', 'OrderDetail']],
    ['/messages', ['MessagesTab', 'Orders', 'Messages']],
    ['/ask', ['AITab', 'AskMirvak']],
    ['/sell', ['MarketTab', 'ShopHome', 'SellerOnboardingV2']],
    ['/me', ['MyProfileTab', 'MyProfile']],
    ['/settings/language', ['MyProfileTab', 'MyProfile', 'LanguageSettings']],
    ['/start/amina/3k', ['HomeTab', 'Today', 'StarterPack']],
    ['/internal/screens', ['HomeTab', 'Today']],
    ['/games/sig/abc', ['MyProfileTab', 'MyProfile', 'SigTable']],
    ['/games/store', ['HomeTab', 'Today']],
  ])('%s opens %j', (path, expected) => {
    expect(open(path)).toEqual(expected)
  })

  test('never opens what the edition has not, or only its internal builds have', () => {
    for (const {name, path} of addresses) {
      const [tab, root, top = root] = open(path)
      expect(root).toBe(V1_TABS[tab as keyof typeof V1_TABS])
      expect(canOpen(top!)).toBe(true)
      if (!V1_ROUTES.includes(name)) expect(['Today', 'Home']).toContain(top)
    }
    expect(V1_INTERNAL.length).toBeGreaterThan(0)
    expect(V1_INTERNAL.filter(canOpen)).toEqual([])
  })
})

test.each([
  ['/profile/a', 'Profile'],
  ['/explore', 'Home'],
  ['/watch', 'Home'],
  ['/internal/screens', 'NotFound'],
  ['/games/store', 'NotFound'],
])('a link within the app to %s opens %s', (path, name) => {
  expect(openable(...matchPath(path))[0]).toBe(name)
})

const tab = (name: string, ...stack: string[]) => ({
  index: 1,
  routes: [
    {name: 'OtherTab'},
    {name, state: {index: stack.length - 1, routes: stack.map(name => ({name}))}},
  ],
})

test('where the shown screen lies, seen from a tab', () => {
  const {InsideAtRoot, Inside, Outside} = TabState
  expect(getTabState(undefined, 'Home')).toBe(Outside)
  expect(getTabState(tab('HomeTab', 'Home'), 'Home')).toBe(InsideAtRoot)
  expect(getTabState(tab('HomeTab', 'Home', 'Profile'), 'Home')).toBe(Inside)
  expect(getTabState(tab('MessagesTab', 'Messages'), 'Home')).toBe(Outside)
  expect(v1TabState(tab('HomeTab', 'Today'), 'Home')).toBe(InsideAtRoot)
  expect(v1TabState(tab('HomeTab', 'Today', 'Profile'), 'Home')).toBe(Inside)
  expect(v1TabState(tab('MessagesTab', 'Today'), 'Home')).toBe(Outside)
  expect(isStateAtTabRoot(tab('MarketTab', 'Market'))).toBe(true)
  expect(isStateAtTabRoot(tab('MarketTab', 'Market', 'Profile'))).toBe(false)
})

test.each([
  ['Search', ['isAtSearch']],
  ['AI', ['isAtHome']],
  ['Bookmarks', ['isAtBookmarks', 'isAtHome']],
])('a bar of all tabs, in front of %s', (name, expected) => {
  const flags = Object.entries(tabFlagsOf(tab(`${name}Tab`, name)))
  expect(flags.filter(([, isOn]) => isOn).map(([flag]) => flag)).toEqual(expected)
})

test('a nested state that does not say what is shown ends the search', () => {
  const linked = buildStateObject('HomeTab', 'Profile', {name: 'a'}, [{name: 'Home'}])
  expect(getCurrentRoute(linked).name).toBe('HomeTab')
  expect(getCurrentRoute(undefined)).toEqual({name: 'Home'})
})

test('what the studio offers, and badges', () => {
  expect([canOpenTab('bookings', 'hours'), canOpenTab('my-availability', 'calendar')]).toEqual([
    true,
    false,
  ])
  expect([canOpenTab('constructor', 'name'), canOpenTab('orders', 'drafts')]).toEqual([
    false,
    false,
  ])
  expect([-1, 0, 1, 99, 100].map(seatCount)).toEqual([undefined, undefined, '1', '99', '99+'])
})

test.each([
  ['https://mirvak.test/about', true],
  ['http://mirvak.test/about', false],
  ['https://mirvak.test.evil.example/', false],
  ['https://evil.example/?https://mirvak.test', false],
  ['https://mirvak.test/store/amina/login', false],
  ['https://mirvak.test//%73tore/amina', false],
  ['https://amina@mirvak.test/', false],
  ['javascript:alert(1)//mirvak.test', false],
  ['', false],
])('the browser above the app opens %s: %s', (url, expected) => {
  expect(isV1WebUrl(url)).toBe(expected)
})
