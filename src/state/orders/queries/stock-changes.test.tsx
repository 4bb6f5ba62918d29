import {afterAll, afterEach, expect, test} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useInventoryLocationsQuery, useSureAdjustInventoryMutation} = await import(
  '@/state/shop/queries/inventory'
)
const {getInventoryLevels} = await import('@/lib/shop/api/inventory')

afterEach(closeApp)
afterAll(() => sandbox.close())

const productId = 'small-plate'

test('a delivery whose answer was lost is added once; the next one of the same size is added, too', async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return {
      adjust: useSureAdjustInventoryMutation().mutateAsync,
      place: useInventoryLocationsQuery().data?.[0]?.id,
    }
  })
  const locationId = await app.find(({place}) => place)
  const held = async () => {
    const levels = await getInventoryLevels(productId)
    return levels.find(level => level.locationId === locationId)?.onHand ?? 0
  }
  const first = await held()
  const five = {productId, locationId, quantityDelta: 5}
  sandbox.faults.ignoresKeys = true
  sandbox.faults.next('*/inventory/adjust', {lose: true})
  await app.now.adjust({...five, seen: first})
  expect(await held()).toBe(first + 5)
  sandbox.faults.next('*/inventory/adjust', {lose: true})
  await app.now.adjust({...five, seen: first + 5})
  expect(await held()).toBe(first + 10)
})
