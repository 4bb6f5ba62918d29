import {expect, test} from 'vitest'
import {STATUS_FILL} from '@/components/theme'
import {ORDER_STATUS_COLORS, orderStatusRole, statusColor} from './status-colors'

test.each([
  ['pending', 'warning'],
  ['shipped', 'info'],
  ['completed', 'success'],
  ['payment_failed', 'danger'],
  ['partially_refunded', 'purple'],
] as const)('an order that is %s has the colour of %s', (status, role) => {
  expect(orderStatusRole(status)).toBe(role)
  expect(ORDER_STATUS_COLORS[status]).toBe(STATUS_FILL[role])
})

test.each(['baking', 'constructor', ''])('a status that nobody knows (%j) is neutral', status => {
  expect(ORDER_STATUS_COLORS[status]).toBeUndefined()
  expect(statusColor(status)).toMatch(/^#[\dA-F]{6}$/)
  expect(orderStatusRole(status)).toBe('info')
})
