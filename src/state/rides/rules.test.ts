import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import {isCourierAsk, isDriverAsk} from '@/lib/assistant/words/work'
import {plateText} from '@/lib/strings/plate'
import {dynamicActivate} from '@/locale/i18n'
import {closeSpineInbox, spineInboxSummons} from '@/state/messages/inbox-island/inbox'
import {driveWithMirvakAsk, openDriveWithMirvak} from './drive-with'
import {openRidePage, setRideDestination, takeRideDestination, takeRideRequest} from './open'
import {driverOfRide, higherPrice, savedPlace, wirePlace} from './places'

test.each(['en', 'fr', 'ar'] as const)(
  'in "%s" the ask to drive goes to the assistant',
  async language => {
    await dynamicActivate(language)
    const ask = driveWithMirvakAsk(message => i18n._(message))
    expect([isDriverAsk(ask), isCourierAsk(ask)]).toEqual([false, false])
    closeSpineInbox()
    openDriveWithMirvak(message => i18n._(message))
    const {text, hiddenContext} = spineInboxSummons().ask!
    expect([text, hiddenContext?.slice(0, 39)]).toEqual([
      ask,
      'The user tapped "Drive with Mirvak" bec',
    ])
  },
)

test('a destination is taken once, and a request waits beside it', () => {
  closeSpineInbox()
  setRideDestination('Hassan')
  openRidePage('  Agdal ', null, {requestId: 'r'})
  expect([takeRideDestination(), takeRideDestination()]).toEqual(['Agdal', null])
  expect([takeRideRequest(), takeRideRequest()]).toEqual(['r', null])
})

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

test.each([
  [25, 30],
  [30, 40],
  [14, 20],
  [100, 120],
  [undefined, undefined],
  [0, undefined],
])('after %s one offers %s', (last, next) => {
  expect(higherPrice(last)).toBe(next)
})

test('a kept place has the words or the point that it was asked for with, and no other', () => {
  expect(savedPlace({label: 'Bab Chellah'}, 'pin')).toEqual({label: 'Bab Chellah', from: 'saved'})
  const pinned = savedPlace({label: '', lat: 0, lng: 0}, 'pin')!
  expect(pinned).toMatchObject({label: 'pin', lat: 0})
  expect(wirePlace(pinned), 'drivers read no stand-in').toEqual({label: '', lat: 0, lng: 0})
  expect(savedPlace({}, 'pin')).toBeUndefined()
})

test('a plate keeps its order among Arabic words', () => {
  expect(plateText('60412-ب-1')).toBe('\u206660412-\u200eب\u200e-1\u2069')
})
