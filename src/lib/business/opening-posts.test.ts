/*
 * Checks three steps on the way to an open shop: reading a typed price, keeping the rows that have
 * one, and wording the first posts. `posts` holds the name and link constant, so that only the
 * vertical and the item titles vary.
 */
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {urlHandle} from '@/lib/links/store'
import {keptRows} from '@/state/business/seller-onboarding/progress'
import {buildOpeningPosts} from './opening-posts'
import {parseTake} from './take'

// With no messages loaded, Lingui falls back to the English text in the source, which the tests
// below look for.
i18n.loadAndActivate({locale: 'en', messages: {}})

// A comma is a decimal sign, so `1,000` is one and not a thousand. A minus, an exponent or a hex
// prefix gives null, not a number.
test.each([
  ['١٢٫٥', 12.5],
  ['۱۵', 15],
  ['12,5', 12.5],
  ['1,000', 1],
  [' 7.125 ', 7.13],
  ['0', 0],
  ['-3', null],
  ['1.2.3', null],
  ['0x10', null],
  ['1e9', null],
  ['ten', null],
  ['', null],
  ['  ', null],
])('the price %j reads as %j', (typed, take) => {
  expect(parseTake(typed)).toBe(take)
})

test('rows are kept when each thing has a price', () => {
  expect(keptRows(['Bowl ', ' ', 'Jug'], [12, null, 8], 'MAD')).toEqual([
    {title: 'Bowl', take: 12, currency: 'MAD'},
    {title: 'Jug', take: 8, currency: 'MAD'},
  ])
  expect(keptRows(['Bowl', '', 'Jug'], [12, 5, null], 'MAD')).toBeUndefined()
  expect(keptRows(['', '', ''], [1, 2, 3], 'MAD')).toBeUndefined()
})

const posts = (vertical: string, ...itemTitles: (string | undefined)[]) =>
  buildOpeningPosts({
    _: i18n._.bind(i18n),
    vertical,
    itemTitles,
    shopName: 'Dar Lina',
    link: 'https://mirvak.test/store/lina',
  })

test('a shop opens with three posts that fit what it does and offers', () => {
  const all = ['salon', 'spa', 'restaurant', 'stay', 'freelancer', 'creator', 'other', 'trades']
  // Eight verticals give six texts: salon and spa share one, and other and trades both take the
  // default.
  expect(new Set(all.map(vertical => posts(vertical)[0])).size).toBe(6)
  const [, serves] = posts('spa', 'Massage', 'Hammam')
  const [, rest] = posts('stay', 'Sea', 'Family')
  expect(serves).toContain('Massage or Hammam')
  expect(rest).toContain('Sea and Family')
  expect(posts('restaurant', 'Tagine')[1]).toBe(posts('stay', 'Tagine')[1])
  // A second title without a first counts as no title at all.
  expect(posts('restaurant', undefined, 'Tagine')[1]).toBe(posts('other')[1])
  for (const text of [...posts('spa', 'Massage'), ...posts('stay')])
    expect(text).toMatch(/Dar Lina.*https:\/\/mirvak\.test\/store\/lina$/)
  expect([urlHandle(''), urlHandle('amina.test')]).toEqual(['me', 'amina.test'])
})
