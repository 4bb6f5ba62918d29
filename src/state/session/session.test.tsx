/*
 * Runs the real session Provider, backend client and socket against a sandbox server in the same
 * process. Each test starts as a guest on an empty session record, drives the app through `app`,
 * which Probe refills at each render, and looks at the requests, the storage and the clients
 * afterwards. Faults set on the sandbox delay, drop or replace single answers, and a close
 * followed by an open plays a restart. The clients and stores are module-wide, so the hooks around
 * each test have to bring them back to a guest's state.
 */
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, render, renderHook} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {signToken} from '../../../sandbox/http/tokens'
import {WebSocketServer} from '../../../sandbox/http/ws'
import {startSandbox} from '../../../sandbox/server'
import type {SessionState} from './index'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
// The document's own kind of socket does not understand Node's events.
globalThis.WebSocket = new WebSocketServer({noServer: true}).options.WebSocket as never

/**
 * Static imports would run before the settings and the WebSocket are put in place above, so the
 * app's modules are loaded dynamically from here on.
 */
const {askBeforeChange, createTyped, resetAccountData, registerAccountReset} = await import(
  '@/base/account-scope'
)
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {getMirvakWebSocketClient} = await import('@/lib/api/mirvak/socket')
const {speakerFor} = await import('@/lib/api/mirvak/speaker')
const {getCurrentUser} = await import('@/lib/api/mirvak/users')
const persisted = await import('@/state/persisted')
const session = await import('./index')
const {useMirvakAuthSync} = await import('./backend/auth-sync')
const {registerAhead} = await import('./backend/register')
const {useMirvakUserRegistration} = await import('./backend/registration')
const {RQKEY} = await import('./backend/own-user')
const {currentAccount} = await import('./current-account')
const {createDriveDesk} = await import('@/state/rides/drive/desk')
const {startAsGuest, useSessionStart} = await import('./start')
const {endedSession} = await import('./ended')
const {emitNetworkConfirmed} = await import('@/state/shell/navigation/events')
const {createTemporaryAgentsAndResume} = await import('./actions')
const {openSigninDialog} = session
const {openModal, useModals} = await import('@/state/shell/modals')
const {confirmOtherHost, prefetchAgeAssuranceData, rememberBirthDate} = await import(
  './agent/create'
)
const {saveLabelers} = await import('./agent/moderation')
const {AuthFactorTokenRequiredError} = await import('@/atproto/xrpc')
const {isSameOrigin} = await import('@/lib/links/urls')
const {asyncStore} = await import('@/platform/async-store')
const {preview} = await import('@/platform/preview')
// Imported for its effects alone; nothing of it is used by name here.
await import('@/shell/account/sign-out')

const {amina, youssef, lea, nadia, nour} = sandbox.accounts
const client = getMirvakApiClient()
const socket = getMirvakWebSocketClient()

/**
 * Holds what the last render saw. After a change it is out of date until Probe has rendered again,
 * hence the redraw or the polling before most checks.
 */
let app: SessionState & {
  api: ReturnType<typeof session.useSessionApi>
  agent: ReturnType<typeof session.useAgent>
  start: ReturnType<typeof useSessionStart>
  requireAuth: ReturnType<typeof session.useRequireAuth>
}
let queryClient: QueryClient

/**
 * Stands below the Provider, where the hooks find their contexts, and also runs the two hooks that
 * tie the session to the backend.
 */
function Probe() {
  useMirvakAuthSync()
  useMirvakUserRegistration()
  app = {
    ...session.useSession(),
    api: session.useSessionApi(),
    agent: session.useAgent(),
    start: useSessionStart(),
    requireAuth: session.useRequireAuth(),
  }
  return null
}

/** Starts the app on what the phone has stored. */
async function open() {
  // Storage has to be read before the first render, because the Provider builds its store in it.
  await persisted.init()
  // A new cache for each start keeps the users of an earlier one from answering.
  queryClient = new QueryClient()
  render(
    <QueryClientProvider client={queryClient}>
      <session.Provider>
        <Probe />
      </session.Provider>
    </QueryClientProvider>,
  )
}

/** Ends the app; the phone keeps its storage. */
async function close() {
  // Unmounting comes first, so that no effect of the old app reacts to the resets that follow.
  cleanup()
  resetAccountData()
  currentAccount.set(undefined)
  await persisted.write('hiddenPosts', [])
}

/** Lets views follow what has just changed. */
const redraw = () => new Promise(resolve => setTimeout(resolve))

/**
 * Signs in as the form does, at the service that the account's host names. A refused login rejects
 * before the redraw, so the caller gets the error itself.
 */
async function signIn({handle, password, host}: typeof amina) {
  const {MIRVAK_SERVICE, ZUDI_SERVICE} = sandbox.settings
  const service = host === 'own' ? MIRVAK_SERVICE : ZUDI_SERVICE
  const fields = {service, identifier: handle, password, authFactorToken: ''}
  await app.api.login(fields, 'LoginForm')
  await redraw()
}

/**
 * Finds requests by the end of their path, so "deleteSession" also matches the full method name.
 * The counts start at the last emptying of sandbox.requests.
 */
const asked = (path: string) => sandbox.requests.filter(request => request.path.endsWith(path))

