/*
 * Runs the thread hook against a sandbox server started for this run, and checks the rows it
 * yields while posts, mutes, gates, orders and accounts change. A test writes posts through
 * separate agents, renders the hook with openApp, and waits with find until a predicate over the
 * current result holds. Faults queued on the sandbox make an answer fail, come late or carry a
 * given body. The server, the three agents and the variable anchor are shared, so the tests have
 * to run one after another, and each sets anchor before it opens the app.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// The settings must be on the global object before a module of the app is evaluated. Static
// imports would run ahead of this line, so the app's modules are imported dynamically below.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, signIn} = await import('@/state/queries/testing')
const {Agent} = await import('@/atproto/agent')
const {createThreadgateRecord} = await import('@/lib/posts/who-may-reply')
const {upsertThreadgate} = await import('../threadgate/repository')
const {useToggleReplyVisibilityMutation} = await import('../threadgate/mutations')
const {usePostThread} = await import('./query')
const {renewThread} = await import('./renew')
const {queryClient} = await import('@/state/queries/client')
const {updateProfileShadow} = await import('@/state/cache/profile-shadow')

const {amina, youssef, brahim} = sandbox.accounts
const METHOD = 'app.zudi.unspecced.getPostThreadV2'

async function agentOf({handle, password}: typeof amina) {
  const agent = new Agent({service: String(sandbox.settings.MIRVAK_SERVICE)})
  await agent.login({identifier: handle, password})
  return agent
}
/**
 * These sessions are apart from the one that openApp starts. What they write is unknown to the app
 * until it asks the server or is told through showReplies.
 */
const [me, friend, muted] = await Promise.all([amina, youssef, brahim].map(agentOf))

/**
 * Read anew on each render of useThread, and by threadAddress. It has to hold the right post
 * before openApp renders the hook.
 */
let anchor = ''

/** Amina's post with a reply by a friend, and one by somebody whom she has muted. */
async function writeThread() {
  const root = await me.post({text: 'root'})
  const reply = {root, parent: root}
  const nice = await friend.post({text: 'nice', reply})
  const loud = await muted.post({text: 'loud', reply})
  anchor = root.uri
  return {root, nice, loud}
}

/**
 * The mutation lives in the same tree as the thread, so a test can hide a reply and watch the rows
 * of that very render.
 */
const useThread = () => ({
  ...usePostThread(anchor),
  toggleReply: useToggleReplyVisibilityMutation().mutateAsync,
})
type Thread = ReturnType<typeof useThread>

const kinds = ({data}: Thread) => data.items.map(({type}) => type)
/**
 * Gives the rows when each address is the key of one, and false otherwise. So it serves find as a
 * condition that also hands back the rows, and a plain call can be compared with false.
 */
const has =
  (...uris: string[]) =>
  ({data}: Thread) =>
    uris.every(uri => data.items.some(({key}) => key === uri)) && data.items

// A fault that a test has not used up would otherwise meet the next test's requests.
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

test('a thread loads, and the replies kept apart are one press away', async () => {
  const {root, nice, loud} = await writeThread()
  const hidden = await friend.post({text: 'hidden', reply: {root, parent: root}})
  // The gate hides this reply, so it is kept out of the main list like the muted one. Of three
  // replies only one stands there, between the composer and the button for the rest.
  const change = () => createThreadgateRecord({post: root.uri, hiddenReplies: [hidden.uri]})
  await upsertThreadgate({agent: me, postUri: root.uri}, change)
  const app = await openApp(amina, useThread)
  expect(app.now.data.items[0]).toMatchObject({type: 'skeleton', item: 'anchor'})
  await app.find(has(root.uri, nice.uri))
  expect(kinds(app.now)).toEqual(['threadPost', 'replyComposer', 'threadPost', 'showOtherReplies'])

  // The last row is looked up at each press, because onPress belongs to the row of the current
  // render. When another kind of row is last, nothing is pressed.
  const open = () => {
    const row = app.now.data.items.at(-1)
    if (row?.type === 'showOtherReplies') act(row.onPress)
  }
  // The first press meets an error: the other replies count as visible at once, then fall back to
  // not visible. That brings the button back for the second press.
  sandbox.faults.next('app.zudi.unspecced.getPostThreadOtherV2', {status: 500})
  open()
  expect(app.now.state.otherItemsVisible).toBe(true)
  await app.find(({state}) => !state.otherItemsVisible)
  open()
  await app.find(has(loud.uri, hidden.uri))
  expect(app.now.state.otherItemsVisible).toBe(true)
})

