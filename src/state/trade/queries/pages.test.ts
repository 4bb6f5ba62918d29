import {QueryClient} from '@tanstack/react-query'
import {expect, test} from 'vitest'
import {correctLists, findListed} from './pages'

test('a page opens with what a list of any shape told last of its row', () => {
  const client = new QueryClient()
  const find = () => findListed(client, ['bookings', 'orders'], 'bookings', 'b')
  const told = (status: string) => [{id: 'a'}, {id: 'b', status}]
  client.setQueryData(['bookings', 'counts'], {pending: 2}, {updatedAt: 9})
  expect(find()).toBeUndefined()
  client.setQueryData(['bookings', 'all'], told('asked'), {updatedAt: 1})
  expect(find()).toMatchObject({status: 'asked'})
  const pages = [{bookings: []}, {bookings: told('confirmed')}]
  client.setQueryData(['bookings', 'paged'], {pages}, {updatedAt: 3})
  client.setQueryData(['bookings', 'list'], {bookings: told('held')}, {updatedAt: 2})
  expect(find()).toMatchObject({status: 'confirmed'})
  client.setQueryData(['bookings', 'list'], {bookings: told('done')}, {updatedAt: 4})
  expect(find()).toMatchObject({status: 'done'})
})

test('lists that tell another state of a row than its own page are asked for anew, and no others', () => {
  const client = new QueryClient()
  const row = {id: 'b', status: 'cancelled'}
  client.setQueryData(['bookings', 'old'], {bookings: [{id: 'b', status: 'confirmed'}]})
  client.setQueryData(['bookings', 'right'], {pages: [{bookings: [row]}]})
  client.setQueryData(['bookings', 'detail', 'b'], {id: 'b', status: 'confirmed'})
  correctLists(client, ['bookings'], 'bookings', row)
  const old = client.getQueryCache().findAll({predicate: ({state}) => state.isInvalidated})
  expect(old.map(({queryKey}) => queryKey[1])).toEqual(['old'])
})