beforeEach(async () => {
  await persisted.write('session', {accounts: []})
  // Empties the array in place, since the sandbox goes on adding to this very one.
  sandbox.requests.length = 0
  await open()
})
afterEach(async () => {
  // Some tests drop up to 1000 requests; what is left of such a fault would otherwise hit the next
  // test.
  sandbox.faults.clear()
  await close()
})
afterAll(() => sandbox.close())

/** The phone's record of an account, with an access token that ended a while ago. */
async function letTokenExpire(did: string) {
  // The lifetime of -60 seconds puts the end a minute into the past. The refresh token stays as it
  // was, so the session can still be renewed.
  const accessJwt = signToken({sub: did, scope: 'com.atproto.access'}, -60)
  const accounts = persisted
    .get('session')
    .accounts.map(account => (account.did === did ? {...account, accessJwt} : account))
  const current = accounts.find(account => account.did === did)
  // The current account is stored beside the list, so both have to carry the expired token.
  await persisted.write('session', {accounts, currentAccount: current})
}

const stored = (did: string) =>
  persisted.get('session').accounts.find(account => account.did === did)

test('a sign-in opens everything: the account, the backend token and the realtime socket', async () => {
  // A guest has an agent, too, but one without a did.
  expect(app).toMatchObject({hasSession: false, start: 'settled', agent: {did: undefined}})
  await signIn(amina)
  expect(app).toMatchObject({
    hasSession: true,
    currentAccount: {did: amina.did, handle: amina.handle, isSelfHosted: false},
    agent: {did: amina.did},
  })
  await expect.poll(() => socket.isConnected()).toBe(true)
  expect((await getCurrentUser(client)).data?.did).toBe(amina.did)
  // There is exactly one registration, and it carries the sign-in mark: signInAt is the issue time
  // read from the access token.
  expect(asked('/users/register').map(({body}) => body)).toEqual([
    expect.objectContaining({signIn: true, signInAt: expect.any(Number)}),
  ])
  const cached = queryClient.getQueryData(RQKEY(amina.did))
  expect(cached).toMatchObject({isMirvakUser: true, user: {did: amina.did}})
  // The token belongs to the client and must not lie in the query cache along with the user.
  expect(cached).not.toHaveProperty('user.token')
})

test('a switch leaves nothing of the first account, whatever was under way', async () => {
  const reset = vi.fn()
  const stop = registerAccountReset('test', reset)
  // Holds the first account's registration back for 150 ms, so that the switch happens while its
  // answer is still on the way.
  sandbox.faults.next('/api/v1/users/register', {delayMs: 150})
  await signIn(amina)
  const first = app.agent
  // Catching at once turns the later abort into a plain value; otherwise the rejection would go
  // unhandled until the test awaits it.
  const waiting = client.post('/api/v1/users/push-token', {}).catch(error => error)
  socket.joinConversation('secret')
  expect(reset).toHaveBeenCalledTimes(1)

  // The second registration takes longer than the rest of the first one. That opens a gap in which
  // the first account's answer has arrived and the second account has no token yet.
  sandbox.faults.next('/api/v1/users/register', {delayMs: 300})
  await signIn(youssef)
  expect(reset).toHaveBeenCalledTimes(2)
  // The agent of the account that was left loses its did, so code that still holds it can't act
  // for that account.
  expect([app.currentAccount?.did, app.agent.did, first.did]).toEqual([
    youssef.did,
    youssef.did,
    undefined,
  ])
  expect(socket.activeConversationId).toBeNull()
  // Once the late answer is in the cache under its own did, the client must still be without a
  // token: the answer may fill a cache entry, but not sign in the wrong account.
  await expect.poll(() => queryClient.getQueryData(RQKEY(amina.did))).toBeTruthy()
  expect(client.getJwtToken()).toBeNull()
  await expect.poll(() => socket.isConnected()).toBe(true)
  expect([client.getCurrentDid(), socket.userDid]).toEqual([youssef.did, youssef.did])
  expect((await getCurrentUser(client)).data?.did).toBe(youssef.did)
  // The request that waited for a token is ended by the switch and never reaches the server, where
  // it would have gone out under the second account.
  expect(await waiting).toMatchObject({status: 0, code: 'ACCOUNT_SWITCH_ABORT'})
  expect(asked('/push-token')).toEqual([])

  const account = app.accounts.find(({did}) => did === amina.did)
  // The stored tokens are enough to go back; no password is needed.
  await app.api.resumeSession(account!, true)
  await redraw()
  expect(app.currentAccount?.did).toBe(amina.did)
  stop()
})

test('whoever is at the phone is asked first, and a no leaves everything as it is', async () => {
  await signIn(amina)
  await signIn(youssef)
  // Answers no to each question, so the resume and the new sign-in below both have to fail.
  const ask = vi.fn(async () => false)
  const stop = askBeforeChange(ask)
  const back = app.accounts.find(({did}) => did === amina.did)!
  await expect(app.api.resumeSession(back, true)).rejects.toThrow('The account stays')
  await expect(signIn(lea)).rejects.toThrow('The account stays')
  // The refused sign-in must not even add its account to the list: it still has the two from
  // before.
  expect([app.currentAccount?.did, app.accounts.length]).toEqual([youssef.did, 2])
  // Signing in to the same account takes nothing from anybody.
  await signIn(youssef)
  // The two calls are those of the two refusals; the sign-in to the account in use asked nothing.
  expect(ask).toHaveBeenCalledTimes(2)
  stop()
  // With the question taken away the same switch goes through, which shows that the refusal alone
  // held it back.
  await app.api.resumeSession(back, true)
  await redraw()
  expect(app.currentAccount?.did).toBe(amina.did)
})

