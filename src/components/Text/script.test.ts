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

test('a paragraph of a script without blanks stays whole', () => {
  for (const sentence of ['我每天早上都去海边散步，然后喝茶。', 'ฉันไปตลาดทุกเช้าแล้วดื่มชา']) {
    const paragraph = sentence.repeat(100)
    expect(shortened(paragraph, undefined)).toBe(paragraph)
  }
})
