/*
 * Runs the app's outbox against a sandbox server and checks that what was done offline, cut off or
 * refused goes out once, in order and in its writer's name. Each test opens the app with usePhone,
 * disturbs the way to the server by failing fetch, by sandbox faults or by a change of account,
 * and then compares what is still unsent with what the server was asked to write. Closing and
 * opening the app again stands for a restart; the stored account data carries the outbox across
 * it.
 */
import {useQueryClient} from '@tanstack/react-query'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../sandbox/server'
import {callsTo} from '../../../sandbox/test-calls'

vi.mock('expo-image', () => ({Image: () => null}))
/**
 * Port 0 lets the system pick a free port, so the address is known only from the settings this
 * returns.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Imported dynamically because static imports are evaluated before the module's own lines, which
 * would load the app before its settings are on globalThis.
 */
const {openApp, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {RichText} = await import('@/atproto/rich-text/rich-text')
const {submitOrKeep} = await import('@/state/posts/comments/submit')
const {preview} = await import('@/platform/preview')
const {usePublish} = await import('@/state/composer/usePublish')
const {currentPost, usePostShadow} = await import('@/state/cache/post-shadow')
const {useNewPosts} = await import('@/state/composer/new-posts')
const {createComposerState, createPost} = await import('@/state/composer/state')
const {getWritten, write} = await import('@/state/composer/written')
const {useKeptConfirm} = await import('@/state/orders/kept-confirm')
const {flushOutbox, keepForLater, sendAgain, unsentOf, useUnsent} = await import(
  '@/state/outbox/outbox'
)
const {editUnsent, postJob} = await import('@/state/composer/unsent')
const {usePostLikeMutationQueue} = await import('@/state/posts/queries/like')
const {useAgent} = await import('@/state/session')
const {composer} = await import('@/state/composer/composer')
const {account} = await import('@/storage')
const {useOutbox} = await import('./useOutbox')
// The app loads it when there is something to send, which no test need wait for.
await import('./senders')

const {amina, lea, omar} = sandbox.accounts
const AT = 'new test'
/**
 * usePhone reads this at render, so beforeEach has to fill it before a phone is opened.
 */
let post: PostView
let onDone = vi.fn<(uris: string[]) => void>()
let onKept = vi.fn<() => void>()

/**
 * Gathers in one hook what the tests read and press. The shadow of a post can be a symbol instead
 * of a post, which counts as not liked.
 */
function usePhone() {
  useBackend()
  useOutbox()
  const agent = useAgent()
  const shown = usePostShadow(post)
  return {
    agent,
    queryClient: useQueryClient(),
    unsent: useUnsent('post'),
    newPosts: useNewPosts(),
    order: useKeptConfirm('order', 'an-order'),
    isLiked: typeof shown !== 'symbol' && !!shown.viewer?.like,
    like: usePostLikeMutationQueue(post, undefined, undefined, 'Post'),
    publish: usePublish({at: AT, replyTo: undefined, onDone, onKept}).publish,
  }
}
type Phone = Awaited<ReturnType<typeof openPhone>>

async function openPhone(person = amina) {
  const phone = await openApp(person, usePhone)
  // Waits until the agent is the person's own, so that the first action is not made in the name of
  // another account.
  await phone.find(({agent}) => agent.did === person.did)
  return phone
}

/** As one writes it: the words of each post. */
async function writeAndSend(phone: Phone, ...texts: string[]) {
  const {thread, ...state} = createComposerState({})
  const posts = texts.map(text => createPost(new RichText({text})))
  const written = {state: {...state, thread: {...thread, posts}}}
  // The form is stored under the same key that usePublish gets as its at, as the real composer's
  // form would be, so tests can check whether it is cleared.
  write(AT, written)
  await phone.now.publish(written.state.thread)
}
/**
 * Takes the second way into the outbox: a comment is submitted directly, without a composer form.
 */
const comment = ({now: {agent, queryClient}}: Phone, text: string) =>
  submitOrKeep(
    {agent, queryClient, targetUri: post.uri, text},
    {from: {commentsOf: post.uri}, replyTo: {...post, text: ''}},
  )

const POST = 'app.zudi.feed.post'

let offline: ReturnType<typeof vi.spyOn> | undefined
const goOffline = () => {
  // Fails each fetch in this process, the tests' own included, so posted() can be asked only once
  // fetch is restored.
  offline = vi.spyOn(globalThis, 'fetch').mockRejectedValue(new TypeError('Failed to fetch'))
}
function goOnline() {
  // Fetch has to work again before the network changes, since that change sets off sending. Going
  // through 'none' makes sure there is a change to 'wifi' to hear of.
  offline?.mockRestore()
  preview.network.set('none')
  preview.network.set('wifi')
}

/** What the account's server was asked to write, in order. */
const written = () =>
  sandbox.requests.flatMap(({path, body}) => {
    const {collection, writes} = (body ?? {}) as {
      collection?: string
      writes?: {value: {text?: string}}[]
    }
    // A thread goes out as one batch and gives one entry for each post, by its text. Single
    // records give the action and the last part of the collection, such as 'create like'. Other
    // requests give an empty list, which flatMap drops.
    if (path.endsWith('applyWrites')) return writes!.map(({value}) => value.text)
    const [, action] = path.match(/repo\.(create|delete)Record$/) ?? []
    return action ? `${action} ${collection?.split('.').pop()}` : []
  })

/**
 * Asks the feed that readers see, not the request log, so it tells what is really there after lost
 * answers and deletions.
 */
async function posted(person = amina): Promise<string[]> {
  const query = `actor=${person.did}&limit=100`
  const url = `${sandbox.settings.PUBLIC_APPVIEW}/xrpc/app.zudi.feed.getAuthorFeed?${query}`
  const {feed} = await (await fetch(url)).json()
  return feed.map(({post}: {post: PostView}) => (post.record as {text: string}).text)
}
/**
 * Counts instead of looking for one, so that a post sent twice shows up as 2.
 */
const times = async (text: string) => (await posted()).filter(found => found === text).length

beforeEach(async () => {
  onDone = vi.fn()
  onKept = vi.fn()
  const url = `${sandbox.settings.PUBLIC_APPVIEW}/xrpc/app.zudi.feed.getAuthorFeed`
  const {feed} = await (await fetch(`${url}?actor=${omar.did}&limit=30`)).json()
  post = feed.find(({post}: {post: PostView}) => !post.viewer?.replyDisabled).post
  // Comes last, so that the requests made for this setup are not counted. The posts themselves
  // stay in the sandbox from test to test, which is why each test writes words of its own.
  sandbox.requests.length = 0
})
afterEach(() => {
  offline?.mockRestore()
  sandbox.faults.clear()
  closeApp()
  // Empties the stored outbox and forms, which the next test would otherwise find at its start.
  account.removeAll()
})
afterAll(() => sandbox.close())

test('what is done in a tunnel goes out after a restart: each once, in its order', async () => {
  const phone = await openPhone()
  goOffline()
  await phone.now.like[0]()
  await writeAndSend(phone, 'From the tunnel', 'and its end')
  expect(onKept).toHaveBeenCalledOnce()
  expect(onDone).not.toHaveBeenCalled()
  await comment(phone, 'Well said, from below')
  // Two, not three: the thread of two posts is one job and the comment another, while the like is
  // of a different kind and shows in isLiked.
  await phone.find(({unsent, isLiked}) => unsent.length === 2 && isLiked)
  closeApp()
  goOnline()
  sandbox.requests.length = 0

  const later = await openPhone()
  await later.find(({unsent, isLiked}) => !unsent.length && isLiked)
  expect(written()).toEqual([
    'create like',
    'From the tunnel',
    'and its end',
    'Well said, from below',
  ])
  // Whoever goes back into the tunnel finds nothing to send.
  goOffline()
  goOnline()
  await writeAndSend(later, 'In the open')
  // The four from before and this one. Anything sent a second time on the way back online would
  // make it more.
  expect(written()).toHaveLength(5)
})

test('a post of which only the answer was lost is there once, whatever ended the app', async () => {
  const phone = await openPhone()
  sandbox.faults.next('com.atproto.repo.applyWrites', {lose: true})
  // With getRecord failing too, the app cannot look up whether the post arrived, so it has to keep
  // it.
  sandbox.faults.next('com.atproto.repo.getRecord', {drop: true, times: 99})
  await writeAndSend(phone, 'Heard already')
  expect(onKept).toHaveBeenCalledOnce()
  closeApp()
  sandbox.faults.clear()
  const later = await openPhone()
  await later.find(({unsent}) => !unsent.length)
  expect(await times('Heard already')).toBe(1)
  // One write in all: the second start recognises the post that is there instead of writing it
  // anew.
  expect(written()).toEqual(['Heard already'])
})

test('a post whose app ended just as it was out is not sent again', async () => {
  const phone = await openPhone()
  await writeAndSend(phone, 'Out already')
  // The job is built from the very form that was sent, so it has the same post ids, and isOut in
  // the senders finds the earlier attempt by them.
  const form = getWritten(AT)!
  closeApp()
  const job = postJob(form, {langs: ['en'], from: {writtenAt: AT}})
  // Puts the item straight into storage, as if the app had ended between the answer and the item's
  // removal.
  account.set([amina.did, 'outbox'], [{id: 'one', at: Date.now(), job}])
  const later = await openPhone()
  await later.find(({unsent}) => !unsent.length)
  expect(written()).toEqual(['Out already'])
})

test('what was on its way when the app ended is sent by the line, and gone from its form', async () => {
  const form = {state: createComposerState({initText: 'Cut off'})}
  const job = postJob(form, {from: {writtenAt: AT}})
  account.set([amina.did, 'outbox'], [{id: 'one', at: Date.now(), job}])
  // Form and job hold the same post, as they do while it is being sent; afterwards both must be
  // gone.
  write(AT, form)
  const phone = await openPhone()
  await phone.find(({unsent}) => !unsent.length)
  expect(getWritten(AT)).toBeUndefined()
  expect(written()).toEqual(['Cut off'])
})

test('what another version of the app has left behind stops neither the app nor the rest', async () => {
  const job = postJob({state: createComposerState({initText: 'Of today'})}, {from: {writtenAt: AT}})
  // One is of a known kind but has no written form to unpack, the other is of a kind that has no
  // sender.
  const old = [{kind: 'post', text: 'Of yesterday'}, {kind: 'poke'}]
  // The two unusable ones stand first in line, so today's post gets out only if they do not block
  // it.
  const items = [...old, job].map((job, id) => ({id: `${id}`, at: Date.now(), job}))
  account.set([amina.did, 'outbox'], items)
  await openPhone()
  // Looks at storage itself, where undefined means that the two unusable items have been dropped
  // as well.
  await vi.waitFor(() => expect(account.get([amina.did, 'outbox'])).toBeUndefined(), 5000)
  expect(written()).toEqual(['Of today'])
})

test('a like that is taken back in the tunnel is none', async () => {
  const phone = await openPhone()
  goOffline()
  const [like, unlike] = phone.now.like
  await like()
  await unlike()
  await phone.find(({isLiked}) => !isLiked)
  goOnline()
  // The delete still goes out, but no create comes before it: the later wish has replaced the
  // earlier one in the line.
  await vi.waitFor(() => expect(written()).toEqual(['delete like']), 5000)
})

test('what waits outlives a service that restarts for long', async () => {
  const phone = await openPhone()
  goOffline()
  await phone.now.like[0]()
  await phone.find(({isLiked}) => isLiked)
  // Ten answers of 503 and then one that succeeds make the eleven requests awaited below, as
  // refused requests are logged too.
  sandbox.faults.next('com.atproto.repo.createRecord', {status: 503, times: 10})
  goOnline()
  await vi.waitFor(
    async () => {
      // Pushes the line on at each check, so the test does not depend on how long it waits between
      // attempts.
      await flushOutbox()
      expect(written()).toHaveLength(11)
    },
    {timeout: 5000, interval: 10},
  )
  await phone.find(() => !account.get([amina.did, 'outbox']))
  expect(phone.now.isLiked).toBe(true)
})

test('what is refused asks its writer, and what comes after it goes out', async () => {
  const phone = await openPhone()
  goOffline()
  await writeAndSend(phone, 'Not like this')
  await phone.now.like[0]()
  await phone.find(({unsent}) => unsent.length)
  sandbox.faults.next('com.atproto.repo.applyWrites', {status: 400})
  goOnline()
  // Returning the list itself, not just true, hands the matching items to the destructuring.
  const [refused] = await phone.find(({unsent}) => unsent[0]?.asks !== undefined && unsent)
  // The like was queued behind the refused post and must not wait for the writer's answer.
  await vi.waitFor(() => expect(written()).toContain('create like'), 5000)

  editUnsent(amina.did, refused!)
  const at = composer.get()!.writtenAt
  expect(getWritten(at)?.state.thread.posts[0]?.richtext.text).toBe('Not like this')
  await phone.find(({unsent}) => !unsent.length)
  // The item has gone back to its form, so sending it by its old id must do nothing; otherwise the
  // words would be out while they are still being edited.
  await sendAgain(amina.did, refused!.id)
  expect(await times('Not like this')).toBe(0)
})

test('a sale that was confirmed offline is not, where its buyer has cancelled it by then', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('lea')
  const order = async (): Promise<string> => {
    const place = {line1: '12 rue', city: 'Lyon', country: 'FR'}
    const shippingAddress = {name: 'Léa', phone: '0639980104', ...place}
    const order = {productId: 'small-plate', quantity: 1, paymentMethod: 'cod', source: 'app'}
    const body = {...order, shippingAddress}
    return (await ask('/api/v1/commerce/checkout', {token, body})).data.orderId
  }
  const cancelled = await order()
  const wanted = await order()
  // Cancelled directly at the backend, so the phone still queues a confirmation for it.
  await ask(`/api/v1/commerce/orders/${cancelled}/cancel`, {token, method: 'POST'})
  await openPhone()
  for (const saleId of [cancelled, wanted]) {
    keepForLater(amina.did, {kind: 'confirm', sale: 'order', saleId})
  }
  await vi.waitFor(() => expect(unsentOf(amina.did, 'confirm')).toEqual([]), 9000)
  const moved = sandbox.requests.filter(({path}) => path.endsWith('/status'))
  // The order's id is the part of the path before '/status'. Both confirmations leave the line,
  // but a status change is asked for the wanted order alone.
  expect(moved.map(({path}) => path.split('/').at(-2))).toEqual([wanted])
})

