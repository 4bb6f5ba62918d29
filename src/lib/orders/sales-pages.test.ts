import {expect, test} from 'vitest'
import type {Booking} from '@/lib/bookings/api/record'
import type {Sale} from '@/lib/orders/sale'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {firstStage, mergeDone} from './sales-pages'

test('the page opens on what waits, and never on what is over', () => {
  const [none, some] = [[], [{} as Sale]]
  const groups = {to_confirm: none, today: none, upcoming: none, done: some}
  expect(firstStage(groups)).toBe('to_confirm')
  expect(firstStage({...groups, today: some, upcoming: some})).toBe('today')
  expect(firstStage({...groups, upcoming: some})).toBe('upcoming')
})

test('two lists make one, down to where the first of them ends', () => {
  const at = (day: number) => `2026-05-${String(day).padStart(2, '0')}T10:00:00Z`
  const order = (day: number) =>
    ({id: `o${day}`, status: 'completed', createdAt: at(day), total: 1}) as CommerceOrder
  const booking = (day: number) =>
    ({id: `b${day}`, status: 'completed', startsAt: at(day), endsAt: at(day)}) as Booking
  const read = (orders: number[], bookings: number[], more: [boolean, boolean]) => {
    const {sales, next} = mergeDone(
      {rows: orders.map(order), hasMore: more[0]},
      {rows: bookings.map(booking), hasMore: more[1]},
    )
    return [sales.map(({id}) => id).join(' '), next]
  }
  expect(read([20, 18], [19, 5], [true, true])).toEqual(['o20 b19 o18', 'orders'])
  expect(read([20, 18, 3], [19, 5], [true, true])).toEqual(['o20 b19 o18 b5', 'bookings'])
  expect(read([20, 18, 3], [19, 5], [false, false])).toEqual(['o20 b19 o18 b5 o3', undefined])
  expect(read([], [19], [true, false])).toEqual(['b19', 'orders'])
})
