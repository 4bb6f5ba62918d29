/*
 * Folds short lists of events through `next`, starting from `NO_LIVE` or a given state, and
 * compares what comes out. No line, server or clock is involved, so the order of the events alone
 * decides the result.
 */
import {expect, test} from 'vitest'
import type {RemotePeerStream} from '@/lib/live/streaming/MediasoupClient'
import {type LiveEvent, next} from './next'
import {type LiveState, NO_LIVE} from './types'

const after = (events: LiveEvent[], before: Partial<LiveState> = {}) =>
  events.reduce(next, {...NO_LIVE, ...before})
const host: LiveEvent = {
  type: 'begin',
  did: 'did:host',
  facts: {role: 'host', hostDid: 'did:host', streamId: 's1'},
}
const air: LiveEvent = {type: 'air', startedAt: '2026-01-01'}
const broken: LiveEvent = {type: 'close', phase: 'error', at: 5, error: 'No line'}

test('another try at a live that others still see is the same live, as silent as before', () => {
  const failed = after([host, air, {type: 'wish', isSilent: true}, broken])
  expect(failed).toMatchObject({phase: 'error', error: 'No line', onAir: 's1', nth: 1})
  // `onAir` is still 's1', so `begin` keeps `nth` at 1; the error goes because only a few fields
  // outlast a new beginning.
  const again = after([host], failed)
  expect(again).toMatchObject({phase: 'starting', nth: 1, isSilent: true})
  expect(again.error).toBeUndefined()
  // `over` clears `onAir`, so the next `begin` counts up to 2.
  expect(after([{type: 'over', at: 9}, host], again)).toMatchObject({nth: 2, onAir: undefined})
})

test('what is over is over once; of a talk nothing stays', () => {
  const ended = after([host, air, {type: 'tell'}, {type: 'over', at: 7}])
  expect(ended).toMatchObject({phase: 'ended', endedAt: 7, streamId: 's1', isTold: false})
  // `toBe` asks for the very same object: a second `over` must not move `endedAt` from 7 to 8.
  expect(next(ended, {type: 'over', at: 8})).toBe(ended)
  // Without `air` the phase would still be idle, and `over` would leave 's2' in place.
  const talk = after([air, {type: 'over', at: 7}], {kind: 'space', streamId: 's2'})
  expect([talk.phase, talk.streamId]).toEqual(['idle', undefined])
})

test('the host speaks first, then who talks along, each once', () => {
  const watching: LiveEvent = {
    type: 'begin',
    did: 'did:me',
    facts: {role: 'viewer', hostDid: 'did:host'},
  }
  const remote = ['did:host', 'did:guest'].map(peerId => ({peerId}) as RemotePeerStream)
  // `receive` comes last because `talk` and `hangUp` don't work out the speakers anew.
  const speakers = (events: LiveEvent[]) =>
    after([watching, ...events, {type: 'receive', remote}]).speakers.map(({did}) => did)
  expect(speakers([])).toEqual(['did:host', 'did:guest'])
  expect(speakers([{type: 'talk'}])).toEqual(['did:host', 'did:me', 'did:guest'])
  expect(speakers([{type: 'talk'}, {type: 'hangUp'}])).toEqual(['did:host', 'did:guest'])
})
