import {expect, test} from 'vitest'
import type {MirvakApiClient} from '@/lib/api/mirvak/client'
import {sendChatMessage} from './chat'
import {approveGuest, getGuestSettings, getGuests} from './guests'
import {getUpcomingSchedules} from './schedule'
import {getLiveStreams, getStream, joinStream, liveGameOf, startStream, stopStream} from './streams'

/** Answers everything with the same data, and notes what it was asked for. */
function backend(data: unknown = null) {
  const asked: string[] = []
  const answer = async (path: string) => {
    asked.push(path)
    return {success: true, data}
  }
  const client = {get: answer, post: answer} as unknown as MirvakApiClient
  return {client, asked}
}

test('paths carry the filters that are given, and every id as one part', async () => {
  const {client, asked} = backend()
  await getLiveStreams(client)
  await getLiveStreams(client, {type: 'audio'})
  await getUpcomingSchedules({hostDid: 'did:plc:a', limit: 20}, client)
  await stopStream('../users', client)
  await approveGuest('7', 'did:plc:a', client)
  expect(asked).toEqual([
    '/api/v1/streams/rooms/live',
    '/api/v1/streams/rooms/live?type=audio',
    '/api/v1/schedule?hostDid=did%3Aplc%3Aa&limit=20',
    '/api/v1/streams/..%2Fusers/stop',
    '/api/v1/streams/7/guests/did%3Aplc%3Aa/approve',
  ])
})

test.each([
  [{}, {maxGuests: 4, guestRequestsEnabled: true, guestRequestsFrom: 'everyone'}],
  [
    {maxGuests: 0, guestRequestsEnabled: false},
    {maxGuests: 0, guestRequestsEnabled: false, guestRequestsFrom: 'everyone'},
  ],
])('only what is missing of the settings is filled in: %o', async (told, settings) => {
  expect(await getGuestSettings('7', backend(told).client)).toEqual(settings)
})

test('lists are read with and without a name, and a stream with and without its room', async () => {
  const rows = [{userDid: 'did:plc:a', status: 'requested'}, {status: 'active'}]
  const guests = [{guestDid: 'did:plc:a', status: 'requested'}]
  expect(await getGuests('7', backend(rows).client)).toEqual(guests)
  expect(await getGuests('7', backend({guests: rows}).client)).toEqual(guests)
  expect(await getGuests('7', backend('?').client)).toEqual([])

  const stream = {id: '7', roomId: 'r', broadcasterDid: 'did:plc:a'}
  expect(await getStream('7', backend(stream).client)).toMatchObject({stream, room: {id: 'r'}})
  const both = {stream, room: {id: 'other'}}
  expect(await getStream('7', backend(both).client)).toMatchObject(both)
})

test.each([
  [null, undefined],
  [{viewerCount: 3}, undefined],
  [{startedAt: '2026-05-02T10:00:00Z'}, '2026-05-02T10:00:00Z'],
  [{stream: {startedAt: '2026-05-02T10:00:00Z'}, room: {id: 'r'}}, '2026-05-02T10:00:00Z'],
])('a live begins, is joined and talked in whatever the answer tells: %o', async (told, at) => {
  const {client} = backend(told)
  expect((await startStream('7', client))?.startedAt).toBe(at)
  await joinStream('7', client)
  expect(await sendChatMessage('7', {message: 'Hi'}, client)).toBeUndefined()
})

test.each([
  [{kind: 'ronda'}, 'ronda'],
  ['sig', 'sig'],
  [{kind: 'duo'}, undefined],
  [null, undefined],
])('the game of %o', (battle, game) => {
  expect(liveGameOf(battle)).toBe(game)
})
