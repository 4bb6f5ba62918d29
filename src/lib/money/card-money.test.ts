/*
 * Checks how a reply about card payouts becomes one line for each currency, or null when it is
 * malformed. Two tests push a stub client's reply through `getSellerPayouts` before `cardMoneyOf`
 * sees it, and so cover both steps together; the others hand `cardMoneyOf` a value directly.
 * `line` and `payout` are valid samples that the cases spread and then change, so a result can be
 * traced to the changed field.
 */
import {expect, test} from 'vitest'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {getSellerPayouts} from './api/payouts'
import {cardMoneyOf, payDayText, payoutMethodOf} from './card-money'

/**
 * Its `owed` of 10 keeps it in the result: a line with no `owed`, `paid`, `inFlight` or payouts is
 * filtered out.
 */
const line = {
  currency: 'MAD',
  owed: 10,
  available: 5,
  inFlight: 0,
  paid: 0,
  nextPaymentOn: null,
  payouts: [],
}
/**
 * Untidy on purpose, yet accepted: the numeric `id` becomes '7', `reference` loses its spaces and
 * the unparsable `date` turns into null.
 */
const payout = {id: 7, amount: 3, currency: 'MAD', status: 'completed', reference: ' r ', date: 'x'}

// `readPayoutsOverview` hands `byCurrency` on unread. Its reader for single payouts demands an
// `id`, whereas `cardMoneyOf` puts up with a missing one but refuses a missing amount.
test('the answer reaches it untouched: a payout needs no id, and a broken one spoils the sum', async () => {
  const read = async (...payouts: object[]) => {
    const data = {byCurrency: [line, {...line, payouts}]}
    const client = {get: async () => ({success: true, data})} as unknown as MirvakApiClient
    return cardMoneyOf(await getSellerPayouts({}, client))
  }
  const nameless = {...payout, id: undefined}
  expect((await read(nameless))?.[1].payouts).toMatchObject([{id: '', amount: 3}])
  // One payout without an amount spoils its line, and that line spoils the whole answer, the good
  // first line included.
  expect(await read(payout, {...payout, amount: undefined})).toBeNull()
})

// A null list counts as an empty one, both for the lines and for the payouts within a line.
test('whom nobody has paid by card yet has no money there, and no failure', async () => {
  const read = async (byCurrency: unknown) => {
    const client = {get: async () => ({success: true, data: {byCurrency}})}
    return cardMoneyOf(await getSellerPayouts({}, client as unknown as MirvakApiClient))
  }
  expect(await read(null)).toEqual([])
  expect(await read([{...line, owed: 5, payouts: null}])).toMatchObject([{owed: 5, payouts: []}])
})

// The second line goes although 50 is available, because `available` alone does not count as money
// to show.
test('a line is read whole, and one without any money is left out', () => {
  const lines = cardMoneyOf({
    byCurrency: [
      {...line, currency: ' usd ', nextPaymentOn: '2025-03-07', payouts: [payout]},
      {...line, owed: 0, available: 50},
    ],
  })
  expect(lines).toEqual([
    {
      ...line,
      currency: 'USD',
      nextPaymentOn: '2025-03-07',
      payouts: [
        {
          id: '7',
          amount: 3,
          currency: 'MAD',
          done: true,
          method: null,
          provider: null,
          reference: 'r',
          date: null,
        },
      ],
    },
  ])
})

// The comparison is exact, so "Completed" with a capital is not done and its reference is
// withheld.
test('only "completed" is paid out, and only then is there a reference', () => {
  const payouts = [{...payout, status: 'Completed', date: '2025-03-07', method: ' wise '}]
  const [read] = cardMoneyOf({byCurrency: [{...line, payouts}]})!
  expect(read.payouts).toMatchObject([
    {done: false, reference: null, date: '2025-03-07', method: 'wise'},
  ])
})

// Each reply is refused with null, never with an empty list, so that a caller can tell a broken
// answer from a seller without money.
test.each([
  ['no reply', undefined],
  ['no list', {byCurrency: {}}],
  ['no payment day', {byCurrency: [line, {...line, nextPaymentOn: undefined}]}],
  ['half a day', {byCurrency: [{...line, nextPaymentOn: '2025-3-7'}]}],
  ['a long currency', {byCurrency: [{...line, currency: 'MADX'}]}],
  ['an amount as text', {byCurrency: [{...line, owed: '10'}]}],
  ['a payout without a state', {byCurrency: [{...line, payouts: [{...payout, status: ' '}]}]}],
])('%s: no line at all', (_, reply) => {
  expect(cardMoneyOf(reply)).toBeNull()
})

// A bare day is set at noon UTC and formatted in UTC. A full instant is converted: 23:30 at five
// hours behind UTC is 04:30 on the 8th. The patterns leave the comma open.
test('a day is the same day everywhere', () => {
  expect(payDayText('2025-03-07', 'fr-FR')).toBe('vendredi 7 mars')
  expect(payDayText('2025-03-07', 'en')).toMatch(/^Fri,? 7 Mar$/)
  expect(payDayText('2025-03-07T23:30:00-05:00', 'en')).toMatch(/^Sat,? 8 Mar$/)
  expect(payDayText('soon', 'en')).toBe('')
})

test('methods are told by their exact names', () => {
  expect(['wise', 'Wise', undefined].map(payoutMethodOf)).toEqual(['wise', null, null])
})
