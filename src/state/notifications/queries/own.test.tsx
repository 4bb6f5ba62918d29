import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useMarkMirvakNotificationReadMutation, useMirvakNotificationsQuery} = await import('./own')
const {useNotificationCounts} = await import('./unread')
const {unread} = await import('../unread')
const {useAcceptJobMutation, useHandBackJobMutation, useMyJobsQuery} = await import(
  '@/state/team/queries/jobs'
)
const client = await import('@/lib/notifications/api/notifications')

const {amina, youssef} = sandbox.accounts
const MARK = '/api/v1/notifications/mark-read'

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

function useNews() {
  useBackend()
  const {data} = useMirvakNotificationsQuery()
  const {mutateAsync: markRead} = useMarkMirvakNotificationReadMutation()
  return {rows: data?.pages.flatMap(page => page.data), markRead}
}

test('a read one shows as read at once, goes back when that is refused, and stays read when not', async () => {
  const app = await openApp(amina, useNews)
  const {id} = await app.find(({rows}) =>
    rows?.find(({type, readAt}) => !readAt && type !== 'direct_message'),
  )
  const isRead = () => Boolean(app.now.rows?.find(row => row.id === id)?.readAt)

  const held = sandbox.faults.hold(MARK, {status: 500})
  const refused = app.now.markRead(id).catch(() => 'refused')
  await app.find(isRead)
  held.letGo()
  expect(await refused).toBe('refused')
  await app.find(() => !isRead())

  await app.now.markRead(id)
  const {data: unread} = await client.listMirvakNotifications({unreadOnly: true, limit: 100})
  expect(unread.length).toBeGreaterThan(1)
  expect(unread.map(row => row.id)).not.toContain(id)

  await client.markAllMirvakNotificationsRead({excludeTypes: ['direct_message']})
  const {data: left} = await client.listMirvakNotifications({unreadOnly: true})
  expect(left.map(({type}) => type)).toEqual(['direct_message'])
})

const PATH = '/api/v1/notifications'
const page = (data: object[], cursor: string) => ({
  status: 200,
  body: {success: true, data, pagination: {cursor, hasMore: true}},
})
const newsOf = (type: string, from: number, count: number) =>
  Array.from({length: count}, (_, i) => ({id: `n${from + i}`, type, createdAt: '', readAt: null}))

test('a list whose last page names its own end as the cursor ends there', async () => {
  sandbox.faults.next(PATH, {...page(newsOf('order_placed', 0, 3), 'end'), times: 99})
  const app = await openApp(amina, () => {
    useBackend()
    const {isSuccess, hasNextPage, fetchNextPage} = useMirvakNotificationsQuery()
    return {isSuccess, hasNextPage, fetchNextPage}
  })
  await app.find(({isSuccess}) => isSuccess)
  await app.now.fetchNextPage()
  await app.find(({hasNextPage}) => !hasNextPage)
})

test('a lively group hides no order from the count', async () => {
  sandbox.faults.next(PATH, page(newsOf('group_message', 0, 100), 'b'))
  const last = [...newsOf('group_message', 100, 50), ...newsOf('order_placed', 150, 1)]
  sandbox.faults.next(PATH, page(last, 'c'))
  await openApp(amina, () => {
    useBackend()
    useNotificationCounts()
  })
  await vi.waitFor(() => expect(unread.get().own).toBe(1), 5000)
})

test('news without a name are none: they could never be read', async () => {
  await openApp(amina, useBackend)
  const data = [{type: 'stream_live'}, {id: 7}]
  sandbox.faults.next('/api/v1/notifications', {status: 200, body: {success: true, data}})
  const {data: rows} = await client.listMirvakNotifications()
  expect(rows).toEqual([{id: '7', type: '', createdAt: '', readAt: null}])
})

test('a refusal inside a good answer is a failure, with the words of the backend or its own', async () => {
  await openApp(amina, useBackend)
  const refuse = (path: string, body: object) => sandbox.faults.next(path, {status: 200, body})
  refuse('/api/v1/notifications', {success: false})
  await expect(client.listMirvakNotifications()).rejects.toThrow('Failed to load notifications')
  refuse(MARK, {success: false, error: {message: 'Not today'}})
  await expect(client.markAllMirvakNotificationsRead()).rejects.toThrow('Not today')
})

function useJobs() {
  useBackend()
  const {data: jobs} = useMyJobsQuery()
  const {mutateAsync: accept} = useAcceptJobMutation()
  const {mutateAsync: handBack} = useHandBackJobMutation()
  return {jobs, accept, handBack}
}

test('a job is taken, handed back and gone; somebody else’s is refused', async () => {
  const app = await openApp(amina, useJobs)
  const [{id}] = await app.find(({jobs}) => jobs?.length === 2 && jobs)
  await app.now.accept(id)
  await app.find(({jobs}) => jobs?.find(job => job.id === id)?.status === 'accepted')
  await app.now.handBack({jobId: id})
  await app.find(({jobs}) => jobs?.length === 1)

  closeApp()
  const other = await openApp(youssef, useJobs)
  await other.find(({jobs}) => jobs?.length)
  await expect(other.now.accept(id)).rejects.toMatchObject({status: 403})
})
