import {io} from 'socket.io-client'
import {afterAll, beforeAll, expect, test} from 'vitest'
import {checkRecord} from './pds/record-rules'
import {type Sandbox, startSandbox} from './server'
import {callsTo} from './test-calls'

let sandbox: Sandbox
let xrpc: ReturnType<typeof callsTo>['xrpc']
let signIn: ReturnType<typeof callsTo>['signIn']
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
  ;({xrpc, signIn} = callsTo(sandbox))
})
afterAll(() => sandbox.close())

test('a refresh token gives one successor, also when it is used twice, and none once revoked', async () => {
  const {accessJwt, refreshJwt} = await signIn('amina')
  const refresh = (token: string) => xrpc('com.atproto.server.refreshSession', {token, body: {}})
  expect(await refresh(accessJwt)).toMatchObject({status: 400, error: 'InvalidToken'})
  const jti = (jwt: string) => JSON.parse(atob(jwt.split('.')[1])).jti
  const first = await refresh(refreshJwt)
  const second = await refresh(refreshJwt)
  expect(jti(first.refreshJwt)).toBe(jti(second.refreshJwt))
  await xrpc('com.atproto.server.deleteSession', {token: first.refreshJwt, body: {}})
  expect(await refresh(first.refreshJwt)).toMatchObject({status: 400, error: 'ExpiredToken'})
})

test('a sign-in with a second factor needs the code of the mail, once', async () => {
  expect(await signIn('nadia')).toMatchObject({status: 401, error: 'AuthFactorTokenRequired'})
  const authFactorToken = sandbox.outbox.at(-1)?.code
  expect(await signIn('nadia', {authFactorToken: 'AAAAA-AAAAA'})).toMatchObject({
    message: 'Token is invalid',
  })
  expect(await signIn('nadia', {authFactorToken})).toMatchObject({status: 200})
  expect(await signIn('nadia', {authFactorToken})).toMatchObject({message: 'Token is invalid'})
})

test('the backend token comes from an own access token and opens the socket', async () => {
  const {did, handle, accessJwt} = await signIn('amina')
  const register = async (body: object) => {
    const response = await fetch(`${sandbox.settings.MIRVAK_API_URL}/api/v1/users/register`, {
      method: 'POST',
      headers: {'content-type': 'application/json'},
      body: JSON.stringify(body),
    })
    return {status: response.status, ...(await response.json())}
  }
  const other = sandbox.accounts.youssef.did
  expect(await register({did: other, handle, accessJwt})).toMatchObject({
    status: 401,
    error: {code: 'INVALID_TOKEN'},
  })
  const {data} = await register({did, handle, accessJwt})
  expect(data.isAdult).toBe(true)

  const connect = (token: string) =>
    new Promise(resolve => {
      const socket = io(sandbox.settings.MIRVAK_API_URL, {
        path: '/ws',
        transports: ['websocket'],
        query: {did},
        auth: {did, token},
        forceNew: true,
      })
      const end = (result: string) => {
        socket.disconnect()
        resolve(result)
      }
      socket.on('connect', () => end('connected'))
      socket.on('connect_error', error => end(error.message))
    })
  expect(await connect(data.token)).toBe('connected')
  expect(await connect(accessJwt)).toBe('Authentication failed')
})

test('a phone account needs the ticket that its own number was given', async () => {
  const phone = async (path: string, body: object) => {
    const response = await fetch(`${sandbox.settings.MIRVAK_API_URL}/api/v1/users/phone/${path}`, {
      method: 'POST',
      headers: {'content-type': 'application/json'},
      body: JSON.stringify(body),
    })
    return response.json()
  }
  const ticketFor = async (number: string) => {
    await phone('code', {phone: number})
    const {data} = await phone('verify', {phone: number, code: sandbox.outbox.at(-1)?.code})
    return data.ticket
  }
  const email = `212611000001@${sandbox.settings.PHONE_EMAIL_DOMAIN}`
  const signUp = (phoneTicket: string) =>
    xrpc('com.atproto.server.createAccount', {
      body: {handle: 'new-one.mirvak.test', password: 'long enough', email, phoneTicket},
    })
  const own = await ticketFor('+212611000001')
  const other = await ticketFor('+212611000002')
  expect(await signUp(other)).toMatchObject({status: 400, error: 'InvalidPhoneTicket'})
  expect(await signUp(own)).toMatchObject({status: 200, emailConfirmed: true})
})

