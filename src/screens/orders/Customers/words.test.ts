import {expect, test} from 'vitest'
import {telUri} from '@/lib/links/tel'
import {segmentColor} from './words'

test('a number is dialled by its digits', () => {
  expect(telUri('+212 (0) 6.12-34 56 78')).toBe('tel:+2120612345678')
  expect(telUri('٠٦١٢')).toBe('tel:0612')
  expect(telUri('\u2068+212 612\u2069')).toBe('tel:+212612')
  expect(telUri('06+12;ext=*#')).toBe('tel:0612')
})

test('who is gone, or in no known segment, has a fixed grey', () => {
  const colors = {info: 'i', success: 's', warning: 'w', purple: 'p', danger: 'd'}
  const named = ['vip', 'churned', 'constructor', undefined]
  expect(named.map(one => segmentColor(one, colors))).toEqual([
    'p',
    '#9CA3AF',
    '#6B7280',
    '#6B7280',
  ])
  expect(segmentColor('churned', colors, 'red')).toBe('red')
})
