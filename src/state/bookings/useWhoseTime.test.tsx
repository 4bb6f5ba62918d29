/*
 * Runs the hook and its take-on mutation in a small app against a sandbox server, whose `diary`
 * the tests read and change directly. The app's value gathers the services, the hook's answers for
 * the first and a second shop, and the mutation. Tests wait with `find` until the queries have
 * settled, then compare the answer with the rows and the requests that the server has seen.
 */
import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {newResource} from '../../../sandbox/backend/bookings/rows'
import {startSandbox} from '../../../sandbox/server'

/**
 * The settings must stand on `globalThis` before the app's modules load. Static imports would run
 * ahead of this line, so those modules come by `await import` below.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {account} = await import('@/storage')
const {useServicesQuery} = await import('./queries/services/services')
const {useTakeOnMutation, useWhoseTime} = await import('./useWhoseTime')

const {diary, accounts} = sandbox
const {did} = accounts.hicham

// Without clearing the storage, the `understood` of one test would keep the hook silent in the
// next, whatever the services are.
afterEach(() => {
  closeApp()
  account.removeAll()
})
afterAll(() => sandbox.close())

const open = () =>
  openApp(accounts.hicham, () => {
    useBackend()
    const {data: services} = useServicesQuery()
    const whose = useWhoseTime(services ?? [])
    const ofSecond = useWhoseTime(services ?? [], 'second shop').nobodys
    return {services, take: useTakeOnMutation().mutateAsync, ...whose, ofSecond}
  })
const asked = () => sandbox.requests.filter(({path}) => path.includes('/resources')).length

test('where nobody is named, a seller of several hours hears whose time they take, until they have answered', async () => {
  const app = await open()
  const nobodys = await app.find(({nobodys}) => (nobodys?.length ? nobodys : undefined))
  expect(nobodys.map(({id}) => id).sort()).toEqual(['architect', 'door-walk'])
  await act(() => app.now.take(nobodys))
  await app.find(({nobodys}) => nobodys?.length === 0)
  const [herself] = diary.resourcesFor('architect')
  expect([herself!.staff_did, diary.resourcesFor('door-walk')]).toEqual([did, [herself]])
  // The yes is stored under the path without a shop's name, so only the first answer falls silent;
  // the second shop still gets its list.
  act(() => app.now.understood())
  // Their second shop can have others that nobody does.
  expect([app.now.nobodys, app.now.ofSecond]).toEqual([undefined, []])
})

test('who has a team, or one service by the hour, hears nothing', async () => {
  const mate = newResource({id: 'mate', name: 'Ali', seller_did: did, skills: ['architect']})
  diary.resources.set(mate.id, mate)
  const app = await open()
  // `undefined` is also the answer while nothing has loaded, so the test waits for the requests
  // before it believes it.
  await app.find(() => asked() > 0)
  await app.find(({services}) => services)
  expect(app.now.nobodys).toBeUndefined()
  closeApp()

  mate.is_active = false
  // With one service by the hour left, the query for the owner's services stays disabled, hence no
  // request at all.
  Object.assign(diary.service('door-walk'), {booking_unit: 'day'})
  sandbox.requests.length = 0
  const alone = await open()
  await alone.find(({services}) => services)
  expect([alone.now.nobodys, asked()]).toEqual([undefined, 0])
})
