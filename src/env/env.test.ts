import {afterEach, expect, test, vi} from 'vitest'

async function startWith(settings: typeof globalThis.__MIRVAK_SETTINGS__) {
  vi.resetModules()
  globalThis.__MIRVAK_SETTINGS__ = settings
  return {...(await import('./index')), ...(await import('./scope'))}
}

afterEach(() => {
  vi.unstubAllEnvs()
  globalThis.__MIRVAK_SETTINGS__ = undefined
})

test('the application id decides the edition', async () => {
  for (const [id, games] of [
    ['com.mirvak.app', false],
    ['com.mirvak.games', true],
    [undefined, false],
  ] as const) {
    const env = await startWith({APPLICATION_ID: id})
    expect([env.IS_GAMES_APP, env.IS_MIRVAK_V1]).toEqual([games, !games])
  }
})

test('the serving page comes before the build, and an empty setting turns a service off', async () => {
  const env = await startWith({
    METRICS_API_HOST: '',
    IS_INTERNAL: true,
    BUNDLE_IDENTIFIER: 'abcdefghij',
  })
  expect([env.METRICS_API_HOST, env.IS_INTERNAL]).toEqual(['', true])
  expect(env.APP_METADATA).toBe('abcdefg (prod)')
  expect(env.MIRVAK_API_URL).toBe('http://localhost:8290')
})
