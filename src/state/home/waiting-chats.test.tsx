import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {noteIdle, noteOnline} = await import('@/state/rides/drive/online')
const {useWaitingChats} = await import('./waiting-chats')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('a rider who writes for the first time is counted, also days after the ride', async () => {
  const {did, handle} = sandbox.accounts.nour
  const rider = {did: 'did:plc:rider', handle: 'rider.test'}
  const convo = {id: 'umbrella', rev: '1', muted: false, unreadCount: 1, status: 'request'}
  const body = {convos: [{...convo, members: [{did, handle}, rider]}]}
  const query = {status: 'request'}
  sandbox.faults.next('chat.zudi.convo.listConvos', {status: 200, body, times: 99, query})
  const app = await openApp(sandbox.accounts.nour, () => {
    useBackend()
    return useWaitingChats()
  })
  const listed = (status: string) => sandbox.requests.some(({query}) => query?.status === status)
  await app.find(() => listed('accepted'))
  const before = app.now.total
  expect(listed('request'), 'who has neither driven nor sold').toBe(false)
  noteOnline('driver')
  noteOnline(undefined)
  noteIdle(did)
  await app.find(({total}) => total === before + 1)
})
