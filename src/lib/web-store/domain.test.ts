import {expect, test} from 'vitest'
import {domainOf} from './domain'

test.each([
  ['https://Shop.Example.com/', 'shop.example.com'],
  [' bowls.example ', 'bowls.example'],
  ['متجر.example', 'xn--pgbep1f.example'],
  ['my-mirvak.test', 'my-mirvak.test'],
])('%s is the name %s', (typed, name) => {
  expect(domainOf(typed, 'mirvak.test')).toBe(name)
})

test.each([
  '',
  'example',
  '10.0.0.1',
  '0x7f.1',
  '[::1]',
  'a.b/c',
  'a.b:8080',
  'a.b?c',
  'me@a.b',
  'a..b',
  '-a.example',
  'a_b.example',
  'two words.example',
  `${'a'.repeat(64)}.example`,
  ...['ftp://a.example', 'mirvak.test', 'amina.Mirvak.test'],
])('“%s” is no name for a shop', typed => {
  expect(domainOf(typed, 'mirvak.test')).toBeUndefined()
})
