/*
 * Pins what loose data from an answer must become before it is drawn or recalled. The reading
 * functions take cards, slots and holds in several forms and drop what does not fit instead of
 * throwing. The buyer functions tell which cards are a shopper's, what a later question can recall
 * of them and how neighbours are grouped. Each case passes plain data to a function, so the tests
 * share no state and need no order.
 */
import {expect, test} from 'vitest'
import {cardRefs, cardRuns, isBuyerCard} from './buyer'
import {productArgs} from './fields'
import {availabilityFrom, holdIdOf, readCards, readSlots, splitMessages} from './read'

// "constructor" is here because a plain lookup by type would find the member that every object
// inherits. A confirmation counts only with a record as its summary.
test.each([
  [{type: 'product'}, true],
  [{type: 'confirmation', action: 'create_order', summary: {}}, true],
  [{type: 'confirmation', action: 'create_order'}, false],
  [{type: 'confirmation', action: 'create_order', summary: 'soon'}, false],
  [{type: 7}, false],
  [{type: 'constructor'}, false],
  [null, false],
])('%j is a buyer card: %s', (card, is) => {
  expect(isBuyerCard(card)).toBe(is)
})

test('a later question recalls the cards that name something', () => {
  const offer = {id: 's', title: 'A room', price: 700, currency: 'MAD', image: 'x'}
  const cards = [
    {type: 'service', bookingUnit: 'night', ...offer},
    {type: 'product', id: 'p'},
    {type: 'store', name: 'Clay', handle: 'clay.test', sellerDid: 'did:plc:a'},
    {type: 'order', id: 'o', total: 12, currency: 'MAD', status: 'paid'},
    {type: 'ride', requestId: 'r', status: 'open'},
    {type: 'availability', serviceId: 's'},
    {type: 'stock-adjust', product_id: 'p'},
  ]
  // A service by the night is recalled as a "stay", an order's total as its price, and a store by
  // its handle even though it has a `sellerDid`. The image is left out, and the last two cards
  // leave no reference.
  expect(cardRefs(cards)).toEqual([
    {kind: 'stay', id: 's', title: 'A room', price: 700, currency: 'MAD'},
    {kind: 'product', id: 'p'},
    {kind: 'store', id: 'clay.test', title: 'Clay'},
    {kind: 'order', id: 'o', price: 12, currency: 'MAD', status: 'paid'},
    {kind: 'ride', id: 'r', status: 'open'},
  ])
  expect(cardRefs(undefined)).toEqual([])
})

// A run takes its key from the index of its first card. A product added at the end joins the run
// that began at 3, so no key changes while the list grows.
test('buyer cards that stand together are drawn together, and keep their keys', () => {
  const cards = ['product', 'message', 'stock-adjust', 'product'].map(type => ({type}))
  const keys = cardRuns(cards).map(({key, buyer}) => [key, buyer?.length])
  expect(keys).toEqual([
    ['buyer:0', 2],
    [2, undefined],
    ['buyer:3', 1],
  ])
  expect(cardRuns([...cards, {type: 'product'}]).map(({key}) => key)).toEqual([
    'buyer:0',
    2,
    'buyer:3',
  ])
  expect(cardRuns([])).toEqual([])
})

// The number 12 becomes the text "12", but the text "240" does not become a number: `readCards`
// drops it, just as it drops a title that is a record.
test('cards come as a list or as its text, and no field is of another kind than a view expects', () => {
  const bowl = {type: 'product', id: 12, title: {en: 'A bowl'}, price: '240', currency: 'MAD'}
  const read = [{type: 'product', id: '12', currency: 'MAD'}]
  expect(readCards([bowl, null, 'x'])).toEqual(read)
  expect(readCards(JSON.stringify([bowl]))).toEqual(read)
  expect(readCards('[{')).toEqual([])
  const open = {type: 'vorn-question', options: [{label: 'Yes'}]}
  expect(readCards([open])).toEqual([open])
  const [confirmation] = readCards([
    {type: 'confirmation', action: 'create_order', summary: {title: [], amount: 3}},
  ])
  expect(confirmation).toMatchObject({summary: {amount: 3}})
  expect(isBuyerCard(readCards([{type: 'confirmation', action: 'x'}])[0])).toBe(false)
})

// The dot could also group thousands; read with TND, "8.500" must give 8.5 and not 8500.
test('a price that comes as text is an amount of its currency', () => {
  expect(productArgs({type: 'product', price: '8.500', currency: 'TND'}).price).toBe(8.5)
})

test('lines among the cards become paragraphs', () => {
  const cards = [{type: 'message', text: 'One'}, {type: 'place'}, {type: 'message', text: 'Two'}]
  expect(splitMessages(cards)).toEqual({text: 'One\n\nTwo', cards: [{type: 'place'}]})
})

test('times read the same in both cases, and one without an end is left out', () => {
  const startsAt = '2026-01-01T09:00Z'
  const endsAt = '2026-01-01T10:00Z'
  const slots = [{starts_at: startsAt, ends_at: endsAt, available_resource_ids: [4]}, {startsAt}]
  const read = [{startsAt, endsAt, resourceIds: ['4']}]
  expect(readSlots(slots)).toEqual(read)
  expect(availabilityFrom({slots}, {serviceId: 's'})).toEqual({
    type: 'availability',
    serviceId: 's',
    slots: read,
  })
  expect(availabilityFrom(null, {}).slots).toEqual([])
})

// The first name that holds neither null nor undefined decides, even when its text is empty: an
// empty `holdId` gives no hold although `id` is there. A `hold` that is no record is passed over,
// so `id` is used.
test.each([
  [{hold: {id: 12}}, '12'],
  [{holdId: '', id: 'x'}, undefined],
  [{hold: 'h', id: 'x'}, 'x'],
  [{hold_id: 'a', id: 'x'}, 'a'],
  ['h', undefined],
])('%j speaks of the hold %s', (result, id) => {
  expect(holdIdOf(result)).toBe(id)
})
