import {afterAll, afterEach, expect, test} from 'vitest'
import {isMealOver} from '@/lib/food/status'
import type {OrderStatus} from '@/lib/trade/api/types'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
sandbox.otherSide.stop()
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {useKitchenOrdersQuery} = await import('@/state/food/queries/orders')
const {useMoveOrderMutation} = await import('./queries/sales/move-order')
const {useCalledOff} = await import('./useCalledOff')

afterEach(closeApp)
afterAll(() => sandbox.close())

test('a kitchen hears which orders their buyers have called off, once it is looked at', async () => {
  const told: string[][] = []
  let isInFront = true
  const app = await openApp(sandbox.accounts.darnaji, () => {
    useBackend()
    const {data, refetch} = useKitchenOrdersQuery(false)
    useCalledOff(data, off => void told.push(off.map(({id}) => id)), isInFront)
    return {data, refetch, move: useMoveOrderMutation()}
  })
  const orders = await app.find(({data}) => data)
  const open = orders.filter(({status}) => !isMealOver(status))
  const become = (at: number, status: OrderStatus) =>
    Object.assign(sandbox.orders.find(({id}) => id === open[at]!.id)!, {status})
  const read = () => app.now.refetch()

  // Off by one's own press, and closed on another phone.
  await app.now.move.mutateAsync({order: open[0]!, status: 'cancelled'})
  become(1, 'completed')
  await read()
  isInFront = false
  become(2, 'cancelled')
  become(3, 'cancelled')
  await read()
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(told).toEqual([])
  isInFront = true
  app.redraw()
  await expect.poll(() => told).toEqual([[open[2]!.id, open[3]!.id]])
})
