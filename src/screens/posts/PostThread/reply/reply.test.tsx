/*
 * Tests inline replies against a sandbox server that runs in the same process. The order at the
 * top matters: mocks first, then the sandbox, then its settings on the global object, and only
 * then the app's modules through dynamic imports. One post by Amina is fetched once and answered
 * by Youssef in the tests of the field. Further tests cover handing a link to another app and how
 * long the bar outlives its thread.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, render, renderHook, waitFor} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterAll, afterEach, beforeAll, expect, test, vi} from 'vitest'
import type {PostView} from '@/atproto/lexicon/feed'
import {startSandbox} from '../../../../../sandbox/server'

/**
 * Vitest lifts `vi.mock` above the imports, so what a mock's factory uses has to be hoisted as
 * well. Tests flip this flag to bring the thread to the front or send it away.
 */
const thread = vi.hoisted(() => ({isInFront: true}))
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useIsFocused: () => thread.isInFront,
}))
vi.mock('@/components/posts/menu/WatchOptionsDialog', () => ({
  WatchOptionsDialog: () => null,
}))
/**
 * Stands for the phone: whether it has the app, whether opening fails, and each address opened so
 * far.
 */
const links = vi.hoisted(() => ({has: false, refuses: false, opened: [] as string[]}))
vi.mock('@/platform/links', () => ({
  canOpenOutside: async () => links.has,
  openOutside: async (address: string) => {
    if (links.refuses) throw new Error('No app')
    links.opened.push(address)
  },
}))

const sandbox = await startSandbox({port: 0})
// Has to come before the imports below. Static imports would run ahead of this line, and modules
// that read the settings as they load would not find them.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {SHARE_APPS} = await import('@/lib/links/share-apps')
const {preview} = await import('@/platform/preview')
const {act: change} = await import('@/state/composer/changes')
const {getWritten} = await import('@/state/composer/written')
const persisted = await import('@/state/persisted')
const {queryClient} = await import('@/state/queries/client')
const {App, closeApp, signIn} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {getThreadReply, useThreadReply} = await import('@/state/posts/handoffs/thread-reply')
const {PublishedReply} = await import('./PublishedReply')
const {replyTargetOf} = await import('./reply-context')
const {shareReply} = await import('./share-reply')
const {useInlineReply} = await import('./useInlineReply')

i18n.loadAndActivate({locale: 'en', messages: {}})
const {youssef, amina} = sandbox.accounts
let target: ReturnType<typeof replyTargetOf>
let post: PostView

const Around = ({children}: PropsWithChildren) => (
  <I18nProvider i18n={i18n}>
    <App>{children}</App>
  </I18nProvider>
)

beforeAll(async () => {
  const query = new URLSearchParams({actor: amina.did, filter: 'posts_no_replies'})
  const method = 'app.zudi.feed.getAuthorFeed'
  const answer = await fetch(`${sandbox.settings.PUBLIC_APPVIEW}/xrpc/${method}?${query}`)
  const {feed} = (await answer.json()) as {feed: {post: PostView}[]}
  // The first post that may be answered; with none in the feed the setup fails here.
  post = feed.find(({post}) => !post.viewer?.replyDisabled)!.post
  target = replyTargetOf(post)
})
// `share` switches to fake timers, under which the polling and requests of a later test could
// hang.
afterEach(() => {
  vi.useRealTimers()
  closeApp()
})
afterAll(() => sandbox.close())

/** The thread's field on a phone of Youssef's. */
async function open() {
  await persisted.init()
  const ways = {
    replyTo: target,
    onSent: () => {},
    onKept: () => {},
    onPosted: () => {},
    onExpand: () => {},
  }
  // The agent is rendered beside the reply so that a test can wait until the sign-in has reached
  // the hooks.
  const {result} = renderHook(() => ({agent: useAgent(), reply: useInlineReply(ways)}), {
    wrapper: Around,
  })
  await signIn(youssef)
  await waitFor(() => expect(result.current.agent.did).toBe(youssef.did))
  return result
}

