/*
 * Checks where the settings of the app come from and which source wins. `startWith` loads the
 * modules afresh for each case, because they work out their constants while being imported. Stubs
 * for the build therefore have to be set before it is called.
 */
import {afterEach, expect, test, vi} from 'vitest'

async function startWith(settings: typeof globalThis.__MIRVAK_SETTINGS__) {
  // Without this, the second import would give back the constants of the first.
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
    // With no id given, `com.mirvak.app` is the fallback, so the last case is not the games
    // edition.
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
  // Seven characters of the identifier are kept, and "prod" stands where `IS_TESTFLIGHT` is off.
  expect(env.APP_METADATA).toBe('abcdefg (prod)')
  expect(env.MIRVAK_API_URL).toBe('http://localhost:8290')
})

test('the sandbox may listen on other ports, and a setting of the build comes before it', async () => {
  vi.stubEnv('EXPO_PUBLIC_SANDBOX_PORT', '8300')
  vi.stubEnv('EXPO_PUBLIC_MIRVAK_API_URL', 'https://api.example')
  const env = await startWith(undefined)
  expect([env.MIRVAK_API_URL, env.MIRVAK_WS_URL]).toEqual([
    'https://api.example',
    'ws://localhost:8300/ws',
  ])
})

test('only a build that asks for the sandbox knows its addresses', async () => {
  vi.stubEnv('EXPO_PUBLIC_SANDBOX', '')
  vi.stubEnv('EXPO_PUBLIC_MIRVAK_API_URL', 'https://api.example')
  const env = await startWith(undefined)
  expect([env.MIRVAK_API_URL, env.MIRVAK_WS_URL]).toEqual(['https://api.example', ''])
})
