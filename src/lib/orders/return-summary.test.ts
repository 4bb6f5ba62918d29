import {expect, test} from 'vitest'
import type {OrderReturn} from '@/lib/orders/api/returns'
import {isByHand, summarizeReturn} from './return-summary'

const sentBack = (more: object) =>
  ({id: 'r', orderId: 'o', status: 'pending', ...more}) as OrderReturn

test.each([
  ['nothing agreed on', {orderTotal: '49.90'}, 49.9, true],
  ['a part', {orderTotal: 50, refundAmount: 20}, 20, false],
  ['nothing to pay back', {orderTotal: 50, refundAmount: 0}, 0, false],
  ['an amount that is none', {orderTotal: 'free'}, undefined, false],
  ['no amounts', {}, undefined, false],
])('a return with %s', (_name, more, amount, isFullOrderAmount) => {
  expect(summarizeReturn(sentBack(more))).toMatchObject({isFullOrderAmount})
  expect(summarizeReturn(sentBack(more)).amount).toBe(amount)
})

test('the money goes back the way it came', () => {
  const ways = [{paymentMethod: 'stripe'}, {}, {paymentMethod: 'cod'}]
  expect(ways.map(way => isByHand(sentBack(way)))).toEqual([false, false, true])
})
