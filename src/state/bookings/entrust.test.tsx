import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {entrustToOwner} = await import('./entrust')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('an hour takes the time of whoever works alone, and a night does not', async () => {
  const {accounts, diary} = sandbox
  const {did} = accounts.amina
  const [herself, ...others] = [...diary.resources.values()].filter(one => one.seller_did === did)
  Object.assign(herself!, {kind: 'staff', staff_did: did, skills: ['tour']})
  for (const one of others) one.is_active = false
  await openApp(accounts.amina, useBackend)
  await entrustToOwner('wheel', 'slot')
  expect(herself!.skills).toEqual(['tour', 'wheel'])
  // A guide's day is theirs, a car's is not: it stays as it is.
  await entrustToOwner('tour', 'day')
  await entrustToOwner('wheel', 'night')
  expect(herself!.skills).toEqual(['tour'])

  const helper = {...herself!, id: 'helper', staff_did: null}
  diary.resources.set(helper.id, helper)
  await entrustToOwner('wheel', 'slot')
  expect(herself!.skills).toEqual(['tour'])
})
