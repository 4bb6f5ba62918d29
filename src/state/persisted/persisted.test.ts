import {beforeEach, expect, test, vi} from 'vitest'
import type {PersistedState} from './index'

const ROOT = 'DERI_RUVARAR'
const alice = {service: 'https://pds.test', did: 'did:plc:alice', handle: 'alice.test'}
const tokens = {accessJwt: 'access-1', refreshJwt: 'refresh-1'}
const languagePrefs = {
  appLanguage: 'en',
  primaryLanguage: 'en',
  contentLanguages: [],
  postLanguage: 'en',
  postLanguageHistory: [],
}

/** Starts the app anew on what the last run left in the phone's stores, for so many milliseconds. */
async function start({waiting = 0} = {}) {
  vi.resetModules()
  const persisted = await import('./index')
  const {addTransport} = await import('@/logger')
  const errors: string[] = []
  addTransport((_level, _context, message, metadata) => {
    errors.push(`${message} ${JSON.stringify(metadata)}`)
  })
  if (waiting) vi.useFakeTimers()
  const ready = persisted.init()
  if (waiting) await vi.advanceTimersByTimeAsync(waiting)
  vi.useRealTimers()
  await ready
  return {...persisted, errors}
}

const keep = (record: object) => localStorage.setItem(ROOT, JSON.stringify(record))
const kept = () => JSON.parse(localStorage.getItem(ROOT)!) as PersistedState

beforeEach(() => {
  localStorage.clear()
  vi.restoreAllMocks()
  vi.doUnmock('@/platform/async-store')
  vi.doUnmock('@/platform/secret-store')
})

test('without a stored record the defaults hold, and nothing is reported', async () => {
  const app = await start()
  expect(app.get('colorMode')).toBe('system')
  expect(app.get('session').accounts).toEqual([])
  expect(app.errors).toEqual([])
})

test('a change is there at once and after a restart', async () => {
  const app = await start()
  const written = app.write('hiddenPosts', ['at://a'])
  expect(app.get('hiddenPosts')).toEqual(['at://a'])
  await written
  expect((await start()).get('hiddenPosts')).toEqual(['at://a'])
})

test('tokens never lie in the text of the record, and come back with their account', async () => {
  const app = await start()
  const account = {...alice, ...tokens}
  await app.write('session', {accounts: [account], currentAccount: account})
  expect(localStorage.getItem(ROOT)).not.toMatch(/access-1|refresh-1/)

  const again = await start()
  expect(again.get('session').accounts).toEqual([account])
  expect(again.get('session').currentAccount).toBe(again.get('session').accounts[0])

  await again.write('session', {accounts: [alice]})
  expect((await start()).get('session').accounts).toEqual([alice])
  expect(JSON.stringify({...localStorage})).not.toMatch(/access-1|refresh-1/)
})

test('a record of an older app, with tokens in plain text and keys missing, is taken over', async () => {
  keep({session: {accounts: [{...alice, ...tokens}]}, languagePrefs, somethingNew: 1})
  const app = await start()
  expect(app.get('session').accounts).toEqual([{...alice, ...tokens}])
  expect(app.get('reminders')).toEqual({})
  await vi.waitFor(() => expect(localStorage.getItem(ROOT)).not.toContain('access-1'))
  expect((await start()).get('session').accounts).toEqual([{...alice, ...tokens}])
})

test('a record with a wrong field is named, ignored, and kept aside before it is replaced', async () => {
  const record = {session: {accounts: [{...alice, ...tokens}]}, languagePrefs, kawaii: 'yes'}
  keep(record)
  const app = await start()
  expect(app.get('session').accounts).toEqual([])
  expect(app.errors.join()).toContain('"path":"kawaii"')
  expect(kept()).toEqual(record)

  await app.write('colorMode', 'dark')
  expect(kept().session.accounts).toEqual([])
  expect(localStorage.getItem(`${ROOT}_REJECTED`)).toContain(alice.did)
  expect(localStorage.getItem(`${ROOT}_REJECTED`)).not.toContain('access-1')
})

test('a text that is no JSON is reported and left alone', async () => {
  localStorage.setItem(ROOT, '{"session":')
  const app = await start()
  expect(app.errors.join()).toContain('failed to parse root state')
  expect(app.get('colorMode')).toBe('system')
  expect(localStorage.getItem(ROOT)).toBe('{"session":')
})

test('the obsolete pane of the studio is dropped', async () => {
  keep({session: {accounts: []}, languagePrefs, studio: {lastPane: 3, other: 1}})
  expect((await start()).get('studio')).toEqual({other: 1})
})

