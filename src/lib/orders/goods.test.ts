import {expect, test} from 'vitest'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {lineProblem} from './basket'
import {detailsFor, handedOver, isFetchedOrder, mostPieces, payableWays} from './goods'

const parcel = {deliveryMethod: 'shipping', sellerDid: 'did:plc:a'} as const
const inCash = {deliveryMethod: 'cod', sellerDid: 'did:plc:a'} as const
const fetched = {deliveryMethod: 'pickup', sellerDid: 'did:plc:b'} as const
const atOther = {...fetched, projectId: 'other'}
const file = {condition: 'digital', sellerDid: 'did:plc:c'} as const

test.each([
  [[parcel], 'address'],
  [[inCash], 'address'],
  [[fetched], 'contact'],
  [[file], 'name'],
  [[file, fetched], 'contact'],
  [[file, fetched, parcel], 'address'],
] as const)('an order asks only for what its things need: %#', (goods, details) => {
  expect(detailsFor(goods)).toBe(details)
})

test('who thanks for an order knows how each thing comes', () => {
  const lines = [
    {product: parcel, quantity: 2},
    {product: fetched, quantity: 3},
    {product: fetched, quantity: 1},
    {product: atOther, quantity: 1},
    {product: file, quantity: 1},
  ]
  expect(handedOver(lines)).toEqual({
    itemCount: 8,
    fileCount: 1,
    fetchedCount: 5,
    fetchedFrom: [{sellerDid: 'did:plc:b'}, {sellerDid: 'did:plc:b', projectId: 'other'}],
  })
})

test('a file is taken once, and one that lies in the basket twice is a problem', () => {
  expect([mostPieces(file, -1), mostPieces(parcel, -1), mostPieces(parcel, 4)]).toEqual([1, 99, 4])
  expect(lineProblem({quantity: 2, product: {...file, stock: -1}})).toBe('oversold')
  expect(lineProblem({quantity: 1, product: {...file, stock: -1}})).toBeUndefined()
})

test.each([
  [{deliveryMethod: 'pickup', status: 'confirmed'}, true],
  [{deliveryMethod: 'shipping', status: 'confirmed'}, false],
  [{status: 'ready', fulfillment: 'pickup'}, true],
  [{status: 'ready', fulfillment: 'delivery', deliveryMethod: 'pickup'}, false],
])('an order is fetched by how it was ordered, whatever address it has: %#', (order, isFetched) => {
  const to = {name: 'Amina', line1: 'Rue Oukaïmeden 12'}
  expect(isFetchedOrder({...order, shippingAddress: to} as unknown as CommerceOrder)).toBe(
    isFetched,
  )
})

test('things are sent for their own money, which a way of delivery need not name', () => {
  const lines = [{product: {...parcel, currency: 'MAD'}}, {product: {...file, currency: 'EUR'}}]
  const ways = ['MAD', 'EUR', ''].map(currency => ({rateAmount: 35, currency}))
  const inDirhams = {rateAmount: 35, currency: 'MAD'}
  expect(payableWays(ways, lines)).toEqual([inDirhams, inDirhams])
})
