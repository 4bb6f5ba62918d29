import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {listMirvakNotifications} = await import('@/lib/notifications/api/notifications')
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
