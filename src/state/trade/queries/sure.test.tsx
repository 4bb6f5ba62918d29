import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useMyDiscountsQuery, useSureCreateDiscountMutation} = await import(
  '@/state/shop/queries/discounts'
)

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('what is corrected after lost answers is one thing, and stands as it was wished last', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {
      codes: useMyDiscountsQuery(false).data,
      make: useSureCreateDiscountMutation().mutateAsync,
    }
  })
  await app.find(({codes}) => codes)
  const eid = {code: 'EID27', discountType: 'percentage', discountValue: 50, usageLimit: 3}
  const tunnel = () =>
    sandbox.faults.next('*/discounts', {drop: true, method: 'GET', times: Number.POSITIVE_INFINITY})

  sandbox.faults.next('*/discounts', {lose: true, method: 'POST'})
  tunnel()
  await expect(app.now.make(eid)).rejects.toMatchObject({status: 0})
  // As long as nobody can look, nothing is made beside it.
  await expect(app.now.make({...eid, code: 'EID28'})).rejects.toMatchObject({status: 0})
  sandbox.faults.clear()
  sandbox.faults.next('*/discounts/*', {lose: true, method: 'PATCH'})
  await expect(app.now.make({...eid, code: 'EID28'})).rejects.toMatchObject({status: 0})
  await app.now.make({...eid, discountValue: 5, usageLimit: undefined})

  const codes = await app.find(({codes}) => codes?.some(one => one.discountValue === 5) && codes)
  const made = codes.filter(({code}) => code.startsWith('EID2'))
  expect(made).toMatchObject([{code: 'EID27', discountValue: 5}])
  expect(made[0]?.usageLimit).toBeUndefined()

  await app.now.make({...eid, code: 'EID29'})
  await app.find(({codes}) => codes?.filter(({code}) => code.startsWith('EID2')).length === 2)
})
