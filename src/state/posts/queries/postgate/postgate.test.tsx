/*
 * Tests detaching quotes, writing a gate's rules and turning quotes off and on, against a sandbox
 * server. Before the tests, one account posts something and a second account quotes it; the two
 * detachment tests share that pair, while the others write a post of their own and so start
 * without a gate. `agent` belongs to the first account but works outside the app: it prepares
 * gates and reads back what was really stored.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, beforeAll, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * These imports wait for the settings above; as static imports they would be run first.
 */
const {openApp, closeApp} = await import('@/state/queries/testing')
const {Agent} = await import('@/atproto/agent')
const {parseEmbed} = await import('@/lib/records/post')
const {usePostShadow} = await import('@/state/cache/post-shadow')
const {usePostQuery} = await import('../query')
const {useToggleQuoteDetachmentMutation, useToggleQuotepostEnabledMutation} = await import(
  './mutations'
)
const {usePostgateQuery, useWritePostgateMutation} = await import('./query')
const {getPostgateRecord, upsertPostgate, writePostgateRecord} = await import('./repository')
const {createPostgateRecord, DISABLE_RULE, mirvakEmbeddingRules} = await import(
  '@/lib/posts/who-may-quote'
)

const {amina, lea} = sandbox.accounts
/**
 * The two accounts sign in at different services, so the address comes from the caller.
 */
const signIn = async ({handle, password}: typeof amina, service: unknown) => {
  const agent = new Agent({service: String(service)})
  await agent.login({identifier: handle, password})
  return agent
}

let agent: InstanceType<typeof Agent>
let quote = {uri: '', cid: ''}
let quoting = ''
// The order matters: the embed needs the address and the `cid` of the quoted post, which exist
// only once it is written.
beforeAll(async () => {
  agent = await signIn(amina, sandbox.settings.MIRVAK_SERVICE)
  quote = await agent.post({text: 'Quote me'})
  const stranger = await signIn(lea, sandbox.settings.ZUDI_SERVICE)
  const embed = {$type: 'app.zudi.embed.record' as const, record: quote}
  quoting = (await stranger.post({text: 'Look at this', embed})).uri
})
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

/**
 * `post` is the loaded post without its shadow, while `shows` is read from the embed with the
 * shadow applied. The toggle thus gets the original embed, whatever is on screen.
 */
function useQuote() {
  const {data} = usePostQuery(quoting)
  const post = usePostShadow(data ?? NOTHING)
  return {
    post: data,
    shows: typeof post === 'object' ? parseEmbed(post.embed).type : undefined,
    toggle: useToggleQuoteDetachmentMutation().mutateAsync,
  }
}
const NOTHING = {uri: '', cid: '', author: {did: '', handle: ''}, record: {}, indexedAt: ''}

test('a quote is detached at once and can be put back; the other rules of the gate stay', async () => {
  // A gate that already holds a rule makes the detachment merge into it rather than create a new
  // one, which is where a rule could get lost.
  const rule = {$type: 'app.mirvak.feed.postgate#disableDuetRule' as const}
  const gate = createPostgateRecord({post: quote.uri, embeddingRules: [rule]})
  await writePostgateRecord({agent, postUri: quote.uri, postgate: gate})
  const app = await openApp(amina, useQuote)
  const {post} = await app.find(({post, shows}) => post && shows === 'post' && {post})
  const change = {post, quoteUri: quote.uri}

  await act(() => app.now.toggle({...change, action: 'detach'}))
  expect(app.now.shows).toBe('post_detached')
  const stored = () => getPostgateRecord({agent, postUri: quote.uri})
  expect(await stored()).toMatchObject({embeddingRules: [rule], detachedEmbeddingUris: [quoting]})

  // Putting the quote back filters its address out of the list, from `[quoting]` to `[]`; the gate
  // itself stays, with its rule.
  await act(() => app.now.toggle({...change, action: 'reattach'}))
  expect(app.now.shows).toBe('post')
  expect(await stored()).toMatchObject({embeddingRules: [rule], detachedEmbeddingUris: []})
})

// The quote starts out attached here, since the test above ends with an empty list of detached
// quotes.
test('a quote that could not be detached shows again', async () => {
  const app = await openApp(amina, useQuote)
  const {post} = await app.find(({post, shows}) => post && shows === 'post' && {post})
  // The 100 ms give the test time to see the quote detached before the refusal arrives.
  sandbox.faults.next('com.atproto.repo.putRecord', {status: 400, delayMs: 100})
  const change = app.now.toggle({post, quoteUri: quote.uri, action: 'detach'})
  // The handler is attached right away, because the change may reject while the test is still
  // waiting for the view, and that would be an unhandled rejection.
  const failure = change.catch(error => error.status)
  await app.find(({shows}) => shows === 'post_detached')
  expect(await act(() => failure)).toBe(400)
  await app.find(({shows}) => shows === 'post')
})

test('new rules keep those quotes detached that were detached while they were being chosen', async () => {
  const {uri: postUri} = await agent.post({text: 'Who may quote me?'})
  const app = await openApp(amina, () => ({
    gate: usePostgateQuery({postUri}),
    write: useWritePostgateMutation().mutateAsync,
  }))
  await app.find(({gate}) => gate.isSuccess)
  // No gate reads as null here, not as undefined.
  expect(app.now.gate.data).toBeNull()
  // These rules are chosen while the post has no gate, so they know of no detached quote. The
  // `upsertPostgate` call below then stores one behind the app's back, and the write has to take
  // its rules from `chosen` and the detached quotes from the server.
  const chosen = createPostgateRecord({post: postUri, embeddingRules: [DISABLE_RULE]})
  await upsertPostgate({agent, postUri}, () =>
    createPostgateRecord({post: postUri, detachedEmbeddingUris: [quoting]}),
  )
  await act(() => app.now.write({postUri, postgate: chosen}))
  // The write outdates the query, so the wait ends when the gate has been loaded again.
  expect(await app.find(({gate}) => gate.data)).toMatchObject({
    embeddingRules: [DISABLE_RULE],
    detachedEmbeddingUris: [quoting],
  })
})

test('quotes are turned off and on without a word to the other rules', async () => {
  const {uri: postUri} = await agent.post({text: 'No duets'})
  const app = await openApp(amina, () => useToggleQuotepostEnabledMutation().mutateAsync)
  const rules = async () => (await getPostgateRecord({agent, postUri}))?.embeddingRules
  // Without a gate quoting is already allowed, so nothing is written and there are still no rules
  // to read.
  await act(() => app.now({postUri, action: 'enable'}))
  expect(await rules()).toBeUndefined()
  await act(() => app.now({postUri, action: 'disable'}))
  expect(await rules()).toEqual([DISABLE_RULE])
  const noDuet = mirvakEmbeddingRules.disableDuetRule
  // With two rules stored, allowing quotes must remove just the one: `[DISABLE_RULE, noDuet]`
  // becomes `[noDuet]`.
  const postgate = createPostgateRecord({post: postUri, embeddingRules: [DISABLE_RULE, noDuet]})
  await writePostgateRecord({agent, postUri, postgate})
  await act(() => app.now({postUri, action: 'enable'}))
  expect(await rules()).toEqual([noDuet])
})
