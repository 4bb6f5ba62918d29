import {expect, test} from 'vitest'
import type {Sale} from '@/lib/orders/sale'
import {saleQueryKeys, saleRefusal} from './actions'

test.each<[unknown, string]>([
  [undefined, 'failed'],
  [{status: 0, message: 'No-show before the start'}, 'offline'],
  [{code: 'NETWORK_ERROR', status: 500}, 'offline'],
  [new Error('Failed to fetch'), 'offline'],
  [{status: 400, message: 'Nobody is a no-show before the start'}, 'too_early'],
  [{status: 404}, 'gone'],
  [{status: 403, message: 'Cannot do it'}, 'not_allowed'],
  [{status: 409, message: 'cannot confirm'}, 'moved'],
  [new Error('Cannot confirm a booking that is over'), 'moved'],
  [{status: 500, message: 'cannot'}, 'failed'],
  [{status: '409', message: 7}, 'failed'],
])('%j is told as %s', (error, word) => {
  expect(saleRefusal(error)).toBe(word)
})

test('a move is read anew wherever the sale shows', () => {
  const keys = (sale: Partial<Sale>) => saleQueryKeys(sale as Sale).map(key => key.join(' '))
  expect(keys({kind: 'booking', id: 'b', orderId: null})).toHaveLength(3)
  expect(keys({kind: 'order', id: 'o', orderId: 'o'})).toEqual([
    'commerce-seller-orders',
    'commerce-sales-summary',
    'bookings',
    'commerce-order o',
    'commerce-order o',
  ])
})
