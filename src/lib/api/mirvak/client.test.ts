/*
 * Runs the client against a real HTTP server on this machine, which notes each request in `seen`
 * and leaves the reply to `answer`. Tests replace `answer`, sometimes between two calls, and
 * compare `seen` to learn what was sent, with which token and how often. Each test starts with a
 * fresh client that has no account, so requests that need a token wait up to ten seconds unless
 * `setAuth` or `refuseAuth` comes first.
 */
import {createServer, type IncomingMessage, type ServerResponse} from 'node:http'
import type {AddressInfo} from 'node:net'
import {afterAll, beforeAll, beforeEach, expect, test, vi} from 'vitest'
import {isStrangeRefusal} from '@/base/fetch-within'
import {sendGift} from '@/lib/money/api/gifts'
import {subscribeTo} from '@/lib/subscriptions/api/subscriptions'
import {MirvakApiClient, MirvakApiError, unwrap} from './client'
import {cancelAccountDeletion, checkUser, registerUser} from './users'

// Vitest lifts this above the imports, so the client already gets the replacement when it loads.
vi.mock('@/base/send-form', () => import('@/base/testing'))

interface Seen {
  method?: string
  url?: string
  token?: string
  type?: string
  body: string
}

type Answer = (seen: Seen, response: ServerResponse) => unknown

const json = (status: number, body: unknown) => (_seen: Seen, response: ServerResponse) =>
  response.writeHead(status, {'Content-Type': 'application/json'}).end(JSON.stringify(body))

let seen: Seen[]
let answer: Answer
let api: MirvakApiClient
let baseUrl: string

const server = createServer(async (request: IncomingMessage, response) => {
  let body = ''
  for await (const chunk of request) body += chunk
  const {method, url, headers} = request
  const entry = {method, url, token: headers.authorization, type: headers['content-type'], body}
  // Noted once the body is complete and before the answer: a test that polls `seen` knows that a
  // request has arrived even while its answer is held back.
  seen.push(entry)
  answer(entry, response)
})

beforeAll(async () => {
  // Port 0 lets the system choose a free one, which is read back for the base URL.
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  baseUrl = `http://127.0.0.1:${(server.address() as AddressInfo).port}`
})
afterAll(() => {
  // Some tests leave requests without an answer, and their open connections would keep the server
  // from closing.
  server.closeAllConnections()
  server.close()
})
beforeEach(() => {
  seen = []
  answer = json(200, {success: true, data: {}})
  api = new MirvakApiClient(baseUrl)
})

/**
 * Gives a request that should not go out the time to do so, before a test claims that none did.
 */
const settle = (ms = 30) => new Promise(resolve => setTimeout(resolve, ms))

test('requests wait for the first sign-in and go out with its token, public ones do not wait', async () => {
  const early = api.get('/early')
  // Nobody was signed in, so no account is left by this and `early` goes on waiting.
  api.clearAuth()
  const later = api.post('/later', {a: 1})
  await api.getNoAuth('/public')
  await registerUser({did: 'did:plc:a', handle: 'a.test', accessJwt: 'jwt'}, api)
  // The two early requests are still missing here: only those that ask for no token have passed
  // them.
  expect(seen.map(({url, token}) => [url, token])).toEqual([
    ['/public', undefined],
    ['/api/v1/users/register', undefined],
  ])

  api.setDid('did:plc:a')
  api.setAuth('did:plc:a', 'token-a')
  await Promise.all([early, later])
  // Both are released by the same token, and may arrive in either order.
  expect(seen.slice(2).map(({url, token}) => [url, token])).toEqual(
    expect.arrayContaining([
      ['/early', 'Bearer token-a'],
      ['/later', 'Bearer token-a'],
    ]),
  )
})

test('nothing of an account that was left is sent or delivered as another', async () => {
  const aborted = {status: 0, code: 'ACCOUNT_SWITCH_ABORT'}
  api.setDid('did:plc:a')
  // The error is caught at once and kept as a value, so that the rejection has a handler before
  // anybody awaits it.
  const waiting = api.post('/waiting', {}).catch(error => error)
  api.clearAuth()
  api.setDid('did:plc:b')
  api.setAuth('did:plc:b', 'token-b')
  // The token of the second account ends the wait, but the count of accounts left has risen since
  // the request was made, so it fails before it is sent.
  expect(await waiting).toMatchObject(aborted)
  expect(seen).toEqual([])

  let release = () => {}
  answer = (entry, response) => {
    release = () => json(200, {success: true, data: 'of b'})(entry, response)
  }
  const underWay = api.get('/mine').catch(error => error)
  // The request must have reached the server before the account changes. Otherwise this would only
  // repeat the case above, where nothing was sent.
  await expect.poll(() => seen.length).toBe(1)
  api.setAuth('did:plc:c', 'token-c')
  release()
  expect(await underWay).toMatchObject(aborted)
})