test('who is muted in an open thread is covered at once, and heard again after an unmute', async () => {
  const {root, nice} = await writeThread()
  const own = await me.post({text: 'and you?', reply: {root, parent: root}})
  // A friend's reply below the reader's own post. Unlike the direct reply, which leaves the list
  // when its author is muted, this row stays and is only blurred.
  const deep = await friend.post({text: 'well', reply: {root, parent: own}})
  const app = await openApp(amina, useThread)
  await app.find(has(root.uri, nice.uri, deep.uri))
  const isCovered = () =>
    app.now.data.items.some(row => row.key === deep.uri && 'isBlurred' in row && row.isBlurred)
  // No find follows the presses, so the rows have to change within this act, without waiting for
  // an answer.
  const press = (muted: boolean) =>
    act(() => updateProfileShadow(queryClient, youssef.did, {muted}))
  press(true)
  expect([has(nice.uri)(app.now), isCovered()]).toEqual([false, true])
  expect(kinds(app.now).at(-1)).toBe('showOtherReplies')
  press(false)
  expect(has(nice.uri)(app.now)).toBeTruthy()
  expect(isCovered()).toBe(false)
})

test('who is on a muted list speaks up in no thread', async () => {
  const {nice} = await writeThread()
  const createdAt = new Date().toISOString()
  // List and entry are written as bare records. The entry names the list by its address, so the
  // list has to be created first.
  const write = async (collection: string, record: object) => {
    const input = {repo: amina.did, collection, record: {...record, createdAt}}
    return (await me.call('com.atproto.repo.createRecord', input)).data.uri
  }
  const purpose = 'app.zudi.graph.defs#modlist'
  const list = await write('app.zudi.graph.list', {purpose, name: 'Loud'})
  await write('app.zudi.graph.listitem', {list, subject: youssef.did})
  await me.muteModList(list)
  const app = await openApp(amina, useThread)
  await app.find(thread => kinds(thread).includes('showOtherReplies'))
  expect(has(nice.uri)(app.now)).toBe(false)
  await me.unmuteModList(list)
  // The list was unmuted through the agent, which the open app does not notice. Only asking anew
  // brings the reply back.
  await act(() => queryClient.invalidateQueries())
  await app.find(has(nice.uri))
})

test('who is muted is not read in a quote either', async () => {
  const loud = await muted.post({text: 'loud'})
  // The anchor's own author is not muted; the mute is that of the quoted author, and still has to
  // show in the moderation of the anchor's row.
  const embed = {$type: 'app.zudi.embed.record' as const, record: loud}
  anchor = (await friend.post({text: 'he said', embed})).uri
  const app = await openApp(amina, useThread)
  const isCovered = ({data: {items}}: Thread) =>
    items.some(row => row.type === 'threadPost' && row.moderation.muted)
  await app.find(isCovered)
})

test('whoever comes back to an open thread after a while finds what was written meanwhile', async () => {
  const {root, nice} = await writeThread()
  const app = await openApp(amina, useThread)
  await app.find(has(nice.uri))
  const late = await friend.post({text: 'late', reply: {root, parent: root}})
  const asked = () => sandbox.requests.filter(({path}) => path.endsWith(METHOD)).length
  const before = asked()
  // The answer has only just come, so renewing must not send another request; the count stays as
  // it was.
  await act(() => renewThread(queryClient, anchor))
  expect(asked()).toBe(before)

  const key = app.now.context.postThreadQueryKey
  // Dates the cached answer two minutes back while leaving its data untouched, so that the same
  // call now finds it old and asks again.
  const updatedAt = Date.now() - 120_000
  act(() => void queryClient.setQueryData(key, data => data, {updatedAt}))
  await act(() => renewThread(queryClient, anchor))
  await app.find(has(nice.uri, late.uri))
})