const post = 'app.zudi.feed.post'
const createdAt = new Date().toISOString()

async function write(
  session: {did: string; accessJwt: string},
  collection: string,
  record: object,
) {
  const body = {repo: session.did, collection, record: {...record, createdAt}}
  return xrpc('com.atproto.repo.createRecord', {token: session.accessJwt, body})
}

async function threadOf(uri: string, token?: string) {
  const query = `anchor=${encodeURIComponent(uri)}&viewerDid=${sandbox.accounts.youssef.did}`
  const on = token ? 'MIRVAK_SERVICE' : 'MIRVAK_APPVIEW_SERVICE'
  const {thread} = await xrpc(`app.zudi.unspecced.getPostThreadV2?${query}`, {token, on})
  return thread.map((item: {value: {post: object}}) => item.value.post)
}

test('what one person writes is seen by the others, and gone when it is taken back', async () => {
  const amina = await signIn('amina')
  const youssef = await signIn('youssef')
  const root = await write(amina, post, {text: 'Who has seen my blue bowl?'})
  const subject = {uri: root.uri, cid: root.cid}
  const like = await write(youssef, 'app.zudi.feed.like', {subject})
  await write(youssef, post, {text: 'It has soup in it.', reply: {root: subject, parent: subject}})

  const [seen, reply] = await threadOf(root.uri, youssef.accessJwt)
  expect(seen).toMatchObject({likeCount: 1, replyCount: 1, viewer: {like: like.uri}})
  expect(reply.record.text).toBe('It has soup in it.')
  const {notifications} = await xrpc('app.zudi.notification.listNotifications?limit=2', {
    token: amina.accessJwt,
  })
  expect(notifications.map((one: {reason: string}) => one.reason).sort()).toEqual(['like', 'reply'])

  const unlike = {
    repo: youssef.did,
    collection: 'app.zudi.feed.like',
    rkey: like.uri.split('/').at(-1),
  }
  const taken = await xrpc('com.atproto.repo.deleteRecord', {token: amina.accessJwt, body: unlike})
  expect(taken.status).toBe(401)
  await xrpc('com.atproto.repo.deleteRecord', {token: youssef.accessJwt, body: unlike})
  expect((await threadOf(root.uri))[0]).toMatchObject({likeCount: 0, replyCount: 1})
})

test('a named reader without a token gets nothing private', async () => {
  const youssef = await signIn('youssef')
  const [{uri, cid}] = await threadOf((await write(youssef, post, {text: 'Saved.'})).uri)
  const body = {uri, cid}
  await xrpc('app.zudi.bookmark.createBookmark', {token: youssef.accessJwt, body})
  expect((await threadOf(uri, youssef.accessJwt))[0].viewer.bookmarked).toBe(true)
  expect((await threadOf(uri))[0].viewer.bookmarked).toBe(false)
})

test.each([
  ['a text that is too long', post, {text: 'é'.repeat(301)}],
  ['a like of nothing', 'app.zudi.feed.like', {subject: 'at://x'}],
  ['a record of another kind', post, {$type: 'app.zudi.feed.like', text: ''}],
])('a server refuses %s', async (_, collection, record) => {
  expect(await write(await signIn('amina'), collection, record)).toMatchObject({
    status: 400,
    error: 'InvalidRequest',
  })
})

