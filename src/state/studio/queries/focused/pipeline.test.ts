import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {pipelineOf} from './pipeline'

i18n.loadAndActivate({locale: 'en', messages: {}})

const ordersIn = (...statuses: unknown[]) =>
  statuses.map((status, at) => ({id: `o${at}`, status})) as CommerceOrder[]
const shown = (orders: CommerceOrder[], isWhole?: boolean) => {
  const data = pipelineOf(orders, {_: i18n._.bind(i18n)}, isWhole)
  return data && [data.hero.value, ...data.metrics.map(({label, value}) => `${label} ${value}`)]
}

test('each name has one tile, in the order in which it first comes', () => {
  const orders = ordersIn('shipped', 'received', 'shipped', null, 'pending', 'on_the_moon', null)
  const tiles = ['Sent 2', 'To confirm 2', 'Unknown 2', 'on_the_moon 1']
  expect(shown(orders)).toEqual(['7', ...tiles])
})

test('as long as orders are missing, a count is the least that there are', () => {
  expect(shown(ordersIn('paid'), false)).toEqual(['1+', 'To confirm 1+'])
  expect(shown([])).toBeUndefined()
})
