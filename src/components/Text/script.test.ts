import {expect, test} from 'vitest'
import {shortened} from './script'

test('what others wrote is cut before it is laid out, and a word without end is broken', () => {
  const text = 'a few words '.repeat(5000)
  expect(shortened('a name', 1)).toBe('a name')
  expect(shortened(text, 2)).toHaveLength(601)
  expect(shortened(text, undefined)).toHaveLength(20_001)
  expect(shortened(text.slice(0, 9000), undefined)).toBe(text.slice(0, 9000))
  expect(shortened([1, 'W'.repeat(1200)], undefined)).toEqual([
    1,
    `${'W'.repeat(500)}\n${'W'.repeat(700)}`,
  ])
})