test('a token that is somebody else’s is not taken', async () => {
  const data = {did: youssef.did, token: 'theirs'}
  // The answer reports success but names another did than the account that registers.
  sandbox.faults.next('/api/v1/users/register', {body: {success: true, data}})
  await signIn(amina)
  // The checks below are for something that must not happen, so they have to wait until the answer
  // has been handled.
  await expect.poll(() => asked('/users/register').length).toBeGreaterThan(0)
  await redraw()
  expect(client.getJwtToken()).not.toBe('theirs')
  expect(queryClient.getQueryData(RQKEY(amina.did))).not.toMatchObject({user: {did: youssef.did}})
})

test('without a network the app starts signed in, on the stored session', async () => {
  await signIn(amina)
  await close()
  // The pattern matches every path, so nothing gets through. The stored access token has not ended
  // yet, and the start can do with it.
  sandbox.faults.next(/./, {drop: true, times: 1000})
  await open()
  await expect.poll(() => app.hasSession).toBe(true)
  expect(stored(amina.did)?.refreshJwt).toBeTruthy()
})

test('a service that is silent about ages keeps nobody out', async () => {
  // This promise never settles. A sign-in that waited for it without a limit would never end, and
  // the test would time out.
  const stop = prefetchAgeAssuranceData.fill(() => new Promise(() => {}))
  await signIn(amina)
  expect(app.hasSession).toBe(true)
  stop()
})

test('an expired session waits for the network, and loses nothing meanwhile', async () => {
  await signIn(amina)
  await letTokenExpire(amina.did)
  await close()
  sandbox.faults.next(/./, {drop: true, times: 1000})
  await open()
  // An ended access token needs a renewal, which can't get through, so the start neither signs in
  // nor gives up.
  await expect.poll(() => app.start).toBe('offline')
  expect(app.hasSession).toBe(false)
  // Losing the refresh token here would turn a bad connection into a sign-out.
  expect(stored(amina.did)?.refreshJwt).toBeTruthy()

  // The faults have to go before the network is announced, because that event sets off the next
  // try.
  sandbox.faults.clear()
  emitNetworkConfirmed()
  await redraw()
  await expect.poll(() => app.currentAccount?.did).toBe(amina.did)
  expect(app.start).toBe('settled')
})

test('only a refusal signs out, and the account stays in the list', async () => {
  await signIn(amina)
  await signIn(youssef)
  await letTokenExpire(youssef.did)
  await close()
  // This is the answer that means the refresh token is no longer accepted, unlike the other
  // failures in the table further down.
  const refusal = {status: 400, body: {error: 'ExpiredToken', message: 'Token has been revoked'}}
  sandbox.faults.next('com.atproto.server.refreshSession', refusal)
  await open()
  await expect.poll(() => app.start).toBe('settled')
  expect(app.hasSession).toBe(false)
  // The last account opened stands first. Only its tokens are gone; the other account can still be
  // resumed.
  expect(app.accounts.map(({did, refreshJwt}) => [did, !!refreshJwt])).toEqual([
    [youssef.did, false],
    [amina.did, true],
  ])
  expect(endedSession.get()?.did).toBe(youssef.did)
})

// Each row gives the answer to the renewal and the state the start ends in. The first four may
// come from something between the phone and the service, so the start stays "offline" and can try
// again. The unknown 400 is final for this start, but the tokens are kept and the account is noted
// in endedSession, so that the password can be asked for.
test.each([
  ['a page of the network in between', {status: 403, body: '<html>'}, 'offline'],
  ['a deploy', {status: 404, body: ''}, 'offline'],
  ['a request that took too long', {status: 408, body: ''}, 'offline'],
  ['trouble', {status: 503, body: {error: 'InternalServerError'}}, 'offline'],
  ['an odd refusal', {status: 400, body: {error: 'InvalidRequest'}}, 'settled'],
])('at the start, %s makes nobody a guest without a word', async (_, answer, start) => {
  await signIn(amina)
  await letTokenExpire(amina.did)
  await close()
  // This store belongs to the module and outlives close(), so an account noted by an earlier test
  // would still be in it.
  endedSession.set(undefined)
  // Answers five requests in the same way, so that a repeated try doesn't succeed unnoticed.
  sandbox.faults.next('com.atproto.server.refreshSession', {...answer, times: 5})
  await open()
  await expect.poll(() => app.start).toBe(start)
  expect(stored(amina.did)?.refreshJwt).toBeTruthy()
  expect(endedSession.get()?.did).toBe(start === 'settled' ? amina.did : undefined)
})

/**
 * A notification of the signed-in account, which must be gone once nobody is signed in.
 */
const TRAY = [{title: 'Omar', body: 'See you at nine', data: {}, hasSound: true}]

