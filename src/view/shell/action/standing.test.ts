/*
 * Checks how the state of the road is read after an ask whose answer never came, or that followed
 * another ask. The table asks for the station each time and varies what the road holds; the last
 * test asks for the airport while the road still leads to the station.
 */
import {expect, test} from 'vitest'
import type {RoadState} from '@/lib/api/mirvak/ride'
import {standingAnswer} from './standing'

const station = {label: 'Gare de Rabat-Agdal', lat: 34.002, lng: -6.855}
const airport = {label: 'Rabat-Salé Airport', lat: 34.051, lng: -6.751}
const pickup = {label: 'Home', lat: 34.01, lng: -6.84}
const tonight = '2026-12-24T20:00:00.000Z'
const tomorrow = '2026-12-25T09:00:00.000Z'
const open = {id: 'r1', status: 'open', pickup, drop: station}
/**
 * Carries its goal in flat drop fields, unlike a request, so these cases also cover turning them
 * into a place.
 */
const ride: RoadState['ride'] = {
  ...{id: 'd1', status: 'accepted', drop_label: station.label},
  ...{drop_lat: station.lat, drop_lng: station.lng},
}

test.each<[string, RoadState, string | undefined, object | undefined]>([
  ['nothing was made', {}, undefined, undefined],
  ['it was made', {request: open}, undefined, {verdict: 'asked', request: open}],
  [
    'it is booked',
    {scheduled: {id: 's1', scheduled_for: tonight}},
    tonight,
    {verdict: 'scheduled'},
  ],
  ['another one is', {scheduled: {id: 's1', scheduled_for: tomorrow}}, tonight, undefined],
  ['the last one is over', {request: {...open, status: 'expired'}}, undefined, undefined],
  ['somebody drives already', {ride}, undefined, {verdict: 'asked'}],
])('a lost answer: %s', (_, road, scheduledFor, expected) => {
  const found = standingAnswer({pickup, drop: station, scheduledFor}, road)
  // Matches only the fields that are named: the booked case also gets a request built from the
  // booking, which is not compared here.
  if (expected) expect(found).toMatchObject(expected)
  else expect(found).toBeUndefined()
  expect(found?.elsewhere).toBeUndefined()
})

test('a ride that was asked for before is told by where that one goes', () => {
  for (const road of [{request: open}, {ride}]) {
    const found = standingAnswer({pickup, drop: airport}, road)
    // The goals differ in their coordinates, so the label of the earlier one is given, from the
    // request as well as from the ride.
    expect(found?.elsewhere).toBe(station.label)
  }
})
