/*
 * Checks how people and house players are seated on two sides, and how a match looks from the
 * other side. The seating tests work on three small people, of whom `c` is away. The mirror tests
 * play a real match forward with the house choosing the moves, then turn its state round.
 */
import {describe, expect, it} from 'vitest'
import {applySig, newSigGame} from '@/lib/voz/engine/engine'
import {chooseSigMove} from '@/lib/voz/engine/house'
import {movesFor} from '@/lib/voz/engine/moves'
import type {SigState} from '@/lib/voz/engine/types'
import {mirrorEvent, mirrorState} from './mirror'
import {canDeal, dealTable, fitHouse, type HostedPerson, presentSides, splitSides} from './sides'

const person = (did: string, team: 0 | 1 | null, away = false): HostedPerson => ({
  did,
  name: did,
  avatar: null,
  team,
  away,
})
const a = person('a', 0)
const b = person('b', 1)
const c = person('c', 1, true)

describe('the sides of a room', () => {
  it('seat people first, then the house', () => {
    const table = dealTable([[a], [b, c]], [1, 0])
    expect(table.people.map(one => one?.did)).toEqual(['a', undefined, 'b', 'c'])
    expect(table.seats.map(({team, house}) => [team, house])).toEqual([
      [0, false],
      [0, true],
      [1, false],
      [1, false],
    ])
    // Side 0 fills two seats, `a` and one of the house, so side 1 begins at seat 2.
    expect(table.firstOf).toEqual([0, 2])
  })

  it('are full with four, and never empty', () => {
    // `d` has chosen no side and lands in neither list; `c` is then dropped for being away, which
    // leaves one on each.
    const sides = splitSides([a, b, c, person('d', null)])
    expect(presentSides(sides).map(side => side.length)).toEqual([1, 1])
    expect(fitHouse([2.7, Number.NaN], sides)).toEqual([2, 0])
    // `c` still takes up a seat while away: of four, side 0 has three free and side 1 two.
    expect(fitHouse([9, 9], sides)).toEqual([3, 2])
    expect(canDeal([[], [b]], [0, 0])).toBe(false)
    expect(canDeal([[], [b]], [1, 3])).toBe(true)
    expect(canDeal([[a], [b]], [4, 0])).toBe(false)
  })
})

/** A match some steps on, with all that can lie on a board. */
function played(steps: number, edition: 1 | 2): SigState {
  const seats = [0, 0, 1, 1].map(team => ({team: team as 0 | 1, house: true}))
  const rules = edition === 2 ? {edition, oct31: true, sharib: true} : {openStart: true}
  let state = newSigGame({preset: 'tagant', rules, seats, seed: 7, first: 0})
  for (let step = 0; step < steps && state.phase !== 'over'; step++) {
    const seat = state.turn
    const move = state.phase === 'moving' ? chooseSigMove(state, 0) : null
    state = applySig(
      state,
      move
        ? {type: 'move', seat, piece: move.piece, steps: move.steps, back: move.back}
        : {type: 'throw', seat},
    ).state
  }
  return state
}

describe('the match from the other side', () => {
  it.each([1, 2] as const)('is the same match, edition %i', edition => {
    const state = played(60, edition)
    const seen = mirrorState(state)
    // Turning twice must give back the start; the next check makes sure that one turn does change
    // something.
    expect(mirrorState(seen)).toEqual(state)
    expect(seen.pieces.map(({team}) => team)).not.toEqual(state.pieces.map(({team}) => team))
    const moves = (of: SigState) => movesFor(of).map(({piece, steps, to}) => [piece, steps, to])
    // Positions count along each team's own path, so the same pieces have the same moves after the
    // turn.
    expect(moves(seen)).toEqual(moves(state))
  })

  it('turns winners round, but no draw', () => {
    expect(mirrorEvent({type: 'over', winner: 1})).toEqual({type: 'over', winner: 0})
    expect(mirrorEvent({type: 'over', winner: null})).toEqual({type: 'over', winner: null})
    // A pass names seats and no team, so it comes through unchanged.
    const pass = {type: 'pass', seat: 1, to: 0, lost: []} as const
    expect(mirrorEvent({...pass, lost: []})).toEqual(pass)
  })
})
