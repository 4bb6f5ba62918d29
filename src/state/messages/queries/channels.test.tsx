import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {openApp, closeApp, useBackend} = await import('@/state/queries/testing')
const channels = await import('./channels')

const {lea, youssef} = sandbox.accounts
const id = 'channel-youssef'
const bare = {success: true, data: {id, name: 'Darnaji', member_count: 12}}

afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const openChannel = (person: typeof lea) => {
  sandbox.faults.next(`broadcast/channels/${id}`, {method: 'GET', body: bare, times: 9})
  return openApp(person, () => {
    useBackend()
    return {
      channel: channels.useBroadcastChannelQuery(id),
      join: channels.useJoinBroadcastChannelMutation(),
    }
  })
}

test('a channel that does not tell what its reader is in it knows its owner and its members', async () => {
  const own = await openChannel(youssef)
  const {data} = await own.find(({channel}) => channel.data && channel)
  expect(data).toMatchObject({is_owner: true, is_member: false})
  closeApp()

  const app = await openChannel(lea)
  await app.find(({channel}) => channel.data?.is_member === false)
  // They have joined, though the answer is lost.
  sandbox.faults.next(`broadcast/channels/${id}/join`, {lose: true, times: 9})
  await act(() => app.now.join.mutateAsync(id).catch(() => {}))
  void app.now.channel.refetch()
  await app.find(({channel}) => channel.data?.is_member)
})
