/*
 * Tests the gate that asks for a date of birth when the backend refuses a call: how calls share
 * one sheet, how a refusal comes back to the caller, and how long a given date is remembered. Each
 * test starts from a reset gate with one sheet registered. The calls are mocks that fail a set
 * number of times before they succeed.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {currentAccount} from '@/state/session/current-account'
import {
  answerMirvakDob,
  askMirvakDob,
  isShopAgeRefusal,
  markMirvakDobGiven,
  readMirvakDob,
  registerMirvakDobHost,
  resetMirvakDob,
  withMirvakDob,
} from './dob-gate'

const did = 'did:plc:amina'
const required = {code: 'DOB_REQUIRED'}

beforeEach(() => {
  resetMirvakDob()
  // Vitest runs the returned function after each test, so the count of registered sheets goes back
  // down.
  return registerMirvakDobHost()
})

/** A call that the backend refuses so many times. */
const refused = (times: number, error: unknown = required) => {
  const call = vi.fn(async () => 'open')
  for (let i = 0; i < times; i++) call.mockRejectedValueOnce(error)
  return call
}

test('two refused calls of one account open one sheet, and both run again once it is saved', async () => {
  // The first call succeeds on its second run. The second is refused again, and that refusal is
  // thrown without opening another sheet.
  const calls = [refused(1), refused(2)]
  const ends = Promise.allSettled(calls.map(call => withMirvakDob(did, call)))
  await vi.waitFor(() => expect(readMirvakDob()?.did).toBe(did))
  // A different account is turned away at once while the sheet is open; it does not wait its turn.
  expect(await askMirvakDob('did:plc:other')).toBe('not-now')
  answerMirvakDob('saved')
  expect(readMirvakDob()).toBeNull()
  expect(await ends).toEqual([
    {status: 'fulfilled', value: 'open'},
    {status: 'rejected', reason: required},
  ])
  expect(calls.map(call => call.mock.calls.length)).toEqual([2, 2])
})

test('whoever leaves the sheet, or has no sheet, gets the first refusal', async () => {
  // This second sheet comes and goes while the one from `beforeEach` stays registered, so the gate
  // can still ask.
  const leave = registerMirvakDobHost()
  leave()
  const left = withMirvakDob(did, refused(1))
  await vi.waitFor(() => expect(readMirvakDob()).not.toBeNull())
  answerMirvakDob('not-now')
  await expect(left).rejects.toBe(required)

  const underAge = {code: 'UNDER_18'}
  await expect(withMirvakDob(did, refused(1, underAge))).rejects.toBe(underAge)
  expect(readMirvakDob()).toBeNull()
  expect([underAge, required, null, 'UNDER_18', {}].map(isShopAgeRefusal)).toEqual([
    true,
    true,
    false,
    false,
    false,
  ])
})

test('a date that was given is not asked for again, until nobody is signed in', async () => {
  markMirvakDobGiven(did)
  expect(await askMirvakDob(did)).toBe('given-before')
  currentAccount.set({did} as never)
  // Signing out reaches the gate through its subscription to `currentAccount`, which removes the
  // marks, so the same account is asked again.
  currentAccount.set(undefined)
  void askMirvakDob(did)
  expect(readMirvakDob()?.did).toBe(did)
})
