import {afterAll, beforeAll, expect, test} from 'vitest'
import {APPVIEW, HOSTING} from './families'
import {signToken} from './http/tokens'
import {type Sandbox, startSandbox} from './server'
import {callsTo} from './test-calls'
import {CHAT_DID, FEED_SERVICE_DID, LABELER_DID, PUBLIC_APPVIEW_DID} from './world/identities'

let sandbox: Sandbox
let calls: ReturnType<typeof callsTo>
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  calls = callsTo(sandbox)
})
afterAll(() => sandbox.close())

const PROFILE = 'app.zudi.actor.getProfile'
const PREFERENCES = 'app.zudi.actor.getPreferences'
const THREAD = 'app.zudi.unspecced.getPostThreadV2'

/** Tokens that say who somebody is, but not to this service, not now, or not for this. */
async function badTokens() {
  const {did, refreshJwt} = await calls.signIn('amina')
  const {accessJwt: elsewhere} = await calls.signIn('tom')
  const {MIRVAK_SERVICE: aud} = sandbox.settings
  return {
    expired: signToken({scope: 'com.atproto.access', sub: did, aud}, -1),
    refreshJwt,
    elsewhere,
    forAnotherService: signToken({iss: did, sub: did, aud: 'did:web:video.example'}, 60),
    forged: `${signToken({scope: 'com.atproto.access', sub: did, aud}, 60).slice(0, -4)}aaaa`,
  }
}

test('no method that needs an account answers to a guest or to a token that is not for it', async () => {
  const tokens = await badTokens()
  const methods = [...HOSTING, ...APPVIEW]
    .flatMap(family => Object.entries(family))
    .filter(([, {access}]) => access === 'account' || access === 'owner')
  expect(methods.length).toBeGreaterThan(70)
  for (const [name] of methods) {
    const ask = async (token?: string) => {
      const got = await calls.xrpc(name, {token})
      return got.status === 405 ? calls.xrpc(name, {token, body: {}}) : got
    }
    expect(await ask(), name).toMatchObject({status: 401, error: 'AuthMissing'})
    for (const [kind, token] of Object.entries(tokens)) {
      const error = kind === 'expired' ? 'ExpiredToken' : 'InvalidToken'
      expect(await ask(token), `${name} ${kind}`).toMatchObject({status: 400, error})
    }
  }
})

test('the own backend takes its own tokens alone, while they last', async () => {
  const {did, accessJwt} = await calls.signIn('amina')
  const paths = [
    'chat/convo/list',
    'commerce/orders/seller',
    'commerce/bookings',
    'commerce/quote-requests?role=seller',
    'commerce/resources',
    'commerce/services',
    'commerce/staff/me',
    'commerce/store-hours',
    `games/players/${did}`,
    'gifts/wallet',
    'interests',
    'jobs/mine',
    'notifications',
    'payouts/balance',
    'playlists',
    'reactions?uri=at://x',
    'roles/me',
    'studio/projects',
    `shops/of/${did}`,
    'subscriptions/my-subscriptions',
    'users/me',
  ]
  const old = signToken({aud: 'backend', sub: did}, -1)
  for (const path of paths) {
    const ask = (token?: string) => calls.ask(`/api/v1/${path}`, {token})
    expect(await ask(), path).toMatchObject({status: 401, error: {code: 'INVALID_TOKEN'}})
    expect(await ask(accessJwt), path).toMatchObject({error: {code: 'INVALID_TOKEN'}})
    expect(await ask(old), path).toMatchObject({status: 401, error: {code: 'TOKEN_EXPIRED'}})
  }
  const {token} = await calls.xrpc(`com.atproto.server.getServiceAuth?aud=did:web:x`, {
    token: accessJwt,
  })
  const body = {did, handle: sandbox.accounts.amina.handle, accessJwt: token}
  expect(await calls.ask('/api/v1/users/register', {body})).toMatchObject({
    status: 401,
    error: {code: 'INVALID_TOKEN'},
  })
})

