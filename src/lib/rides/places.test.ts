import {expect, test} from 'vitest'
import {driverOfRide, savedPlace, wirePlace} from './places'

const ride = {id: 'r', status: 'arriving', driver_did: 'did:a', fare: 30}
test.each([
  ['the offer that was taken', {bid_id: 'b2'}, {name: 'B', minutes: 7, price: 30}],
  ['the driver’s offer', {}, {name: 'A', minutes: 3, price: 30}],
  ['the ride itself', {driver_name: 'C', eta_min: 0}, {name: 'C', minutes: 0}],
  ['nothing', {driver_did: 'did:c'}, {name: '', minutes: 0, rating: 0, car: ''}],
])('a driver is known from %s', (_, more, expected) => {
  const bids = [
    {id: 'b1', user_did: 'did:a', name: 'A', eta_min: 3, price: 20},
    {id: 'b2', user_did: 'did:b', name: 'B', eta_min: 7, price: 25},
  ]
  expect(driverOfRide({...ride, ...more}, bids)).toMatchObject(expected)
})

test('a kept place has the words or the point that it was asked for with, and no other', () => {
  expect(savedPlace({label: 'Bab Chellah'}, 'pin')).toEqual({label: 'Bab Chellah', from: 'saved'})
  const pinned = savedPlace({label: '', lat: 0, lng: 0}, 'pin')!
  expect(pinned).toMatchObject({label: 'pin', lat: 0})
  expect(wirePlace(pinned), 'drivers read no stand-in').toEqual({label: '', lat: 0, lng: 0})
  expect(savedPlace({}, 'pin')).toBeUndefined()
})
