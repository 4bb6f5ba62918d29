/*
 * Runs the domain queries against a local sandbox server, to check that a check whose reading
 * fails is rejected and does not pass for a result.
 */
import {afterAll, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
// The settings must stand before the app's modules load. That is why those are imported below with
// await: static imports would run first.
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useAddDomainMutation, useCheckDomain, useDomainsQuery} = await import('./domains')

afterAll(async () => {
  closeApp()
  await sandbox.close()
})

test('a look whose outcome can’t be read has found nothing out', async () => {
  const app = await openApp(sandbox.accounts.houda, () => {
    useBackend()
    const {data} = useDomainsQuery(false)
    return {domains: data, add: useAddDomainMutation().mutateAsync, check: useCheckDomain()}
  })
  // Waits for the first list, so that the fault set below meets the check and not this reading.
  await app.find(({domains}) => domains)
  const {id} = (await app.now.add({domain: 'vent.example.com'}))!
  sandbox.faults.next('commerce/domains', {method: 'GET', status: 403, times: 9})
  await expect(app.now.check(id)).rejects.toThrow()
})
