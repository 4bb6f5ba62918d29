import {render, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {App, closeApp, openApp, signIn} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {RQKEY} = await import('@/state/feeds/queries/keys')
const {descriptorOf} = await import('./source')
const {useVideoFeedItems} = await import('./feed-items')
const {useUriFeedPosts} = await import('./uri-posts')

const {amina} = sandbox.accounts

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const FEED = {type: 'feedgen'} as const
const read = async (initialPostUri?: string) => {
  const source = {...FEED, initialPostUri}
  const app = await openApp(amina, () => useVideoFeedItems(source))
  const items = await app.find(({items, isLoading}) => !isLoading && items.length > 0 && items)
  const uris = items.map(({post}) => post.uri)
  closeApp()
  return {uris, first: items[0]}
}

test('the feed opens at the post that was pressed, also where it doesn’t hold it', async () => {
  const {uris} = await read()
  expect((await read(uris[3])).uris).toEqual(uris.slice(3))

  const author = {type: 'author', did: amina.did, filter: 'posts_with_media'} as const
  const own = await openApp(amina, () => useVideoFeedItems(author))
  const elsewhere = (await own.find(({items}) => items.length > 0 && items)).find(
    ({post}) => !uris.includes(post.uri),
  )!.post
  closeApp()
  const led = await read(elsewhere.uri)
  expect(led.uris).toEqual([elsewhere.uri, ...uris])
  // It was read as the one who watches sees it.
  expect(led.first.post.viewer).toEqual(elsewhere.viewer)

  // Where it can't be read, no other video plays in its place.
  queryClient.removeQueries({queryKey: ['video-feed-posts']})
  sandbox.faults.next('*getPosts', {status: 503, times: 9})
  const source = {...FEED, initialPostUri: elsewhere.uri}
  const app = await openApp(amina, () => useVideoFeedItems(source))
  const lost = await app.find(now => now.isFailed && now)
  expect(lost.items).toEqual([])
  sandbox.faults.clear()
  // The feed may have failed before the post did: then each is asked for by a press of its own.
  await app.find(({isFailed, items, retry}) => {
    if (isFailed) retry()
    return items[0]?.post.uri === elsewhere.uri
  })
  closeApp()

  // One that has gone leaves the feed as it is.
  expect((await read(`${elsewhere.uri}x`)).uris).toEqual(uris)
})

let feed: ReturnType<typeof useVideoFeedItems> | undefined
function Room() {
  feed = useVideoFeedItems(FEED)
  return null
}

test('a feed that is opened again after a while doesn’t begin with what was watched before', async () => {
  const {rerender} = render(<App>{null}</App>)
  await signIn(amina)
  const open = (key: string) =>
    rerender(
      <App>
        <Room key={key} />
      </App>,
    )
  open('first')
  await waitFor(() => expect(feed?.items.length).toBeGreaterThan(0))
  const {items} = feed!
  open('soon')
  await waitFor(() => expect(feed?.items).toHaveLength(items.length))

  const updatedAt = Date.now() - 3600_000
  queryClient.setQueryData(RQKEY(descriptorOf(FEED)!), (data: unknown) => data, {updatedAt})
  const answer = sandbox.faults.hold(/getFeed/, {times: 9})
  open('later')
  await answer.arrived
  expect(feed).toMatchObject({items: [], isLoading: true})
  answer.letGo()
  await waitFor(() => expect(feed?.items.length).toBeGreaterThan(0))

  sandbox.faults.clear()
  queryClient.setQueryData(RQKEY(descriptorOf(FEED)!), (data: unknown) => data, {updatedAt})
  const late = sandbox.faults.hold(/getFeed/, {times: 9})
  open('on a slow network')
  await waitFor(() => expect(feed?.items.length).toBeGreaterThan(0), {timeout: 5000})
  const watched = feed?.items
  late.letGo()
  await new Promise(done => setTimeout(done, 500))
  expect(feed?.items).toBe(watched)
}, 20_000)

test('posts that are at hand are not asked for', async () => {
  const {first} = await read()
  sandbox.faults.next('*getPosts', {status: 500, times: 9})
  const uris = [first.post.uri]
  const posts = [first.post]
  const app = await openApp(amina, () => useUriFeedPosts(uris, posts))
  expect(app.now).toMatchObject({posts, isPending: false, isError: false})
})

test('a feed that can’t be read says so, and comes with the next try', async () => {
  sandbox.faults.next('*getFeedSkeleton', {status: 503, times: 9})
  sandbox.faults.next('*getFeed', {status: 503, times: 9})
  const app = await openApp(amina, () => useVideoFeedItems(FEED))
  const {retry} = await app.find(now => now.isFailed && now)
  sandbox.faults.clear()
  retry()
  await app.find(({items}) => items.length > 0)
})
