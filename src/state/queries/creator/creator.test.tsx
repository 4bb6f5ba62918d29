import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('../testing')
const {useBadgeBatchQuery} = await import('@/state/people/queries/badges')
const {useBroadcastMessagesFlat, useSendBroadcastMessageMutation} = await import(
  '@/state/messages/queries/channels'
)
const {useContentCalendarQuery, useCreateScheduledPostMutation, useScheduledPostsFlat} =
  await import('@/state/composer/queries/plans')

afterEach(closeApp)
afterAll(() => sandbox.close())

const asked = (end: string) =>
  sandbox.requests.filter(({path}) => path.endsWith(end)).map(({query}) => query)

test('a new plan shows in every list and every month', async () => {
  const {youssef} = sandbox.accounts
  const scheduled_at = new Date(Date.now() + 3600_000).toISOString()
  const end = new Date(Date.now() + 7200_000).toISOString()
  const app = await openApp(youssef, () => {
    useBackend()
    return {
      all: useScheduledPostsFlat(),
      drafts: useScheduledPostsFlat('draft'),
      month: useContentCalendarQuery(new Date(0).toISOString(), end).data?.posts,
      create: useCreateScheduledPostMutation().mutateAsync,
    }
  })
  await app.find(({all, drafts, month}) => all.posts.length && drafts.posts.length && month)
  // They are asked for together, and can arrive in any order.
  expect(new Set(asked('/schedule/posts'))).toEqual(
    new Set([{limit: '30'}, {status: 'draft', limit: '30'}]),
  )
  expect(app.now.all.hasNextPage).toBe(true)
  await app.now.create({text: 'Soon', scheduled_at, status: 'scheduled'})
  await app.find(
    ({all, month}) =>
      all.posts[0].text === 'Soon' && month?.some(({text}) => text === 'Soon') && true,
  )
})

test('a message whose answer was lost is sent once, and can be sent again', async () => {
  const app = await openApp(sandbox.accounts.youssef, () => {
    useBackend()
    return {
      ...useBroadcastMessagesFlat('channel-youssef'),
      nowhere: useBroadcastMessagesFlat(undefined),
      send: useSendBroadcastMessageMutation().mutateAsync,
    }
  })
  await app.find(({messages}) => messages.length)
  const message = {channelId: 'channel-youssef', text: 'Lunch', seen: app.now.messages[0].id}
  sandbox.faults.next('*/messages', {lose: true, method: 'POST'})
  await expect(app.now.send(message)).rejects.toThrow()
  await app.now.send(message)
  const {id: seen} = await app.find(({messages}) => messages.find(({text}) => text === 'Lunch'))
  // The same lunch on another day.
  await app.now.send({...message, seen})
  await app.find(({messages}) => messages.filter(({text}) => text === 'Lunch').length === 2)
  expect([app.now.nowhere.messages, app.now.nowhere.fetchStatus]).toEqual([[], 'idle'])
})

test('the same people in another order are one question, and nobody is none', async () => {
  const dids = [sandbox.accounts.salma.did, sandbox.accounts.lea.did]
  const app = await openApp(sandbox.accounts.youssef, () => {
    useBackend()
    const one = useBadgeBatchQuery(dids)
    return [one, useBadgeBatchQuery(dids.toReversed()), useBadgeBatchQuery([])] as const
  })
  await app.find(([one, other]) => one.data && other.data)
  const [one, other, nobody] = app.now
  expect(other.data).toBe(one.data)
  expect(one.data?.[dids[0]]).toEqual({badge_type: 'creator'})
  expect(nobody.fetchStatus).toBe('idle')
  expect(asked('/verification/badges')).toHaveLength(1)
})
