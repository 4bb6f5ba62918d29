import {expect, test} from 'vitest'
import {readCommerceOrder} from './api/types'

test.each([
  ['My store', undefined],
  [' متجري ', undefined],
  ['My store of bowls', 'My store of bowls'],
])('buyers know the shop “%s” by the name %s', (sellerStoreName, name) => {
  const order = {id: '1', status: 'pending', createdAt: '2026-05-04T10:00:00Z', sellerStoreName}
  expect(readCommerceOrder(order)?.sellerStoreName).toBe(name)
})
