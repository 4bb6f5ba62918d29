/*
 * A real HTTP server on this machine plays the service, so the client and the agent are tested
 * together with the addresses, headers, bodies and statuses that go over the wire. Before each
 * test it starts with an empty log of requests and no answers. A test puts in answers by method
 * id, makes its calls, and then checks the result, the log or the session events. The app's
 * labelers are shared by the whole module, so they are emptied after each test.
 */
import {createServer, type IncomingHttpHeaders, type Server} from 'node:http'
import type {AddressInfo} from 'node:net'
import {afterEach, beforeEach, expect, test} from 'vitest'
import {Agent} from './agent'
import {setAppLabelers} from './labelers'
import type {Preference} from './lexicon/actor'
import {addSavedFeeds, queueNudges, setContentLabel, upsertMutedWords} from './preferences/change'
import type {Session, SessionEvent} from './session-agent'
import {
  AuthFactorTokenRequiredError,
  isRecordMissing,
  NO_ANSWER,
  XrpcClient,
  XrpcError,
} from './xrpc'

interface Request {
  method: string
  id: string
  query: URLSearchParams
  headers: IncomingHttpHeaders
  body: string
}

/**
 * Where html is given it goes out in place of body; where neither is, the response has no content.
 */
type Answer = {status?: number; body?: unknown; html?: string}

let server: Server
let service: string
let requests: Request[]
/** What each method answers; anything else is answered with an empty record. */
let answers: Record<string, (request: Request) => Answer | Promise<Answer>>

beforeEach(async () => {
  requests = []
  answers = {}
  server = createServer(async (incoming, response) => {
    const chunks: Buffer[] = []
    for await (const chunk of incoming) chunks.push(chunk)
    const url = new URL(incoming.url ?? '', 'http://localhost')
    // The id is what is left of the path: /base/xrpc/app.zudi.feed.getPosts is looked up as
    // app.zudi.feed.getPosts.
    const request = {
      method: incoming.method ?? '',
      id: url.pathname.replace('/base/xrpc/', ''),
      query: url.searchParams,
      headers: incoming.headers,
      body: Buffer.concat(chunks).toString(),
    }
    // Logged before the answer is made, so a request counts even while its answer is still
    // waiting.
    requests.push(request)
    // A method without an entry gets status 200 and an empty JSON object, but an entry that
    // returns an object without a body, as putPreferences does below, sends nothing after the
    // headers.
    const {status = 200, body, html} = (await answers[request.id]?.(request)) ?? {body: {}}
    response.writeHead(status, {'content-type': html ? 'text/html' : 'application/json'})
    response.end(html ?? (body === undefined ? '' : JSON.stringify(body)))
  })
  // Port 0 lets the system choose a free one, which can be read only once the server listens.
  await new Promise<void>(resolve => server.listen(0, '127.0.0.1', resolve))
  service = `http://127.0.0.1:${(server.address() as AddressInfo).port}/base`
})

afterEach(() => {
  setAppLabelers([])
  // Connections that fetch keeps alive would otherwise hold the server open after close.
  server.closeAllConnections()
  server.close()
})

const ids = () => requests.map(({id}) => id.split('.').at(-1))

const session: Session = {
  did: 'did:plc:me',
  handle: 'me.test',
  accessJwt: 'old',
  refreshJwt: 'refresh',
  email: 'me@example.com',
}

/**
 * The session is set directly instead of through a login, so the log and the events start empty
 * and hold just what the test itself causes.
 */
function signedIn() {
  const events: SessionEvent[] = []
  const agent = new Agent({service, persistSession: event => events.push(event)})
  agent.session = session
  return {agent, events}
}

/** A service that takes only the new access token. */
function expireOldToken() {
  answers['app.zudi.feed.getTimeline'] = ({headers}) =>
    headers.authorization === 'Bearer new'
      ? {body: {feed: []}}
      : {status: 400, body: {error: 'ExpiredToken', message: 'Token has expired'}}
  // No email comes with the new tokens, which lets a test see that the old one is carried over.
  answers['com.atproto.server.refreshSession'] = () => ({
    body: {did: session.did, handle: 'new.test', accessJwt: 'new', refreshJwt: 'refresh2'},
  })
}

