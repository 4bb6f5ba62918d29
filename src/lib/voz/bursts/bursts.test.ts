/*
 * Checks which emotes are on show at a given moment, where they are drawn and how they pop and
 * fade. Times are plain numbers passed in, so no test waits for a clock. The placing tests share
 * one stage of 844 by 390 with four seats.
 */
import {describe, expect, it} from 'vitest'
import type {SigHeard} from '@/lib/voz/api/line/types'
import {overlap} from '@/lib/voz/stage/lookups'
import {makeStage} from '@/lib/voz/stage/stage'
import {BURST_MS, burstsOf} from './live'
import {BURST_SIZE, burstAt, burstBox, seatBlocks, watcherSpots} from './place'
import {burstPose} from './pose'

/**
 * Keys run on through the whole file, because watcherSpots files its places by key and equal keys
 * would overwrite each other.
 */
let keys = 0
const said = (at: number, id: string, from = 'did:a', seat: number | null = 0): SigHeard => ({
  key: keys++,
  from,
  seat,
  at,
  said: {kind: 'emote', id},
})
const shown = (heard: SigHeard[], now: number, ...rest: [ReadonlySet<string>?, 'person'?]) =>
  burstsOf(heard, now, ...rest).map(({slot, count, heard: {said}}) => [slot, said.id, count])

describe('what is shown at a face', () => {
  it('counts what is sent again, until something else comes', () => {
    const heard = [said(0, 'tea'), said(2000, 'tea'), said(4000, 'tea')]
    expect(shown(heard, 4001)).toEqual([['s:0', 'tea', 3]])
    // The fire takes over the slot, so the tea after it starts again at 1.
    expect(shown([...heard, said(4100, 'fire'), said(4200, 'tea')], 4201)).toEqual([
      ['s:0', 'tea', 1],
    ])
    // The first tea ends at 3000 and the next comes at 3001, one millisecond too late to be
    // counted with it.
    expect(shown([said(0, 'tea'), said(BURST_MS + 1, 'tea')], BURST_MS + 2)).toEqual([
      ['s:0', 'tea', 1],
    ])
    // The last tea was heard at 4000 and ends at 7000; at that very moment it is already gone.
    expect(shown(heard, 4000 + BURST_MS)).toEqual([])
  })

  it('is one for each seat and each watcher, and none of who was muted', () => {
    const heard = [said(0, 'tea'), said(1, 'wow', 'did:a', null), said(2, 'clap', 'did:b', 1)]
    // The same person in a seat and as a watcher has two slots, "s:0" and "p:did:a".
    expect(shown(heard, 3)).toHaveLength(3)
    // By person those two share one slot, and the later "wow" replaces the tea.
    expect(shown(heard, 3, new Set(['did:b']), 'person')).toEqual([['p:did:a', 'wow', 1]])
  })
})

describe('where it is shown', () => {
  const insets = {top: 0, bottom: 20, left: 54, right: 0}
  const seats = ([0, 0, 1, 1] as const).map(team => ({team}))
  const stage = makeStage(844, 390, 12, seats, insets)

  it('stays on the board, beside its face', () => {
    for (const [seat] of seats.entries()) {
      const {x, y, w, h} = burstBox(burstAt(stage, seat), BURST_SIZE)
      expect(x).toBeGreaterThanOrEqual(0)
      expect(y).toBeGreaterThanOrEqual(0)
      expect(x + w).toBeLessThanOrEqual(844)
      expect(y + h).toBeLessThanOrEqual(390)
    }
  })

  it('gives each watcher a free place of their own', () => {
    // The index is also the time, so all three overlap. The emote added below comes from a seat
    // and gets no spot.
    const heard = ['a', 'b', 'a'].map((did, at) => said(at, 'tea', `did:${did}`, null))
    const spots = [...watcherSpots(stage, [...heard, said(3, 'tea')]).values()]
    expect(spots).toHaveLength(3)
    const [first, second, third] = spots.map(spot => burstBox(spot, BURST_SIZE))
    expect(overlap(first, second)).toBe(false)
    // A person's own earlier burst doesn't block their next one, which lands in the same place.
    expect(third).toEqual(first)
    expect(seatBlocks(stage).some(block => overlap(block, first))).toBe(false)
  })

  it('is at the top when nothing is free', () => {
    const all = [{x: 0, y: 0, w: 844, h: 390}]
    const heard = [said(0, 'tea', 'did:a', null)]
    const [spot] = watcherSpots(stage, heard, undefined, all).values()
    // With everything blocked the search falls back to the middle, 844 / 2, in the top row.
    expect(spot.x).toBe(422)
    expect(spot.y).toBeLessThan(100)
  })
})

it('pops, stays and fades, or only fades for who wants no motion', () => {
  expect(burstPose(0, false).scale).toBeCloseTo(0.4)
  expect(burstPose(160, false).scale).toBeCloseTo(1.15)
  expect(burstPose(1000, false)).toMatchObject({scale: 1, opacity: 1, rise: 0})
  expect(burstPose(BURST_MS, false)).toMatchObject({opacity: 0, rise: 14})
  // Without motion it fades in over 200 ms, so it is half there at 100.
  expect(burstPose(100, true)).toMatchObject({scale: 1, opacity: 0.5, ring: {opacity: 0}})
})