test('whose session ends in the middle of use can be asked for the password', async () => {
  await signIn(amina)
  // Without a backend token there would be nothing to unregister the device with later on.
  await expect.poll(() => client.isAuthenticated()).toBe(true)
  preview.tray = TRAY
  const refusal = {status: 400, body: {error: 'ExpiredToken', message: 'Token has been revoked'}}
  sandbox.faults.next('com.atproto.server.refreshSession', refusal)
  // The refusal reaches the caller as an error and also ends the session, which shows after the
  // redraw.
  await expect(app.agent.refreshSession()).rejects.toThrow()
  await redraw()
  expect(app.hasSession).toBe(false)
  expect(endedSession.get()?.did).toBe(amina.did)
  // Until then a guest reads nothing of theirs.
  expect(preview.tray).toEqual([])
  // The push token is taken back as well, so that the device gets no further messages for this
  // account.
  await expect.poll(() => asked('/tokens/unregister')).toHaveLength(1)

  endedSession.set(undefined)
  await signIn(amina)
  app.api.logoutCurrentAccount('Settings')
  // Whoever signs out on purpose isn't asked for the password, unlike after a refusal.
  expect(endedSession.get()).toBeUndefined()
})

test('what was being typed is back with its writer, and with nobody else', async () => {
  const form = createTyped(() => '')
  const refusal = {status: 400, body: {error: 'ExpiredToken', message: 'Token has been revoked'}}
  // Types something and then has the session ended by a refusal. The form has to be empty for the
  // guest right away, while the text waits for its writer.
  const typeAndEnd = async () => {
    await signIn(amina)
    form.set('half a post')
    sandbox.faults.next('com.atproto.server.refreshSession', refusal)
    await expect(app.agent.refreshSession()).rejects.toThrow()
    expect([app.agent.did, form.get()]).toEqual([undefined, ''])
  }
  await typeAndEnd()
  await signIn(amina)
  expect(form.get()).toBe('half a post')

  // They take turns, each with something half done.
  await signIn(youssef)
  expect(form.get()).toBe('')
  form.set('half a comment')
  await signIn(amina)
  expect(form.get()).toBe('half a post')
  await signIn(youssef)
  expect(form.get()).toBe('half a comment')
  form.set('')

  // These are the three ways to leave on purpose: removing the account, signing out everywhere and
  // signing out of this one. Each has to drop the kept text, whereas a session that merely ended
  // keeps it.
  const leavings = [
    () => app.api.removeAccount(stored(amina.did)!),
    () => app.api.logoutEveryAccount('Settings'),
    async () => {
      // typeAndEnd leaves a guest behind, so there has to be a sign-in before there is a current
      // account to sign out of.
      await signIn(amina)
      app.api.logoutCurrentAccount('Settings')
    },
  ]
  for (const leave of leavings) {
    await typeAndEnd()
    await leave()
    await redraw()
    await signIn(amina)
    expect(form.get()).toBe('')
  }

  // What a guest has typed belongs to nobody yet and goes along into the sign-in, for instance a
  // text begun before the app asked for one.
  app.api.logoutCurrentAccount('Settings')
  form.set('a guest asks')
  await signIn(youssef)
  expect(form.get()).toBe('a guest asks')
})

test('tokens that are renewed while the account is left are not lost', async () => {
  await signIn(amina)
  // The 150 ms leave time to sign in to the other account before the new tokens arrive.
  sandbox.faults.next('com.atproto.server.refreshSession', {delayMs: 150})
  const before = stored(amina.did)?.refreshJwt
  const renewal = app.agent.refreshSession()
  await signIn(youssef)
  // The old token is still stored at this point, which proves that the renewal really ends after
  // the switch.
  expect(stored(amina.did)?.refreshJwt).toBe(before)
  await renewal
  // The service has replaced the refresh token by now. If the answer of the left account were
  // ignored, that account would keep a spent one.
  expect(stored(amina.did)?.refreshJwt).not.toBe(before)
  expect(app.currentAccount?.did).toBe(youssef.did)
})

test('whoever will not wait for a dead service is a guest, and stays one', async () => {
  await signIn(amina)
  await letTokenExpire(amina.did)
  await close()
  sandbox.faults.next(/./, {drop: true, times: 1000})
  await open()
  await expect.poll(() => app.start).toBe('offline')
  // Ends the waiting by choice. The return of the network below would otherwise sign the account
  // in, as it does in the earlier test of an expired session.
  startAsGuest()
  sandbox.faults.clear()
  emitNetworkConfirmed()
  await redraw()
  expect(app).toMatchObject({start: 'settled', hasSession: false})
  // Being a guest is a matter of this start only; the account keeps its tokens and can be resumed
  // later.
  expect(stored(amina.did)?.refreshJwt).toBeTruthy()
})

test('tokens that were renewed behind the app are there after a restart', async () => {
  await signIn(amina)
  const before = stored(amina.did)?.refreshJwt
  await app.agent.refreshSession()
  // Read from the agent itself, to compare it with what reaches the storage.
  const renewed = app.agent.session?.refreshJwt
  expect(renewed).not.toBe(before)
  await close()
  // Reads the storage again without rendering the app, so the token found next can't come from a
  // renewal at the start.
  await persisted.init()
  expect(stored(amina.did)?.refreshJwt).toBe(renewed)
  // The refresh token has to be stored elsewhere and must not show up in this localStorage entry.
  expect(localStorage.getItem('DERI_RUVARAR')).not.toContain(renewed)
})

