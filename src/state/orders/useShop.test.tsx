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

async function shopFor(person: typeof karim) {
  const app = await openApp(person, () => {
    useBackend()
    return {...useShop({sellerDid: karim.did}), jobs: useMyStaffMembershipsQuery().data}
  })
  const {store, canAnswer} = await app.find(
    now => now.jobs && now.store && 'storeName' in now.store && now,
  )
  closeApp()
  return {store, canAnswer}
}

test('staff write to a buyer in the name of the shop, and a viewer answers no sale', async () => {
  const his = await shopFor(karim)
  expect(his).toMatchObject({canAnswer: true, store: {storeName: expect.stringMatching(/./)}})
  expect(await shopFor(houda)).toEqual({canAnswer: true, store: {...his.store, shopUrl: null}})
  sandbox.diary.staff.find(({staffDid}) => staffDid === houda.did)!.role = 'viewer'
  expect((await shopFor(houda)).canAnswer).toBe(false)
})
