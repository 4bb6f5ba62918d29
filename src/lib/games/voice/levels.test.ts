/*
 * Checks how raw audio statistics become one level per side, a ring and a yes or no about
 * speaking, with numbers small enough to follow by hand.
 */
import {expect, test} from 'vitest'
import {peerLevel, readLevels, ringOf, TalkGate} from './levels'

const sound = (type: string, audioLevel: unknown, more = {}) => ({
  type,
  audioLevel,
  kind: 'audio',
  ...more,
})

test('the loudest of each side counts, whichever form the statistics have', () => {
  const entries = [
    sound('inbound-rtp', 0.2),
    sound('inbound-rtp', 0.3, {kind: undefined, mediaType: 'audio'}),
    sound('inbound-rtp', 0.9, {kind: 'video'}),
    sound('inbound-rtp', '0.9'),
    sound('outbound-rtp', 0.9),
    sound('media-source', 1.7),
    sound('track', 0.25, {remoteSource: true}),
    sound('track', 0.1, {remoteSource: false}),
    null,
  ]
  const pairs = entries.map((entry, at): [string, unknown] => [`${at}`, entry])
  for (const report of [entries, pairs, new Map(pairs)])
    expect(readLevels(report)).toEqual({inbound: 0.3, source: 1})
  expect(readLevels([])).toEqual({})
})

test('a voice is measured as it was before it was turned down here', () => {
  expect(peerLevel(0.3, 0.5)).toBeCloseTo(0.6)
  expect([peerLevel(0.9, 0.5), peerLevel(1, 0.04)]).toEqual([1, 0])
})

test('the ring is as full as the ear hears it', () => {
  const rings = [-1, 0, 0.001, 0.01, 0.1, 0.5].map(ringOf)
  // In decibels the inputs from 0.001 on are -60, -40, -20 and about -6, laid over the span from
  // -50 to -10: 0.01 gives (-40 + 50) / 40 = 0.25.
  expect(rings.map(ring => Number(ring.toFixed(6)))).toEqual([0, 0, 0, 0.25, 0.75, 1])
})

test('speaking begins loud, goes on more quietly, and outlasts a pause of 600 ms', () => {
  const gate = new TalkGate()
  const spoken = [
    [0, 0.04],
    [100, 0.045],
    [200, 0.03],
    [300, 0.01],
    [799, 0],
    [800, 0],
    [900, 0.03],
  ].map(([at, level]) => gate.step('a', level, at))
  // The 0.03 at 200 ms is above `off` and renews the hold: at 799 ms only 599 have passed, at 800
  // the full 600. After that 0.03 is too quiet to begin again.
  expect(spoken).toEqual([false, true, true, true, true, false, false])
  expect(gate.step('b', 0.03, 300)).toBe(false)
  expect([gate.step('c', 0.1, 90_000), gate.step('c', 0, 30_000)]).toEqual([true, false])
})
