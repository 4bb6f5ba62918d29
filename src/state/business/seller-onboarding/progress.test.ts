import {afterAll, afterEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {answer, leaveOpeningDay, openShop, saveStep, STEPS} = await import('./progress')

const SAVE = '/api/v1/commerce/onboarding'
const FINISH = `${SAVE}/finish`
const generatedProducts = [{title: 'Haircut', take: 90}]

function be(name: string) {
  const {did} = sandbox.accounts[name]!
  getMirvakApiClient().setAuth(did, backendToken(did))
  return did
}
const sent = () => sandbox.requests.filter(({path}) => path === SAVE).length

afterEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
  resetAccountData()
})
afterAll(() => sandbox.close())

test('prices that could not be saved go along with the next answer', async () => {
  be('zineb')
  await saveStep({step: 1, vertical: 'salon'})
  sandbox.faults.next(SAVE, {status: 500})
  await saveStep({step: 4, generatedProducts})
  await saveStep({step: 5, paymentMethod: 'cash'})
  expect(await openShop()).toMatchObject({ledger: {services: {made: 1}}})
  expect(sent()).toBe(3)
})

test('what is still unsent is sent before the shop opens, and a failure keeps it', async () => {
  be('hicham')
  await saveStep({step: 1, vertical: 'salon'})
  sandbox.faults.next(SAVE, {status: 500, times: 2})
  await saveStep({step: 5, generatedProducts})
  await expect(openShop()).rejects.toBeTruthy()
  expect(sandbox.requests.some(({path}) => path === FINISH)).toBe(false)
  expect(await openShop()).toMatchObject({ledger: {services: {made: 1}}})
})

test('one comes back to the last question, unless the shop is open', async () => {
  const {useAnswers} = await import('./progress')
  const {renderHook} = await import('@testing-library/react')
  const step = () => renderHook(useAnswers).result.current.step
  answer({step: STEPS.opening, vertical: 'spa'})
  leaveOpeningDay(false)
  expect(step()).toBe(STEPS.money)
  answer({step: STEPS.opening})
  leaveOpeningDay(true)
  expect(step()).toBe(STEPS.what)
})
