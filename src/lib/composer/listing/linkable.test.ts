import {expect, test, vi} from 'vitest'
import {newListing} from '@/lib/composer/listing/listing'
import {type LinkSource, linkable, loadLinkable, type OnSale, togglePick} from './linkable'

const ME = 'did:plc:me'

test.each<[OnSale, object]>([
  [
    {id: 7, title: 'Bowl', sellerDid: ME, price: '12.50', currency: 'MAD', images: ['a', 'b']},
    {id: '7', title: 'Bowl', isOwn: true, price: 12.5, currency: 'MAD', picture: 'a'},
  ],
  [
    {id: 'x', seller_did: ME},
    {title: '', sellerDid: ME, isOwn: true, price: null, currency: ''},
  ],
  [
    {id: 'x', images: 'a.jpg'},
    {sellerDid: '', isOwn: false},
  ],
])('%j can be linked', (record, item) => {
  expect(linkable('product', record, ME)).toMatchObject(item)
  expect('picture' in linkable('product', record, ME)).toBe('picture' in item)
})

test.each([
  [{price: 0}, 0],
  [{price: null}, null],
  [{price: 0, quotesEnabled: true}, null],
])('a service of %j is free, or has its price on request', (record, price) => {
  expect(linkable('service', {id: 's', ...record}, ME).price).toBe(price)
})

const product = (id: string) => linkable('product', {id, title: id}, ME)
const service = linkable('service', {id: '1'}, ME)

test('up to five products or one service', () => {
  const press = (...items: ReturnType<typeof product>[]) => {
    const {products, service: booked} = items.reduce(togglePick, newListing('link', 'MAD')).link
    return [...products, ...(booked ? [booked] : [])].map(({kind, id}) => `${kind[0]}${id}`)
  }
  const five = ['1', '2', '3', '4', '5'].map(product)
  expect(press(...five, product('6'))).toEqual(['p1', 'p2', 'p3', 'p4', 'p5'])
  expect(press(...five, product('2'))).toEqual(['p1', 'p3', 'p4', 'p5'])
  expect(press(...five, service)).toEqual(['s1'])
  expect(press(service, service)).toEqual([])
  expect(press(service, product('1'))).toEqual(['p1'])
})

const answer = (kind: string, ...ids: string[]) => ({[kind]: ids.map(id => ({id}))})

function shop() {
  const services = {
    searchServices: vi.fn().mockResolvedValue(answer('services', 's1')),
    listServices: vi.fn().mockResolvedValue({...answer('services', 's2'), hasMore: true}),
  }
  const products = {
    searchProducts: vi.fn().mockResolvedValue({...answer('products', 'p1'), cursor: 'c'}),
    getSellerProducts: vi.fn().mockResolvedValue(answer('products', 'p2')),
  }
  return {...products, services} satisfies LinkSource
}
const idsOf = ({items}: {items: {id: string}[]}) => items.map(({id}) => id)

test('without words the own things that are on sale, with words everybody’s', async () => {
  const source = shop()
  const own = await loadLinkable(source, {did: ME, words: ''})
  expect(idsOf(own)).toEqual(['p2', 's2'])
  expect(source.getSellerProducts).toHaveBeenCalledWith(ME, {status: 'active', limit: '30'})
  expect(source.services.listServices).toHaveBeenCalledWith({
    sellerDid: ME,
    status: 'active',
    limit: 30,
  })
  expect(idsOf(await loadLinkable(source, {did: ME, words: 'lamp'}))).toEqual(['p1', 's1'])
  expect(source.searchProducts).toHaveBeenCalledWith({q: 'lamp', limit: 20})
  expect(source.services.searchServices).toHaveBeenCalledWith({q: 'lamp', limit: 20})
})

test('the next page asks those alone that have more', async () => {
  const source = shop()
  const own = await loadLinkable(source, {did: ME, words: ''})
  await loadLinkable(source, {did: ME, words: ''}, own.next)
  expect(source.getSellerProducts).toHaveBeenCalledTimes(1)
  expect(source.services.listServices).toHaveBeenLastCalledWith(expect.objectContaining({page: 2}))
  const found = await loadLinkable(source, {did: ME, words: 'lamp'})
  await loadLinkable(source, {did: ME, words: 'lamp'}, found.next)
  expect(source.services.searchServices).toHaveBeenCalledTimes(1)
  expect(source.searchProducts).toHaveBeenLastCalledWith({q: 'lamp', limit: 20, cursor: 'c'})
})

test('one side may fail; when both do, the products say why', async () => {
  const source = shop()
  source.services.listServices.mockRejectedValue(new Error('services'))
  expect(idsOf(await loadLinkable(source, {did: ME, words: ''}))).toEqual(['p2'])
  source.getSellerProducts.mockRejectedValue(new Error('products'))
  await expect(loadLinkable(source, {did: ME, words: ''})).rejects.toThrow('products')
  // Where nothing can be booked, the products are all there is.
  await expect(
    loadLinkable({...source, services: undefined}, {did: ME, words: ''}),
  ).rejects.toThrow('products')
})
