/*
 * Opens the notification list and the unread counts as small apps against a sandbox with 200
 * notifications, and checks what they show and what they ask the server for. Faults set on the
 * sandbox replace, fail or delay single answers, and its log of requests shows how often something
 * was fetched. The settings must be set before the app's modules are imported, hence the awaited
 * imports.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'

const sandbox = await startSandbox({port: 0, notifications: 200})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {findPosts, findProfiles} = await import('@/state/cache/finders')
const {unread} = await import('@/state/notifications/unread')
const {useAgent} = await import('@/state/session')
const {queryClient} = await import('@/state/queries/client')
const {useNotificationFeedQuery} = await import('./feed')
const {markOwnSeen, markSocialSeen, useNotificationCounts} = await import('./unread')

const {amina, youssef} = sandbox.accounts
const LIST = 'app.zudi.notification.listNotifications'

beforeEach(() => {
  sandbox.requests.length = 0
})
afterEach(() => {
  // A fault that was set but not used up would otherwise hit the next test.
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const openList = () =>
  openApp(amina, () => {
    const {data, error, fetchNextPage} = useNotificationFeedQuery('all')
    return {data, error, fetchNextPage}
  })

test('a page brings the posts that its rows are about, for the shadows to find', async () => {
  const app = await openList()
  const {pages} = await app.find(({data}) => data)
  const row = pages[0].items.find(({type}) => type === 'post-like')!
  expect(row.subject?.uri).toBe(row.subjectUri)
  // toContain compares by identity: the finder must yield the very object that the row holds, not
  // an equal copy.
  expect([...findPosts(queryClient, row.subjectUri!)]).toContain(row.subject)
  const follower = pages[0].items.find(({type}) => type === 'contact-match')!.notification.author
  expect([...findProfiles(queryClient, follower.did)]).toContain(follower)
  await act(() => app.now.fetchNextPage())
  const further = await app.find(({data}) => data?.pages[1])
  expect(further.items[0].notification.indexedAt < row.notification.indexedAt).toBe(true)
})

test('a page without its posts is no page', async () => {
  // The list itself arrives and only its posts fail. The query must then end in an error, with no
  // rows that lack their subject.
  sandbox.faults.next('app.zudi.feed.getPosts', {status: 502})
  const app = await openList()
  await app.find(({error}) => error)
  expect(app.now.data).toBeUndefined()
})

// There are 30 replies in both cases. With 25 posts the indexes 25 to 29 repeat posts 0 to 4, so
// one request is enough; with 26 there is one post more than fits, and a second request follows.
test.each([
  [25, 1],
  [26, 2],
])('%i posts are asked for once each, in %i requests', async (posts, requests) => {
  const {xrpc, signIn} = callsTo(sandbox)
  const {accessJwt: token} = await signIn('amina')
  const {notifications} = await xrpc(`${LIST}?reasons=reply&limit=1`, {token})
  const [reply] = notifications
  const uriOf = (index: number) => reply.uri.replace(/\w+$/, `post${index % posts}`)
  const many = Array.from({length: 30}, (_, index) => ({...reply, uri: uriOf(index)}))
  sandbox.faults.next(LIST, {body: {notifications: many}})
  sandbox.requests.length = 0
  const app = await openList()
  await app.find(({data}) => data)
  expect(sandbox.requests.filter(({path}) => path.endsWith('getPosts'))).toHaveLength(requests)
})

const openCounts = (account = youssef) =>
  openApp(account, () => {
    useBackend()
    useNotificationCounts()
    return {agent: useAgent(), ...unread.useValue()}
  })

test('as many are counted as rows are unread in the list', async () => {
  const list = await openList()
  const {pages} = await list.find(({data}) => data)
  const rows = pages[0]!.items.filter(({notification}) => !notification.isRead)
  // Makes sure that some row bundles several notifications. Without one, counting notifications
  // instead of rows would pass unnoticed.
  expect(rows.some(({additional}) => additional?.length)).toBe(true)
  const app = await openCounts(amina)
  await app.find(({social}) => social === String(rows.length))
})

test('the list is read for its count only when something came, or was seen', async () => {
  const app = await openCounts()
  await app.find(({social}) => social !== '')
  const before = unread.get().social
  // Refetches the counts and returns the limit of each list request made for it: '1' is a look at
  // the newest piece, '30' a reading of the list.
  const limits = async () => {
    sandbox.requests.length = 0
    await act(() => queryClient.refetchQueries({queryKey: ['unread-notifications']}))
    const asked = sandbox.requests.filter(({path}) => path.endsWith('listNotifications'))
    return asked.map(({query}) => new URLSearchParams(query).get('limit'))
  }
  // What is moderated is known by now, too.
  await limits()
  expect(await limits()).toEqual(['1'])
  expect(unread.get().social).toBe(before)

  const {xrpc, signIn} = callsTo(sandbox)
  const {accessJwt: token} = await signIn('youssef')
  const {notifications} = await xrpc(`${LIST}?limit=1`, {token})
  // The changed uri makes the newest piece look like one that has not been seen yet, so the look
  // at it must be followed by a reading.
  const newer = {...notifications[0], uri: `${notifications[0].uri}x`}
  sandbox.faults.next(LIST, {body: {notifications: [newer]}})
  expect((await limits()).slice(0, 2)).toEqual(['1', '30'])

  // Its server keeps the newest piece from a reader who has muted its author.
  sandbox.faults.next(LIST, {body: {notifications: [], cursor: 'further'}})
  // An empty page with a cursor doesn't tell whether something came, so the list is read here as
  // well. Only the first two requests are compared, as more may follow.
  expect((await limits()).slice(0, 2)).toEqual(['1', '30'])
  expect(unread.get().social).toBe(before)
})

test('counts fall at once, and come back when the server did not hear of it', async () => {
  const app = await openCounts()
  await app.find(({social, own}) => social !== '' && own > 0)
  const {social, own} = unread.get()
  const shown: object[] = []
  // The drop lasts only until the failed answers arrive after 100 ms. Collecting every change
  // catches it, where a look afterwards would find the old counts again.
  const stop = unread.subscribe(counts => shown.push(counts))
  const see = () =>
    act(() => Promise.all([markSocialSeen(app.now.agent, new Date().toISOString()), markOwnSeen()]))

  sandbox.faults.next('app.zudi.notification.updateSeen', {status: 500, delayMs: 100})
  sandbox.faults.next('/api/v1/notifications/mark-read', {status: 500, delayMs: 100})
  await see()
  await app.find(now => now.social === social && now.own === own)
  expect(shown).toContainEqual({social: '', own: 0})

  await see()
  // No fault is left this time. The refetch shows that the server has taken in what was seen, and
  // that the zeros are not just the app's own guess.
  await act(() => queryClient.refetchQueries())
  expect(unread.get()).toEqual({social: '', own: 0})
  stop()
})
