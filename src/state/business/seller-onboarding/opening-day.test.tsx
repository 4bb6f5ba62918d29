import {act} from '@testing-library/react'
import {afterAll, afterEach, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {answer} = await import('./progress')
const {useOpeningDay} = await import('./useOpeningDay')

afterEach(() => {
  closeApp()
  sandbox.faults.clear()
  resetAccountData()
})
afterAll(() => sandbox.close())

test('a shop whose answer was lost is open, and one that nobody heard of is not', async () => {
  answer({shopName: 'Chez Zineb'})
  sandbox.faults.next('*/onboarding/finish', {drop: true})
  const app = await openApp(sandbox.accounts.zineb, () => {
    useBackend()
    return useOpeningDay('Chez Zineb', 'Your shop')
  })
  await app.find(({status}) => status === 'failed')
  sandbox.faults.next('*/onboarding/finish', {lose: true})
  act(() => app.now.retry())
  await app.find(({status}) => status === 'done')
})

test.each([
  ['UNDER_18', 'young'],
  ['DOB_REQUIRED', 'unknown'],
  ['SHOP_CLOSED', null],
] as const)('a refusal with %s is told apart', async (code, ageRefusal) => {
  const body = {success: false, error: {code, message: 'No'}}
  sandbox.faults.next('*/onboarding/finish', {status: 403, body})
  const app = await openApp(sandbox.accounts.samir, () => {
    useBackend()
    return useOpeningDay('Chez Samir', 'Your shop')
  })
  await app.find(now => now.status === 'failed' && now.ageRefusal === ageRefusal)
})
