import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {usePayoutHistoryQuery, useRequestPayoutMutation} = await import('./diamonds')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('a form that stays open tells a request that never arrived from the one before', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {
      ask: useRequestPayoutMutation().mutateAsync,
      count: usePayoutHistoryQuery().data?.payouts.length,
    }
  })
  const first = await app.find(({count}) => count !== undefined && {count})
  const some = {
    diamondsAmount: 1000,
    paymentMethod: 'paypal',
    paymentDetails: {email: 'amina@example.com'},
  }
  sandbox.faults.next('*/payouts/request', {lose: true})
  await app.now.ask(some)
  await app.find(({count}) => count === first.count + 1)
  sandbox.faults.next('*/payouts/request', {drop: true})
  await expect(app.now.ask(some)).rejects.toThrow()
})
