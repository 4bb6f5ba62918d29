import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {Ride, RideProvider} from '@/lib/rides/api/ride'
import {NO_ANSWERS} from '@/lib/rides/drive/application'
import {type DriveState, formOf, next, START} from './next'

i18n.activate('en')

const PENDING = {kind: 'driver', status: 'pending', online: false} as RideProvider
const APPROVED: RideProvider = {...PENDING, status: 'approved'}
const RIDE = {id: 'ride', status: 'accepted'} as Ride
const FORM = formOf(NO_ANSWERS)
const SAID = 'You have too many offers'
const KNOWN: DriveState = {...START, isLoaded: true, isKnown: true, line: SAID}

test.each<[string, Partial<DriveState>, {provider?: RideProvider; ride?: Ride}, object]>([
  ['nobody signed up', {isKnown: false}, {}, {form: FORM, line: SAID}],
  ['they sign up elsewhere', {form: FORM}, {provider: PENDING}, {form: undefined, line: SAID}],
  ['they put something right', {provider: PENDING, form: FORM}, {provider: PENDING}, {form: FORM}],
  ['they are approved', {provider: PENDING}, {provider: APPROVED}, {line: /^You can start/}],
  ['they were approved before', {isKnown: false}, {provider: APPROVED}, {line: SAID}],
  [
    'a rider took the offer',
    {provider: APPROVED},
    {provider: APPROVED, ride: RIDE},
    {line: undefined},
  ],
  [
    'the ride goes on',
    {provider: APPROVED, rideId: 'ride'},
    {provider: APPROVED, ride: RIDE},
    {line: SAID},
  ],
])('a driver reads on: %s', (_, before, answer, then) => {
  const state = next(
    {...KNOWN, ...before},
    {is: 'driver read', answer: {gaps: [], ...answer}, answers: NO_ANSWERS},
  )
  for (const [key, value] of Object.entries(then)) {
    const got = state[key as keyof DriveState]
    if (value instanceof RegExp) expect(got).toMatch(value)
    else expect(got).toEqual(value)
  }
  expect(state.rideId).toBe(answer.ride?.id)
})

test.each([
  [PENDING, /^You can start/],
  [APPROVED, /^Your details are saved/],
])('details that are approved at once, of who was %o before', (provider, line) => {
  const event = {is: 'signed up', provider: APPROVED, gaps: []} as const
  expect(next({...KNOWN, provider}, {...event, gaps: []}).line).toMatch(line)
})

test('a switch that fails goes back, and says so', () => {
  const before = {...KNOWN, provider: APPROVED, needsPlace: true}
  const online = next(before, {is: 'switching', to: {online: true}})
  expect(online).toMatchObject({provider: {online: true}, needsPlace: false, line: undefined})
  const back = next(online, {is: 'not switched', back: {online: false}})
  expect(back).toMatchObject({provider: {online: false}, line: expect.stringMatching(/try again/)})
  expect(next(before, {is: 'switching', to: {deliveries: true}}).needsPlace).toBe(true)
})

test('what was told while the phone looked for its place stays', () => {
  const looking = {...KNOWN, provider: {...APPROVED, online: true}}
  const lost = next(looking, {is: 'not located'})
  expect(lost).toMatchObject({provider: {online: false}, needsPlace: true, line: SAID})
})

test('whoever calls a ride off still hears how the next one ends', () => {
  const before = {...KNOWN, ride: RIDE, rideId: 'ride'}
  expect(next(before, {is: 'called off', ride: RIDE}).rideId).toBeUndefined()
  expect(next({...before, rideId: 'next'}, {is: 'called off', ride: RIDE}).rideId).toBe('next')
})
