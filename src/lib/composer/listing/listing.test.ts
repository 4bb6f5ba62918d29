import {i18n} from '@lingui/core'
import {beforeAll, expect, test} from 'vitest'
import {
  buyerPrice,
  type ComposerListing,
  type LinkableItem,
  linksOf,
  listingNeeds,
  newListing,
  takeOf,
} from './listing'
import {detailsLine, sellSummary} from './texts'
import {thingOf} from './thing'
import {typedCount, typedPrice, typedWeight} from './typed'

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))

const listing = (kind: ComposerListing['kind'], changes: Partial<ComposerListing> = {}) => ({
  ...newListing(kind, 'USD'),
  ...changes,
})
const item = (id: string, changes: Partial<LinkableItem> = {}): LinkableItem => ({
  kind: 'product',
  id,
  title: `Thing ${id}`,
  sellerDid: 'did:plc:other',
  isOwn: false,
  price: 9,
  currency: 'EUR',
  ...changes,
})
const linkTo = (...products: LinkableItem[]) => listing('link', {link: {products, service: null}})
const asking = (take: string) =>
  listing('service', {take, service: {...newListing('service', '').service, quotes: true}})

test.each([
  ['12.50', 12.5],
  ['  7 apples', 7],
  ['12,5', 12],
  ['', Number.NaN],
  ['x', Number.NaN],
  ['1e999', Number.NaN],
])('the take %j is %d', (take, number) => {
  expect(takeOf(listing('product', {take}))).toBe(number)
})

test.each([
  ['12,5', '12.5'],
  ['١٢٫٥', '12.5'],
  ['1 234,5', '1234.5'],
  [' ', ''],
  ['12.', '12'],
  ['.', '0'],
  ['abc', '0'],
])('a price typed as %j gives the take %j', (typed, take) => {
  expect(typedPrice(typed, 'MAD')).toBe(take)
})

test('counts are whole, grams are no thousands', () => {
  expect(['3', '٣', '0', '', '3,7'].map(typedCount)).toEqual([3, 3, 1, 1, 3])
  expect(['1.250', '1,250', '٠٫٥', '2', '', 'x'].map(typedWeight)).toEqual([
    '1.25',
    '1.25',
    '0.5',
    '2',
    '',
    '',
  ])
})

const nothing = {title: ' ', hasMedia: false}
const all = {title: 'Bowl', hasMedia: true}
test.each([
  ['a product without anything', listing('product'), nothing, ['title', 'media', 'price']],
  ['a product for 0', listing('product', {take: '0'}), all, ['price']],
  ['a whole product', listing('product', {take: '12.5'}), all, []],
  ['a service on request', asking(' '), all, []],
  ['a service on request for 0', asking('0'), all, ['price']],
  ['a link to nothing', listing('link'), all, ['pick']],
  ['a link', linkTo(item('1')), nothing, []],
] as const)('%s needs %4$j', (_, given, post, needs) => {
  expect(listingNeeds(given, post)).toEqual(needs)
})

test.each([
  [listing('product'), 'Product'],
  [listing('product', {take: '9'}), 'Product · $10'],
  [asking(''), 'Service · Price on request'],
  [listing('link'), 'Link to something on sale'],
  [linkTo(item('1'), item('2'), item('3')), 'Thing 1 +2'],
])('a listing in a line: %2$s', (given, line) => {
  expect(sellSummary(i18n, given)).toBe(line)
})

test('buyers pay the list price; the details fit in a line', () => {
  expect(buyerPrice(listing('product', {take: '12.5'}))).toBe('$13.89')
  expect(buyerPrice(listing('product', {take: '0'}))).toBeUndefined()
  expect(detailsLine(i18n, listing('product'))).toBe('1 in stock · New · Delivery')
  expect(detailsLine(i18n, listing('service'))).toBe('60 min · At your place')
})

test('the first linked product is the main one; a service stands alone', () => {
  expect(linksOf(linkTo(item('1'), item('2', {isOwn: true}), item('3')))).toEqual({
    product: {
      title: 'Thing 1',
      price: 9,
      currency: 'EUR',
      condition: 'new',
      deliveryMethod: 'shipping',
      stock: 1,
      linkedProductId: '1',
      linkedSellerDid: 'did:plc:other',
      isAffiliate: true,
      alsoProductIds: ['2', '3'],
      alsoTitles: ['Thing 2', 'Thing 3'],
    },
  })
  const service = item('s', {kind: 'service', isOwn: true})
  expect(linksOf({link: {products: [], service}})).toEqual({
    service: {
      title: 'Thing s',
      price: 9,
      currency: 'EUR',
      linkedServiceId: 's',
      linkedSellerDid: 'did:plc:other',
      isAffiliate: false,
    },
  })
  expect(linksOf(listing('link'))).toEqual({})
})

const words = {title: ' Bowl ', description: 'Blue. ', images: ['a.jpg']}
test('a product reaches the backend with the prices that buyers see', () => {
  const {product} = newListing('product', '')
  const given = (wasTake: string) =>
    thingOf(listing('product', {take: '9', product: {...product, wasTake}}), words).fields
  expect(given('18')).toMatchObject({title: 'Bowl', description: 'Blue.', price: 10, stock: 1})
  expect([given('18'), given('9'), given('')]).toMatchObject([
    {compareAtPrice: 20},
    {compareAtPrice: null},
    {compareAtPrice: null},
  ])
})

test('a file has no stock, no weight and nobody who brings it, and is not sold without itself', () => {
  const {product} = newListing('product', '')
  const file = {uri: 'file:///glazes.md', fileName: 'glazes.md'}
  const typed = {...product, isFile: true, weightKg: '2', stock: 3}
  const given = listing('product', {take: '9', product: typed})
  expect(listingNeeds(given, all)).toEqual(['file'])
  const whole = {...given, product: {...typed, file}}
  expect(listingNeeds(whole, all)).toEqual([])
  expect(thingOf(whole, words)).toMatchObject({
    file,
    fields: {condition: 'digital', deliveryMethod: 'digital', stock: -1, weightKg: null},
  })
  expect(sellSummary(i18n, whole)).toBe('File · $10')
  // Whoever makes a thing of it after all sells no file.
  expect(thingOf({...whole, product: {...typed, file, isFile: false}}, words)).toMatchObject({
    file: undefined,
    fields: {condition: 'new', stock: 3},
  })
})

test('a service on request has no price, and a shape of its own', () => {
  expect(thingOf(asking(''), words)).toMatchObject({
    kind: 'service',
    fields: {price: null, durationMinutes: 60, cancellationWindowHours: 24},
    shape: {bookingUnit: 'slot', confirmationMode: 'auto', quotesEnabled: true},
  })
})

test('without its pictures nothing new is made; a link needs none', () => {
  const bare = {...words, images: []}
  expect(() => thingOf(listing('product', {take: '9'}), bare)).toThrow('pictures')
  expect(thingOf(linkTo(item('1')), bare).kind).toBe('product link')
})