test('signing out ends the session everywhere, and forgets only what it must', async () => {
  await signIn(amina)
  await expect.poll(() => socket.isConnected()).toBe(true)
  // Taken beforehand, because signing out strips the tokens from the account while the request to
  // the service still needs this one.
  const {refreshJwt} = app.currentAccount!
  preview.tray = TRAY
  app.api.logoutCurrentAccount('Settings')
  await redraw()
  expect(preview.tray).toEqual([])
  expect(app).toMatchObject({hasSession: false, agent: {did: undefined}})
  // Signing out keeps the account in the list without its tokens; only removeAccount below takes
  // it out.
  expect(app.accounts).toMatchObject([{did: amina.did, accessJwt: undefined}])
  expect([client.isAuthenticated(), client.getCurrentDid()]).toEqual([false, null])
  expect(socket.connectionState).toBe('disconnected')
  // logoutCurrentAccount returns at once and the session is ended at the service in the
  // background, so the request has to be polled for.
  await expect.poll(() => asked('deleteSession')).toHaveLength(1)
  expect(asked('deleteSession')[0].headers.authorization).toBe(`Bearer ${refreshJwt}`)

  app.api.removeAccount(app.accounts[0])
  await redraw()
  expect(app.accounts).toEqual([])
})

test('a driver who signs out is offered to nobody', async () => {
  const {rachid} = sandbox.accounts
  await signIn(rachid)
  await expect.poll(() => client.isAuthenticated()).toBe(true)
  preview.permissions.location = 'granted'
  preview.place = {latitude: 34.02, longitude: -6.83}
  // Going online needs the location permission and a place, which the two lines before provide.
  const desk = createDriveDesk({haptic: vi.fn(), money: String})
  await desk.reload()
  await desk.toggleOnline()
  // The desk is closed while the driver is still online, so it must be the sign-out that takes
  // them off, not a screen that is still open.
  desk.close()
  const isOnline = () => sandbox.road.providerOf(rachid.did)?.online
  expect(isOnline()).toBe(true)
  app.api.logoutCurrentAccount('Settings')
  await expect.poll(isOnline).toBe(false)
})

test('the sign-in form gets the errors of the service as they are', async () => {
  await expect(signIn({...amina, password: 'wrong'})).rejects.toThrow(
    'Invalid identifier or password',
  )
  // The account has a second factor, and the empty authFactorToken makes the service ask for it.
  // The form tells this case by the class of the error.
  await expect(signIn(nadia)).rejects.toBeInstanceOf(AuthFactorTokenRequiredError)
  expect(app.accounts).toEqual([])
})

test('a foreign service that answers for a saved account replaces it only when its owner agrees', async () => {
  await signIn(amina)
  app.api.logoutCurrentAccount('Settings')
  const {MIRVAK_SERVICE, ZUDI_SERVICE} = sandbox.settings
  // Only the host differs, which makes signIn choose the other service.
  const foreign = {...youssef, host: 'network'} as typeof youssef
  // The foreign service claims the did of the saved account, so taking its answer would redirect
  // that account to another service.
  const answer = {
    did: amina.did,
    handle: amina.handle,
    accessJwt: signToken({sub: amina.did, scope: 'com.atproto.access'}, 600),
    refreshJwt: signToken({sub: amina.did, scope: 'com.atproto.refresh'}, 600),
  }
  const asked = vi.fn()
  // The refusal comes first, while the saved account still belongs to its old service. After the
  // consent there would be nothing left to protect.
  for (const agrees of [false, true]) {
    const stop = confirmOtherHost.fill(async hosts => {
      asked(hosts)
      return agrees
    })
    sandbox.faults.next('com.atproto.server.createSession', {status: 200, body: answer})
    const outcome = await signIn(foreign).catch(error => error)
    expect(outcome?.name).toBe(agrees ? undefined : 'AbortError')
    // Both values have to follow the answer: after a no there is no session and the saved service
    // is unchanged, after a yes there is a session at the foreign one.
    expect([app.hasSession, isSameOrigin(stored(amina.did)?.service, ZUDI_SERVICE)]).toEqual([
      agrees,
      agrees,
    ])
    stop()
  }
  // The question has to name both hosts, so that the owner can see which service would take the
  // place of which.
  const hosts = {saved: new URL(MIRVAK_SERVICE!).host, answering: new URL(ZUDI_SERVICE!).host}
  expect(asked.mock.calls).toEqual([
    [{handle: amina.handle, ...hosts}],
    [{handle: amina.handle, ...hosts}],
  ])
})

test('who could not be read at the start is signed in as soon as the record is there', async () => {
  await signIn(amina)
  await close()
  // Copies the stored record, empties the session through the app's own code and then puts the
  // copy back underneath. The app's memory is now empty while the phone still holds the account.
  const onThePhone = {...localStorage}
  await persisted.write('session', {accounts: []})
  Object.assign(localStorage, onThePhone)
  // Only the first read fails, so the start finds nobody although the record is there.
  vi.spyOn(asyncStore, 'getItem').mockRejectedValueOnce(new Error('busy'))
  await open()
  await expect.poll(() => app.start).toBe('settled')
  expect(app.accounts).toEqual([])
  // After a write of an unrelated setting the stored account has to turn up and be signed in,
  // rather than be overwritten by the empty list.
  await persisted.write('colorMode', 'dark')
  await expect.poll(() => app.currentAccount?.did).toBe(amina.did)
})