test('a call carries its parameters, its headers and its body', async () => {
  // The slash at the end must not be doubled: with /base//xrpc/ the prefix would stay in the id,
  // and the answers below would not be found.
  const client = new XrpcClient(`${service}/`)
  // A space, an umlaut and an ampersand come back whole only where each value is encoded, and the
  // list travels as one parameter repeated.
  const uris = ['at://a b', 'at://ü&']
  answers['app.zudi.feed.getPosts'] = () => ({body: {posts: []}})
  const blob = {$type: 'blob', ref: {$link: 'bafy'}, mimeType: 'text/vtt', size: 1}
  answers['com.atproto.repo.uploadBlob'] = () => ({body: {blob}})
  await client.call('app.zudi.feed.getPosts', {uris}, {headers: {'Accept-Language': 'ar'}})
  await client.call('com.atproto.repo.uploadBlob', new Uint8Array([65]), {encoding: 'text/vtt'})
  const [read, upload] = requests
  expect([read.method, read.query.getAll('uris')]).toEqual(['GET', uris])
  expect(read.headers['accept-language']).toBe('ar')
  expect([upload.method, upload.body, upload.headers['content-type']]).toEqual([
    'POST',
    'A',
    'text/vtt',
  ])
})

// A JSON refusal keeps its status and name, or gets HTTP 400 as its name when it has none. A page
// with 200 or 403 counts as no answer from the service, while 502 and 413 keep their status even
// with a page.
test.each<[string, Answer, Partial<XrpcError>]>([
  [
    'a refusal',
    {status: 400, body: {error: 'InvalidPhone', message: 'No such number'}},
    {status: 400, error: 'InvalidPhone', message: 'No such number'},
  ],
  ['a page', {status: 502, html: '<p>'}, {status: 502, error: 'HTTP 502', message: 'HTTP 502'}],
  ['a page in place of an answer', {html: '<p>'}, {status: NO_ANSWER}],
  ['a page in place of a refusal', {status: 403, html: '<p>'}, {status: NO_ANSWER}],
  ['nothing in place of a refusal', {status: 404, html: ''}, {status: NO_ANSWER}],
  ['a file that a server in front refuses', {status: 413, html: '<p>'}, {status: 413}],
  ['a refusal without a name', {status: 400, body: {}}, {status: 400, error: 'HTTP 400'}],
])('%s is an error', async (_, answer, expected) => {
  answers['com.atproto.server.describeServer'] = () => answer
  // One promise is checked twice, so a single request serves for both the class and the fields.
  const call = new XrpcClient(service).call('com.atproto.server.describeServer')
  await expect(call).rejects.toBeInstanceOf(XrpcError)
  await expect(call).rejects.toMatchObject(expected)
})

test('a service that is away and a call that was aborted are told apart', async () => {
  const client = new XrpcClient('http://127.0.0.1:1')
  await expect(client.call('com.atproto.server.describeServer')).rejects.toMatchObject({
    status: NO_ANSWER,
    message: 'fetch failed',
  })
  // Aborted before the call begins: the error must come through as an AbortError and not be turned
  // into NO_ANSWER, which would look like a lost connection.
  const signal = AbortSignal.abort()
  const aborted = client.call('com.atproto.server.describeServer', {}, {signal})
  await expect(aborted).rejects.toHaveProperty('name', 'AbortError')
})

test('signing in finds the data server, and tells when a code is wanted', async () => {
  // An empty code counts as none and gets the 401; with 123 the session comes with a DID document
  // that names another host.
  answers['com.atproto.server.createSession'] = ({body}) =>
    JSON.parse(body).authFactorToken
      ? {
          body: {
            ...session,
            didDoc: {
              service: [
                {
                  id: '#atproto_pds',
                  type: 'AtprotoPersonalDataServer',
                  serviceEndpoint: 'http://pds.test',
                },
              ],
            },
          },
        }
      : {status: 401, body: {error: 'AuthFactorTokenRequired', message: 'A code was sent'}}
  const events: SessionEvent[] = []
  const agent = new Agent({service, persistSession: event => events.push(event)})
  const input = {identifier: 'me.test', password: 'pw', authFactorToken: ''}
  await expect(agent.login(input)).rejects.toBeInstanceOf(AuthFactorTokenRequiredError)
  // The refused attempt leaves neither a session nor an event behind.
  expect([agent.hasSession, events]).toEqual([false, []])
  await agent.login({...input, authFactorToken: '123'})
  // Later calls go to pds.test, taken from the document, and no longer to the service that was
  // signed in to.
  expect([agent.did, agent.dispatchUrl.host, events]).toEqual([session.did, 'pds.test', ['create']])
})

