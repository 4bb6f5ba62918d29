import {afterEach, expect, test, vi} from 'vitest'
import {routeNames, routeOf} from '@/state/shell/routes/table'
import {pathOfLink} from './address'
import {stateOfLink} from './follow'
import {getStateFromPath} from './state-from-path'

const MAIN = {games: false, v1: true, native: true}
const GAMES = {games: true, v1: false, native: true}
const OLDER = {games: false, v1: false, native: true}
const WEB = {games: false, v1: false, native: false}

/** A state in short: "Tab > Below > Top?params". */
function short(state: ReturnType<typeof getStateFromPath>): string | undefined {
  return state?.routes
    .map(({name, params, state: inner}) => {
      const said = new URLSearchParams(params as never).toString()
      return [name + (said && `?${said}`), inner && short(inner as never)]
        .filter(Boolean)
        .join(' > ')
    })
    .join(' > ')
}

test.each([
  [MAIN, '/profile/a', 'HomeTab > Today > Profile?name=a'],
  [MAIN, '/intent/compose?text=hi', undefined],
  [MAIN, '/games/sig/abc', 'MyProfileTab > MyProfile > SigTable?code=abc'],
  [GAMES, '/games/sig/abc', 'Games > SigTable?code=abc'],
  [GAMES, '/games/player/a', 'Games > GamerProfile?name=a'],
  [GAMES, '/games/room/abc', 'Games'],
  [GAMES, '/profile/a/post/b', 'Games'],
  [GAMES, '/intent/compose', 'Games'],
  [OLDER, '/profile/a', 'HomeTab > Home > Profile?name=a'],
  [OLDER, '/search?q=tea', 'HomeTab > Home'],
  [OLDER, '/notifications?x=1', 'MessagesTab > Notifications?x=1'],
  [OLDER, '/market', 'MarketTab > Market'],
  [OLDER, '/shop', 'HomeTab > Shop'],
  [OLDER, '/nowhere', 'HomeTab > Home'],
  [OLDER, '/intent/compose', undefined],
  [WEB, '/profile/a', 'Profile?name=a'],
  [WEB, '/intent/compose?text=hi', 'Home'],
])('%j opens %s as %s', (edition, path, expected) => {
  expect(short(getStateFromPath(path, edition))).toBe(expected)
})

test.each([
  ['mirvak://profile/a?x=1', '/profile/a?x=1'],
  ['MIRVAK:///profile/a', '/profile/a'],
  ['https://mirvak.test/profile/a?x=1', '/profile/a?x=1'],
  ['https://mirvak.test.evil.example/profile/a', undefined],
  ['https://evil.example/mirvak.test', undefined],
  ['nonsense', undefined],
  ['mirvak://stripe-redirect?payment_intent=pi_1', undefined],
])('the link %s is the address %s', (link, path) => {
  expect(pathOfLink(link)).toBe(path)
})

test('a link that names no screen opens nothing in the running app', () => {
  const opened = ['mirvak://profile/a', 'https://mirvak.test/terms', 'mirvak://profile/a/b/c'].map(
    link => short(stateOfLink(link)),
  )
  expect(opened).toEqual(['HomeTab > Today > Profile?name=a', undefined, undefined])
})

afterEach(() => {
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
})

test('in the games edition a link to what it has not leads nobody away from a match', async () => {
  vi.stubGlobal('__MIRVAK_SETTINGS__', {APPLICATION_ID: 'com.mirvak.games'})
  vi.resetModules()
  const games = await import('./follow')
  const opened = ['games/sig/abc', 'profile/a', 'profile/a/post/b', 'messages/c', 'games', 'x'].map(
    path => short(games.stateOfLink(`mirvak-games://${path}`)),
  )
  expect(opened.filter(Boolean)).toEqual(['Games > SigTable?code=abc', 'Games > Profile?name=a'])
  const {openable} = await import('@/state/shell/routes/v1')
  // Where a link in a chat leads: "NotFound" opens in the browser.
  expect([openable('Profile', {})[0], openable('PostThread', {})[0]]).toEqual([
    'Profile',
    'NotFound',
  ])
})

test.each(['main', 'games'])(
  'Android hands the links to all screens to the %s edition',
  async edition => {
    vi.stubEnv('APP_EDITION', edition)
    vi.resetModules()
    const {default: config} = await import('../../../app.config')
    const filter = config.android!.intentFilters!.find(({autoVerify}) => autoVerify)
    const data = [filter!.data!].flat()
    expect(new Set(data.map(({scheme, host}) => `${scheme}://${host}`))).toEqual(
      new Set(['https://mirvak.test']),
    )

    const paths = routeNames.flatMap(name => {
      const {path = [], edition: of, internal} = routeOf(name)!
      return !internal && (of === 'games') === (edition === 'games') ? [path].flat() : []
    })
    const words = new Set(paths.map(path => path.split('/')[1]!))
    for (const page of ['', 'web']) words.delete(page)
    expect(data.map(({path, pathPrefix}) => path ?? pathPrefix)).toEqual([
      ...[...words].sort().flatMap(word => [`/${word}`, `/${word}/`]),
      '/intent/',
    ])
  },
)
