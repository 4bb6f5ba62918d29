/*
 * Follows `useShow` through one catch that also steals from the other side. The cloth and the pile
 * counts must stay as they were until CAPTURE_MS has passed, and then change together. The clock
 * is faked, so the test can look one millisecond before that moment and exactly at it.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Card} from '@/lib/ronda/deck'
import {newMatch} from '@/lib/ronda/engine'
import {CAPTURE_MS} from '@/lib/ronda/look'
import type {EventBatch} from '@/lib/ronda/match/local'
import type {RondaCapture, RondaEvent} from '@/lib/ronda/types'
import {viewFor} from '@/lib/ronda/view'
import {rondaLayout} from './layout/layout'
import {useShow} from './useShow'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const layout = rondaLayout(360, 640, 0, 12, 2)
const fresh = viewFor(newMatch({}, 1).state, 0)
const before: Card[] = ['O4', 'C5', 'E12']
const stolen: Card[] = ['B1', 'C1', 'E1']

const viewWith = (table: Card[], piles: Card[][]) => ({
  ...fresh,
  hand: {...fresh.hand, table, piles},
})

test('what is taken lies there until it has left, and both piles count it when it arrives', () => {
  // Side 0 takes two cards from the table and three from side 1, whose pile holds five before the
  // play.
  const capture: RondaCapture = {taken: ['O4', 'C5'], stolen, from: 1, darba: 2, missa: false}
  const play: RondaEvent = {
    type: 'play',
    before,
    lastOfDeal: false,
    play: {seat: 0, card: 'E4', points: 5, capture},
  }
  const {result, rerender} = renderHook(({events, view}) => useShow(events, view, layout), {
    initialProps: {
      events: {seq: 3, list: []} as EventBatch,
      view: viewWith(before, [[], [...stolen, 'O7', 'C7']]),
    },
  })
  const counts = () => [0, 1].map(side => result.current.pileCount(side))
  expect(counts()).toEqual([0, 5])
  // Must come before the new batch: the hook looks up the place while it renders that batch for
  // the first time.
  act(() => result.current.leave('E4', {x: 90, y: 400, rot: 5, scale: 1}))
  rerender({
    events: {seq: 4, list: [play]},
    view: viewWith(
      ['E12'],
      [
        ['O4', 'C5', ...stolen, 'E4'],
        ['O7', 'C7'],
      ],
    ),
  })
  expect(result.current.show).toMatchObject({
    cards: before,
    capture: {card: 'E4', from: {x: 90, y: 400}, stolenFrom: layout.piles[1]},
  })
  // The new view already has piles of 6 and 2. The cards under way undo that: 6 - (2 + 3 + 1) = 0
  // and 2 + 3 = 5.
  expect(counts()).toEqual([0, 5])
  expect(result.current.isBusy).toBe(true)
  act(() => void vi.advanceTimersByTime(CAPTURE_MS - 1))
  expect(counts()).toEqual([0, 5])
  act(() => void vi.advanceTimersByTime(1))
  expect(counts()).toEqual([6, 2])
  expect(result.current).toMatchObject({isBusy: false, show: {cards: ['E12'], capture: null}})
})