test('an app password opens less than the own one, also after a refresh, and until it is revoked', async () => {
  const app = await calls.signIn('amina', {password: 'app-salam'})
  const renew = (token: string) =>
    calls.xrpc('com.atproto.server.refreshSession', {token, body: {}})
  const {accessJwt: token, refreshJwt} = await renew(app.refreshJwt)

  const typesOf = async (jwt: string) => {
    const {preferences} = await calls.xrpc(PREFERENCES, {token: jwt})
    return preferences.map(({$type}: {$type: string}) => $type.split('#')[1])
  }
  const before = await calls.signIn('amina')
  const details = 'personalDetailsPref'
  expect(await typesOf(token)).not.toContain(details)
  const put = (preferences: object[]) =>
    calls.xrpc('app.zudi.actor.putPreferences', {token, body: {preferences}})
  expect(
    await put([{$type: `app.zudi.actor.defs#${details}`, birthDate: '2020-01-01'}]),
  ).toMatchObject({
    status: 400,
    message: `Do not have authorization to set preferences: app.zudi.actor.defs#${details}`,
  })
  expect(await put([])).toMatchObject({status: 200})
  expect(await typesOf(before.accessJwt)).toContain(details)

  expect(await calls.xrpc('com.atproto.server.listAppPasswords', {token})).toMatchObject({
    message: 'Bad token scope',
  })
  expect(
    await calls.xrpc('chat.zudi.convo.listConvos', {
      token,
      headers: {'atproto-proxy': `${CHAT_DID}#zudi_chat`},
    }),
  ).toMatchObject({message: 'Bad token method'})

  await calls.xrpc('com.atproto.server.revokeAppPassword', {
    token: before.accessJwt,
    body: {name: 'Old phone'},
  })
  expect(await renew(refreshJwt)).toMatchObject({status: 400, error: 'ExpiredToken'})
})

test('a new password ends the sessions that the old one opened', async () => {
  const {refreshJwt: token, accessJwt} = await calls.signIn('leila')
  const backend = await calls.backendToken('leila')
  const {email} = sandbox.accounts.leila
  await calls.xrpc('com.atproto.server.requestPasswordReset', {body: {email}})
  const reset = {token: sandbox.outbox.at(-1)?.code, password: '        '}
  await calls.xrpc('com.atproto.server.resetPassword', {body: reset})
  const renew = (jwt: string) =>
    calls.xrpc('com.atproto.server.refreshSession', {token: jwt, body: {}})
  expect(await renew(token)).toMatchObject({status: 400, error: 'ExpiredToken'})
  const asked = await calls.xrpc('com.atproto.server.getSession', {token: accessJwt})
  expect(asked).toMatchObject({status: 400, error: 'ExpiredToken'})
  expect(await calls.ask('/api/v1/users/me', {token: backend})).toMatchObject({status: 401})
  const {did, handle} = sandbox.accounts.leila
  const again = await calls.ask('/api/v1/users/register', {body: {did, handle, accessJwt}})
  expect(again).toMatchObject({status: 401})
  const {refreshJwt} = await calls.signIn('leila', {password: reset.password})
  expect(await renew(refreshJwt)).toMatchObject({status: 200})
})

const interactions = [{item: 'at://did:web:x/a/b', event: 'app.zudi.feed.defs#interactionSeen'}]
const report = {
  reasonType: 'com.atproto.moderation.defs#reasonSpam',
  subject: {$type: 'com.atproto.admin.defs#repoRef', did: 'did:web:x'},
}
test.each<[name: string, header: string | undefined, status: number, body?: object]>([
  ['app.zudi.feed.getTimeline', undefined, 200],
  ['app.zudi.feed.getTimeline', `${PUBLIC_APPVIEW_DID}#zudi_appview`, 200],
  ['app.zudi.feed.getTimeline', `${CHAT_DID}#zudi_chat`, 501],
  ['app.zudi.feed.getTimeline', 'did:web:nowhere.example#zudi_appview', 400],
  [PREFERENCES, `${PUBLIC_APPVIEW_DID}#zudi_appview`, 501],
  ['chat.zudi.convo.listConvos', `${CHAT_DID}#zudi_chat`, 200],
  ['chat.zudi.convo.listConvos', undefined, 400],
  ['app.zudi.feed.sendInteractions', `${FEED_SERVICE_DID}#zudi_fg`, 200, {interactions}],
  ['app.zudi.feed.sendInteractions', `${LABELER_DID}#zudi_fg`, 400, {interactions}],
  ['com.atproto.moderation.createReport', `${LABELER_DID}#atproto_labeler`, 200, report],
  ['com.atproto.moderation.createReport', `${PUBLIC_APPVIEW_DID}#zudi_appview`, 501, report],
])('a data server hands %s to %s: %i', async (name, header, status, body) => {
  const {accessJwt: token} = await calls.signIn('youssef')
  const headers = header ? {'atproto-proxy': header} : undefined
  expect(await calls.xrpc(name, {token, body, headers})).toMatchObject({status})
})