test('a search finds what its user writes without accents, hamzas and the two dots of an ending', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const find = async (path: string, q: string) => {
    const isNetwork = path.startsWith('app.')
    const asked = `${path}?q=${encodeURIComponent(q)}`
    const answer = isNetwork ? xrpc(asked) : ask(asked, {token: await backendToken('amina')})
    return JSON.stringify(await answer)
  }
  const people = 'app.zudi.actor.searchActors'
  expect(await find(people, 'فاطمه')).toContain('فاطمة')
  expect(await find(people, 'انور')).toContain('أنور')
  expect(await find('app.zudi.feed.searchPosts', 'theiere')).toContain('théière')
  const tea = await find('app.zudi.feed.searchPosts', 'thé')
  expect([tea.includes('thé'), tea.includes('the ')]).toEqual([true, false])
  expect(await find('app.zudi.feed.searchPosts', "c'était")).toContain('C’était')
  expect(await find('/api/v1/feed/search', 'فاطمه')).toContain('فاطمة')
  expect(await find('/api/v1/chat/conversations/users/search', 'فاطمه')).toContain('فاطمة')
  expect(await find('/api/v1/commerce/products/search', 'زيت اركان')).toContain('أركان')
})

test('every seeded record is one that a server would take', async () => {
  for (const {did, host, status} of Object.values(sandbox.accounts)) {
    if (status) continue
    const on = host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE'
    const {collections} = await xrpc(`com.atproto.repo.describeRepo?repo=${did}`, {on})
    for (const collection of collections) {
      const query = `repo=${did}&collection=${collection}&limit=100`
      const {records} = await xrpc(`com.atproto.repo.listRecords?${query}`, {on})
      for (const {uri, value} of records) {
        expect(() => checkRecord(collection, uri.split('/').at(-1), value)).not.toThrow()
      }
    }
  }
})

test('a fault meets the chosen service the given number of times', async () => {
  const ask = (on: string) =>
    xrpc('com.atproto.identity.resolveHandle?handle=lea.example', {on}).catch(() => 'no answer')
  sandbox.faults.next('com.atproto.identity.resolveHandle', {status: 503, service: 'pds'})
  sandbox.faults.next('com.atproto.identity.*', {drop: true, service: 'pds'})
  expect(await ask('ZUDI_SERVICE')).toMatchObject({status: 200})
  expect(await ask('MIRVAK_SERVICE')).toMatchObject({status: 503})
  expect(await ask('MIRVAK_SERVICE')).toBe('no answer')
  expect(await ask('MIRVAK_SERVICE')).toMatchObject({did: sandbox.accounts.lea.did})
})

test('replies and quotes that a gate forbids stand nowhere', async () => {
  const amina = await signIn('amina')
  const youssef = await signIn('youssef')
  const {uri, cid} = await write(amina, post, {text: 'I talk, you nod.'})
  const gate = (kind: string, rules: object) =>
    xrpc('com.atproto.repo.putRecord', {
      token: amina.accessJwt,
      body: {
        repo: amina.did,
        collection: `app.zudi.feed.${kind}`,
        rkey: uri.split('/').at(-1),
        record: {post: uri, createdAt, ...rules},
      },
    })
  await gate('threadgate', {allow: []})
  await gate('postgate', {embeddingRules: [{$type: 'app.zudi.feed.postgate#disableRule'}]})
  const subject = {uri, cid}
  await write(youssef, post, {text: 'But', reply: {root: subject, parent: subject}})
  const embed = {$type: 'app.zudi.embed.record', record: subject}
  const quote = await write(youssef, post, {text: 'She talks, we nod.', embed})

  const thread = await threadOf(uri, youssef.accessJwt)
  expect(thread).toHaveLength(1)
  const viewer = {replyDisabled: true, embeddingDisabled: true}
  expect(thread[0]).toMatchObject({replyCount: 0, quoteCount: 0, viewer})
  const [shown] = await threadOf(quote.uri, youssef.accessJwt)
  expect(shown.embed.record).toMatchObject({notFound: true})
})
