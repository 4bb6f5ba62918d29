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

const bid = (id: string, price: number) => ({id, user_did: `did:${id}`, price})
const ASKED = {is: 'asked', at: '', time: ''} as const

test('a higher price goes from what is known of this trip, and of no other', () => {
  const answer = {verdict: 'asked', request: {...OPEN, pickup: {}, drop: {}}}
  const far: RideState = {...START, step: 'finding', pickup: HOME, drop: HOME}
  const suggested = next(far, {...ASKED, answer: {...answer, suggestedFare: 30}}).state
  expect(suggested.lastPrice).toBe(30)

  const offered = next(far, {...ASKED, answer: {...answer, bids: [bid('a', 24), bid('b', 20)]}})
  const over = {request: {...answer.request, status: 'expired'}}
  const nobody = next(offered.state, {is: 'request read', answer: over}).state
  expect(nobody).toMatchObject({step: 'nobody', lastPrice: 20})

  // The rider's own price holds against cheaper drivers, until they go somewhere else.
  const named = next(nobody, {is: 'asking', options: {offerPrice: 35}}).state
  const again = next(named, {...ASKED, answer: {...answer, bids: [bid('c', 22)]}}).state
  expect(again.lastPrice).toBe(35)
  expect(next(again, {is: 'back', step: 'to'}).state.lastPrice).toBeUndefined()
})

test('a chosen driver who asks for more in the same offer is to be chosen again', () => {
  const answer = {request: {...OPEN, pickup: {}, drop: {}}, bids: [bid('a', 24)]}
  const {state} = next({...START, step: 'finding'}, {is: 'request read', answer})
  const chosen: RideState = {...state, chosen: state.offers[0]}
  expect(next(chosen, {is: 'request read', answer}).state.chosen?.price).toBe(24)
  const dearer = {...answer, bids: [bid('a', 64)]}
  const now = next(chosen, {is: 'request read', answer: dearer}).state
  expect(now.chosen).toBeUndefined()
  expect(now.info).toMatch(/has a new price\.$/)
})
