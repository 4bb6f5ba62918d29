import {afterAll, beforeEach, expect, test} from 'vitest'
import {startSandbox} from '../../server'
import {callsTo} from '../../test-calls'
import {book} from './making'
import {newResource, newService, STORE, type Taken} from './rows'
import {daysOf, slotsOn, weekOf} from './times'
import {dayIn, timeIn} from './zones'

const sandbox = await startSandbox({port: 0})
afterAll(() => sandbox.close())
const {diary} = sandbox

const SELLER = 'did:plc:seller'
/** A Monday far ahead. */
const MONDAY = '2031-06-02'
const service = newService({id: 'haircut', seller_did: SELLER, title: 'Haircut', status: 'active'})
const at = (time: string) => new Date(`${MONDAY}T${time}:00.000Z`).toISOString()

beforeEach(() => {
  diary.zones.set(SELLER, 'UTC')
  diary.services.set(service.id, Object.assign(service, {capacity: 1, buffer_after_minutes: 0}))
  diary.rules = [['09:00:00', '11:00:00']].map(([start_time, end_time]) => ({
    id: 'r',
    seller_did: SELLER,
    resource_id: STORE,
    rule_type: 'weekly',
    weekday: 1,
    start_time,
    end_time,
    override_date: null,
    valid_from: null,
    valid_until: null,
  }))
  diary.exceptions = []
  diary.bookings.clear()
  diary.holds.clear()
  diary.resources.clear()
})

const taken = (more: Partial<Taken> = {}): Taken => ({
  id: 'x',
  service_id: service.id,
  customer_did: null,
  customer_name: 'Ali',
  customer_email: null,
  customer_phone: null,
  starts_at: at('09:30'),
  ends_at: at('10:30'),
  resource_ids: [],
  party_size: 1,
  booking_unit: 'slot',
  date_from: null,
  date_to: null,
  quote_request_id: null,
  quote_amount_cents: null,
  ...more,
})
const times = (day = MONDAY, tz = 'UTC') =>
  slotsOn(diary, service, day, tz).map(slot => [
    slot.starts_at.slice(11, 16),
    slot.capacity_remaining,
  ])

test('times begin every half hour, as long as the service fits, and a booking takes its own', () => {
  expect(times()).toEqual([
    ['09:00', 1],
    ['09:30', 1],
    ['10:00', 1],
  ])
  // The break after the last one is no part of the hours.
  service.buffer_after_minutes = 15
  expect(times()).toHaveLength(3)
  service.buffer_after_minutes = 0
  const booking = book(diary, taken({starts_at: at('09:00'), ends_at: at('10:00')}))
  expect(times()).toEqual([['10:00', 1]])
  // Ended early, it takes place all the same.
  booking.status = 'completed'
  expect(times()).toEqual([['10:00', 1]])
  booking.completed_at = at('09:20')
  expect(times()).toHaveLength(3)
  booking.completed_at = at('08:00')
  expect(times('2031-06-03')).toEqual([])
})

test('people of the same hour share it, and nobody else comes in between', () => {
  service.capacity = 6
  book(diary, taken({party_size: 4}))
  expect(times()).toEqual([['09:30', 2]])
})

test('a time is free while one of those who do it is', () => {
  for (const name of ['Ali', 'Mina']) {
    const about = {id: name, name, seller_did: SELLER, skills: [service.id]}
    diary.resources.set(name, newResource(about))
  }
  book(diary, taken({resource_ids: ['Ali']}))
  const slots = slotsOn(diary, service, MONDAY, 'UTC')
  expect(slots.map(slot => slot.available_resource_ids)).toEqual([['Mina'], ['Mina'], ['Mina']])
  diary.exceptions.push({
    id: 'off',
    seller_did: SELLER,
    resource_id: 'Mina',
    reason: null,
    starts_at: at('00:00'),
    ends_at: at('23:59'),
  })
  expect(times()).toEqual([])
})

test('who serves in two shops has one calendar, and who leaves one leaves their hours to its owner', () => {
  const other = {...service, id: 'lesson', seller_did: 'did:plc:other'}
  diary.services.set(other.id, other)
  const add = (staff_did: string, {id, seller_did}: typeof service, skills: string[]) => {
    const one = newResource({id: `${staff_did} ${id}`, name: 'Mina', seller_did, staff_did, skills})
    diary.resources.set(one.id, one)
    return one
  }
  const [here, there] = [service, other].map(one => add('did:plc:mina', one, [one.id]))
  const owner = add(SELLER, service, [])
  const lesson = {service_id: other.id, resource_ids: [there!.id]}
  book(diary, taken({...lesson, starts_at: at('09:00'), ends_at: at('10:00')}))
  expect(times().map(([time]) => time)).toEqual(['10:00'])
  book(diary, taken({resource_ids: [here!.id], starts_at: at('10:00'), ends_at: at('11:00')}))
  diary.letGo(here!)
  expect(diary.resourcesFor(service.id)).toEqual([owner])
  // Whoever comes then takes the owner's time, and none of hers.
  expect(times().map(([time]) => time)).toEqual(['09:00'])
  expect(diary.taken().map(one => one.resource_ids)).toEqual([[here!.id, there!.id], [owner.id]])
})

