/*
 * Checks that encoded topics are decoded, while a percent sign that begins no escape leaves the
 * text unchanged.
 */
import {expect, test} from 'vitest'
import {readTopic} from './topic'

test.each([
  ['Rabat', 'Rabat'],
  ['mint%20tea', 'mint tea'],
  ['%23summer', '#summer'],
  ['%D8%B4%D8%A7%D9%8A', 'شاي'],
  ['50% off', '50% off'],
  ['100%', '100%'],
])('the topic %s is searched for as %s', (topic, query) => {
  expect(readTopic(topic)).toBe(query)
})
