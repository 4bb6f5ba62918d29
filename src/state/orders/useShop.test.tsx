import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useMyStaffMembershipsQuery} = await import('@/state/bookings/queries/staff')
const {useShop} = await import('./useShop')

const {karim, houda} = sandbox.accounts

afterEach(closeApp)
afterAll(() => sandbox.close())

async function shopFor(person: typeof karim, kind: 'order' | 'booking' = 'booking') {
  const app = await openApp(person, () => {
    useBackend()
    return {...useShop({kind, sellerDid: karim.did}), jobs: useMyStaffMembershipsQuery().data}
  })
  const {store, canAnswer} = await app.find(
    now => now.jobs && now.store && 'storeName' in now.store && now,
  )
  closeApp()
  return {store, canAnswer}
}

test('staff write to a buyer in the name of the shop, and each answers what their role allows', async () => {
  const his = await shopFor(karim)
  expect(his).toMatchObject({canAnswer: true, store: {storeName: expect.stringMatching(/./)}})
  expect(await shopFor(houda)).toEqual({canAnswer: true, store: {...his.store, shopUrl: null}})
  const job = sandbox.diary.staff.find(({staffDid}) => staffDid === houda.did)!
  const rights = [
    ['stylist', 'order', false],
    ['orders_manager', 'order', true],
    ['viewer', 'booking', false],
  ] as const
  for (const [role, kind, canAnswer] of rights) {
    job.role = role
    expect([role, kind, (await shopFor(houda, kind)).canAnswer]).toEqual([role, kind, canAnswer])
  }
})
