/*
 * Plays the reaction hooks against a sandbox server: toggling, switching, failures, a renewed
 * sign-in and loading in bulk. The small hooks below each stand for one kind of screen, and a fake
 * like bridge notes its presses in `like`. Tests press through `app.now`, wait for a settled state
 * with `app.find`, and then compare the requests that the sandbox kept. `like` and `ask` are
 * shared by all tests, so their order of setting and opening matters.
 */
import {i18n} from '@lingui/core'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

/**
 * Started before the app modules are imported, since these need its settings in place. The 200
 * posts leave enough for the test that wants 120.
 */
const sandbox = await startSandbox({port: 0, posts: 200})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {Agent} = await import('@/atproto/agent')
const {useAgent} = await import('@/state/session')
const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const {api} = await import('@/state/shell/toasts')
const {heldBy} = await import('@/lib/posts/reactions')
const {usePostReactionMutation} = await import('./mutation')
const {useHeldReaction, usePostReactionsQuery, usePrefetchPostReactions} = await import('./query')

i18n.loadAndActivate({locale: 'en', messages: {}})
const {amina} = sandbox.accounts
const PATH = '/api/v1/reactions'

/**
 * Reads the timeline page by page with an agent of its own, apart from the app. The set drops
 * posts that come up twice. Asked for 120, it needs at least two pages of up to 100 and cuts off
 * the surplus; if the timeline ends early, it returns fewer.
 */
async function timeline(count: number): Promise<string[]> {
  const agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
  await agent.login({identifier: amina.handle, password: amina.password})
  const uris = new Set<string>()
  let cursor: string | undefined
  while (uris.size < count) {
    const {data} = await agent.call('app.zudi.feed.getTimeline', {limit: 100, cursor})
    for (const {post} of data.feed) uris.add(post.uri)
    cursor = data.cursor
    if (!cursor) break
  }
  return [...uris].slice(0, count)
}

const [uri] = await timeline(1)
/**
 * One object that is changed in place, so the bridge and the tests see the same state.
 */
const like = {isOn: false, presses: [] as string[]}
const bridge = {
  isLiked: () => like.isOn,
  async queueLike() {
    like.isOn = true
    like.presses.push('like')
  },
  async queueUnlike() {
    like.isOn = false
    like.presses.push('unlike')
  },
}

function useReactions() {
  useBackend()
  const {did} = useAgent()
  const {data} = usePostReactionsQuery(uri)
  const {toggleReaction, react, isAdding, isRemoving} = usePostReactionMutation(uri, bridge)
  const held = data && heldBy(data.reactions, did)
  // Not busy means that the requests and the reload after them are done, so a test can go on to
  // the next press.
  return {data, held, toggleReaction, react, isBusy: isAdding || isRemoving}
}

/** A row of a list that did not ask for the reactions of its posts. */
function useRow() {
  useBackend()
  const {did} = useAgent()
  const {toggleReaction} = usePostReactionMutation(uri, bridge)
  const held = useHeldReaction(uri)
  return {did, held, toggleReaction}
}

/**
 * Read anew on each render: a test sets it before it opens the app, or changes it and calls
 * `redraw`.
 */
const ask = {uris: [] as string[]}

function useMany() {
  useBackend()
  usePrefetchPostReactions(ask.uris)
  return {}
}

function useRows() {
  useBackend()
  // Calls one hook for each address, which React allows only while their number stays the same
  // between renders.
  return {held: ask.uris.map(useHeldReaction)}
}

/**
 * Leaves out the preflight requests that go ahead of cross-origin calls.
 */
const sent = (path: string) =>
  sandbox.requests.filter(request => request.path === path && request.method !== 'OPTIONS')
const changes = () =>
  sent(PATH).flatMap(({method, body}) =>
    method === 'GET' ? [] : `${method} ${(body as {emoji: string}).emoji}`,
  )

beforeEach(() => {
  like.isOn = false
  like.presses = []
})
afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

test('a reader holds one emoji, which goes along with the like', async () => {
  const app = await openApp(amina, useReactions)
  await app.find(({data}) => data)
  app.now.toggleReaction('🔥')
  await app.find(({held, isBusy}) => held === '🔥' && !isBusy)
  app.now.toggleReaction('👏')
  await app.find(({held, isBusy}) => held === '👏' && !isBusy)
  expect(like.presses).toEqual(['like'])
  app.now.toggleReaction('👏')
  await app.find(({held, isBusy}) => !held && !isBusy)
  // The switch from 🔥 to 👏 removes first and then adds. The post is already liked by then, so the
  // like is pressed once, and taken back only with the last emoji.
  expect(changes()).toEqual(['POST 🔥', 'DELETE 🔥', 'POST 👏', 'DELETE 👏'])
  expect(like.presses).toEqual(['like', 'unlike'])
})