test('a reply may be quoted by whoever may quote all that its author posts', async () => {
  const app = await open()
  const {agent} = app.current
  const rules = [{$type: 'app.zudi.feed.postgate#disableRule' as const}]
  await agent.setPostInteractionSettings({postgateEmbeddingRules: rules})
  // Typing creates the written reply. Defaults are taken only for one that exists, so without this
  // there would be nothing to check.
  act(() => app.current.reply.setText('No quotes, please'))
  // Makes the app fetch the preferences again, now with the rule that was set on the server behind
  // its cache.
  await act(() => queryClient.invalidateQueries())
  await waitFor(() =>
    expect(getWritten(target.uri)?.state.thread.postgate.embeddingRules).toEqual(rules),
  )
})

test('whoever empties a draft and writes something else keeps the draft', async () => {
  const app = await open()
  const setText = (text: string) => act(() => app.current.reply.setText(text))
  const state = () => getWritten(target.uri)?.state
  setText('From a draft')
  // Ties the written reply to a draft by hand, as saving it would.
  act(() => change(target.uri, {type: 'mark_saved', draftId: 'one'}))
  setText('From a draft, and more')
  expect(state()?.draftId).toBe('one')
  // Emptying makes room for another draft, so `selectDraft` is back. The next text must begin a
  // reply without the draft's id; otherwise sending it would clean up a draft that was never sent.
  setText('')
  expect(app.current.reply.selectDraft).toBeDefined()
  setText('Something else')
  expect(app.current.reply.selectDraft).toBeUndefined()
  expect(state()?.thread.posts[0]?.richtext.text).toBe('Something else')
  expect(state()?.draftId).toBeUndefined()
})

/** Runs until the other app would be in front. */
async function share(app = SHARE_APPS[0]!) {
  vi.useFakeTimers()
  void shareReply('at://did:plc:a/app.zudi.feed.post/b', app, async open => open())
  // 1000 ms is past the 800 ms that `shareReply` waits, and the async variant lets the promises in
  // between settle.
  await vi.advanceTimersByTimeAsync(1000)
}

/**
 * The address as it stands inside a query, percent-encoded; the last test of sharing decodes it to
 * compare the plain link.
 */
const LINK = 'https%3A%2F%2Fmirvak.test%2Fprofile%2Fdid%3Aplc%3Aa%2Fpost%2Fb'

test.each([
  ['whatsapp', true, `whatsapp://send?text=${LINK}`],
  ['whatsapp', false, `https://wa.me/?text=${LINK}`],
  ['telegram', true, `tg://msg_url?url=${LINK}`],
  ['telegram', false, `https://t.me/share/url?url=${LINK}`],
])('%s, on the phone: %s, is handed the link', async (name, has, address) => {
  Object.assign(links, {has, refuses: false})
  await share(SHARE_APPS.find(({key}) => key === name))
  // The list grows from test to test, so only its last entry belongs to this one.
  expect(links.opened.at(-1)).toBe(address)
})

test('a link that no app takes can be shared by hand', async () => {
  links.refuses = true
  await share()
  expect(preview.shared.at(-1)?.message).toBe(decodeURIComponent(LINK))
})

test('a thread draws the bar once as it comes, and again in the frame after it has left', async () => {
  await persisted.init()
  // The wrapped hook records a result for each draw, which later shows what the bar had at its
  // first one.
  const draws = vi.fn(useThreadReply)
  const bar = renderHook(draws)
  const offer = () => (
    <Around>
      <PublishedReply anchor={{value: {post}} as never} composing={false} reply={() => {}} />
    </Around>
  )
  const view = render(offer())
  await signIn(youssef)
  await waitFor(() => expect(getThreadReply()?.post).toMatchObject({likes: post.likeCount}))
  // Draws without a reply become falsy and are filtered out. The first that remains must have
  // author and post together: a bar that came with the author alone and got the post later would
  // fail here.
  const names = draws.mock.results.map(({value}) => value && [value.author.did, !!value.post])
  expect(names.filter(Boolean)[0]).toEqual([youssef.did, true])

  // Two ways to leave: another screen comes to the front, or the thread is unmounted. Both times
  // the reply is still there right after and gone a little later.
  for (const leave of [() => view.rerender(offer()), () => view.unmount()]) {
    thread.isInFront = true
    view.rerender(offer())
    await waitFor(() => expect(getThreadReply()).not.toBeNull())
    thread.isInFront = false
    leave()
    expect(getThreadReply()).not.toBeNull()
    await waitFor(() => expect(getThreadReply()).toBeNull())
  }
  thread.isInFront = true
  bar.unmount()
})
