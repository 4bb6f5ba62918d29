import {afterAll, afterEach, expect, test} from 'vitest'
import {isSent} from '@/lib/orders/goods'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useSoldIn} = await import('./sold-in')

afterEach(closeApp)
afterAll(() => sandbox.close())

test.each([
  ['houda', ['MAD', 'EUR']],
  ['karim', ['MAD']],
] as const)('%s sells in %o', async (who, currencies) => {
  const app = await openApp(sandbox.accounts[who], () => {
    useBackend()
    return useSoldIn(isSent)
  })
  expect(await app.find(now => now.length > 0 && now)).toEqual(currencies)
})
