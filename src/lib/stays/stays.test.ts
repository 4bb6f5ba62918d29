import {expect, test} from 'vitest'
import {toCamel} from '@/lib/bookings/api/services/record'
import {amenitiesOf} from './amenities'
import {nightsWord, tomorrowsNight} from './nights'
import {cityOf, roundedPoint} from './places'
import {rankStays, type Stay, stayFromService} from './stay'

const wire = {
  id: 'olive',
  seller_did: 'did:plc:riad',
  title: 'Olive room (PER NIGHT)',
  price: '780',
  seller_handle: 'riad',
  seller_display_name: 'riad',
  seller_city: 'Marrakech',
  capacity: 0,
  cancellation_window_hours: 72,
  non_refundable_deposit: false,
  payment_mode: 'cash',
  check_in_time: '9:30:00',
  check_out_time: '25:00',
  currency: 'mad',
  average_rating: 4.5,
  details: {room_type: 'suite', place_type: 'Entire flat', superhost: 'true', beds: '2'},
}
const stayOf = (changes = {}, detail?: object) =>
  stayFromService(toCamel({...wire, ...changes}), detail && toCamel({...wire, ...detail}))

test('a row of a search tells of a stay what it can', () => {
  expect(stayOf()).toMatchObject({
    title: 'Olive room',
    price: 780,
    currency: 'MAD',
    guests: 1,
    rating: 4.5,
    reviews: 0,
    kind: 'suite',
    whole: true,
    superhost: false,
    beds: 2,
    paymentMode: undefined,
    checkInTime: '09:30',
    checkOutTime: '11:00',
    termsKnown: false,
    freeCancellation: true,
    host: {name: 'riad', sub: ''},
  })
  expect(stayOf({title: 'The (per night) room', price: null})).toMatchObject({
    title: 'The (per night) room',
    price: null,
  })
  expect(stayOf({details: {whole: false, place_type: 'Entire flat'}}).whole).toBe(false)
  expect(stayOf().gradient).toBe(stayOf({title: 'Another'}).gradient)
})

test('the terms come from one record alone, and so does the price', () => {
  const terms = {cancellation_window_hours: null, payment_mode: 'deposit'}
  const detail = {...terms, price: 900, details: {beds: 3}}
  expect(stayOf({}, detail)).toMatchObject({
    cancelHours: undefined,
    freeCancellation: false,
    termsKnown: true,
    paymentMode: 'deposit',
    kind: 'suite',
    beds: 3,
    price: 900,
  })
  expect(stayOf({price: 780}, {price: null}).price).toBeNull()
})

test('amenities are known in whatever form and language hosts write them', () => {
  const cases: [raw: unknown, keys: string[]][] = [
    [
      ['Terrasse', 'Wi-Fi', 'climatisation', 'wifi', 'Helipad', 7],
      ['wifi', 'cool', 'terrace'],
    ],
    [
      {pool: 1, parking: 'true', kitchen: 0, washer: false, view: true},
      ['parking', 'pool', 'view'],
    ],
    ['مطبخ; dishwasher\nself check-in, ', ['kitchen', 'checkin']],
    [null, []],
  ]
  for (const [raw, keys] of cases) expect(amenitiesOf(raw)).toEqual(keys)
})

test('those that are named come first, then the better ones; none is dropped', () => {
  const stays = [
    {id: 'a', title: 'Sea view', area: 'Agadir', rating: 3},
    {id: 'b', title: 'Loft', area: 'Fès', rating: 4},
    {id: 'c', title: 'Agadir Inn', area: '', rating: 2},
    {id: 'd', title: 'Tent', area: 'Fès', rating: 4},
  ] as Stay[]
  const order = (text: string) =>
    rankStays(stays, text)
      .map(({id}) => id)
      .join('')
  expect([order('AGADIR'), order(' ')]).toEqual(['acbd', 'bdac'])
})

test('places and nights', () => {
  expect(['Derb Zitoun, Marrakech', 'شارع الحسن، الرباط', 'Fès'].map(cityOf)).toEqual([
    'Marrakech',
    'الرباط',
    'Fès',
  ])
  expect(roundedPoint({lat: 31.62895, lng: -7.98108})).toEqual({lat: 31.63, lng: -7.98})
  const nights = tomorrowsNight(new Date(2024, 1, 28, 23, 59))
  expect(nights).toEqual({from: '2024-02-29', to: '2024-03-01'})
  const say = ({values}: {values?: Record<string, unknown>}) =>
    Object.values(values ?? {}).join('/')
  expect(nightsWord(say as never, 'en-GB', nights)).toBe('29\u00A0Feb/1\u00A0Mar')
})
