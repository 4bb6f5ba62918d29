/*
 * Checks that a typed name becomes its ASCII host or nothing, and that `writtenHost` turns such a
 * host back into what was typed.
 */
import {expect, test} from 'vitest'
import {writtenHost} from '@/lib/links/written-host'
import {domainOf} from './domain'

test.each([
  ['https://Shop.Example.com/', 'shop.example.com'],
  [' bowls.example ', 'bowls.example'],
  ['متجر.example', 'xn--pgbep1f.example'],
  ['my-mirvak.test', 'my-mirvak.test'],
])('%s is the name %s', (typed, name) => {
  // The last case passes because only the host itself or a name ending in ".mirvak.test", dot
  // included, is refused.
  expect(domainOf(typed, 'mirvak.test')).toBe(name)
})

test.each([
  'متجر.example',
  'متجر-الفخار.المغرب',
  'bücher.example',
  '陶器店.example',
  'ma-boutique-à-fès.example',
  '🫖.example',
])('%s is shown as it was typed', typed => {
  expect(writtenHost(domainOf(typed, 'mirvak.test')!)).toBe(typed)
})

test('a name that holds no such code stays as it is', () => {
  expect(writtenHost('tea.example')).toBe('tea.example')
  expect(writtenHost('xn--pgbep1é.example')).toBe('xn--pgbep1é.example')
  expect(writtenHost('xn--99999999.example')).toBe('xn--99999999.example')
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
