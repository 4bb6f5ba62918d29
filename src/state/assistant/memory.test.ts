/*
 * Runs an undo against a sandbox backend that does the work but loses the reply, and checks that
 * the ledger still ends up showing it undone.
 */
import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * Imported only now, since static imports would load these modules before the sandbox's settings
 * are in place.
 */
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {readLedger} = await import('@/lib/assistant/api/memory')
const {executeAction} = await import('./execute')
const {useLedger, useUndoChange} = await import('./memory')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('an undo whose answer was lost is done, and the list says so', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {undo: useUndoChange(), changes: useLedger().data}
  })
  await executeAction('adjustStock', {product_id: 'honest-bowl', quantity: 4})
  const [change] = await readLedger()
  // Set after the stock change, which uses the same endpoint and would otherwise take the fault.
  sandbox.faults.next('/api/v1/ai/execute', {lose: true})
  await app.now.undo(change!.id)
  expect(await app.find(({changes}) => changes?.[0]?.status === 'undone')).toBe(true)
})