test('others at the phone see nothing of it, and it goes out once in its writer’s name', async () => {
  const phone = await openPhone()
  goOffline()
  await writeAndSend(phone, 'Mine alone')
  // Set before fetch is restored, so the post cannot slip out while the accounts change. Léa's own
  // post is written after the fault is cleared.
  sandbox.faults.next('com.atproto.repo.applyWrites', {drop: true, times: 99})
  offline?.mockRestore()
  await signIn(lea)
  await phone.find(({agent, unsent}) => agent.did === lea.did && !unsent.length)
  sandbox.faults.clear()
  await writeAndSend(phone, 'Of Léa')
  await signIn(amina)
  await vi.waitFor(() => expect(unsentOf(amina.did, 'post')).toEqual([]), 5000)
  expect(await times('Mine alone')).toBe(1)
  expect(await posted(lea)).toEqual(expect.arrayContaining(['Of Léa']))
  expect(await posted(lea)).not.toContain('Mine alone')
})

test('a post that is on its way as the phone is lent and given back goes out once', async () => {
  const phone = await openPhone()
  // An open composer as well as a stored form, since the change of account has to put both away.
  composer.set({options: {text: 'Salam'}, writtenAt: AT})
  // The mention in the text makes the app look up a handle before it writes, so holding that
  // lookup stops the post short of applyWrites.
  const held = sandbox.faults.hold('com.atproto.identity.resolveHandle')
  const text = `Salam @${omar.handle}`
  const sending = writeAndSend(phone, text)
  await held.arrived
  await signIn(lea)
  await signIn(amina)
  await phone.find(({agent}) => agent.did === amina.did)
  expect([getWritten(AT), composer.get()]).toEqual([undefined, undefined])
  // Let go only when its writer is back: now the interrupted sending and the outbox could both
  // send it, and still it must be there once.
  held.letGo()
  await sending
  await vi.waitFor(() => expect(unsentOf(amina.did, 'post')).toEqual([]), 5000)
  expect(await times(text)).toBe(1)
})

