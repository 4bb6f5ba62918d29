import {expect, test} from 'vitest'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {linesOf} from './kitchen-orders'

const NOON = Date.parse('2026-05-04T12:00:00Z')
const at = (minutes: number) => new Date(NOON + minutes * 60_000).toISOString()
const order = (id: string, status: string, placed: number, scheduled_for?: string) =>
  ({id, status, createdAt: at(placed), total: 1, scheduled_for}) as unknown as CommerceOrder

test('what is due comes first, then what is ordered ahead under its time, then what people have, unless they get it anew', () => {
  const lines = linesOf(
    [
      order('had', 'delivered', -90),
      order('evening', 'received', -80, at(420)),
      order('new', 'received', -2),
      order('one', 'received', -5, at(60)),
      order('old', 'ready', -30),
      order('other', 'paid', -4, at(60)),
      // Its time has come, or the kitchen began early.
      order('due', 'received', -200, at(-1)),
      order('begun', 'preparing', -10, at(30)),
      order('promised', 'preparing', -99, at(420)),
      order('cold', 'delivered', -40),
    ],
    NOON,
    new Set(['cold']),
  )
  expect(lines.map(line => (line.kind === 'order' ? line.order.id : line.kind))).toEqual([
    'due',
    'cold',
    'old',
    'begun',
    'new',
    'time',
    'one',
    'other',
    'time',
    'evening',
    'promised',
    'served',
    'had',
  ])
})
