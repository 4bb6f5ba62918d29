/*
 * Drives push registration and sign-out against a sandbox backend, and checks which account gets
 * its pushes at which token. The earlier tests stub the client's post to count requests or see
 * their order; the long one signs sandbox accounts in and reads the sandbox's own table of tokens.
 * State inside own-backend, such as the last token given, carries over from test to test, so their
 * order matters. The last tests cover when permission is asked for, whom the network is told
 * about, and the badge.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {timeout} from '@/lib/async/wait'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0})
// The settings have to be in place before the app's modules load. That is why those are imported
// with await below: a static import would be evaluated before this line runs.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {getMirvakApiClient, MirvakApiClient} = await import('@/lib/api/mirvak/client')
const persisted = await import('@/state/persisted')
const {accessOf, createSessionApi} = await import('@/state/session/actions')
const {currentAccount} = await import('@/state/session/current-account')
const {isSessionExpired} = await import('@/state/session/jwt')
const {SessionStore} = await import('@/state/session/store')
const {decrementBadgeCount, resetBadgeCount} = await import('./badge')
const {mayAsk} = await import('./network-hooks')
const {unregisterPushToken} = await import('./network')
const {_registerMirvakPushToken, endLeftPushes, unregisterMirvakPushToken} = await import(
  './own-backend'
)
const {readAllowedToken} = await import('./registration')
const {preview} = await import('@/platform/preview')
const {getDevicePushToken} = await import('@/platform/push')
const {device} = await import('@/storage')
// No name is taken from this module: it is loaded for what it does on import.
await import('@/shell/account/sign-out')

const client = getMirvakApiClient()
const {amina, omar, salma} = sandbox.accounts
const TOKEN = 'push-token-of-this-browser'

// The first test leaves fake timers on, and the later ones wait for real time to pass. The
// permission goes back to undetermined because a test may have had it granted.
beforeEach(() => {
  vi.useRealTimers()
  preview.permissions.push = 'undetermined'
})

test('a registration is tried four times, and never for an account that has left', async () => {
  vi.useFakeTimers()
  const post = vi.spyOn(client, 'post').mockResolvedValue({success: false})
  currentAccount.set({did: 'did:plc:a'} as never)
  const tried = _registerMirvakPushToken({userDid: 'did:plc:a', token: TOKEN})
  // The attempts come at 0, 2000, 7000 and 17,000 ms, the sums of the pauses. At 16,999 three have
  // been made, and one more millisecond brings the fourth.
  await vi.advanceTimersByTimeAsync(16_999)
  expect(post).toHaveBeenCalledTimes(3)
  await vi.advanceTimersByTimeAsync(1)
  await tried
  expect(post).toHaveBeenCalledTimes(4)

  const left = _registerMirvakPushToken({userDid: 'did:plc:a', token: TOKEN})
  // The first attempt has gone out by now, since nothing is awaited before it. After the pause of
  // 2000 ms the account in use is another one and the loop returns, so the count is 4 + 1 = 5.
  currentAccount.set({did: 'did:plc:b'} as never)
  await vi.advanceTimersByTimeAsync(20_000)
  await left
  expect(post).toHaveBeenCalledTimes(5)
  post.mockRestore()
})

test('a registration that is under way comes first', async () => {
  const sent: string[] = []
  // The spy sits on the prototype because unregistering creates a client of its own, which a spy
  // on the shared client would miss.
  const post = vi.spyOn(MirvakApiClient.prototype, 'post').mockImplementation(async path => {
    // The registration is made the slower of the two. If unregistering did not wait for it,
    // 'unregister' would be noted first, and on a real backend the late registration would bring
    // the pushes back.
    if (path.endsWith('/tokens')) await timeout(50)
    sent.push(path.split('/').at(-1)!)
    return {success: true}
  })
  currentAccount.set({did: 'did:plc:a'} as never)
  void _registerMirvakPushToken({userDid: 'did:plc:a', token: TOKEN})
  await unregisterMirvakPushToken('did:plc:a', 'a token')
  expect(sent).toEqual(['tokens', 'unregister'])
  post.mockRestore()
})

test('who left while nothing could be reached is rid of their pushes later, if need be by a new token', async () => {
  const left = () => device.get(['leftPushes'])
  const post = vi.spyOn(MirvakApiClient.prototype, 'post').mockRejectedValue(new Error('Away'))
  await unregisterMirvakPushToken('did:plc:a', 'a token')
  expect(left()).toEqual(['did:plc:a'])
  post.mockClear().mockResolvedValue({success: true})
  await expect.poll(left, {timeout: 5000}).toBeUndefined()
  const userDid = 'did:plc:a'
  // TOKEN is what the tests above registered last: own-backend still remembers it and names it
  // here instead of reading the phone's token.
  expect(post).toHaveBeenCalledWith(expect.stringContaining('unregister'), {token: TOKEN, userDid})

  // The backend's token was never known, or went with the app.
  const before = await getDevicePushToken()
  post.mockClear()
  // With nobody in use, the new token is not registered for a current account, so the test can
  // expect no request at all.
  currentAccount.set(undefined)
  await unregisterMirvakPushToken('did:plc:a', undefined)
  // No polling is needed: unregistering waits for the new token to be taken, and the note is
  // cleared as part of that.
  expect([left(), post.mock.calls]).toEqual([undefined, []])
  expect(await getDevicePushToken()).not.toEqual(before)
  post.mockRestore()
})

test('who leaves is noted before the backend has given a token for it, and nothing is given up meanwhile', async () => {
  const before = await getDevicePushToken()
  const post = vi.spyOn(MirvakApiClient.prototype, 'post').mockResolvedValue({success: true})
  const asked = Promise.withResolvers<string>()
  const ended = unregisterMirvakPushToken('did:plc:a', asked.promise)
  // This is checked without awaiting anything first: the note must be written in the synchronous
  // part of the call, since the app may close right after it.
  expect(device.get(['leftPushes'])).toEqual(['did:plc:a'])
  // A try in the meantime must skip an account whose backend token is still being asked for.
  // Otherwise it would count as one nobody can speak for, and the phone would change its push
  // token, which the last expectation rules out.
  endLeftPushes()
  await timeout(50)
  expect(post).not.toHaveBeenCalled()
  asked.resolve('a token')
  await ended
  expect(device.get(['leftPushes'])).toBeUndefined()
  expect(post).toHaveBeenCalledOnce()
  expect(await getDevicePushToken()).toEqual(before)
  post.mockRestore()
})

test('a phone that can not read its push token keeps the note', async () => {
  // A fresh copy of own-backend has no last token, so it has to ask the mocked reader. The copy
  // used above would go on with the token it remembers.
  vi.resetModules()
  vi.doMock('./token', () => ({readDeviceToken: async () => undefined}))
  const anew = await import('./own-backend')
  const {device: storage} = await import('@/storage')
  await anew.unregisterMirvakPushToken('did:plc:a', 'a token')
  expect(storage.get(['leftPushes'])).toEqual(['did:plc:a'])
  // The note is taken away by hand, so that the retry already planned finds nobody left and stops.
  storage.set(['leftPushes'], undefined)
  vi.doUnmock('./token')
})

test('who leaves the phone gets no more pushes there, whoever is in use', async () => {
  await persisted.init()
  const store = new SessionStore()
  const api = createSessionApi(store, () => new AbortController().signal)
  // registerOthers gets access tokens through this shared accessOf, which needs the session api of
  // this test behind it.
  accessOf.fill(api.accessOf)
  const service = sandbox.settings.MIRVAK_SERVICE as string
  const signIn = async (name: string) => {
    const {did, handle: identifier, password} = sandbox.accounts[name]
    await api.login({service, identifier, password, authFactorToken: ''}, 'LoginForm')
    // The account in use is registered through the shared client, so that one must carry the
    // account's backend token before the registration starts.
    client.setAuth(did, await callsTo(sandbox).backendToken(name))
    await _registerMirvakPushToken({userDid: did, token: TOKEN})
  }
  for (const name of ['omar', 'salma', 'amina']) await signIn(name)
  const holders = () => [...sandbox.pushTokens.values()].map(({did}) => did)
  expect(holders()).toEqual([omar.did, salma.did, amina.did])

  // The system has changed the token: those who are signed in, but not in use, are reached by it, too. Somebody
  // who wasn't in use for hours gets new tokens for that, and keeps them: also where the first answer is lost.
  const ofOmar = () => store.getState().accounts.find(({did}) => did === omar.did)!
  const {accessJwt, refreshJwt} = ofOmar()
  // An expiry of 1 is one second after the epoch, long past. The pattern swaps the part between
  // the two dots of the token, its payload, and leaves header and signature alone.
  const past = btoa(JSON.stringify({exp: 1}))
  const details = {accessJwt: accessJwt!.replace(/\..*\./, `.${past}.`)}
  store.dispatch({type: 'details-read', did: omar.did, details})
  const tokens = () => [...sandbox.pushTokens.values()].map(({did, token}) => `${did} ${token}`)
  const all = [omar, salma, amina]
  sandbox.faults.next('com.atproto.server.refreshSession', {lose: true})
  // Only the last 12 characters of a given token are kept for comparison. For Omar and Salma these
  // are 'this-browser', while the new token ends in 'y-the-system', so both are registered again.
  await _registerMirvakPushToken({userDid: amina.did, token: 'changed-by-the-system'})
  expect(tokens()).toEqual(
    expect.arrayContaining(all.map(({did}) => `${did} changed-by-the-system`)),
  )
  expect(isSessionExpired(ofOmar())).toBe(false)
  expect(ofOmar().refreshJwt).not.toBe(refreshJwt)
  expect(currentAccount.get()?.did).toBe(amina.did)
  await _registerMirvakPushToken({userDid: amina.did, token: TOKEN})
  // The sandbox has an entry for each pair of account and token. Without this, holders would list
  // the accounts twice.
  for (const {did} of all) sandbox.pushTokens.delete(`${did} changed-by-the-system`)

  const remove = (did: string) =>
    api.removeAccount(store.getState().accounts.find(account => account.did === did)!)
  remove(omar.did)
  await expect.poll(holders).toEqual([salma.did, amina.did])

  // Somebody leaves while the phone is about to have their pushes sent to its changed token.
  for (const name of ['omar', 'amina']) await signIn(name)
  // Omar's turn in registerOthers stops here, after the first check that he is signed in. He
  // leaves during the wait, and the second check, made after the answer, must keep him from being
  // registered again.
  const asked = sandbox.faults.hold('/api/v1/users/register', {says: {did: omar.did}})
  const told = _registerMirvakPushToken({userDid: amina.did, token: 'changed-again'})
  await asked.arrived
  remove(omar.did)
  await expect.poll(() => device.get(['leftPushes'])).toBeUndefined()
  asked.letGo()
  await told
  const changed = [salma, amina].map(({did}) => `${did} changed-again`)
  expect(
    tokens()
      .filter(one => one.endsWith('changed-again'))
      .sort(),
  ).toEqual(changed.sort())
  await _registerMirvakPushToken({userDid: amina.did, token: TOKEN})
  // Omar was unregistered from 'changed-again', the last token at that moment, so his entry for
  // TOKEN is still there and has to be removed by hand.
  for (const key of [...changed, `${omar.did} ${TOKEN}`]) sandbox.pushTokens.delete(key)
  // Nobody can speak for somebody who left before a restart: the phone takes a new token for those who stay.
  await unregisterMirvakPushToken('did:plc:gone', undefined)
  await expect.poll(() => device.get(['leftPushes']), {timeout: 5000}).toBeUndefined()
  const {data} = await getDevicePushToken()
  const stays = [salma, amina].map(({did}) => `${did} ${data}`)
  // Polled because the account in use is registered in the background once the new token is there:
  // the note is cleared before that has finished.
  await expect.poll(tokens).toEqual(expect.arrayContaining(stays))
  for (const {did} of [salma, amina]) sandbox.pushTokens.delete(`${did} ${TOKEN}`)
  api.logoutCurrentAccount('Settings')
  await expect.poll(holders).toEqual([salma.did])
  api.logoutEveryAccount('Settings')
  // The backend has no token for her now, and the app may be closed before it gives one.
  expect(device.get(['leftPushes'])).toEqual([salma.did])
  await expect.poll(holders).toEqual([])
  // The sandbox closes here and not in a hook, so a test that needs it has to stand above this
  // one.
  await sandbox.close()
})

test('only the older layout asks for the permission at the start', async () => {
  expect([await readAllowedToken('v1'), await readAllowedToken('games')]).toEqual([
    undefined,
    undefined,
  ])
  // Still undetermined, so neither call above opened the request. This has to be checked before
  // the next line, which does ask.
  expect(preview.permissions.push).toBe('undetermined')
  expect(await readAllowedToken('older')).toBe((await getDevicePushToken()).data)
})

const open = {status: 'undetermined', canAskAgain: true} as const
const refused = {status: 'denied', canAskAgain: false} as const
// Each row gives the place, the layout, whether somebody is signed in, the permission and the
// expected answer. In the older layout Login asks without a session, while Home asks only with
// one; a refusal that can't be asked again ends it.
test.each([
  ['Login', 'older', false, open, true],
  ['Login', 'games', true, open, false],
  ['Login', 'older', true, refused, false],
  ['AfterOnboarding', 'older', true, open, false],
  ['Home', 'older', false, open, false],
  ['Home', 'older', true, open, true],
] as const)('asked at %s in the %s layout, signed in: %s, %j: %s', (...given) => {
  const [at, layout, hasSession, permission, isAsked] = given
  expect(mayAsk(at, {layout, hasSession, permission})).toBe(isAsked)
})

test('the network is told for every account, and only in the older layout', async () => {
  const asked: string[] = []
  const agent = (name: string, fails = false) => ({
    serviceUrl: new URL('https://staging.test'),
    async call() {
      asked.push(name)
      if (fails) throw new Error('No')
    },
  })
  // The first agent throws, and the second must be asked all the same.
  const agents = [agent('a', true), agent('b')] as never
  await unregisterPushToken(agents, 'v1')
  expect(asked).toEqual([])
  await unregisterPushToken(agents, 'older')
  expect(asked).toEqual(['a', 'b'])
})

test('the badge never falls below nothing', async () => {
  preview.badge = 3
  await decrementBadgeCount(1)
  expect(preview.badge).toBe(2)
  // 2 - 5 would be -3, but the badge stops at 0.
  await decrementBadgeCount(5)
  expect(preview.badge).toBe(0)
  preview.badge = 3
  await resetBadgeCount()
  expect(preview.badge).toBe(0)
})