test('of a post that is out by the time of the others only its writer hears', async () => {
  const phone = await openPhone()
  const held = sandbox.faults.hold('com.atproto.repo.applyWrites')
  const sending = writeAndSend(phone, 'Out meanwhile')
  await held.arrived
  await signIn(lea)
  held.letGo()
  await sending
  // Brings phone.now up to date before the check that Léa is told of no new post.
  phone.redraw()
  expect(phone.now.newPosts).toEqual([])
  await signIn(amina)
  await phone.find(({newPosts, unsent}) => newPosts.length && !unsent.length)
  expect(getWritten(AT)).toBeUndefined()
  expect(written()).toEqual(['Out meanwhile'])
})

test('a post that its writer has deleted elsewhere meanwhile stays away', async () => {
  const phone = await openPhone()
  const held = sandbox.faults.hold('com.atproto.repo.applyWrites')
  const sending = writeAndSend(phone, 'Out and gone')
  await held.arrived
  await signIn(lea)
  held.letGo()
  await sending
  // A session of its own for the same account, so the app on the phone does not learn of the
  // deletion.
  const {xrpc, signIn: signInElsewhere} = callsTo(sandbox)
  const {accessJwt: token} = await signInElsewhere('amina')
  const {uri} = (
    await xrpc(`com.atproto.repo.listRecords?repo=${amina.did}&collection=${POST}`, {token})
  ).records.find(({value}: {value: {text: string}}) => value.text === 'Out and gone')
  const body = {repo: amina.did, collection: POST, rkey: uri.split('/').pop()}
  await xrpc('com.atproto.repo.deleteRecord', {token, body})
  await signIn(amina)
  // The job leaves the line without being sent: sendPost returns early when isDeletedSince says
  // so.
  await vi.waitFor(() => expect(unsentOf(amina.did, 'post')).toEqual([]), 5000)
  expect(await times('Out and gone')).toBe(0)
})

