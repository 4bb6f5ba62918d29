import {expect, test} from 'vitest'
import type {Dispute} from './api/disputes'
import {promisedAnew} from './promised'

const ended = (orderId: string, day: number, resolution?: string): Dispute => ({
  id: `${orderId}-${day}`,
  orderId,
  status: resolution ? 'resolved' : 'open',
  createdAt: `2026-12-0${day}T12:00:00.000Z`,
  resolution,
})

test('a new one is promised as long as no later dispute ended otherwise', () => {
  const disputes = [
    ended('promised', 1, 'partial_refund'),
    ended('promised', 2, 'replacement'),
    ended('paid back', 2, 'full_refund'),
    ended('paid back', 1, 'replacement'),
    ended('argued over again', 1, 'replacement'),
    ended('argued over again', 2),
    ended('withdrawn later', 1, 'replacement'),
    ended('withdrawn later', 2, 'withdrawn'),
  ]
  expect([...promisedAnew(disputes)]).toEqual(['promised', 'withdrawn later'])
})
