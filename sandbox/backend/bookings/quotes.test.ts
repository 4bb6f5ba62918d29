import {afterAll, beforeEach, expect, test} from 'vitest'
import {startSandbox} from '../../server'
import {callsTo} from '../../test-calls'
import {newResource, newService, type Service} from './rows'

const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())
const {diary, accounts} = sandbox
const {ask, backendToken} = callsTo(sandbox)
const token = {lea: await backendToken('lea'), amina: await backendToken('amina')}
const seller = await backendToken('sami')

const SELLER = accounts.sami.did
const TEN = '2031-06-02T10:00:00.000Z'
const HALF_PAST = '2031-06-02T10:30:00.000Z'
const NOON = '2031-06-02T12:00:00.000Z'
const stay = {date_from: '2031-06-02', date_to: '2031-06-04'}

beforeEach(() => {
  diary.bookings.clear()
  diary.holds.clear()
  diary.quotes.clear()
  diary.resources.clear()
  diary.cardSellers.clear()
})

function serve(id: string, more: Partial<Service> = {}) {
  const about = {seller_did: SELLER, status: 'active', price: 100, quotes_enabled: true}
  diary.services.set(id, newService({id, title: id, ...about, ...more}))
}
const hire = (name: string, ...skills: string[]) =>
  diary.resources.set(name, newResource({id: name, name, seller_did: SELLER, skills}))

const post = (path: string, by: string, body: object = {}) =>
  ask(`/api/v1/commerce/${path}`, {token: by, body})
const offer = (id: string, proposed_at?: string) =>
  post(`quote-requests/${id}/quote`, seller, {amount_cents: 9000, currency: 'MAD', proposed_at})

/** Somebody has a price for a job. */
async function priced(who: keyof typeof token, service: string, at?: string, more = {}) {
  const asked = {description: 'A wall', ...more}
  const {data} = await post(`services/${service}/quote-requests`, token[who], asked)
  const {id} = data.quote_request ?? data
  await offer(id, at)
  return {
    id,
    async accept() {
      const {data, error} = await post(`quote-requests/${id}/accept`, token[who])
      const [one] = data?.booking?.resources ?? []
      return error?.code ?? one?.name ?? (data.hold ? 'to pay' : 'booked')
    },
    status: () => diary.quotes.get(id)!.status,
  }
}

test.each<[string, () => void, [string, string | undefined, object?][], string[]]>([
  [
    'nobody is named',
    () => {},
    [
      ['wall', TEN],
      ['wall', HALF_PAST],
    ],
    ['booked', 'UNAVAILABLE'],
  ],
  [
    'one does both',
    () => hire('Ali', 'wall', 'gate'),
    [
      ['wall', TEN],
      ['gate', TEN],
    ],
    ['Ali', 'UNAVAILABLE'],
  ],
  [
    'two can do it',
    () => ['Ali', 'Mina'].map(one => hire(one, 'wall')),
    [
      ['wall', TEN],
      ['wall', TEN],
    ],
    ['Ali', 'Mina'],
  ],
  [
    'the next one comes right after',
    () => hire('Ali', 'wall'),
    [
      ['wall', TEN],
      ['wall', '2031-06-02T11:00:00.000Z'],
    ],
    ['Ali', 'Ali'],
  ],
  [
    'it is for eight at once',
    () => serve('wall', {capacity: 8}),
    [
      ['wall', TEN, {party_size: 12}],
      ['wall', TEN],
    ],
    ['booked', 'UNAVAILABLE'],
  ],
  [
    'nobody named a time',
    () => {},
    [
      ['wall', undefined],
      ['wall', undefined],
    ],
    ['booked', 'booked'],
  ],
  [
    'it is by the night',
    () => serve('wall', {booking_unit: 'night'}),
    [
      ['wall', undefined, {details: stay}],
      ['wall', undefined, {details: stay}],
    ],
    ['booked', 'UNAVAILABLE'],
  ],
])('two accept a price where %s', async (_, prepare, asked, outcomes) => {
  serve('wall')
  serve('gate')
  prepare()
  const [first, second] = [await priced('lea', ...asked[0]!), await priced('amina', ...asked[1]!)]
  expect([await first.accept(), await second.accept()]).toEqual(outcomes)
  expect(second.status()).toBe(outcomes[1] === 'UNAVAILABLE' ? 'quoted' : 'accepted')
})

test('who is about to pay keeps the time, and who lets it go finds it taken, until the seller names another one', async () => {
  serve('wall', {payment_mode: 'full'})
  diary.cardSellers.add(SELLER)
  const [first, second] = [await priced('lea', 'wall', TEN), await priced('amina', 'wall', TEN)]
  expect([await first.accept(), await second.accept()]).toEqual(['to pay', 'UNAVAILABLE'])
  for (const id of diary.holds.keys()) diary.expire(id)
  expect([await second.accept(), await first.accept()]).toEqual(['to pay', 'UNAVAILABLE'])
  // What is paid is still theirs on another phone.
  for (const id of diary.holds.keys()) diary.pay(id)
  expect([await second.accept(), diary.holds.size]).toEqual(['to pay', 1])
  await offer(first.id, NOON)
  expect(await first.accept()).toBe('to pay')
})
