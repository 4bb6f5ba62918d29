import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, signIn, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {setStoreDid, useActiveStudioStore, useStudioStores} = await import('./stores')

const {karim, houda, lea, youssef} = sandbox.accounts
const {diary} = sandbox

afterEach(closeApp)
afterAll(() => sandbox.close())

function useRooms() {
  useBackend()
  return {...useStudioStores(), active: useActiveStudioStore()}
}
const job = (storeDid: string, more = {}) => ({
  id: `job-${diary.staff.length}`,
  storeDid,
  staffDid: houda.did,
  role: 'admin',
  isActive: true,
  acceptedAt: '2026-01-01T00:00:00Z' as string | null,
  displayName: 'Houda',
  resourceId: null,
  ...more,
})

test('each store once, the own one first, and none of an invitation that waits', async () => {
  const before = diary.staff
  diary.staff = [
    job(karim.did, {role: 'gardener'}),
    job(karim.did),
    job(houda.did),
    job(lea.did, {acceptedAt: null}),
    job(youssef.did),
  ]
  sandbox.faults.next('app.zudi.actor.getProfile', {status: 500, times: 10})
  const app = await openApp(houda, useRooms)
  const {options, canSwitch, hasAnyMembership} = await app.find(
    now => now.options.length > 2 && now,
  )
  expect(options.map(({storeDid, isOwn, role}) => [storeDid, isOwn, role])).toEqual([
    [houda.did, true, 'owner'],
    [karim.did, false, 'gardener'],
    [youssef.did, false, 'admin'],
  ])
  expect(options[1]).toMatchObject({label: 'A shop', subtitle: 'Serves customers'})
  expect([canSwitch, hasAnyMembership]).toEqual([true, true])
  diary.staff = before
})

test('a store where one no longer works makes way for the own one, and so does another account', async () => {
  const app = await openApp(houda, useRooms)
  await app.find(now => now.canSwitch)
  act(() => setStoreDid(karim.did))
  expect([app.now.active, app.now.isStaffAtOtherStore]).toEqual([
    {storeDid: karim.did, isOwn: false},
    true,
  ])
  diary.staff = diary.staff.filter(({staffDid}) => staffDid !== houda.did)
  await act(() => queryClient.invalidateQueries({queryKey: ['staff', 'me']}))
  await app.find(({active}) => active.isOwn && active.storeDid === houda.did)

  act(() => setStoreDid(karim.did))
  await signIn(lea)
  expect(app.now.active).toEqual({storeDid: lea.did, isOwn: true})
})
