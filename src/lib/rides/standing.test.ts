import {expect, test} from 'vitest'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {RoadState} from '@/lib/rides/api/ride'
import {mayStand, standingAnswer} from './standing'

const station = {label: 'Gare de Rabat-Agdal', lat: 34.002, lng: -6.855}
const airport = {label: 'Rabat-Salé Airport', lat: 34.051, lng: -6.751}
const pickup = {label: 'Home', lat: 34.01, lng: -6.84}
const open = {id: 'r1', status: 'open', pickup, drop: station}
const ride: RoadState['ride'] = {
  id: 'd1',
  status: 'accepted',
  drop_label: station.label,
  drop_lat: station.lat,
  drop_lng: station.lng,
}

test.each<[string, RoadState, object | undefined]>([
  ['nothing was made', {}, undefined],
  ['it was made', {request: open}, {verdict: 'asked', request: open}],
  ['another one is booked for later', {scheduled: {id: 's1'}}, undefined],
  ['the last one is over', {request: {...open, status: 'expired'}}, undefined],
  ['somebody drives already', {ride}, {verdict: 'asked'}],
])('a lost answer: %s', (_, road, expected) => {
  const found = standingAnswer({drop: station}, road)
  if (expected) expect(found).toMatchObject(expected)
  else expect(found).toBeUndefined()
  expect(found?.elsewhere).toBeUndefined()
})

test('a ride that runs is no answer to an ask for later', () => {
  const scheduledFor = '2026-03-05T09:00:00Z'
  const refused = new MirvakApiError('You are looking for a ride already', 409, 'OPEN_REQUEST')
  for (const error of [refused, new MirvakApiError('No answer', 0)]) {
    expect([mayStand({}, error), mayStand({scheduledFor}, error)]).toEqual([true, false])
  }
})

test('a ride that was asked for before is told by where that one goes', () => {
  for (const road of [{request: open}, {ride}]) {
    const found = standingAnswer({drop: airport}, road)
    expect(found?.elsewhere).toBe(station.label)
  }
})