test('what was booked before anybody was named takes the time of whoever does it now', () => {
  const beard = {...service, id: 'beard'}
  diary.services.set(beard.id, beard)
  book(diary, taken({service_id: beard.id, starts_at: at('09:00'), ends_at: at('10:00')}))
  expect(times()).toHaveLength(3)
  const about = {id: 'Ali', name: 'Ali', seller_did: SELLER, skills: [service.id, beard.id]}
  diary.resources.set('Ali', newResource(about))
  expect(times()).toEqual([['10:00', 1]])
  // And the break after it.
  beard.buffer_after_minutes = 15
  expect(times()).toEqual([])
})

test('whoever is invited can be booked once they have said yes', () => {
  const about = {id: 'Ali', name: 'Ali', seller_did: SELLER, skills: [service.id]}
  const ali = newResource(about)
  diary.resources.set(ali.id, ali)
  const member = {...diary.staff[0]!, storeDid: SELLER, resourceId: ali.id, acceptedAt: null}
  diary.staff = [member]
  const doers = () =>
    slotsOn(diary, service, MONDAY, 'UTC').map(slot => slot.available_resource_ids)
  // Until then it goes on without them.
  expect([diary.resourcesFor(service.id), doers()]).toEqual([[ali], [[], [], []]])
  // By the hour it is the owner's; what is had by the day closes nobody's hours.
  const owner = newResource({id: 'owner', name: 'Mina', seller_did: SELLER, staff_did: SELLER})
  diary.resources.set(owner.id, owner)
  expect(doers()).toEqual([['owner'], ['owner'], ['owner']])
  diary.services.set(service.id, {...service, booking_unit: 'day'})
  expect(diary.bookableFor(service.id)).toEqual([])
  diary.services.set(service.id, service)
  Object.assign(member, {acceptedAt: at('09:00')})
  expect(doers()).toEqual([[ali.id], [ali.id], [ali.id]])
})

test.each(['Europe/Paris', 'America/New_York'])(
  'a day off that is written in %s closes that day alone',
  zone => {
    const room = {...service, id: 'room', booking_unit: 'night' as const}
    diary.services.set(room.id, room)
    diary.exceptions.push({
      id: 'off',
      seller_did: SELLER,
      resource_id: STORE,
      reason: null,
      starts_at: new Date(timeIn(MONDAY, 0, zone)).toISOString(),
      ends_at: new Date(timeIn('2031-06-03', 0, zone) - 1000).toISOString(),
    })
    const days = daysOf(diary, room, ['2031-06-01', MONDAY, '2031-06-03'])
    expect(days.map(({available}) => available)).toEqual([true, false, true])
  },
)

test('a day is the one of whoever asks, and hours are the seller’s', () => {
  diary.zones.set(SELLER, 'Asia/Tokyo')
  // Monday at nine in Tokyo is midnight in London's winter and still Sunday evening in New York.
  expect(slotsOn(diary, service, '2031-06-01', 'America/New_York')[0]?.starts_at).toBe(
    '2031-06-02T00:00:00.000Z',
  )
  expect(slotsOn(diary, service, MONDAY, 'America/New_York')).toEqual([])
  expect(dayIn(timeIn('2031-03-30', 150, 'Europe/Berlin'), 'Europe/Berlin')).toBe('2031-03-30')
  const summer = timeIn('2031-07-01', 540, 'Europe/Berlin')
  expect(new Date(summer).toISOString()).toBe('2031-07-01T07:00:00.000Z')
})

test('the night before somebody leaves is taken, the day of leaving is free', () => {
  const room = {...service, id: 'room', booking_unit: 'night' as const}
  diary.services.set(room.id, room)
  const stay = {date_from: '2031-06-03', date_to: '2031-06-05', booking_unit: 'night' as const}
  book(diary, taken({service_id: room.id, ...stay}))
  const days = ['2031-06-02', '2031-06-03', '2031-06-04', '2031-06-05']
  expect(daysOf(diary, room, days).map(({available}) => available)).toEqual([
    true,
    false,
    false,
    true,
  ])
  expect(weekOf(diary, service)).toEqual({open_weekdays: [1], closed_dates: []})
})

test('nobody comes further than they say, also where it would be paid first', async () => {
  const {ask, backendToken} = callsTo(sandbox)
  const token = await backendToken('lea')
  const visit = {service_mode: 'at_customer', service_area_km: 25, seller_city: 'Rabat'}
  diary.services.set(service.id, {...service, ...visit})
  const wanted = (lat: number, lng: number) => ({
    service_id: service.id,
    starts_at: at('09:00'),
    address: {text: 'Derb 4', lat, lng},
  })
  const post = async (path: string, body: object) =>
    (await ask(`/api/v1/commerce/${path}`, {token, body})).error?.code
  const marrakech = wanted(31.63, -7.99)
  expect([await post('holds', marrakech), await post('bookings', marrakech)]).toEqual([
    'TOO_FAR',
    'TOO_FAR',
  ])
  expect(await post('bookings', wanted(34.05, -6.8))).toBeUndefined()
})
