import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp} = await import('@/state/queries/testing')
const {usePreferencesQuery} = await import('@/state/queries/preferences/query')
const {queryClient} = await import('@/state/queries/client')
const {ROOT: ageAssuranceRoot} = await import('@/state/age/network-cache')
const {rememberMirvakIsAdult, useMirvakIsAdult} = await import('@/state/age/adult-flag')
const registration = await import('@/state/session/backend/register')
registration.rememberMirvakIsAdult.fill(rememberMirvakIsAdult)
const {useIsBirthdateUpdateAllowed} = await import('@/state/age/birth-date')
const {useGiveDateOfBirth} = await import('./useGiveDateOfBirth')

const {amina, youssef} = sandbox.accounts

afterEach(closeApp)
afterAll(() => sandbox.close())

test('the backend knows the age as soon as the date is given', async () => {
  const app = await openApp(amina, () => ({
    give: useGiveDateOfBirth().mutateAsync,
    preferences: usePreferencesQuery().data,
    isAdult: useMirvakIsAdult(),
    canChange: useIsBirthdateUpdateAllowed(),
  }))
  const birthDate = new Date('2020-02-29')
  await expect(app.now.give({did: youssef.did, birthDate})).rejects.toThrow()
  expect(await app.now.give({did: amina.did, birthDate})).toBe(true)
  await app.find(({preferences}) => preferences?.birthDate?.getTime() === birthDate.getTime())
  await app.find(({isAdult}) => isAdult === false)
  expect(app.now.canChange).toBe(false)
  // The network's own age assurance has no part in this.
  expect(queryClient.getQueryCache().findAll({queryKey: ageAssuranceRoot})).toEqual([])
  expect(sandbox.requests.some(({path}) => path.includes('ageassurance'))).toBe(false)
})