test('a hidden reply leaves the thread at once, and is back when that fails', async () => {
  const {root, nice} = await writeThread()
  const app = await openApp(amina, useThread)
  await app.find(has(nice.uri))
  // The delay leaves time to see the thread without the reply before the failure puts it back.
  sandbox.faults.next('com.atproto.repo.putRecord', {status: 500, delayMs: 100})
  const hiding = app.now.toggleReply({postUri: root.uri, replyUri: nice.uri, action: 'hide'})
  // Both outcomes are handled right away. Otherwise the promise could reject while the test still
  // waits in find, and count as an unhandled rejection.
  const end = hiding.then(
    () => 'hidden',
    () => 'failed',
  )
  await app.find(thread => !has(nice.uri)(thread))
  expect(await end).toBe('failed')
  await app.find(has(nice.uri))
})

test('a new reply shows at once, and a late answer does not take it away', async () => {
  const {root} = await writeThread()
  const app = await openApp(amina, useThread)
  await app.find(has(root.uri))
  // Taken before the reply is written, so this body lacks it. The refetch below receives it 400 ms
  // later, after showReplies has already put the reply into the thread.
  const stale = await (await fetch(threadAddress())).json()
  sandbox.faults.next(METHOD, {service: 'appView', status: 200, body: stale, delayMs: 400})
  void act(() => void app.now.actions.refetch())
  const reply = await me.post({text: 'mine', reply: {root, parent: root}})
  await act(() => app.now.actions.showReplies(root.uri, [reply.uri]))
  const items = await app.find(has(reply.uri))
  // Row 0 is the anchor and row 1 the composer, so a new direct reply comes first among the
  // replies at index 2.
  expect(items[2].key).toBe(reply.uri)
  // Longer than the 400 ms of the held answer, so the old body has arrived by the time of the last
  // check.
  await new Promise(resolve => setTimeout(resolve, 500))
  expect(has(reply.uri)(app.now)).toBeTruthy()
})

test('a new reply shows from its record while the network is late, in its own place', async () => {
  const {root} = await writeThread()
  const app = await openApp(amina, useThread)
  await app.find(has(root.uri))
  const reply = await me.post({text: 'mine', reply: {root, parent: root}})
  // Each getPosts answer takes 3000 ms, yet the reply must be there within 2500. It therefore
  // can't have come from that call, and its author has to be filled in all the same.
  sandbox.faults.next('app.zudi.feed.getPosts', {delayMs: 3000, times: 9})
  void act(() => void app.now.actions.refetch())
  const start = Date.now()
  await act(() => app.now.actions.showReplies(root.uri, [reply.uri]))
  const items = await app.find(has(reply.uri))
  expect(Date.now() - start).toBeLessThan(2500)
  expect(items[2]).toMatchObject({key: reply.uri, value: {post: {author: {did: amina.did}}}})
  sandbox.faults.clear()
})

test('a second answer to a reply stands in its line with the first, also when loaded anew', async () => {
  const {root, nice} = await writeThread()
  const earlier = await friend.post({text: 'earlier', reply: {root, parent: nice}})
  const app = await openApp(amina, useThread)
  await app.find(has(nice.uri, earlier.uri))
  const mine = await me.post({text: 'mine', reply: {root, parent: nice}})
  // Takes three post rows, starting with the answered reply. Other kinds of rows are dropped
  // first, so they can't shift the slice.
  const line = ({data}: Thread) => {
    const rows = data.items.filter(row => row.type === 'threadPost')
    const from = rows.findIndex(({uri}) => uri === nice.uri)
    return rows.slice(from, from + 3).map(({uri, ui}) => [uri, ui.showParentReplyLine])
  }
  // The newer answer stands above the earlier one. The reply to the anchor has no line upwards,
  // and both answers have one, which makes them a single line.
  const joined = [
    [nice.uri, false],
    [mine.uri, true],
    [earlier.uri, true],
  ]
  await act(() => app.now.actions.showReplies(nice.uri, [mine.uri]))
  await app.find(has(mine.uri))
  expect(line(app.now)).toEqual(joined)
  // The order made by showReplies has to match the one built from a fresh answer; otherwise the
  // rows would jump on the next load.
  await act(() => app.now.actions.refetch())
  await app.find(has(mine.uri))
  expect(line(app.now)).toEqual(joined)
})

/**
 * Asks the app view directly and without a session. Tests run once the module has been evaluated,
 * so an earlier one may use this constant.
 */
