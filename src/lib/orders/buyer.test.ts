import {expect, test} from 'vitest'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {buyerOf, hasAccount, receiverOf} from './buyer'

const order = (more: object) => ({id: 'a', ...more}) as CommerceOrder

test('a present has a buyer, and somebody who awaits it', () => {
  const present = order({buyerDisplayName: 'Lea', shippingAddress: {name: 'Sami Alaoui'}})
  expect([buyerOf(present), receiverOf(present)]).toEqual(['Lea', 'Sami Alaoui'])
})

test.each([
  ['blanks are no name', {buyerDisplayName: ' ', buyerHandle: 'lea.test'}, 'lea.test', false],
  ['a member who is known by their page alone', {buyerDid: 'did:plc:lea'}, 'Lea', true],
  ['a guest', {buyerDid: 'did:guest:1', guestEmail: 'lea@mail.test'}, 'lea@mail.test', false],
])('%s', (_, more, name, isMember) => {
  const profile = isMember ? {displayName: 'Lea'} : undefined
  expect([buyerOf(order(more), profile), hasAccount(order(more))]).toEqual([name, isMember])
})
