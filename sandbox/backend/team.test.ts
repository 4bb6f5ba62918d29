import {afterAll, beforeAll, expect, test} from 'vitest'
import {type Sandbox, startSandbox} from '../server'
import {callsTo} from '../test-calls'

let sandbox: Sandbox
beforeAll(async () => {
  sandbox = await startSandbox({port: 0})
})
afterAll(() => sandbox.close())

type Method = 'GET' | 'POST' | 'PATCH' | 'PUT' | 'DELETE'

test('an invitation waits for a yes, admins make no admins, and jobs come back', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const {amina, karim} = sandbox.accounts
  const call = async (who: string, method: Method, path: string, body?: object) =>
    ask(`/api/v1/commerce/${path}`, {method, body, token: await backendToken(who)})
  const team = async () => (await call('amina', 'GET', 'team')).data as {id: string}[]

  const invite = {
    displayName: 'Karim',
    preset: 'custom',
    handleOrDid: karim.did,
    storeDid: amina.did,
  }
  const {data: member} = await call('amina', 'POST', 'team/invite', invite)
  expect(member).toMatchObject({status: 'invited', accessRole: null})
  // He sees nothing of the store, whether he said yes or not.
  await call('karim', 'POST', `staff/${member.id}/accept`, {})
  expect((await call('karim', 'GET', `team?storeDid=${amina.did}`)).success).toBe(false)

  await call('amina', 'PATCH', `team/${member.id}`, {accessRole: 'admin'})
  const youssef = 'staff-amina-youssef'
  const byAdmin = async (body: object) =>
    (await call('karim', 'PATCH', `team/${youssef}`, body)).success
  expect([await byAdmin({accessRole: 'admin'}), await byAdmin({accessRole: 'viewer'})]).toEqual([
    false,
    true,
  ])
  expect((await call('amina', 'DELETE', `team/owner-${amina.did}`)).success).toBe(false)

  const before = (await team()).length
  const {data} = await call('amina', 'DELETE', `team/${member.id}`)
  expect(data).toEqual({jobsHandedBack: 0})
  expect(await team()).toHaveLength(before - 1)
})
