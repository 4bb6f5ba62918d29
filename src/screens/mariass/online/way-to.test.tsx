import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {WebSocket} from '../../../../sandbox/http/ws'
import {startSandbox} from '../../../../sandbox/server'

const phone = vi.hoisted(() => ({answer: 'stay', asks: 0, body: ''}))
vi.mock('@/components/NoticeSheet', () => ({
  showNotice: async ({body}: {body: string}) => {
    phone.asks++
    phone.body = body
    return phone.answer
  },
}))

vi.stubGlobal('WebSocket', WebSocket)
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {keepTable} = await import('@/state/mariass/table')
const {useBackTo} = await import('@/state/mariass/online/tables')
const {useWayTo} = await import('./useWayTo')

const {leila, amina} = sandbox.accounts
afterEach(closeApp)
afterAll(() => sandbox.close())

test.each([
  ['keeps playing', 'SALT77', 'stay', 'SALT77', 1],
  ['leaves the match', 'SALT77', 'leave', 'TEA34', 1],
  ['sent the question away', 'SALT77', '', undefined, 1],
  ['played a match that is over', 'OLD49', '', 'TEA34', 0],
  ['comes back by a link in small letters', 'TEA34', '', 'tea34', 0],
])('who %s', async (_, code, answer, end, asks) => {
  Object.assign(phone, {answer, asks: 0})
  keepTable({code})
  const me = code === 'OLD49' ? amina : leila
  const app = await openApp(me, () => {
    useBackend()
    return useWayTo()
  })
  const go = vi.fn()
  await act(() => app.now.leadTo(end === 'tea34' ? end : 'TEA34', me.did, go))
  expect([go.mock.calls.at(0)?.[0], phone.asks]).toEqual([end, asks])
})

test.each([
  [
    'names the chips that are lost',
    {playing: true, stake: 500},
    'The house plays on for you. Your 500 chips stay in the pot.',
  ],
  ['names none where nothing was paid', {playing: true, stake: 0}, 'The house plays on for you.'],
  [
    'knows of no sum where the match began since',
    {playing: false, stake: 0},
    'The house plays on for you. Chips that you have put in stay in the pot.',
  ],
])('the question on the way to another table %s', async (_, kept, body) => {
  keepTable({code: 'SALT77', ...kept})
  const app = await openApp(leila, () => {
    useBackend()
    return useWayTo()
  })
  await act(() => app.now.leadTo('TEA34', leila.did, () => {}))
  expect(phone.body).toBe(body)
})

test.each([
  ['a match', 'SALT77', 1],
  ['a room where none has begun', 'TEA34', 0],
])('whoever leaves %s for a new table has no seat in the old one', async (_, code, asks) => {
  Object.assign(phone, {answer: 'leave', asks: 0})
  const old = sandbox.mariassTables.all.get(code)!
  old.isSeeded = false
  old.join(leila.did)
  keepTable({code})
  const app = await openApp(leila, () => {
    useBackend()
    return useWayTo()
  })
  const go = vi.fn()
  await act(() => app.now.leadTo(undefined, leila.did, go))
  expect([go.mock.calls, phone.asks]).toEqual([[[undefined]], asks])
  expect(old.seatOf(leila.did)).toBe(-1)
})

test('the way back to a match comes as soon as the service can be asked', async () => {
  keepTable({code: 'SALT77'})
  sandbox.mariassTables.all.get('SALT77')!.join(leila.did)
  sandbox.faults.next('/api/v1/mariass/tables/SALT77', {status: 500})
  const app = await openApp(leila, () => {
    useBackend()
    return {back: useBackTo()}
  })
  await app.find(({back}) => back?.code === 'SALT77')
})
