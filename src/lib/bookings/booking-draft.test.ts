import {expect, test} from 'vitest'
import {readServiceArchetype} from '@/lib/bookings/api/archetype'
import {addressText} from '@/screens/bookings/BookService/place'
import {
  buildExtras,
  type Draft,
  EMPTY_DRAFT,
  onDay,
  validateContact,
  validateDetails,
} from './booking-draft'

const draft = (more: Partial<Draft> = {}): Draft => ({...EMPTY_DRAFT, ...more})

test.each([
  [{name: 'Amina', email: 'amina@mail.example', phone: ''}, []],
  [{name: 'Amina', email: 'amina@mail.example', phone: '+212 '}, []],
  [{name: 'Amina', email: '', phone: '+212 06 12 34 56 78'}, []],
  [{name: 'Amina', email: '', phone: '٠٠٢١٢٦١٢٣٤٥٦٧٨'}, []],
  [{name: 'Amina', email: '', phone: '06 12 34 56 78'}, ['phone']],
  [{name: 'Amina', email: '', phone: '+212 '}, ['email']],
  [{name: ' ', email: '', phone: ''}, ['name', 'email']],
  [{name: 'Amina', email: 'amina', phone: '+212 6 12 34 56 78'}, ['email']],
  [{name: 'Amina', email: 'amina@mail.example', phone: '12'}, ['phone']],
])('%j lacks %j', (contact, wrong) => {
  expect(Object.keys(validateContact(contact))).toEqual(wrong)
})

test('whoever comes for a day finds it chosen, also after they had picked another one', () => {
  const monday = '2026-06-01'
  const friday = '2026-06-05'
  const stay = {from: friday, to: '2026-06-07'}
  expect(onDay(undefined, 'night', monday)).toEqual({from: monday, to: undefined})
  expect(onDay(stay, 'night', monday)).toEqual({from: monday, to: undefined})
  expect(onDay(stay, 'night', friday)).toBeUndefined()
  const visit = {day: friday, slot: `${friday}T09:00:00Z`}
  expect(onDay(visit, 'slot', monday)).toEqual({day: monday, slot: undefined})
  expect(onDay(visit, 'slot', friday)).toBeUndefined()
})

test('only a seller who comes has to know where to', () => {
  const visit = readServiceArchetype({service_mode: 'at_customer'})
  expect(Object.keys(validateDetails(draft(), visit))).toEqual(['address'])
  expect(validateDetails(draft(), readServiceArchetype({}))).toEqual({})
  const call = readServiceArchetype({service_mode: 'phone'})
  expect(Object.keys(validateDetails(draft({phone: ' '}), call))).toEqual(['phone'])
})

test('a booking carries what its service asks for, and nothing that is empty', () => {
  const entered = draft({
    people: 3,
    address: ' Rue 1 ',
    note: '  ',
    meetingSpot: ' The station ',
    from: '2026-06-01',
    to: '2026-06-03',
    at: {latitude: 34, longitude: -6.8},
    vehicle: {make: 'Dacia', model: ' ', plate: ''},
  })
  const nothing = {address: null, note: null, details: null}
  expect(buildExtras(entered, readServiceArchetype({}))).toEqual(nothing)
  const asking = readServiceArchetype({
    service_mode: 'at_customer',
    capacity: 4,
    booking_unit: 'night',
    intake_fields: ['guests', 'vehicle', 'meeting_spot'],
  })
  expect(buildExtras(entered, asking)).toEqual({
    partySize: 3,
    note: null,
    bookingUnit: 'night',
    dateFrom: '2026-06-01',
    dateTo: '2026-06-03',
    address: {text: 'Rue 1', lat: 34, lng: -6.8},
    details: {guests: 3, vehicle: {make: 'Dacia'}, meeting_spot: 'The station'},
  })
})

test.each([
  [
    {streetNumber: '3', street: 'Avenue Laalou', city: 'Rabat', region: null, postalCode: '10030'},
    '3 Avenue Laalou, Rabat, 10030',
  ],
  [{name: 'The lighthouse', subregion: 'Essaouira'}, 'The lighthouse, Essaouira'],
  [undefined, '34.01000, -6.83000'],
])('the phone knows %j, which reads %s', (found, words) => {
  expect(addressText(found, {latitude: 34.01, longitude: -6.83})).toBe(words)
})
