import {afterAll, afterEach, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const addresses = await import('./addresses')
const payments = await import('@/state/money/queries/payments')

afterEach(closeApp)
afterAll(() => sandbox.close())

test.each([
  ['address', addresses.useSavedAddressesQuery, addresses.useSureDeleteAddressMutation],
  ['card', payments.useSavedPaymentMethodsQuery, payments.useSureDeletePaymentMethodMutation],
])(
  'an %s that is gone already counts as removed, and leaves the page',
  async (_, useList, useRemoval) => {
    const app = await openApp(sandbox.accounts.amina, () => {
      useBackend()
      return {list: useList().data as {id: string}[] | undefined, ...useRemoval()}
    })
    const [{id}] = await app.find(({list}) => (list?.length ? list : undefined))
    sandbox.faults.next(`*/${id}`, {lose: true, method: 'DELETE'})
    await app.now.mutateAsync(id)
    await app.find(({list}) => list && !list.some(one => one.id === id))
    await app.now.mutateAsync(id)
  },
)
