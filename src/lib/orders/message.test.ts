import {afterAll, beforeAll, expect, test, vi} from 'vitest'
import {normalizePhone, waDigits} from '@/lib/numbers/phone'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {saleWhatsApp, sellerStoreOf} from './message'
import {type Sale, saleFromOrder} from './sale'
import {whenForBuyer, whenText} from './when'

beforeAll(() => void vi.stubEnv('TZ', 'Africa/Casablanca'))
afterAll(() => void vi.unstubAllEnvs())

test.each<[unknown, string[], string | null]>([
  ['06 12 34 56 78', ['MA'], '+212612345678'],
  ['06 12 34 56 78', ['fr'], '+33612345678'],
  ['٠٦١٢٣٤٥٦٧٨', ['MA'], '+212612345678'],
  ['212612345678', ['MA'], '+212612345678'],
  ['0033 6.12.34.56.78', ['MA'], '+33612345678'],
  ['+212 (0)612-345-678', [], '+212612345678'],
  ['+999 12345678', [], '+99912345678'],
  [612345678, ['MA'], '+212612345678'],
  ['0612345678', [], null],
  ['0612345678', ['XX'], null],
  ['+1234567', [], null],
  ['+1234567890123456', [], null],
  ['call 0612345678', ['MA'], null],
  ['0612345678'.padEnd(41), ['MA'], '+212612345678'],
  [`0612345678${'-'.repeat(31)}`, ['MA'], null],
  ['+()', ['MA'], null],
  [null, ['MA'], null],
])('%j in %j is %j', (text, countries, phone) => {
  expect(normalizePhone(text, countries)).toBe(phone)
})

test.each<[string, string, string | undefined, unknown, string]>([
  ['en', '2026-05-08T23:30:00Z', undefined, undefined, 'Sat 9 May, 00:30'],
  ['fr-FR', '2026-05-08T09:05:00Z', 'slot', 1, 'ven. 8 mai, 10:05'],
  ['en', '2026-05-08T09:00:00Z', 'night', 3, 'Fri 8 May, 3 nights'],
  ['en', '2026-05-08T09:00:00Z', 'day', 0, 'Fri 8 May, 1 day'],
  ['ar', '2026-05-08T09:00:00Z', 'night', 2, 'ليلتان'],
  ['ar', '2026-05-08T09:00:00Z', 'night', 3, '3 ليالٍ'],
  ['fr', 'soon', 'night', 3, 'soon'],
])('%s writes %s (%s, %s) as %s', (language, at, unit, count, text) => {
  const written = whenText(language, at, 'Africa/Casablanca', unit, count)
  expect(written.replace(/,(?= \w+ May)/, '')).toContain(text)
})

test.each([
  ['Africa/Lagos', null, /15:00$/],
  ['America/New_York', null, /15:00 \S*\+1$/],
  ['America/New_York', 'night', /1 night$/],
  ['Moon/Crater', null, /15:00$/],
])('a buyer who booked from %s (%s) reads the seller’s time', (timezone, unit, text) => {
  const sale = {at: '2026-05-08T14:00:00Z', timezone, unit, unitCount: 1} as Sale
  expect(whenForBuyer('en', sale)).toMatch(text)
})

const store = {
  storeName: 'Bowls by Amina',
  sellerCountry: 'MA',
  storeLanguage: 'fr',
  paymentInstructions: ' En liquide. ',
  shopUrl: 'https://shop.example',
}
const order = (more = {}) =>
  saleFromOrder({
    id: 'o',
    orderNumber: '10399',
    status: 'pending',
    createdAt: '2026-05-08T09:00:00Z',
    productTitle: 'Bol bleu',
    quantity: 2,
    total: 480,
    currency: 'MAD',
    paymentMethod: 'cod',
    shippingAddress: {name: 'Léa', phone: '06 12 34 56 78', line1: '', city: '', country: 'FR'},
    ...more,
  } as CommerceOrder)

test('a message speaks the language of the shop, to a number of the buyer’s country', () => {
  const {to, text, url, lang} = saleWhatsApp(order(), store, 'ar')!
  expect([to, lang]).toEqual(['33612345678', 'fr'])
  expect(text.replaceAll(/[\u00a0\u202f]/g, ' ')).toBe(
    [
      'Bonjour Léa, c’est Bowls by Amina.',
      'Nous avons bien reçu votre commande nº 10399 : « Bol bleu × 2 », 480 MAD.',
      'Vous payez à la livraison.\nEn liquide.\nNotre boutique : https://shop.example',
    ].join('\n'),
  )
  expect(decodeURIComponent(new URL(url).search)).toBe(`?text=${text}`)
  expect(waDigits('06 12 34 56 78', 'MA')).toBe('212612345678')
  // A name that was cut in the middle of its last sign.
  expect(saleWhatsApp(order({productTitle: 'Bol \uD83C'}), store, 'fr')?.url).toContain(
    'Bol%20%EF%BF%BD',
  )
})

test('what was paid is not asked for again, and nobody is written to without a number', () => {
  const textOf = (sale: Sale) => saleWhatsApp(sale, {...store, storeLanguage: 'en'}, 'en')?.text
  expect(textOf(order({status: 'delivered'}))).not.toMatch(/pay|liquide/)
  const visit = {
    ...order(),
    kind: 'booking',
    state: 'open',
    pay: 'visit',
    captured: 100,
    timezone: 'UTC',
    country: undefined,
  } as Sale
  expect(textOf(visit)).toContain('380 is left')
  expect(textOf({...visit, buyerPhone: 'none'})).toBeUndefined()
  expect(sellerStoreOf(undefined, 'did:plc:me')).toBeNull()
  const local = {...visit, buyerPhone: '06 12 34 56 78'}
  expect(saleWhatsApp(local, sellerStoreOf({country: 'Maroc'}), 'en')?.to).toBe('212612345678')
  expect(sellerStoreOf({storeName: 7}, 'amina.test')).toMatchObject({
    storeName: null,
    shopUrl: expect.stringContaining('amina.test'),
  })
})
