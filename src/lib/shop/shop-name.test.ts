import {expect, test} from 'vitest'
import {WEB_HOST} from '@/lib/links/hosts'
import {withSeller} from '@/lib/shop/with-seller'
import {shopName} from './shop-name'

test('a shop goes by its name, whatever the case of the site behind it', () => {
  expect(shopName(`Bowls.${WEB_HOST}`)).toBe('Bowls')
  expect(shopName(`Bowls.${WEB_HOST.toUpperCase()}`)).toBe('Bowls')
  expect(shopName('Bowls & Co.')).toBe('Bowls & Co.')
})

test('a record keeps what it tells of its seller, and takes the rest from the profile', () => {
  const profile = {sellerHandle: 'amina.test', sellerDisplayName: 'Amina', sellerAvatar: 'a.jpg'}
  const record = {id: 'bowl', sellerHandle: '', sellerDisplayName: 'Bowls'}
  expect(withSeller(record, profile)).toEqual({
    id: 'bowl',
    sellerHandle: 'amina.test',
    sellerDisplayName: 'Bowls',
    sellerAvatar: 'a.jpg',
  })
})
