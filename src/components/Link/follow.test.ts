/*
 * Checks where `followLink` sends a press. `press` fills the link host with a small route table,
 * follows one link and returns a log of the calls in their order, so an expected list also proves
 * what did not happen.
 */
import {expect, test, vi} from 'vitest'
import {ZUDI_APP_URL} from '@/lib/links/hosts'
import {followLink, type NavigationActionName} from './follow'
import {linkHost} from './host'

/**
 * `vi.mock` is moved above the imports, so the flag its factory reads has to be hoisted too.
 */
const edition = vi.hoisted(() => ({isGames: false}))
vi.mock('@/env', async importOriginal => ({
  ...(await importOriginal<object>()),
  // A getter is read anew at each use, which lets a test switch editions after `follow` was
  // imported.
  get IS_GAMES_APP() {
    return edition.isGames
  },
}))

function press(
  href: string,
  action?: NavigationActionName,
  {prevented = false, atRoot = false} = {},
) {
  const log: string[] = []
  linkHost.fill(() => ({
    useNavigation: vi.fn(),
    useOpenLink: vi.fn(),
    useLinkWarning: vi.fn(),
    matchPath(path) {
      if (path === '/') return ['Home', {}]
      // "/profile/amina" splits into "", "profile" and "amina"; the empty first part is skipped.
      const [, place, name] = path.split('/')
      return place === 'profile' ? ['Profile', {name}] : ['NotFound', {}]
    },
    isAtTabRoot: () => atRoot,
    emitSoftReset: () => log.push('soft reset'),
  }))
  followLink(
    {defaultPrevented: prevented},
    {
      href,
      action,
      close: () => log.push('close'),
      openLink: async url => void log.push(`open ${url}`),
      navigation: {
        dispatch: ({type, payload}) => log.push(`${type} ${JSON.stringify(payload)}`),
        navigate: (name, _params, options) => log.push(`to ${name} ${JSON.stringify(options)}`),
        getState: () => undefined,
      },
    },
  )
  return log
}

test('a link leads out of the app, or to the screen that its path names', () => {
  expect(press('mailto:a@example.org')).toEqual(['open mailto:a@example.org'])
  expect(press('https://example.org/x')).toEqual(['open https://example.org/x'])
  // Only the comparison ignores case: the address is opened as it was written.
  expect(press('HTTPS://example.org/x')).toEqual(['open HTTPS://example.org/x'])
  expect(press('/.well-known/did.json')).toEqual(['open /.well-known/did.json'])
  const amina = '{"name":"Profile","params":{"name":"amina"}}'
  expect(press('/profile/amina')).toEqual(['close', `PUSH ${amina}`])
  expect(press(`${ZUDI_APP_URL}/profile/amina`)).toEqual(['close', `PUSH ${amina}`])
  expect(press('/profile/amina', 'replace')).toEqual(['close', `REPLACE ${amina}`])
  expect(press('/', 'navigate')).toEqual(['close', 'to Home {"pop":true}'])
})

test('what the games edition has no screen for opens in the browser', () => {
  expect(press('/feeds')).toEqual(['close', 'PUSH {"name":"NotFound","params":{}}'])
  edition.isGames = true
  // The app's own address is cut to its path before the match, so the path is what gets opened,
  // and nothing is closed first.
  expect(press(`${ZUDI_APP_URL}/feeds`)).toEqual(['open /feeds'])
  expect(press('/profile/amina')).toHaveLength(2)
  // The flag is shared by the whole file, so it is set back for the tests below.
  edition.isGames = false
})

test('a link to the root that is shown starts it over', () => {
  // Only "navigate" asks whether the root is shown; a push would open the screen again.
  expect(press('/', 'navigate', {atRoot: true})).toEqual(['close', 'soft reset'])
})

test('a press that something inside took does nothing', () => {
  expect(press('/profile/amina', 'push', {prevented: true})).toEqual([])
})

test('an action that navigators do not know is a fault', () => {
  expect(() => press('/', 'jump' as NavigationActionName)).toThrow('Unsupported navigator action.')
})
