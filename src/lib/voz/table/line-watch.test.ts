/*
 * Feeds `LineWatch` one table after another and checks which notices come out, and in what order.
 * Each test starts from a table where a and b are both connected, so what it shows next is a
 * change from that. The clock is a fake one, which lets the grace period pass at once.
 */
import {afterEach, beforeEach, describe, expect, it, vi} from 'vitest'
import {LineWatch} from './line-watch'
import type {SigOnlineTable, SigTableSeat} from './record'
import {SIG_LOST_GRACE_MS} from './signs'

type Line = 'on' | 'lost' | 'left' | 'out'

const table = (lines: Record<string, Line>, phase = 'playing') =>
  ({
    code: 'AB',
    phase,
    private: true,
    owner: null,
    sides: [1, 1],
    spectators: [],
    rules: {},
    seats: Object.entries(lines).map(
      ([name, line]): SigTableSeat => ({
        team: 0,
        person: {did: name, name, avatar: null},
        connected: line === 'on',
        left: line === 'left',
        out: line === 'out',
      }),
    ),
  }) as unknown as SigOnlineTable

let news: string[]
let watch: LineWatch
beforeEach(() => {
  vi.useFakeTimers()
  news = []
  // Changes that carry only `settling` have no notice and are skipped.
  watch = new LineWatch('me', ({notice}) => notice && news.push(`${notice.name} ${notice.kind}`))
  watch.see(table({a: 'on', b: 'on'}))
})
afterEach(() => {
  watch.stop()
  vi.useRealTimers()
})
const grace = () => vi.advanceTimersByTime(SIG_LOST_GRACE_MS)

describe('the lines of the others', () => {
  it('may be lost for a moment', () => {
    watch.see(table({a: 'lost', b: 'on'}))
    // Back before the grace is over: the loss was never told, so the return isn't either.
    watch.see(table({a: 'on', b: 'on'}))
    grace()
    expect(news).toEqual([])
  })

  it('are told of when they stay lost, each of them, and when they are back', () => {
    watch.see(table({a: 'lost', b: 'lost'}))
    grace()
    watch.see(table({a: 'on', b: 'lost'}))
    expect(news).toEqual(['a lost', 'b lost', 'a back'])
  })

  it.each(['left', 'out'] as const)('are %s at once, whatever the clock was about to say', gone => {
    watch.see(table({a: 'lost', b: 'on'}))
    // Leaving cancels the running timer, so the grace brings no "a lost" afterwards. Both ways of
    // going are told as `left`.
    watch.see(table({a: gone, b: 'on'}))
    watch.see(table({a: gone, b: 'on'}))
    grace()
    expect(news).toEqual(['a left'])
  })

  it('concern nobody once the match is over', () => {
    watch.see(table({a: 'lost', b: 'on'}))
    watch.see(table({a: 'lost', b: 'on'}, 'over'))
    grace()
    expect(news).toEqual([])
  })
})
