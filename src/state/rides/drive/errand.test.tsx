import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useErrand} = await import('./errand')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('who is refused the list of meals has none to bring', async () => {
  sandbox.faults.next('*/courier', {status: 403})
  const app = await openApp(sandbox.accounts.lea, () => {
    useBackend()
    return useErrand(true)
  })
  const {data} = await app.find(errand => errand.isFetched && errand)
  expect(data).toBeNull()
})