test('many calls with an expired token are answered after one refresh', async () => {
  expireOldToken()
  const {agent, events} = signedIn()
  // The calls start together with the old token, so they have to share one refresh; a second would
  // show in the log and as another update event.
  await Promise.all([1, 2, 3].map(limit => agent.call('app.zudi.feed.getTimeline', {limit})))
  expect(ids().filter(id => id === 'refreshSession')).toHaveLength(1)
  expect(events).toEqual(['update'])
  expect(agent.session).toMatchObject({handle: 'new.test', accessJwt: 'new', email: session.email})
})

test('an address that is confirmed while the tokens are renewed stays confirmed', async () => {
  const {agent} = signedIn()
  answers['com.atproto.server.refreshSession'] = () => {
    // The session is replaced while the refresh is on its way, and the answer says nothing of the
    // confirmation. It survives only if the new tokens are merged into the session as it stands
    // when the answer arrives, not as it was at the start.
    agent.session = {...session, emailConfirmed: true}
    return {body: {...session, email: undefined, refreshJwt: 'refresh2'}}
  }
  await agent.refreshSession()
  expect(agent.session).toMatchObject({refreshJwt: 'refresh2', emailConfirmed: true})
})

// Just the refusal with ExpiredToken ends the session. A 503, a page or a rate limit says nothing
// about the refresh token, so the account stays signed in and the event is network-error.
test.each<[string, Answer, boolean, SessionEvent]>([
  ['a refusal', {status: 400, body: {error: 'ExpiredToken'}}, false, 'expired'],
  ['a service in trouble', {status: 503, html: '<p>'}, true, 'network-error'],
  ['a page on the way', {html: '<p>'}, true, 'network-error'],
  ['another refusal', {status: 429, body: {error: 'RateLimitExceeded'}}, true, 'network-error'],
])('%s at the refresh: is the session kept?', async (_, answer, kept, event) => {
  expireOldToken()
  // Takes the place of the working refresh that expireOldToken has set.
  answers['com.atproto.server.refreshSession'] = () => answer
  const {agent, events} = signedIn()
  await expect(agent.call('app.zudi.feed.getTimeline')).rejects.toBeInstanceOf(XrpcError)
  expect([agent.hasSession, events]).toEqual([kept, [event]])
})

test('a refresh that comes back after the sign-out brings nobody back', async () => {
  expireOldToken()
  const {agent, events} = signedIn()
  const call = agent.call('app.zudi.feed.getTimeline')
  // Set after the call has begun, yet in time: the server runs in this same thread and can look
  // for an answer only once the test awaits.
  answers['com.atproto.server.refreshSession'] = () => {
    agent.session = undefined
    return {body: {...session, accessJwt: 'new', refreshJwt: 'refresh2'}}
  }
  // The caller gets the error of its first attempt, and the tokens that came too late are dropped
  // without an event.
  await expect(call).rejects.toHaveProperty('error', 'ExpiredToken')
  expect([agent.hasSession, events]).toEqual([false, []])
})

test("a call's own headers win over the agent's", async () => {
  setAppLabelers(['did:plc:app'])
  const {agent} = signedIn()
  // The app's labeler is named here too, but must go out once, with redact, ahead of the account's
  // own.
  agent.labelers = ['did:plc:app', 'did:plc:mine']
  agent.proxy = 'did:web:api.test#appview'
  answers['chat.zudi.convo.listConvos'] = () => ({body: {convos: []}})
  await agent.call('chat.zudi.convo.listConvos', {}, {headers: {'Atproto-Proxy': 'did:x:y#chat'}})
  await agent.call('chat.zudi.convo.listConvos', {}, {headers: {authorization: 'Bearer mine'}})
  // Each call replaces just the header it names, whatever its case: the first keeps the agent's
  // token, the second the agent's proxy.
  expect(requests.map(({headers}) => [headers['atproto-proxy'], headers.authorization])).toEqual([
    ['did:x:y#chat', 'Bearer old'],
    ['did:web:api.test#appview', 'Bearer mine'],
  ])
  expect(requests[0].headers['atproto-accept-labelers']).toBe('did:plc:app;redact, did:plc:mine')
})

test('records are written under a new key and taken back by their address', async () => {
  const {agent} = signedIn()
  answers['com.atproto.repo.createRecord'] = () => ({body: {uri: 'at://x', cid: 'bafy'}})
  await agent.like('at://did:plc:a/app.zudi.feed.post/1', 'bafy', {uri: 'at://via', cid: 'bafy2'})
  await agent.deleteLike('at://did:plc:me/app.zudi.feed.like/3k')
  const [create, remove] = requests.map(({body}) => JSON.parse(body))
  expect(create).toMatchObject({
    repo: session.did,
    collection: 'app.zudi.feed.like',
    record: {$type: 'app.zudi.feed.like', via: {uri: 'at://via'}, createdAt: expect.any(String)},
  })
  expect(remove).toEqual({repo: session.did, collection: 'app.zudi.feed.like', rkey: '3k'})
  // The key 3k is the same as in the deletion above, but the account in the address is a
  // stranger's. deleteLike is async and rejects, while deletionOf throws at once, hence the two
  // forms.
  await expect(agent.deleteLike('at://did:plc:a/app.zudi.feed.like/3k')).rejects.toThrow('belongs')
  expect(() => agent.deletionOf('at://did:plc:a/app.zudi.feed.like/3k')).toThrow('belongs')
})

