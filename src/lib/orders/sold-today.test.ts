import {expect, test} from 'vitest'
import {readCommerceOrder} from '@/lib/trade/api/types'
import {soldToday} from './sold-today'

const now = new Date(2026, 5, 4, 15)
const order = (total: number, currency: string, more: object = {}) =>
  readCommerceOrder({
    id: `${total}${currency}`,
    status: 'confirmed',
    paymentMethod: 'cod',
    total,
    currency,
    createdAt: new Date(2026, 5, 4, 9).toISOString(),
    ...more,
  })!

test('a shop in euros that sold in dirhams has sold something', () => {
  const orders = [
    order(120, 'MAD'),
    order(30.5, 'MAD', {status: 'delivered'}),
    // The backend has counted these already.
    order(12, 'EUR'),
    order(7, 'MAD', {status: 'cancelled'}),
    order(8, 'MAD', {createdAt: new Date(2026, 5, 3, 23).toISOString()}),
    // Its buyer left at the card sheet.
    order(9, 'MAD', {status: 'pending', paymentMethod: 'stripe'}),
  ]
  expect(soldToday({amount: 0, currency: 'EUR'}, orders, now)).toEqual([
    {amount: 0, currency: 'EUR'},
    {amount: 150.5, currency: 'MAD'},
  ])
})
