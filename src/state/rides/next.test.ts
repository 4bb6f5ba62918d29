import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {Ride} from '@/lib/rides/api/ride'
import {followedOf, next, type RideState, START} from './next'

i18n.activate('en')

const HOME = {label: 'Rue Souika', from: 'map'} as const
const RIDING: RideState = {
  ...START,
  step: 'riding',
  requestId: 'request',
  rideId: 'ride',
  rideStatus: 'accepted',
  pickup: HOME,
  chosen: {name: 'Driss'} as RideState['chosen'],
}

const OPEN = {id: 'request', status: 'open'}
const EXPIRED = {id: 'request', status: 'expired'}

test.each([
  ['rider', OPEN, 'accepted', {step: 'to', pickup: HOME}, undefined],
  ['driver', OPEN, 'accepted', {step: 'finding', pickup: HOME}, 'Driss can’t come after all.'],
  [
    'driver',
    EXPIRED,
    'accepted',
    {step: 'nobody', endReason: 'driver_dropped'},
    'Driss can’t come after all.',
  ],
  [
    'driver',
    undefined,
    'on_trip',
    {step: 'nobody', endReason: 'cancelled', pickup: undefined},
    'Your ride was cancelled.',
  ],
  [
    'system',
    undefined,
    'accepted',
    {step: 'nobody', endReason: 'cancelled', pickup: HOME},
    'Your ride was cancelled.',
  ],
] as const)(
  'a ride that the %s calls off, with %o, while it is %s',
  (by, request, rideStatus, then, note) => {
    const ride = {id: 'ride', status: 'cancelled', cancelled_by: by} as Ride
    const before = {...RIDING, rideStatus}
    const turn = next(before, {is: 'ride read', answer: {ride, request}})
    expect(turn.state).toMatchObject({...then, rideId: undefined, chosen: undefined})
    expect(turn.note).toBe(note)
    // The search goes on only where the request still stands.
    const isOn = turn.state.step === 'finding'
    expect(followedOf(turn.state)).toEqual(isOn ? {request: 'request'} : undefined)
    expect(turn.job?.stage).toBe(isOn ? 'searching' : undefined)
    expect(before).toMatchObject({rideId: 'ride', pickup: HOME})
  },
)
