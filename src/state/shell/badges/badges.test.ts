import {expect, test} from 'vitest'
import {combinedInbox, NO_INBOX} from './inbox'
import {type SellerBooking, type SellerOrder, salesToConfirm, toConfirmCount} from './sales'
import {tabFlagsOf} from './tab-state'

const order = (id: string, rest: Partial<SellerOrder> = {}): SellerOrder => ({
  id,
  status: 'pending',
  createdAt: '2026-05-02T10:00:00Z',
  total: 240,
  ...rest,
})
const booking = (id: string, rest: Partial<SellerBooking> = {}): SellerBooking => ({
  id,
  status: 'pending_confirmation',
  startsAt: '2026-05-01T10:00:00Z',
  totalCents: 2500,
  ...rest,
})

test('only what waits for the seller’s yes is counted, and once', () => {
  const cases: [number, SellerOrder[], SellerBooking[]?][] = [
    [0, []],
    [1, [order('a'), order('a', {status: 'paid'})]],
    [1, [order('a', {status: 'confirmed'})]],
    [0, [order('a', {status: 'confirmed', confirmedAt: '2026-05-02T11:00:00Z'})]],
    [0, [order('a', {fulfillmentType: 'service'})]],
    [0, [order('a', {paymentMethod: 'stripe'})]],
    [1, [order('a', {paymentMethod: 'stripe', paidAt: '2026-05-02T10:01:00Z'})]],
    [1, [order('a')], [booking('b', {orderId: 'a'})]],
    [1, [order('a')], [booking('b', {status: 'confirmed'})]],
  ]
  for (const [count, orders, bookings = []] of cases) {
    expect(toConfirmCount(orders, bookings)).toBe(count)
  }
  const [first] = salesToConfirm([order('a')], [booking('b')])
  expect(first).toMatchObject({kind: 'booking', total: 25, currency: 'USD'})
})

test('one badge adds up notifications and chats', () => {
  const quiet = {social: '', own: 0, networkChat: {count: 0, hasNew: true}, conversations: []}
  expect(combinedInbox(quiet)).toEqual({...NO_INBOX, hasNew: true})
  const busy = {
    social: '30+',
    own: 5,
    networkChat: {count: 2, hasNew: false},
    conversations: [{unreadCount: 1}, {}, {unreadCount: 3}],
  }
  expect(combinedInbox(busy)).toEqual({count: 41, numUnread: '41', hasNew: false})
  expect(combinedInbox({...busy, own: 114}).numUnread).toBe('99+')
})

test('whoever is at no tab that counts is at home', () => {
  const at = (name: string) => {
    const flags = tabFlagsOf({index: 0, routes: [{name, key: name}]} as never)
    return Object.entries(flags).flatMap(([flag, holds]) => (holds ? flag : []))
  }
  expect(at('MarketTab')).toEqual(['isAtMarket'])
  expect(at('AITab')).toEqual(['isAtHome'])
  expect(at('Bookmarks')).toEqual(['isAtHome', 'isAtBookmarks'])
})