const threadAddress = () =>
  `${sandbox.settings.MIRVAK_APPVIEW_SERVICE}/xrpc/${METHOD}?anchor=${encodeURIComponent(anchor)}`

test('another order asks anew; the anchor stays, and the account remembers it', async () => {
  const {root, nice} = await writeThread()
  const app = await openApp(amina, useThread)
  await app.find(has(nice.uri))
  // Empties the log, so that only requests caused by the two changes below are counted.
  sandbox.requests.length = 0
  act(() => app.now.actions.setSort('newest'))
  act(() => app.now.actions.setView('tree'))
  // Checked without waiting: the anchor must not give way to a skeleton while the new order is
  // loading.
  expect(app.now.data.items[0].key).toBe(root.uri)
  await app.find(has(nice.uri))
  const queries = sandbox.requests.filter(({path}) => path.endsWith(METHOD)).map(r => r.query)
  expect(queries.at(-1)).toMatchObject({below: '4', sort: 'newest'})
  expect(queries.at(-1)).not.toHaveProperty('branchingFactor')

  const saves = () => sandbox.requests.filter(({path}) => path.endsWith('putPreferences'))
  // Saving waits a while after a change. After 4.3 seconds a single request has carried both the
  // order and the view.
  await new Promise(resolve => setTimeout(resolve, 4300))
  expect(saves()).toHaveLength(1)
  expect((await me.getPreferences()).threadViewPrefs).toMatchObject({
    sort: 'newest',
    lab_treeViewEnabled: true,
  })
  // The preferences lie on the shared server, so the tests after this one would otherwise start in
  // the tree view with the newest first.
  await me.updatePreferences(() => [])
})

test('a thread that can not be had says so, and can be tried again', async () => {
  const {root} = await writeThread()
  const app = await openApp(undefined, useThread)
  sandbox.faults.next(METHOD, {service: 'appView', status: 500})
  sandbox.faults.next('com.atproto.repo.describeRepo', {status: 500})
  await app.find(({state}) => state.error)
  // An error leaves no rows at all, not even skeletons. Each fault is used up by one request, so
  // the retry gets a real answer.
  expect(kinds(app.now)).toEqual([])
  await act(() => app.now.actions.refetch())
  await app.find(has(root.uri))
})

test('after a change of account the thread is asked for as the new one', async () => {
  const {nice, loud} = await writeThread()
  const app = await openApp(amina, useThread)
  await app.find(has(nice.uri))
  expect(has(loud.uri)(app.now)).toBe(false)
  await signIn(youssef)
  await app.find(has(loud.uri))
  // The new reader hasn't muted the loud author. Anchor, composer and both replies make four rows,
  // with no button for others.
  expect(app.now.data.items).toHaveLength(4)
})

test('a thread knows that its post is saved, and that the reader hears no more of it', async () => {
  const {root, nice} = await writeThread()
  await me.call('app.zudi.bookmark.createBookmark', root)
  await me.call('app.zudi.graph.muteThread', {root: root.uri})
  const app = await openApp(amina, useThread)
  const items = await app.find(has(root.uri, nice.uri))
  const viewers = items.flatMap(item => (item.type === 'threadPost' ? item.value.post.viewer : []))
  // Muting goes by the thread's first post and so shows on the reply too, while the bookmark
  // belongs to the first post alone.
  expect(viewers).toMatchObject([{bookmarked: true, threadMuted: true}, {threadMuted: true}])
})

test('a thread waits a second for the account’s own server, and takes up what it tells later', async () => {
  const {root, nice, loud} = await writeThread()
  const app = await openApp(amina, useThread)
  await app.find(has(nice.uri))
  // The next start finds the preferences of the last one.
  queryClient.removeQueries()
  // Holds each request to the account's server until letGo, while the app view goes on answering.
  const server = sandbox.faults.hold('*', {service: 'pds', times: 99})
  const start = Date.now()
  app.redraw()
  void act(() => void queryClient.resetQueries())
  // The muted author's reply is visible here, because the thread is shown before the account's
  // server has answered. Once it does, the reply has to go.
  await app.find(has(root.uri, nice.uri, loud.uri))
  expect(Date.now() - start).toBeLessThan(2900)
  server.letGo()
  await app.find(thread => !has(loud.uri)(thread))
  expect(has(nice.uri)(app.now)).toBeTruthy()
})