// Each row is a GET, and errors are caught into values, so that replies and failures share one
// check of the keys given. In the row with the page of words, 500 times four letters make 2000.
// The first 300 are kept, which are 75 repeats, and the ellipsis follows.
test.each<[string, Answer, unknown]>([
  [
    'a refusal under 200 is a reply',
    json(200, {success: false, error: {code: 'FULL'}}),
    {success: false, error: {code: 'FULL'}},
  ],
  ['an empty 2xx answer is no refusal, and promises nothing', (_, r) => r.writeHead(204).end(), {}],
  [
    'whoever asked for something has no answer in an empty one',
    (_, r) => r.writeHead(200).end(),
    {status: 0, code: 'NETWORK_ERROR'},
  ],
  [
    'the message and code of the backend',
    json(409, {success: false, error: {message: 'Taken', code: 'ROOMS_BOOKED'}}),
    {message: 'Taken', status: 409, code: 'ROOMS_BOOKED'},
  ],
  [
    'words that are none',
    json(400, {error: {message: {en: 'No'}, code: 7}}),
    {message: 'HTTP 400', code: 'UNKNOWN_ERROR'},
  ],
  [
    'a whole page of words',
    json(400, {error: {message: 'No! '.repeat(500)}}),
    {message: `${'No! '.repeat(75)}…`},
  ],
  [
    'no error in the body',
    json(404, {}),
    {message: 'HTTP 404', status: 404, code: 'UNKNOWN_ERROR'},
  ],
  [
    'a page in place of a failure',
    (_, r) => r.writeHead(502).end('<html>'),
    {message: 'HTTP 502', status: 502, code: 'UNKNOWN_ERROR'},
  ],
  [
    'a page in place of a reply',
    (_, r) => r.writeHead(200).end('<html>'),
    {status: 0, code: 'NETWORK_ERROR'},
  ],
  ['no answer', (_, r) => r.destroy(), {status: 0, code: 'NETWORK_ERROR'}],
])('%s', async (_name, given, expected) => {
  answer = given
  api.setAuth('did:plc:a', 'token')
  expect(await api.get('/x').catch(error => error)).toMatchObject(expected as object)
})

// With a page or nothing for a body, 403 and 404 count as no answer from the backend, while 413
// and 502 keep their number. `{}` is enough of a reply for its 403 to count.
test.each([
  [403, '<html>', 0],
  [403, '', 0],
  [404, '<html>', 0],
  // A server in front of the backend says these itself.
  [413, '<html>', 413],
  [502, '<html>', 502],
  [403, '{}', 403],
])('who refuses says so in the own form: %i with %j counts as %i', async (status, text, counts) => {
  answer = (_, response) => response.writeHead(status).end(text)
  api.setAuth('did:plc:a', 'token')
  // JSON requests and uploads read their answers in separate methods, and both must judge a
  // refusal alike.
  for (const send of [() => api.post('/x', {}), () => api.uploadFormData('/x', new FormData())]) {
    const error = await send().catch(error => error)
    expect([error.status, isStrangeRefusal(error)]).toEqual([counts, counts === 0])
  }
  // A path that the backend lacks is an empty shelf.
  const read = await api.get('/x').catch(error => error)
  // Only a GET keeps a 404 that came with a page. For the other statuses it counts as the POST
  // does.
  expect(read).toMatchObject({status: status === 404 ? 404 : counts})
})

test('a request that runs out of time fails like one without answer', async () => {
  answer = () => {}
  api.setAuth('did:plc:a', 'token')
  await expect(api.postLong('/slow', {}, 40)).rejects.toMatchObject({
    status: 0,
    code: 'NETWORK_ERROR',
  })
})

test('paths and bodies', async () => {
  api.setAuth('did:plc:a', 'token')
  await api.requestPaginated('/list')
  await api.requestPaginated('/list', {cursor: 'a&b', limit: 20})
  await checkUser('did:plc:a', api)
  await cancelAccountDeletion(api)
  await api.delete('/reaction', {emoji: '🎉'})
  await api.delete('/all')
  // A content type goes out only with a body: the last DELETE has neither. The `&` in the cursor
  // is encoded, or it would start another parameter.
  expect(seen.map(({method, url, type, body}) => [method, url, type, body])).toEqual([
    ['GET', '/list', undefined, ''],
    ['GET', '/list?cursor=a%26b&limit=20', undefined, ''],
    ['GET', '/api/v1/users/check?did=did%3Aplc%3Aa', undefined, ''],
    ['POST', '/api/v1/users/account/cancel-deletion', 'application/json', '{}'],
    ['DELETE', '/reaction', 'application/json', '{"emoji":"🎉"}'],
    ['DELETE', '/all', undefined, ''],
  ])
})

