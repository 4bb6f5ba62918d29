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

  const named = 'resources/team-youssef'
  await call('amina', 'PATCH', named, {name: 'Youssef B.'})
  expect((await team()).find(({id}) => id === youssef)).toMatchObject({displayName: 'Youssef B.'})

  const before = (await team()).length
  const {data} = await call('amina', 'DELETE', `team/${member.id}`)
  expect(data).toEqual({jobsHandedBack: 0})
  expect(await team()).toHaveLength(before - 1)
})

test('customers choose among those who have said yes, the seller names whom they like', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const {amina, karim} = sandbox.accounts
  const token = await backendToken('amina')
  const {diary} = sandbox
  const service = [...diary.services.values()].find(
    ({id, seller_did}) => seller_did === amina.did && diary.resourcesFor(id).length,
  )!
  const body = {staffDid: karim.did, role: 'stylist', createResource: true, resourceName: 'Karim'}
  const {data: member} = await ask('/api/v1/commerce/staff', {token, body})
  const named = `/api/v1/commerce/resources/${member.resourceId}/skills`
  await ask(named, {token, body: {service_id: service.id}})
  const names = async (reader?: string) => {
    const path = `/api/v1/commerce/services/${service.id}/resources`
    const {data} = await ask(path, {token: reader && (await backendToken(reader))})
    return (data as {name: string}[]).some(({name}) => name === 'Karim')
  }
  expect([await names('amina'), await names('lea'), await names()]).toEqual([true, false, false])
})

test('a driver without access reads the order of their job, and no other one', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const {amina, sami} = sandbox.accounts
  const [hers, his] = await Promise.all([backendToken('amina'), backendToken('sami')])
  const [order, other] = sandbox.orders.filter(
    ({sellerDid, status}) => sellerDid === amina.did && ['paid', 'confirmed'].includes(status),
  )
  const reads = async ({id}: {id: string}) =>
    (await ask(`/api/v1/commerce/orders/${id}`, {token: his})).success
  const {resourceId} = sandbox.diary.staff.find(({staffDid}) => staffDid === sami.did)!
  const body = {orderId: order.id, duty: 'delivery', resourceId}
  await ask('/api/v1/jobs/assign', {token: hers, body})
  expect([await reads(order), await reads(other)]).toEqual([true, false])
  const {data} = await ask('/api/v1/jobs/mine', {token: his})
  await ask(`/api/v1/jobs/${data.jobs[0].id}/hand-back`, {token: his, body: {}})
  expect(await reads(order)).toBe(false)
})