test('of two sign-ins at once the later one counts', async () => {
  // The first sign-in hangs for 150 ms and the second overtakes it, so the older answer arrives
  // last.
  sandbox.faults.next('com.atproto.server.createSession', {delayMs: 150})
  const first = signIn(amina).catch(error => error)
  await signIn(lea)
  expect(await first).toMatchObject({name: 'AbortError'})
  expect(app.currentAccount?.did).toBe(lea.did)
  // The answer that came too late leaves no account behind, not even in the list.
  expect(app.accounts).toHaveLength(1)
})

test('whoever has left the form by then is not signed in, and the new session ends', async () => {
  await signIn(lea)
  const form = new AbortController()
  // Holds the answer until letGo is called, so the order of the steps doesn't depend on timing.
  const held = sandbox.faults.hold('com.atproto.server.createSession')
  const fields = {identifier: amina.handle, password: amina.password, authFactorToken: ''}
  const service = sandbox.settings.MIRVAK_SERVICE
  const signingIn = app.api.login({service, ...fields}, 'LoginForm', form.signal)
  // The abort has to come after the request has reached the service. Only then does the service
  // open a session that somebody must end again.
  await held.arrived
  form.abort()
  held.letGo()
  await expect(signingIn).rejects.toMatchObject({name: 'AbortError'})
  expect([app.currentAccount?.did, app.accounts.length]).toEqual([lea.did, 1])
  // The tokens that nobody wants are given back, or an unused session would stay open at the
  // service.
  expect(asked('com.atproto.server.deleteSession')).toHaveLength(1)
})

test('a backend token that ended is renewed, for requests and for the socket', async () => {
  await signIn(amina)
  await expect.poll(() => socket.isConnected()).toBe(true)
  // In a pocket it waits for somebody to look.
  preview.appState.set('background')
  sandbox.realtime.emit(amina.did, 'token_expired')
  await expect.poll(() => socket.isConnected()).toBe(false)
  // Gives an unwanted registration 50 ms to appear. The count must stay at the one from the
  // sign-in.
  await new Promise(done => setTimeout(done, 50))
  expect(asked('/users/register')).toHaveLength(1)
  // Coming to the front makes up for the request that was put off in the background, which is the
  // second registration.
  preview.appState.set('active')
  await expect.poll(() => asked('/users/register')).toHaveLength(2)
  await expect.poll(() => socket.isConnected()).toBe(true)

  // With the app in front the socket's request is answered at once, as the third registration.
  sandbox.realtime.emit(amina.did, 'token_expired')
  await expect.poll(() => asked('/users/register')).toHaveLength(3)
  await expect.poll(() => socket.isConnected()).toBe(true)

  const expired = {times: 3, status: 401, body: {success: false, error: {code: 'TOKEN_EXPIRED'}}}
  // Refuses three requests, one for each client in the list below.
  sandbox.faults.next('/api/v1/users/me', expired)
  // Keeps the renewal running for 1.1 seconds, so that all the refused requests meet it while it
  // is under way.
  sandbox.faults.next('/api/v1/users/register', {delayMs: 1100})
  const clients = [client, client, speakerFor(amina.did).client]
  const answers = await Promise.all(clients.map(one => one.get('/api/v1/users/me')))
  expect(answers.map(({success}) => success)).toEqual([true, true, true])
  // The three refusals share one renewal and bring the count from three to four. With a renewal
  // each it would be six.
  expect(asked('/users/register')).toHaveLength(4)
})

test('a session that was ended elsewhere ends when the app comes to the front, asked for rarely', async () => {
  await signIn(amina)
  await expect.poll(() => client.isAuthenticated()).toBe(true)
  const before = stored(amina.did)?.refreshJwt
  const start = Date.now()
  // Moves the clock to so many minutes after the sign-in and brings the app to the front, which is
  // when the session may be renewed.
  const comeBack = (minutes: number) => {
    vi.setSystemTime(start + minutes * 60_000)
    preview.appState.set('background')
    preview.appState.set('active')
  }
  // Only Date is replaced. Polling and the sandbox need real timers to go on.
  vi.useFakeTimers({toFake: ['Date']})
  try {
    // The pause of five minutes counts from the sign-in. Minute 4 is too early, minute 6 renews,
    // and minute 7 is only one minute after that, so a single renewal is expected.
    comeBack(4)
    comeBack(6)
    comeBack(7)
    await expect.poll(() => stored(amina.did)?.refreshJwt).not.toBe(before)
    expect(asked('refreshSession')).toHaveLength(1)

    sandbox.faults.next('com.atproto.server.refreshSession', {drop: true, times: 3})
    // Six minutes after the last renewal it is tried again. The three dropped tries raise the
    // count from one to four, and the session survives them.
    comeBack(12)
    await expect.poll(() => asked('refreshSession')).toHaveLength(4)
    expect(app.hasSession).toBe(true)

    const refusal = {status: 400, body: {error: 'ExpiredToken', message: 'Token has been revoked'}}
    sandbox.faults.next('com.atproto.server.refreshSession', refusal)
    // Again six minutes on, this time with a refusal, which ends the session as it would in the
    // middle of use.
    comeBack(18)
    await expect.poll(() => app.hasSession).toBe(false)
    expect(endedSession.get()?.did).toBe(amina.did)
  } finally {
    // Has to run even after a failed check, or later tests would go on with the shifted clock.
    vi.useRealTimers()
  }
})