test('language tags become codes, each named once', async () => {
  const stored = {...languagePrefs, primaryLanguage: 'zh-Hant-TW', postLanguage: 'pt-BR,,en'}
  keep({session: {accounts: []}, languagePrefs: {...stored, contentLanguages: ['en-US', 'en-GB']}})
  const prefs = (await start()).get('languagePrefs')
  expect(prefs).toMatchObject({
    primaryLanguage: 'zh',
    postLanguage: 'pt,en',
    contentLanguages: ['en'],
  })
})

test('a slow older write cannot bring back what a newer one removed', async () => {
  const store = new Map<string, string>()
  const delays = [30, 0]
  vi.doMock('@/platform/async-store', () => ({
    asyncStore: {
      getItem: async (key: string) => store.get(key) ?? null,
      removeItem: async (key: string) => void store.delete(key),
      async setItem(key: string, value: string) {
        await new Promise(resolve => setTimeout(resolve, delays.shift()))
        store.set(key, value)
      },
    },
  }))
  const app = await start()
  await Promise.all([
    app.write('session', {accounts: [alice]}),
    app.write('session', {accounts: []}),
  ])
  expect(JSON.parse(store.get(ROOT)!).session.accounts).toEqual([])
})

test('a keystore that answers too late costs a sign-in, not the stored tokens', async () => {
  const secrets = new Map([['session-tokens:did:plc:alice', JSON.stringify(tokens)]])
  let delay = 60_000
  vi.doMock('@/platform/secret-store', () => ({
    secretStore: {
      async getItem(key: string) {
        await new Promise(resolve => setTimeout(resolve, delay))
        return secrets.get(key) ?? null
      },
      removeItem: async (key: string) => void secrets.delete(key),
    },
  }))
  keep({session: {accounts: [alice]}, languagePrefs})
  const app = await start({waiting: 90_000})
  expect(app.get('session').accounts).toEqual([alice])
  await app.write('session', {accounts: [{...alice}]})
  delay = 0
  expect((await start()).get('session').accounts).toEqual([{...alice, ...tokens}])
})

test('a token text that cannot be read costs one account its tokens, and nothing else', async () => {
  const first = await start()
  const bob = {...alice, did: 'did:plc:bob', ...tokens}
  await first.write('session', {accounts: [{...alice, ...tokens}, bob]})
  const [secret] = Object.keys(localStorage).filter(key => key.includes('alice'))
  for (const damaged of ['{"accessJwt"', 'null', '{"accessJwt":1,"refreshJwt":2}']) {
    localStorage.setItem(secret!, damaged)
    expect((await start()).get('session').accounts).toEqual([alice, bob])
  }
})

test('a record that comes after the start is joined with what was done meanwhile', async () => {
  const record = {
    session: {accounts: [alice], currentAccount: alice},
    languagePrefs,
    colorMode: 'dark',
    hiddenPosts: ['at://old'],
    pdsAddressHistory: ['https://old.test'],
  }
  const bob = {...alice, did: 'did:plc:bob'}
  const late = Promise.withResolvers<string>()
  const firstAnswers = {late: () => late.promise, failed: () => Promise.reject(new Error('busy'))}
  for (const [name, firstAnswer] of Object.entries(firstAnswers)) {
    keep(record)
    const answers = [firstAnswer]
    vi.doMock('@/platform/async-store', () => ({
      asyncStore: {
        getItem: async (key: string) => (await answers.shift()?.()) ?? localStorage.getItem(key),
        setItem: async (key: string, value: string) => localStorage.setItem(key, value),
      },
    }))
    const app = await start({waiting: 5000})
    expect([name, app.get('colorMode')]).toEqual([name, 'system'])
    const heard = vi.fn()
    app.onUpdate('session', heard)
    setTimeout(late.resolve, 50, JSON.stringify(record))
    await Promise.all([
      app.write('hiddenPosts', ['at://new']),
      app.write('session', {accounts: [bob], currentAccount: bob}),
    ])
    expect(kept()).toMatchObject({
      session: {accounts: [bob, alice], currentAccount: bob},
      colorMode: 'dark',
      hiddenPosts: ['at://old', 'at://new'],
      pdsAddressHistory: ['https://old.test'],
    })
    expect(heard).toHaveBeenCalledExactlyOnceWith(app.get('session'))
  }
})

test('a store that never answers does not hold up the start', async () => {
  const never = () => new Promise<never>(() => {})
  vi.doMock('@/platform/async-store', () => ({asyncStore: {getItem: never}}))
  expect((await start({waiting: 10_000})).get('colorMode')).toBe('system')
})
