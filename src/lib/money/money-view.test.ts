/*
 * Checks how orders and bookings become the cash lines of a week and the ledger, both summed up on
 * the phone and told by the backend. `order` and `visit` build finished sales that a test changes
 * field by field, and `money` runs them through `moneyOf` with a fixed `now` and `since`. Raw
 * summaries pass through `serverMoneyOf` before `moneyFromServer` compares them with the known
 * sales. Days are built in local time, as `weekStart` does it, so they hold in any time zone.
 */
import {expect, test} from 'vitest'
import type {Booking} from '@/lib/bookings/api/record'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {cutSince, moneyFromServer, moneyOf, weekStart} from './money-view'
import {serverMoneyOf} from './server-money'

/** A Thursday. */
const now = new Date(2026, 4, 7, 15)
const since = new Date(2026, 3, 1)
/**
 * Months count from zero: `at(5)` is noon on 5 May, and `at(2, 2)` is noon on 2 March, before
 * `since`.
 */
const at = (day: number, month = 4) => new Date(2026, month, day, 12).toISOString()

const order = (id: string, more: object = {}) =>
  ({
    id,
    status: 'completed',
    createdAt: at(5),
    paidAt: at(6),
    total: 100,
    currency: 'MAD',
    paymentMethod: 'cod',
    ...more,
  }) as CommerceOrder
/**
 * Bookings carry cents where orders carry whole units: 2050 counts as 20.5 beside an order's 100.
 */
const visit = (id: string, more: object = {}) =>
  ({
    id,
    status: 'completed',
    startsAt: at(5),
    endsAt: at(5),
    completedAt: at(5),
    totalCents: 2050,
    currency: 'MAD',
    ...more,
  }) as Booking

const money = (orders: CommerceOrder[], bookings: Booking[] = [], shopCurrency = ' mad ') =>
  moneyOf({orders, bookings, now, since, shopCurrency})

test('the week begins on Monday, also on a Sunday', () => {
  // Thursday is day 4, so (4 + 6) % 7 takes off 3 days; Sunday is day 0 and takes off 6.
  expect(weekStart(now)).toEqual(new Date(2026, 4, 4))
  expect(weekStart(new Date(2026, 4, 10, 23, 59))).toEqual(new Date(2026, 4, 4))
})

test('cash of this week, by its way of payment, the own currency first', () => {
  const {week, ledger, empty} = money(
    [
      order('e', {currency: 'EUR'}),
      order('p', {paymentMethod: 'wire', total: 0.1}),
      order('d', {total: 0.2}),
      order('d', {total: 0.2}),
      order('b'),
      order('card', {paymentMethod: 'stripe'}),
      order('last week', {paidAt: at(2), total: 7}),
      order('before the period', {createdAt: at(2, 2), total: 9}),
      order('no time', {createdAt: 'soon', total: 11}),
    ],
    // Its order tells when it was paid.
    [
      visit('v'),
      visit('w', {orderId: 'b', completedAt: at(1)}),
      visit('old', {completedAt: at(1)}),
    ],
  )
  expect(empty).toBe(false)
  // The second `d` has the same id and counts once. `w` and its order `b` are one sale of 20.5,
  // dated by the order's 6 May, so the visits make 20.5 + 20.5 = 41. With 0.2 and 0.1 that is
  // 41.3; the card order stays out.
  expect(week).toEqual([
    {
      currency: 'MAD',
      collected: 41.3,
      count: 4,
      byMethod: [
        {method: 'delivery', amount: 0.2, count: 1},
        {method: 'visit', amount: 41, count: 2},
        {method: 'prepaid', amount: 0.1, count: 1},
      ],
    },
    {
      currency: 'EUR',
      collected: 100,
      count: 1,
      byMethod: [{method: 'delivery', amount: 100, count: 1}],
    },
  ])
  // The ledger also has what was paid before Monday: 41.3 + 7 + 20.5 = 68.8. The order of 9 is
  // older than `since`, and the one of 11 has no readable time.
  expect(ledger.map(({currency, collected}) => [currency, collected])).toEqual([
    ['MAD', 68.8],
    ['EUR', 100],
  ])
})

test('whoever has sold nothing has one line of nothing', () => {
  expect(money([], [], '')).toMatchObject({
    ledger: [{currency: '', collected: 0}],
    week: [{currency: '', collected: 0, byMethod: []}],
    empty: true,
  })
  // Nothing was paid this week, so the empty line borrows its currency from the ledger.
  expect(money([order('x', {paidAt: at(1)})], [], '').week).toMatchObject([{currency: 'MAD'}])
})

const counts = {collected: 3, owed: 0, lost: 0}
const line = {currency: 'mad', collected: 120.5, owed: 0, lost: 0, counts}
const told = {
  weekCash: [{currency: ' mad', amount: 120.5, count: 2}],
  ledger: [line],
  week: {start: new Date(2026, 4, 4).toISOString()},
}

test('the ways of paying show only where they add up to what the backend says', () => {
  // These make 100 + 20.5 in 2 payments. A count of 3 disagrees, so the shares go while the
  // backend's sum stays.
  const orders = [order('a'), order('b', {total: 20.5})]
  const week = (count: number) => {
    const server = serverMoneyOf({...told, weekCash: [{...told.weekCash[0], count}]})!
    return moneyFromServer({server, orders, bookings: []}).week
  }
  const share = {method: 'delivery', amount: 120.5, count: 2}
  expect(week(2)).toEqual([{currency: 'MAD', collected: 120.5, count: 2, byMethod: [share]}])
  expect(week(3)).toEqual([{currency: 'MAD', collected: 120.5, count: 3, byMethod: []}])
})

test.each<[string, unknown]>([
  ['no record', []],
  ['no week', {...told, week: undefined}],
  ['a week without a start', {...told, week: {start: 'soon'}}],
  ['a count less', {...told, ledger: [{...line, counts: {collected: 1, owed: 0}}]}],
  ['an amount as text', {...told, weekCash: [{currency: 'MAD', amount: '5', count: 1}]}],
  ['a currency that is none', {...told, ledger: [line, {...line, currency: 'dirham'}]}],
])('a summary with %s is refused whole', (_, raw) => {
  expect(serverMoneyOf(raw)).toBeNull()
})

test('a seller without any money yet has a summary, too', () => {
  expect(serverMoneyOf({...told, weekCash: null, ledger: null})).toMatchObject({
    weekCash: [],
    ledger: [],
  })
})

test('a list is cut when it ends before the day', () => {
  const list = (createdAt?: string) => [{createdAt: at(6)}, {createdAt}]
  expect(cutSince(list(at(5)), true, since)).toBe(true)
  expect(cutSince(list(at(5)), false, since)).toBe(false)
  expect(cutSince(list(at(5, 2)), true, since)).toBe(false)
  // A last entry without a time can't prove that the list reaches back far enough, so it counts as
  // cut.
  expect(cutSince(list(), true, since)).toBe(true)
})