test('a session that ended before the phone’s clock says so is renewed for the own backend, too', async () => {
  const error = {code: 'TOKEN_EXPIRED'}
  // The backend calls the token ended although it is still good by the phone's clock. The
  // registration then renews the session and is sent a second time.
  sandbox.faults.next('/api/v1/users/register', {status: 401, body: {success: false, error}})
  await signIn(amina)
  await expect(client.get('/api/v1/users/me')).resolves.toMatchObject({success: true})
  // One renewal is enough; the request itself must not set off another.
  expect(asked('refreshSession')).toHaveLength(1)
})

test('what a start registers ahead is taken over, and nothing of it by anybody else', async () => {
  await signIn(amina)
  await expect.poll(() => client.isAuthenticated()).toBe(true)
  // Plays a restart up to the moment before the app is rendered. The registration is sent from the
  // stored account, and the requests are emptied first so that it is counted.
  const restart = async () => {
    await close()
    await persisted.init()
    sandbox.requests.length = 0
    registerAhead(stored(amina.did)!)
  }
  await restart()
  // A registration sent ahead doesn't sign the client in by itself; that is left to the app once
  // it has opened the account.
  expect(client.isAuthenticated()).toBe(false)
  await open()
  await expect.poll(() => client.isAuthenticated()).toBe(true)
  // The single request shows that the app has used the answer sent for ahead instead of
  // registering again.
  expect(asked('/users/register')).toHaveLength(1)

  // One that fails was nobody's yet.
  sandbox.faults.next('/api/v1/users/register', {drop: true})
  // The fault is set before the restart, because the request goes out within it. This one is
  // dropped, and the app has to send its own as the second.
  await restart()
  await open()
  await expect.poll(() => client.isAuthenticated()).toBe(true)
  expect(asked('/users/register')).toHaveLength(2)

  // Somebody else signs in before the answer is there.
  sandbox.faults.next('/api/v1/users/register', {delayMs: 200})
  await restart()
  // Takes the account away after its registration has gone out, so the app opens as a guest while
  // the answer is still on its way.
  await persisted.write('session', {accounts: []})
  await open()
  await signIn(lea)
  await expect.poll(() => client.isAuthenticated()).toBe(true)
  // Waits beyond the 200 ms of the delayed answer, so that it has arrived before the checks.
  await new Promise(done => setTimeout(done, 250))
  expect(asked('/users/register').map(({body}) => (body as {did: string}).did)).toEqual([
    amina.did,
    lea.did,
  ])
  // The late token of the first account must not replace that of the account now signed in.
  await expect(getCurrentUser()).resolves.toMatchObject({data: {did: lea.did}})
})

test('a registration that failed is made up for once the network is back', async () => {
  sandbox.faults.next('/api/v1/users/register', {drop: true})
  await signIn(amina)
  await expect.poll(() => asked('/users/register')).toHaveLength(1)
  await expect
    .poll(() => {
      // Announced on each poll, because one event may come too early: it counts only after the
      // failure is noted and the pause between tries is over.
      emitNetworkConfirmed()
      return client.isAuthenticated()
    })
    .toBe(true)
  await expect.poll(() => socket.isConnected()).toBe(true)
})

test('on another network the socket is opened anew, and on none it is left alone', async () => {
  await signIn(amina)
  await expect.poll(() => socket.isConnected()).toBe(true)
  // Returns whether a new connection was opened. The wait of 300 ms is needed because the old
  // connection still counts as connected right after the change.
  const change = async (network: string) => {
    const before = socket.connectionId
    preview.network.set(network)
    await new Promise(resolve => setTimeout(resolve, 300))
    await expect.poll(() => socket.isConnected()).toBe(true)
    return socket.connectionId !== before
  }
  expect(await change('cellular')).toBe(true)
  // Without a network a new connection couldn't be opened, so the present one keeps its id.
  expect(await change('none')).toBe(false)
  expect(await change('wifi')).toBe(true)
})

test('a socket that the server closed is opened again by itself', async () => {
  await signIn(amina)
  await expect.poll(() => socket.isConnected()).toBe(true)
  const states: string[] = []
  const stop = socket.onStateChange(state => states.push(state))
  sandbox.realtime.disconnect(amina.did)
  await expect.poll(() => states.at(-1)).toBe('connected')
  // The loss has to be visible in between; otherwise the last state could be a connection that
  // never broke.
  expect(states).toContain('error')

  // One that closes each connection at once is called ever more rarely.
  states.length = 0
  // Cuts each new connection at once, like a server that accepts and then hangs up.
  const close = socket.onStateChange(state => {
    if (state === 'connected') sandbox.realtime.disconnect(amina.did)
  })
  sandbox.realtime.disconnect(amina.did)
  await new Promise(done => setTimeout(done, 1500))
  // Reconnecting without growing pauses would give far more than two connections within 1.5
  // seconds.
  expect(states.filter(state => state === 'connected').length).toBeLessThan(3)
  close()
  stop()
})

