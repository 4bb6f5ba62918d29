import {expect, test} from 'vitest'
import {callPhone, telUri} from '@/lib/links/tel'
import {preview} from '@/platform/preview'
import {segmentColor} from './words'

test('a number is dialled by its digits', () => {
  expect(telUri('+212 (0) 6.12-34 56 78')).toBe('tel:+2120612345678')
  expect(telUri('٠٦١٢')).toBe('tel:0612')
  expect(telUri('\u2068+212 612\u2069')).toBe('tel:+212612')
  expect(telUri('06+12;ext=*#')).toBe('tel:0612')
})

test.each([
  ['\u20680612 34 56 78\u2069', 'MA', 'tel:+212612345678'],
  ['06.12.34.56.78', 'France', 'tel:+33612345678'],
  ['22 12 34 56', 'MR', 'tel:+22222123456'],
  ['+33612345678', 'MA', 'tel:+33612345678'],
  ['0612345678', undefined, 'tel:0612345678'],
  ['2929', 'MA', 'tel:2929'],
])('%s, given in %s, is dialled from anywhere', async (phone, country, address) => {
  await callPhone(phone, country)
  expect(preview.opened.pop()).toBe(address)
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