test('a profile that changed in between is read again before it is written', async () => {
  const {agent} = signedIn()
  // The first write carries cid a and is refused, as the record turns into b with another name
  // meanwhile. The second round reads b, applies the change to it, and is let through.
  let stored = {cid: 'a', value: {$type: 'app.zudi.actor.profile', displayName: 'Me'}}
  answers['com.atproto.repo.getRecord'] = () => ({body: {uri: 'at://x', ...stored}})
  answers['com.atproto.repo.putRecord'] = ({body}) => {
    const {swapRecord} = JSON.parse(body)
    if (swapRecord === 'b') return {body: {uri: 'at://x', cid: 'c'}}
    stored = {cid: 'b', value: {...stored.value, displayName: 'Changed'}}
    return {status: 400, body: {error: 'InvalidSwap'}}
  }
  await agent.upsertProfile(old => ({...old!, description: 'New'}))
  // The name left by the other writer stays beside the new description, so the update ran again on
  // the fresh record.
  expect(JSON.parse(requests.at(-1)!.body).record).toEqual({
    $type: 'app.zudi.actor.profile',
    displayName: 'Changed',
    description: 'New',
  })
  // The name of 65 letters fails the check between reading and writing, so the log grows by the
  // read alone.
  const count = requests.length
  await expect(
    agent.upsertProfile(old => ({...old!, displayName: 'x'.repeat(65)})),
  ).rejects.toThrow('too long')
  expect(requests.slice(count).map(({id}) => id)).toEqual(['com.atproto.repo.getRecord'])
})

test('preferences change one at a time, and unknown ones stay', async () => {
  const {agent} = signedIn()
  const unknown = {$type: 'app.zudi.actor.defs#laterPref', any: 1} as unknown as Preference
  let stored: Preference[] = [unknown]
  answers['app.zudi.actor.getPreferences'] = () => ({body: {preferences: stored}})
  answers['app.zudi.actor.putPreferences'] = async ({body}) => {
    // The wait leaves room for a race: a change that did not wait its turn would read the old list
    // here, and its write would wipe out this one.
    await new Promise(resolve => setTimeout(resolve, 10))
    stored = JSON.parse(body).preferences
    return {}
  }
  const changes = [
    queueNudges('a'),
    queueNudges(['b', 'a']),
    upsertMutedWords([{value: '#Art ', targets: ['tag']}]),
    addSavedFeeds([{type: 'feed', value: 'at://feed', pinned: false}]),
    setContentLabel({label: 'porn', visibility: 'warn'}),
  ]
  await Promise.all(changes.map(change => agent.updatePreferences(change)))
  expect(stored[0]).toEqual(unknown)
  const {zudiAppState, moderationPrefs, savedFeeds} = await agent.getPreferences()
  // Queueing a and then b and a gives each once, in the order they first came.
  expect(zudiAppState.queuedNudges).toEqual(['a', 'b'])
  expect(moderationPrefs).toMatchObject({labels: {porn: 'warn'}, mutedWords: [{value: 'Art'}]})
  // The following feed was not added by the test; it stands first, ahead of the one that was.
  expect(savedFeeds.map(({value}) => value)).toEqual(['following', 'at://feed'])
  await expect(
    agent.setPostInteractionSettings({threadgateAllowRules: ['x' as never]}),
  ).rejects.toThrow()
})

// The second and third errors share status and code, so the message alone decides: a record that
// can't be located is missing, a repo that can't be found is another failure.
test.each([
  [new XrpcError(400, 'RecordNotFound', 'No such record'), true],
  [new XrpcError(400, 'InvalidRequest', 'Could not locate record: at://did:plc:a/b/c'), true],
  [new XrpcError(400, 'InvalidRequest', 'Could not find repo'), false],
  [new XrpcError(NO_ANSWER, 'Failed', ''), false],
])('a record is missing by its code, or by the words of who sends none: %s', (error, isMissing) => {
  expect(isRecordMissing(error)).toBe(isMissing)
})
