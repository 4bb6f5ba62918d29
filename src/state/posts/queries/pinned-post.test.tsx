/*
 * Runs the pinning hook against a sandbox server, on two posts of one account: the one that its
 * profile already pins, and another of its own. `open` looks both up and waits until they show as
 * pinned and not pinned, which is where each test starts. The addresses live in `uris`, which
 * `useMenu` reads when it renders, so `open` has to redraw after it fills them in.
 */
import {i18n} from '@lingui/core'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))
i18n.loadAndActivate({locale: 'en', messages: {}})
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * The app's modules are loaded with `await import` because static imports would run before the
 * settings above are in place.
 */
const {openApp, closeApp} = await import('@/state/queries/testing')
const {usePostShadow} = await import('@/state/cache/post-shadow')
const {usePostQuery} = await import('@/state/posts/queries/query')
const {useAgent} = await import('@/state/session')
const {usePinnedPostMutation} = await import('./pinned-post')

const {amina} = sandbox.accounts
let uris = ['', '']

/**
 * Gives undefined until the post has loaded, so that waiting for `false` can't succeed on a post
 * that isn't there yet.
 */
function useIsPinned(uri: string) {
  const {data} = usePostQuery(uri || undefined)
  const post = usePostShadow(data ?? NOTHING)
  return data && typeof post === 'object' ? !!post.viewer?.pinned : undefined
}
const NOTHING = {
  uri: '',
  cid: '',
  author: {did: '', handle: ''},
  record: {},
  indexedAt: '',
} as never

const useMenu = () => ({
  agent: useAgent(),
  pinned: [useIsPinned(uris[0]), useIsPinned(uris[1])],
  pin: usePinnedPostMutation().mutateAsync,
  post: usePostQuery(uris[1] || undefined).data,
})

async function open() {
  const app = await openApp(amina, useMenu)
  const {data: profile} = await app.now.agent.getProfile({actor: amina.did})
  const {data} = await app.now.agent.call('app.zudi.feed.getAuthorFeed', {actor: amina.did})
  const old = profile.pinnedPost!.uri
  // An author's feed can also hold reposts of other people's posts, which this account could not
  // pin.
  const own = data.feed.map(({post}) => post).filter(({author}) => author.did === amina.did)
  uris = [old, own.find(({uri}) => uri !== old)!.uri]
  app.redraw()
  await app.find(({pinned, post}) => post && pinned[0] === true && pinned[1] === false)
  return app
}

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
  uris = ['', '']
})
afterAll(() => sandbox.close())

test('when a pin fails, both posts stand as before', async () => {
  const app = await open()
  const change = {postUri: uris[1], postCid: app.now.post!.cid, action: 'pin'} as const
  // The delay keeps the request open long enough for the early change to be seen, and the fault is
  // set for nine requests so that repeated attempts fail too.
  sandbox.faults.next('/xrpc/com.atproto.repo.putRecord', {status: 500, delayMs: 100, times: 9})
  const done = app.now.pin(change)
  await app.find(({pinned}) => !pinned[0] && pinned[1])
  // This resolves although the write failed, because the mutation catches its own errors.
  await done
  await app.find(({pinned}) => pinned[0] && !pinned[1])
})

test('a newly pinned post takes the place of the one before', async () => {
  const app = await open()
  await app.now.pin({postUri: uris[1], postCid: app.now.post!.cid, action: 'pin'})
  expect(app.now.pinned).toEqual([false, true])
  const {data} = await app.now.agent.getProfile({actor: amina.did})
  expect(data.pinnedPost?.uri).toBe(uris[1])
})

test('unpinning a post leaves another one that was pinned elsewhere', async () => {
  const app = await open()
  // The profile still pins `uris[0]`, so unpinning `uris[1]` has to write the profile back with
  // its pin unchanged.
  await app.now.pin({postUri: uris[1], postCid: app.now.post!.cid, action: 'unpin'})
  expect(app.now.pinned).toEqual([true, false])
  const {data} = await app.now.agent.getProfile({actor: amina.did})
  expect(data.pinnedPost?.uri).toBe(uris[0])
})
