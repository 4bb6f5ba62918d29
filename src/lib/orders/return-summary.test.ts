import {expect, test} from 'vitest'
import type {Dispute} from '@/lib/orders/api/disputes'
import type {OrderReturn} from '@/lib/orders/api/returns'
import {isByHand, summarizeReturn} from './return-summary'
import {leftToRefund} from './trouble'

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

test('what a dispute gave back does not go back once more', () => {
  const disputes = [
    {orderId: 'o', refundAmount: 100},
    {orderId: 'another', refundAmount: 50},
    {orderId: 'o'},
  ]
  const left = (more: object) => leftToRefund(sentBack(more), disputes as Dispute[])
  expect(left({orderTotal: 480})).toBe(380)
  expect(left({orderTotal: 480, refundAmount: 20})).toBe(20)
  expect(left({orderTotal: 480, refundAmount: 480})).toBe(380)
})

test('the money goes back the way it came', () => {
  const ways = [{paymentMethod: 'stripe'}, {}, {paymentMethod: 'cod'}]
  expect(ways.map(way => isByHand(sentBack(way)))).toEqual([false, false, true])
})