test('labels come from the labelers that a request names', async () => {
  const labelsFor = async (labelers?: string) => {
    const headers = labelers ? {'atproto-accept-labelers': labelers} : undefined
    const query = `${PROFILE}?actor=${sandbox.accounts.deals.did}`
    const {labels} = await calls.xrpc(query, {on: 'PUBLIC_APPVIEW', headers})
    return labels.map(({src, val}: {src: string; val: string}) => `${val} by ${src}`)
  }
  expect(await labelsFor()).toEqual([])
  expect(await labelsFor(`did:web:x;redact, ${LABELER_DID}`)).toEqual([`spam by ${LABELER_DID}`])
})

test('posts for signed-in readers are not given to somebody who is only named', async () => {
  const {houda, youssef} = sandbox.accounts
  const {accessJwt: token} = await calls.signIn('youssef')
  const hers = `com.atproto.repo.listRecords?repo=${houda.did}&collection=app.zudi.feed.post`
  const {records} = await calls.xrpc(hers)
  const query = `${THREAD}?anchor=${records[0].uri}&viewerDid=${youssef.did}`
  const kind = async (options: {token?: string; on?: string}) =>
    (await calls.xrpc(query, options)).thread.find(({depth}: {depth: number}) => !depth).value.$type
  expect(await kind({on: 'MIRVAK_APPVIEW_SERVICE'})).toMatch(/#threadItemNoUnauthenticated$/)
  expect(await kind({token})).toMatch(/#threadItemPost$/)
})

test('with an account its posts are gone everywhere', async () => {
  const {accessJwt: token, did} = await calls.signIn('khadija')
  const {accessJwt: reader} = await calls.signIn('youssef')
  const hers = `com.atproto.repo.listRecords?repo=${did}&collection=app.zudi.feed.post`
  const [{uri}] = (await calls.xrpc(hers)).records
  const seen = async () => {
    const {posts} = await calls.xrpc(`app.zudi.feed.getPosts?uris=${uri}`, {token: reader})
    const {thread} = await calls.xrpc(`${THREAD}?anchor=${uri}`, {token: reader})
    return [posts.length, thread[0].value.$type.split('#')[1]]
  }
  const change = (method: string, body = {}) =>
    calls.xrpc(`com.atproto.server.${method}`, {token, body})

  expect(await seen()).toEqual([1, 'threadItemPost'])
  await change('deactivateAccount')
  expect(await seen()).toEqual([0, 'threadItemNotFound'])
  await change('activateAccount')
  expect(await seen()).toEqual([1, 'threadItemPost'])

  await change('requestAccountDelete')
  const {password} = sandbox.accounts.khadija
  await change('deleteAccount', {did, password, token: sandbox.outbox.at(-1)?.code})
  expect(await seen()).toEqual([0, 'threadItemNotFound'])
})

test('whom a seller blocks finds nothing that they sell', async () => {
  const token = await calls.backendToken('tom')
  const paths = ['commerce/products/tea-bowl', 'commerce/services/wheel']
  const seen = () =>
    Promise.all(paths.map(async path => (await calls.ask(`/api/v1/${path}`, {token})).status))
  expect(await seen()).toEqual([200, 200])
  const {accessJwt, did: repo} = await calls.signIn('amina')
  const collection = 'app.zudi.graph.block'
  const record = {subject: sandbox.accounts.tom.did, createdAt: new Date().toISOString()}
  await calls.xrpc('com.atproto.repo.createRecord', {
    token: accessJwt,
    body: {repo, collection, record},
  })
  expect(await seen()).toEqual([404, 404])
})
