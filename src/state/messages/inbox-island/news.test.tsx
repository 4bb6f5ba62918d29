import {useQueryClient} from '@tanstack/react-query'
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {listMirvakNotifications} = await import('@/lib/notifications/api/notifications')
const {updatePostShadow} = await import('@/state/cache/post-shadow')
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {isSocialNotification, useInboxNotifications} = await import('./news')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('who looks at what people did has not read of orders yet', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return useInboxNotifications()
  })
  await app.find(({rows}) => rows.some(({own}) => own))
  const unread = async () => {
    const {data} = await listMirvakNotifications({unreadOnly: true, limit: 100})
    return data.map(({type}) => type)
  }
  const others = (await unread()).filter(type => !isSocialNotification(type))
  expect(others).toContain('order.created')
  act(() => app.now.markSeen())
  await vi.waitFor(async () => expect(await unread()).toEqual(others))
})

test('a post that was just deleted has no news any more', async () => {
  const app = await openApp(sandbox.accounts.amina, () => ({
    news: useInboxNotifications(),
    queryClient: useQueryClient(),
  }))
  await app.find(({news}) => news.rows.some(({item}) => item?.subjectUri))
  const {news, queryClient} = app.now
  const uri = news.rows.find(({item}) => item?.subjectUri)!.item!.subjectUri!
  act(() => updatePostShadow(queryClient, uri, {isDeleted: true}))
  expect(app.now.news.rows.some(({item}) => item?.subjectUri === uri)).toBe(false)
  expect(app.now.news.rows.some(({item}) => item)).toBe(true)
})