test('uploads are multipart, can be stopped, and fail with the reason', async () => {
  api.setAuth('did:plc:a', 'token')
  const form = new FormData()
  form.append('image', new Blob(['bytes']), 'a.png')
  await api.uploadFormData('/up', form)
  // The client sets no content type for a form, because only whoever writes the multipart body
  // knows its boundary.
  expect(seen[0]).toMatchObject({
    token: 'Bearer token',
    type: expect.stringContaining('multipart/form-data; boundary='),
    body: expect.stringContaining('bytes'),
  })

  answer = json(413, {error: {message: 'Too large', code: 'PHOTO_TOO_LARGE'}})
  await expect(api.uploadFormData('/up', form)).rejects.toMatchObject({status: 413})

  answer = () => {}
  const stop = new AbortController()
  const stopped = api.uploadFormData('/up', form, stop.signal)
  // Two uploads were answered before, so the third is the one that hangs. It is stopped only after
  // it has arrived.
  await expect.poll(() => seen.length).toBe(3)
  stop.abort()
  await expect(stopped).rejects.toMatchObject({status: 0, code: 'NETWORK_ERROR'})
})

test('a refused token is renewed and the request sent once more, where someone renews tokens', async () => {
  const expired = json(401, {error: {message: 'Expired', code: 'TOKEN_EXPIRED'}})
  answer = (entry, response) =>
    (entry.token === 'Bearer old' ? expired : json(200, {success: true}))(entry, response)
  api.setAuth('did:plc:a', 'old')
  // Without a handler the refusal goes straight to the caller, after a single request.
  await expect(api.post('/x', {})).rejects.toMatchObject({status: 401, code: 'TOKEN_EXPIRED'})
  expect(seen).toHaveLength(1)

  api.setTokenRefreshHandler(async () => api.setAuth('did:plc:a', 'new'))
  expect(await api.post('/x', {})).toEqual({success: true})
  // The first is from the call without a handler. The second call was refused with the old token,
  // and sent once more with the new one.
  expect(seen.map(({token}) => token)).toEqual(['Bearer old', 'Bearer old', 'Bearer new'])

  answer = json(401, {success: false, error: {code: 'UNAUTHORIZED'}})
  await expect(api.post('/x', {})).rejects.toMatchObject({status: 401})
  // Three before and two now: the renewed token is refused as well, and no third attempt follows.
  expect(seen).toHaveLength(5)
  api.setTokenRefreshHandler(() => Promise.reject(new Error('refused')))
  await expect(api.post('/x', {})).rejects.toMatchObject({status: 401})
  // The renewal fails, so nothing is sent again and the caller gets the first refusal, not the
  // handler's error.
  expect(seen).toHaveLength(6)
})

test('nobody waits for a token that the account was refused, until another account comes', async () => {
  api.setDid('did:plc:a')
  const waiting = api.get('/x')
  // A refusal for an account that isn't the current one changes nothing, so `/x` goes on waiting.
  api.refuseAuth('did:plc:b')
  await settle()
  expect(seen).toHaveLength(0)
  api.refuseAuth('did:plc:a')
  await waiting
  // The refusal is remembered: this one goes out at once, without a token.
  await api.get('/y')
  // Another account starts without the refusal, so `/z` waits again until its token comes.
  api.setDid('did:plc:b')
  const other = api.get('/z')
  await settle()
  expect(seen.map(({url}) => url)).toEqual(['/x', '/y'])
  api.setAuth('did:plc:b', 'token')
  await other
})

test('waiting for a token ends with it or at the limit', async () => {
  // The limit fulfils the wait and doesn't reject it, so callers have to look for the token
  // themselves.
  await api.waitForAuth(5)
  expect(api.getJwtToken()).toBeNull()
  let over = false
  const wait = api.waitForAuth(5000).then(() => {
    over = true
  })
  await settle()
  expect(over).toBe(false)
  api.setAuth('did:plc:a', 'token')
  await wait
})

test('nothing is paid by an empty answer', async () => {
  api.setAuth('did:plc:a', 'token')
  // Calling it starts both payments, so each of the two answers gets fresh ones.
  const pay = () => [subscribeTo({} as never, api), sendGift('7', 'rose', 1, undefined, api)]
  // To a POST the client reads an empty 200 as `{}`, which is no refusal. For a payment the
  // missing `success` must still count as a lost answer.
  answer = (_, response) => response.end()
  for (const paid of await Promise.allSettled(pay())) {
    expect(paid).toMatchObject({reason: {status: 0, code: 'NETWORK_ERROR'}})
  }
  answer = json(200, {success: true})
  expect(await Promise.all(pay())).toMatchObject([{success: true}, {success: true}])
})

test('unwrapping gives the data or the best message there is', () => {
  expect(unwrap({success: true, data: 3})).toBe(3)
  // The words inside `error` come before those beside it, and a fixed text stands in when there
  // are neither.
  for (const [envelope, message] of [
    [{success: false, error: {message: 'No room'}, message: 'x'}, 'No room'],
    [{success: false, message: 'Closed'}, 'Closed'],
    [{success: false}, 'Request failed'],
  ] as const) {
    expect(() => unwrap(envelope)).toThrow(message)
  }
  expect(() => unwrap({success: false})).toThrow(MirvakApiError)
})
