/*
 * Runs the domain calls against a sandbox server started on the spot, with replies set through
 * `sandbox.faults`. The settings must stand before the client and `./domains` load, which is why
 * both are imported dynamically: static imports would run before the assignment.
 */
import {afterAll, expect, test} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {addDomain, listDomains, removeDomain} = await import('./domains')

afterAll(() => sandbox.close())

const {did} = sandbox.accounts.amina!
getMirvakApiClient().setAuth(did, backendToken(did))

test('a reply that is no list has no names, and a row without a name is none', async () => {
  const answer = (data: unknown) =>
    sandbox.faults.next('commerce/domains', {body: {success: true, data}})
  for (const data of [{domains: []}, null, 'soon', [null, {id: 1}, {domain: 'a.example'}]]) {
    answer(data)
    expect(await listDomains()).toEqual([])
  }
  // The number 7 comes back as the text '7', and the empty token counts as absent; `toEqual`
  // overlooks keys that are undefined.
  answer([{id: 7, domain: 'a.example', status: 'resting', verificationToken: ''}])
  expect(await listDomains()).toEqual([{id: '7', domain: 'a.example', status: 'resting'}])
})

test('an id stays one step of its path', async () => {
  await expect(removeDomain('..')).rejects.toThrow()
  const before = await listDomains()
  const {id} = (await addDomain({domain: 'new.example.com'}))!
  // The list must put the newest name first.
  expect((await listDomains()).map(one => one.id)).toEqual([id, ...before.map(one => one.id)])
  await removeDomain(id)
  expect(await listDomains()).toEqual(before)
})