test('a second emoji to a story takes the place of the first', async () => {
  const app = await openApp(amina, useReactions)
  await app.find(({data}) => data)
  // The second 🔥 is already held and sends nothing; 😂 then sends a removal and an addition.
  for (const emoji of ['🔥', '🔥', '😂']) {
    await app.now.react(emoji)
    await app.find(({held, isBusy}) => held === emoji && !isBusy)
  }
  // Sorted, because the two requests of a switch do not wait for each other and may arrive either
  // way round.
  expect(changes().sort()).toEqual(['DELETE 🔥', 'POST 🔥', 'POST 😂'])
  app.now.toggleReaction('😂')
  await app.find(({held, isBusy}) => !held && !isBusy)
})

test('a row that had loaded no reactions shows the emoji that was chosen there', async () => {
  const app = await openApp(amina, useRow)
  await app.find(({did}) => did)
  app.now.toggleReaction('🔥')
  await app.find(({held}) => held === '🔥')
  app.now.toggleReaction('🔥')
  await app.find(({held}) => !held)
})

test.each([
  ['a failure', {status: 500}],
  ['a refusal that looks like an answer', {body: {success: false}}],
])('%s takes the emoji back, and says so', async (_what, fault) => {
  const toast = vi.spyOn(api, 'custom')
  const app = await openApp(amina, useReactions)
  await app.find(({data}) => data)
  // The delay leaves time to see the emoji before it is taken back. Limiting the fault to POST
  // lets the reload afterwards succeed.
  sandbox.faults.next(PATH, {...fault, method: 'POST', delayMs: 100})
  app.now.toggleReaction('🔥')
  await app.find(({held}) => held === '🔥')
  await app.find(({held, isBusy}) => !held && !isBusy)
  expect(toast).toHaveBeenCalledOnce()
  toast.mockRestore()
})

test('an emoji that can not be taken back keeps its like', async () => {
  const app = await openApp(amina, useReactions)
  await app.find(({data}) => data)
  app.now.toggleReaction('🔥')
  await app.find(({held, isBusy}) => held === '🔥' && !isBusy)
  sandbox.faults.next(PATH, {status: 500, method: 'DELETE'})
  app.now.toggleReaction('🔥')
  // The emoji is also held before the press has any effect, so the wait needs the third press of
  // the like, which comes when the removal has failed.
  await app.find(({held, isBusy}) => held === '🔥' && !isBusy && like.presses.length === 3)
  expect(like).toEqual({isOn: true, presses: ['like', 'unlike', 'like']})
  app.now.toggleReaction('🔥')
  await app.find(({held, isBusy}) => !held && !isBusy)
})

test('a refused sign-in is renewed once, and the reaction sent once more', async () => {
  const app = await openApp(amina, useReactions)
  await app.find(({data}) => data)
  sandbox.requests.length = 0
  // Both the first try and the repeat are refused. That shows that the sign-in is renewed a single
  // time and that the hook then gives up.
  sandbox.faults.next(PATH, {
    status: 401,
    method: 'POST',
    times: 2,
    body: {success: false, error: {code: 'UNAUTHORIZED'}},
  })
  app.now.toggleReaction('🔥')
  // Nothing is held and nothing is busy before the press either; the count of changes makes sure
  // that it was sent.
  await app.find(({held, isBusy}) => !held && !isBusy && changes().length)
  expect(sent('/api/v1/users/register')).toHaveLength(1)
  expect(changes()).toEqual(['POST 🔥', 'POST 🔥'])
})

test('many posts are asked for in chunks, and each once', async () => {
  const uris = await timeline(120)
  ask.uris = uris
  const app = await openApp(amina, useMany)
  const chunks = () => sent(`${PATH}/bulk`).map(({body}) => (body as typeof ask).uris.length)
  await app.find(() => chunks().length === 3)
  expect(chunks()).toEqual([50, 50, 20])
  // A new array of known posts runs the effect again. The 100 ms give a needless request time to
  // show up.
  ask.uris = uris.slice(0, 60)
  app.redraw()
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(chunks()).toHaveLength(3)
})

test('rows that are drawn together ask for their emojis in one request', async () => {
  // Leaves out the first post, the one that the other tests react to. The seven others have to go
  // out in a single request, in the order of the rows.
  ask.uris = (await timeline(8)).slice(1)
  await openApp(amina, useRows)
  await vi.waitFor(() => expect(sent(`${PATH}/bulk`)).toHaveLength(1))
  expect(sent(`${PATH}/bulk`)[0].body).toEqual({uris: ask.uris})
})