test('a seller’s yes is theirs and still stands, whoever has the phone when it fails', async () => {
  const phone = await openPhone()
  const answer = Promise.withResolvers<void>()
  // Left pending on purpose, so that the account changes while the confirmation is on its way.
  const confirming = phone.now.order.send(() => answer.promise)
  await signIn(lea)
  // The failure arrives when Léa is signed in, yet it has to be kept under the account that
  // pressed.
  answer.reject(Object.assign(new Error('Given up'), {code: 'ACCOUNT_SWITCH_ABORT'}))
  expect(await confirming).toBe('kept')
  expect(unsentOf(lea.did, 'confirm')).toEqual([])
  expect(unsentOf(amina.did, 'confirm')).toMatchObject([{job: {saleId: 'an-order'}}])
})

test('after a long tunnel a like shows before it has gone out', async () => {
  const phone = await openPhone()
  goOffline()
  await phone.now.like[0]()
  await phone.find(({isLiked}) => isLiked)
  // Taken out before the spy is set, because a mock that called Date.now itself would call itself
  // without end.
  const {now} = Date
  const clock = vi.spyOn(Date, 'now').mockImplementation(() => now() + 6 * 60_000)
  // Only the network state changes; fetch still fails. So the like seen below cannot come from the
  // server and must come from what is waiting.
  preview.network.set('none')
  preview.network.set('wifi')
  await vi.waitFor(() => expect(currentPost({...post}).viewer?.like).toBeDefined(), 5000)
  clock.mockRestore()
})
