import {QueryClient} from '@tanstack/react-query'
import {expect, test} from 'vitest'
import {findListed} from './pages'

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
