import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useMyStaffMembershipsQuery} = await import('@/state/bookings/queries/staff')
const {useOrderRights} = await import('./useOrderRights')

const {karim, houda, amina} = sandbox.accounts

afterEach(closeApp)
afterAll(() => sandbox.close())

test('staff look after a shop’s orders, but not after what they bought there themselves', async () => {
  sandbox.diary.staff.find(({staffDid}) => staffDid === houda.did)!.role = 'orders_manager'
  const order = sandbox.orders[0]
  const app = await openApp(houda, () => {
    useBackend()
    return {
      jobs: useMyStaffMembershipsQuery().data,
      another: useOrderRights({...order, sellerDid: karim.did, buyerDid: amina.did}),
      own: useOrderRights({...order, sellerDid: karim.did, buyerDid: houda.did}),
      unnamed: useOrderRights({...order, sellerDid: undefined, buyerDid: amina.did}),
    }
  })
  const {another, own, unnamed} = await app.find(now => now.jobs && now.another.canManage && now)
  expect(another).toEqual({isBuyer: false, canManage: true})
  expect(own).toEqual({isBuyer: true, canManage: false})
  // An order that doesn't say who sells is on show for its buyer and its seller alone.
  expect(unnamed).toEqual({isBuyer: false, canManage: true})
})