test('calls go to the right service with the right labelers, from the first one on', async () => {
  await signIn(amina)
  // Saved before the restart, so that the start has to bring the labelers back before the first
  // call goes out.
  await saveLabelers(amina.did, ['did:plc:mine'])
  await close()
  await open()
  await expect.poll(() => app.hasSession).toBe(true)
  sandbox.requests.length = 0
  const report = {reasonType: 'spam', subject: {did: lea.did}} as never
  // Only the headers that were sent matter here, so a call that fails must not end the test.
  await Promise.allSettled([
    app.agent.call('app.zudi.actor.getPreferences'),
    app.agent.call('app.zudi.feed.getTimeline', {}),
    app.agent.call('com.atproto.moderation.createReport', report, {
      headers: {'atproto-proxy': 'did:plc:mine#atproto_labeler'},
    }),
  ])
  const proxyOf = (path: string) => asked(path)[0].headers['atproto-proxy']
  // The account's own service answers for preferences, so no proxy is named. The timeline goes to
  // the app view, and a proxy given by the caller is kept.
  expect(proxyOf('getPreferences')).toBeUndefined()
  expect(proxyOf('getTimeline')).toBe(`${sandbox.settings.RIZAZAD_PROXY_DID}#zudi_appview`)
  expect(proxyOf('createReport')).toBe('did:plc:mine#atproto_labeler')
  const labelers = asked('getTimeline')[0].headers['atproto-accept-labelers']
  expect(labelers).toContain(`${sandbox.settings.MIRVAK_LABELER_DID};redact`)
  // The user's labeler comes last and without the redact flag that the app's own carries.
  expect(labelers).toMatch(/, did:plc:mine$/)
})

test('a birth date given at sign-in is there before the backend looks for it', async () => {
  const remember = vi.fn()
  const stop = rememberBirthDate.fill(remember)
  const birthDate = new Date('1990-05-01')
  const {handle, password} = amina
  const fields = {identifier: handle, password, authFactorToken: '', birthDate}
  // Slows down the reading of the preferences, so a login that didn't wait for the birth date to
  // be saved would return before putPreferences is sent.
  sandbox.faults.next('app.zudi.actor.getPreferences', {delayMs: 100})
  await app.api.login({service: sandbox.settings.MIRVAK_SERVICE, ...fields}, 'LoginForm')
  expect(remember).toHaveBeenCalledWith({did: amina.did, birthdate: birthDate.toISOString()})
  // Checked without polling, since the request must have been made by the time login resolves.
  expect(JSON.stringify(asked('putPreferences')[0]?.body)).toContain(birthDate.toISOString())
  stop()
})

test('a sign-up sends the fields of the form, and its account is current at once', async () => {
  const tokens = {
    accessJwt: signToken({sub: youssef.did, scope: 'com.atproto.access'}, 600),
    refreshJwt: signToken({sub: youssef.did, scope: 'com.atproto.refresh'}, 600),
  }
  // The sandbox gives a fixed answer with an existing did and a new handle, so no account has to
  // be created for it.
  const body = {did: youssef.did, handle: 'new.mirvak.test', ...tokens}
  sandbox.faults.next('com.atproto.server.createAccount', {status: 200, body})
  const fields = {handle: 'new.mirvak.test', email: 'new@mail.example', password: 'salam-salam'}
  await app.api.createAccount({
    service: sandbox.settings.MIRVAK_SERVICE,
    birthDate: new Date(),
    ...fields,
  })
  await redraw()
  expect(app.currentAccount).toMatchObject({did: youssef.did, handle: 'new.mirvak.test'})
  // The service gets these three fields and nothing more; the birth date and the address of the
  // service stay out of the body.
  expect(asked('createAccount').map(request => request.body)).toEqual([fields])
})

test('an account that waits for its turn is taken up as it was', async () => {
  await signIn(nour)
  await expect.poll(() => client.isAuthenticated()).toBe(true)
  await close()
  sandbox.requests.length = 0
  await open()
  await expect.poll(() => app.currentAccount?.signupQueued).toBe(true)
  await expect.poll(() => asked('/users/register')).not.toHaveLength(0)
  // A queued account is resumed with the tokens it has. It still registers with the backend, but
  // its session isn't renewed.
  expect(asked('refreshSession')).toEqual([])
})

test('details of the account are read anew without a sign-in', async () => {
  await signIn(amina)
  // The sandbox runs in this process, so changing the object changes what the service reports
  // next.
  amina.emailConfirmed = !amina.emailConfirmed
  await app.api.partialRefreshSession()
  await redraw()
  expect(app.currentAccount?.emailConfirmed).toBe(amina.emailConfirmed)
})

test('several accounts are resumed at once, less those that were revoked', async () => {
  await signIn(amina)
  await signIn(youssef)
  // The newest account comes first, so `good` is the second one signed in and `other` the first.
  const [good, other] = app.accounts
  const agents = await createTemporaryAgentsAndResume([{...other, refreshJwt: 'revoked'}, good])
  // The account with the revoked token is left out, and its failure doesn't keep the other from
  // being resumed.
  expect(agents.map(({did}) => did)).toEqual([youssef.did])
})

test('a guest who needs an account is asked to sign in, and the task does not run', async () => {
  const steps: string[] = []
  const open = renderHook(useModals).result
  const stop = openSigninDialog.fill(() => steps.push('ask'))
  // Something has to be open, to show that the request to sign in closes it first.
  act(() => openModal({name: 'over the screen'}))
  act(() => app.requireAuth(() => steps.push('task')))
  expect(open.current.isModalActive).toBe(false)
  await signIn(amina)
  // The function is read from `app` again, because the one from before the sign-in still takes the
  // user for a guest.
  app.requireAuth(() => steps.push('task'))
  // The guest's task isn't made up for after the sign-in: it stands in the list once, from the
  // second call.
  expect(steps).toEqual(['ask', 'task'])
  stop()
})
