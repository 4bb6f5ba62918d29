import {i18n, type MessageDescriptor} from '@lingui/core'
import {expect, test, vi} from 'vitest'
import {listingLinkUrl} from '@/lib/links/store'
import {buildListingPostText, buildSellablePostDraft, shortDescription} from './texts'

vi.mock('@/locale/device', () => ({getLocales: () => [{languageTag: 'en-US'}]}))
i18n.loadAndActivate({locale: 'en', messages: {}})
const _ = (message: MessageDescriptor) => i18n._(message)
const words = (length: number) => 'lamp '.repeat(40).slice(0, length)

test.each([
  [' Made\n\nby  hand ', 'Made by hand'],
  ['x'.repeat(140), 'x'.repeat(140)],
  [`By hand. ${words(150)}`, 'By hand.'],
  [`مصنوع يدويًا؟ ${words(150)}`, 'مصنوع يدويًا؟'],
  [`It is 2.5 m high. ${words(150)}`, 'It is 2.5 m high.'],
  [words(199), `${words(139)}…`],
  ['x'.repeat(150), `${'x'.repeat(140)}…`],
  [`${'x'.repeat(139)}🏺 and more`, `${'x'.repeat(139)}…`],
  [null, ''],
])('a description like %j becomes %j', (text, short) => {
  expect(shortDescription(text)).toBe(short)
})

test('a listing’s post has a line for all that is known of it', () => {
  const link = listingLinkUrl({kind: 'product', id: 'a/b'})
  expect(link).toMatch(/^https:\/\/[^/]+\/product\/a%2Fb$/)
  const lamp = {kind: 'product', title: ' Copper lamp ', price: 240, currency: 'EUR'}
  expect(buildListingPostText({_, item: {...lamp, description: 'By hand.'}, link})).toBe(
    `Copper lamp\n€240\nBy hand.\nBuy it here: ${link}`,
  )
  const talk = {kind: 'service', title: 'A talk', price: 0, currency: 'EUR'}
  expect(buildListingPostText({_, item: talk, link})).toBe(`A talk\nBook it here: ${link}`)
})

test('an offer tells the shop and the price where there are any', () => {
  const offers = ['service', 'product'].flatMap(kind =>
    [' Dar Naji ', ''].flatMap(shopName =>
      [12.5, 0].map(price => {
        const item = {kind, title: 'Tea', price, currency: 'EUR'}
        return buildSellablePostDraft({_, item, storeLink: 'link', shopName})
      }),
    ),
  )
  expect(new Set(offers).size).toBe(8)
  for (const [index, offer] of offers.entries()) {
    expect(offer).toMatch(/Tea.*link$/)
    expect(offer.includes('Dar Naji')).toBe(index % 4 < 2)
    expect(offer.includes('€12.50')).toBe(index % 2 === 0)
  }
})
