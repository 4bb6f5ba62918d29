import {beforeEach, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {CheckoutSession} from '@/lib/trade/api/types'
import type {SessionAccount} from '@/state/persisted'
import {currentAccount} from '@/state/session/current-account'
import {account} from '@/storage'
import {keepOrder} from './keep-order'
import {createOpenOrders, createOrdering} from './ordering'

interface Purchase {
  productId: string
  requestKey?: string
}

const lost = new MirvakApiError('No answer', 0, 'NETWORK_ERROR')
const send = vi.fn<(purchase: Purchase) => Promise<CheckoutSession>>()
const wasMade = vi.fn<() => Promise<boolean>>()
const onOrdered = vi.fn()
const keys = () => send.mock.calls.map(([{requestKey}]) => requestKey)

let order: ReturnType<typeof createOrdering<Purchase>>
beforeEach(() => {
  vi.resetAllMocks()
  account.removeAll()
  order = createOrdering({send, watch: () => wasMade, onOrdered}, keepOrder('order'))
})

test('an order whose answer was lost is found, and not placed again', async () => {
  send.mockRejectedValueOnce(lost)
  wasMade.mockResolvedValue(true)
  expect(await order({productId: 'lamp'})).toBeUndefined()
  expect([send.mock.calls.length, onOrdered.mock.calls.length]).toEqual([1, 1])
})

test('it is looked for again before the next try, even when the buyer has changed the order', async () => {
  send.mockRejectedValueOnce(lost)
  wasMade.mockRejectedValueOnce(lost).mockResolvedValueOnce(true)
  await expect(order({productId: 'lamp'})).rejects.toBe(lost)
  expect(await order({productId: 'rug'})).toEqual({isEarlier: true})
  expect(send).toHaveBeenCalledOnce()
})

test('one that was never made goes out again with its key; after a refusal the next has a new one', async () => {
  const refused = new MirvakApiError('Only 1 left', 409, 'OUT_OF_STOCK')
  send
    .mockRejectedValueOnce(lost)
    .mockRejectedValueOnce(refused)
    .mockResolvedValueOnce({orderId: 'order-1'})
  wasMade.mockResolvedValue(false)
  await expect(order({productId: 'lamp'})).rejects.toBe(lost)
  await expect(order({productId: 'lamp'})).rejects.toBe(refused)
  wasMade.mockClear()
  expect(await order({productId: 'lamp'})).toEqual({orderId: 'order-1'})
  const [first, second, third] = keys()
  expect([second === first, third === first]).toEqual([true, false])
  expect(wasMade).not.toHaveBeenCalled()
})

test('what no longer is what the buyer has seen is not ordered, but an order that exists is found', async () => {
  const changed = new Error('It costs more')
  const check = vi.fn(() => Promise.reject(changed))
  await expect(order({productId: 'lamp'}, check)).rejects.toBe(changed)
  expect(send).not.toHaveBeenCalled()
  send.mockRejectedValueOnce(lost)
  wasMade.mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  await expect(order({productId: 'lamp'})).rejects.toBe(lost)
  expect(await order({productId: 'lamp'}, check)).toEqual({isEarlier: true})
  expect(check).toHaveBeenCalledOnce()
})

test('an order without an answer is taken up by the next sheet for the same product, and not by another account or a day later', async () => {
  const place = createOpenOrders<Purchase>('order', ({productId}) => productId)
  // Each sheet brings its own.
  const road = () => ({send, watch: () => wasMade, onOrdered})
  wasMade.mockResolvedValue(false)
  send.mockRejectedValueOnce(lost).mockResolvedValue({orderId: 'order-1'})
  await expect(place(road(), {productId: 'lamp'})).rejects.toBe(lost)
  await place(road(), {productId: 'rug'})
  await place(road(), {productId: 'lamp'})
  // That one was answered: who buys a second lamp gets a second lamp.
  await place(road(), {productId: 'lamp'})
  const [lamp, rug, lampAgain, secondLamp] = keys()
  expect(lampAgain).toBe(lamp)
  expect(new Set([lamp, rug, secondLamp]).size).toBe(3)

  // While one is on its way, a press in another sheet joins it.
  send.mockClear()
  await Promise.all([place(road(), {productId: 'lamp'}), place(road(), {productId: 'lamp'})])
  expect(send).toHaveBeenCalledOnce()

  const anotherComes = () => {
    resetAccountData()
    currentAccount.set({did: 'did:plc:nour'} as SessionAccount)
  }
  for (const goOn of [anotherComes, () => vi.setSystemTime(Date.now() + 86_400_001)]) {
    send.mockClear()
    send.mockRejectedValueOnce(lost)
    await expect(place(road(), {productId: 'lamp'})).rejects.toBe(lost)
    goOn()
    await place(road(), {productId: 'lamp'})
    expect(new Set(keys()).size).toBe(2)
  }
  vi.useRealTimers()
})

test('an order that was looked for in vain is looked for again', async () => {
  const place = createOpenOrders<Purchase>('order', ({productId}) => productId)
  const road = {send, watch: () => wasMade, onOrdered}
  const onlyLook = () => Promise.reject(new Error('Only a look'))
  wasMade.mockResolvedValueOnce(false).mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  send.mockRejectedValueOnce(lost)
  await expect(place(road, {productId: 'lamp'})).rejects.toBe(lost)
  await expect(place(road, {productId: 'lamp'}, onlyLook)).rejects.toThrow('Only a look')
  expect(await place(road, {productId: 'lamp'}, onlyLook)).toEqual({isEarlier: true})
  expect(send).toHaveBeenCalledOnce()
})

test('after more than an hour the key alone tells the order: what was bought meanwhile may be another one', async () => {
  const place = createOpenOrders<Purchase>('order', ({productId}) => productId)
  const road = {send, watch: () => wasMade, onOrdered}
  wasMade.mockResolvedValueOnce(false).mockResolvedValue(true)
  send.mockRejectedValueOnce(lost).mockResolvedValue({orderId: 'order-1'})
  await expect(place(road, {productId: 'lamp'})).rejects.toBe(lost)
  vi.setSystemTime(Date.now() + 3_600_001)
  expect(await place(road, {productId: 'lamp'})).toEqual({orderId: 'order-1'})
  expect(new Set(keys()).size).toBe(1)
  vi.useRealTimers()
})

test('after a restart, too, another order of the same thing is placed only once the buyer knows of the first', async () => {
  type Pieces = Purchase & {quantity: number}
  const start = () => createOpenOrders<Pieces>('order', ({productId}) => productId)
  const wasMadeSince = vi.fn<(purchase: Pieces, since: number) => Promise<boolean>>()
  const road = {send, watch: () => wasMade, wasMadeSince, onOrdered}
  wasMade.mockResolvedValue(false)
  send.mockRejectedValueOnce(lost).mockResolvedValue({orderId: 'order-1'})
  const pressedAt = Date.now()
  await expect(start()(road, {productId: 'lamp', quantity: 1})).rejects.toBe(lost)

  const place = start()
  wasMadeSince.mockResolvedValue(true)
  expect(await place(road, {productId: 'lamp', quantity: 2})).toEqual({isEarlier: true})
  expect(send).toHaveBeenCalledOnce()
  expect(wasMadeSince.mock.lastCall![1]).toBeLessThanOrEqual(pressedAt)
  expect(await place(road, {productId: 'lamp', quantity: 2})).toEqual({orderId: 'order-1'})
  expect(wasMadeSince).toHaveBeenCalledOnce()
})
