/*
 * Checks what `createOrdering` does when the answer to an order is lost or the order is refused.
 * `send` places the order, `wasMade` is the look that `watch` hands back, and `onOrdered` marks an
 * order as settled. The tests queue answers on these mocks, call `order`, and judge by the calls
 * counted and the keys sent.
 */
import {beforeEach, expect, test, vi} from 'vitest'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {CheckoutSession} from '@/lib/api/mirvak/commerce/types'
import {createOrdering} from './ordering'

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
  // The open question and the request key outlive a single call, so every test needs an ordering
  // of its own.
  order = createOrdering({send, watch: () => wasMade, onOrdered})
})

test('an order whose answer was lost is found, and not placed again', async () => {
  send.mockRejectedValueOnce(lost)
  wasMade.mockResolvedValue(true)
  expect(await order({productId: 'lamp'})).toBeUndefined()
  expect([send.mock.calls.length, onOrdered.mock.calls.length]).toEqual([1, 1])
})

test('it is looked for again before the next try, even when the buyer has changed the order', async () => {
  send.mockRejectedValueOnce(lost)
  // The first look fails too, so the question stays open; the second answers it before the rug is
  // sent.
  wasMade.mockRejectedValueOnce(lost).mockResolvedValueOnce(true)
  await expect(order({productId: 'lamp'})).rejects.toBe(lost)
  expect(await order({productId: 'rug'})).toBeUndefined()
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
  // Forgets the calls but keeps the answer `false`, so the last check counts only looks made by
  // the third order.
  wasMade.mockClear()
  expect(await order({productId: 'lamp'})).toEqual({orderId: 'order-1'})
  const [first, second, third] = keys()
  expect([second === first, third === first]).toEqual([true, false])
  expect(wasMade).not.toHaveBeenCalled()
})
