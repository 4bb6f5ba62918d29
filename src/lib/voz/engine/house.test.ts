/*
 * Plays whole matches between house players and sets up small positions by hand to check the
 * engine from outside. The matches run from fixed seeds, and a callback inspects each step for
 * broken rules or for a view that answers differently from the match. The hand-made positions
 * start from a new game and compare the house's choice with a known answer.
 */
import {describe, expect, test} from 'vitest'
import {atyarMayStart} from './atyar'
import {newSigGame} from './engine'
import {chooseRedouf, chooseSigMove, suggestSigMove, threatenedPieces} from './house'
import {choiceOpen, fatir, lockedCount, ownsLiving, piecesOut, tamenka} from './lookups'
import {movesFor} from './moves'
import {type SigView, sigViewFor, stateOfView} from './protocol'
import {handReachV2, reachOdds} from './reach'
import {rulesFor} from './rules'
import {checkStep, playMatch, replay, WAYS} from './testing'
import type {SigState} from './types'

/**
 * Freezes an object before going into it, so a value that points back to itself ends the
 * recursion. One that is already frozen is skipped with its contents.
 */
function frozen<T>(value: T): T {
  if (typeof value === 'object' && value !== null && !Object.isFrozen(value)) {
    Object.freeze(value)
    for (const inner of Object.values(value)) frozen(inner)
  }
  return value
}

describe('whole matches', () => {
  test.each(WAYS)('$name: no step breaks a rule, and the actions replay it', ({rules, seats}) => {
    for (let seed = 0; seed < 2; seed++) {
      const game = {rules, seats, seed}
      const {state, actions} = playMatch(game, [seed % 2, 1], (before, action, step) => {
        checkStep(before, action, step)
        // The house player and the next step run on it: whatever changes a match in place fails.
        frozen(step.state)
      })
      // Comparing the strings also catches a different order of keys, which toEqual would let
      // through.
      expect(JSON.stringify(replay(game, actions))).toBe(JSON.stringify(state))
    }
  })

  test('a better house player wins more often, with sides swapped', () => {
    const {rules, seats} = WAYS.find(({name}) => name === 'walkers, open start')!
    const wins = (level: number, matches: number) => {
      let won = 0
      for (let seed = 0; seed < matches; seed++) {
        // Even seeds give the stronger player side 0 and odd seeds side 1, so 20 matches make ten
        // from each side.
        const side = seed % 2
        const levels: [number, number] = side === 0 ? [level, level - 1] : [level - 1, level]
        if (playMatch({rules, seats, seed}, levels).state.winner === side) won++
      }
      return won
    }
    expect(wins(1, 10)).toBeGreaterThan(7)
    expect(wins(2, 20)).toBeGreaterThan(11)
  })
})

describe("a seat's view", () => {
  // Each question is put to the match and to the state rebuilt from a view, so none may need the
  // dice. The move choice gets a fixed 0.5 because its default generator starts from state.rng.
  const ASKED: ((state: SigState) => unknown)[] = [
    state => movesFor(state),
    atyarMayStart,
    state =>
      [0, 1].map(team =>
        [lockedCount, piecesOut, choiceOpen].map(ask => ask(state, team as 0 | 1)),
      ),
    state =>
      state.seats.map((_, seat) => [tamenka, fatir, ownsLiving].map(ask => ask(state, seat))),
    // A clock could cut one of the two short.
    state => chooseSigMove(state, 2, () => 0.5, {now: () => 0}),
  ]

  test.each(WAYS)('$name: never tells the generator, and answers as the match does', way => {
    playMatch({...way, seed: 5}, [1, 0], (before, _, {state}) => {
      const view = sigViewFor(state, 0)
      const otherThrows = {...state, seed: 1, rng: 2, hostNote: 'secret'}
      expect(sigViewFor(otherThrows, 0)).toEqual(view)
      expect(Object.keys(view)).not.toContain('rng')
      if (before.phase === state.phase) return
      const sent: SigView = JSON.parse(JSON.stringify(view))
      const read = stateOfView(sent)
      // The view withholds seed and rng, so they are put back before comparing; the rest must
      // survive the trip through JSON.
      expect({...read, seed: state.seed, rng: state.rng}).toEqual(state)
      for (const ask of ASKED) expect(ask(read)).toEqual(ask(state))
    })
  })
})

describe('a house player', () => {
  const rules = {edition: 2, sharib: true} as const
  // Pieces that are not listed go to -1, off the board. The ?? keeps a listed position 0, which ||
  // would turn into -1.
  const place = (places: Record<number, number>, banked: number[]): SigState => {
    const game = newSigGame({rules, seed: 3})
    const pieces = game.pieces.map(piece => ({...piece, at: places[piece.id] ?? -1}))
    return {...game, pieces, phase: 'moving', banked}
  }

  test('takes the only move without a draw', () => {
    const never = () => {
      throw new Error('drawn')
    }
    const state = place({0: 14, 12: 2}, [5])
    for (const level of [0, 1, 2]) expect(chooseSigMove(state, level, never)?.to).toBe(19)
    expect(chooseSigMove({...state, phase: 'throwing'}, 2, never)).toBeNull()
  })

  test('kills when it can, and finds a kill that takes two numbers', () => {
    // Position 20 of team 0's path is position 32 of team 1's.
    const direct = place({0: 15, 1: 3, 12: 32, 13: 1}, [5])
    // A random of 0.5 makes the noise of level 1 (0.5 - 0.5) * 6 = 0, so the scores alone decide.
    // 15 + 5 = 20 lands on piece 12.
    expect(chooseSigMove(direct, 1, () => 0.5)).toMatchObject({piece: 0, kill: 12})
    const twice = place({0: 11, 1: 3, 12: 32, 13: 1}, [4, 5])
    // The clock stands at 0 and so does the deadline; 0 > 0 is false, so the search is never cut
    // short. 11 + 4 + 5 = 20 works in either order, which is why only the piece is checked.
    const first = chooseSigMove(twice, 2, () => 0.5, {budget: 0, now: () => 0})
    expect(first?.piece).toBe(0)
    expect(suggestSigMove(twice)).toEqual(suggestSigMove(twice))
  })

  test('sees which pieces the next turn may take', () => {
    // Piece 12 needs 28 + 4 = 32, the hole of piece 0, so a single four takes it.
    const state = place({0: 20, 1: 12, 12: 28, 13: 1}, [])
    expect(threatenedPieces(state, 0)).toEqual([0])
  })

  test('brings back a person before a house partner, and no one who still has a piece', () => {
    const seats = [
      {team: 0, house: true},
      {team: 0, house: true},
      {team: 0, house: false},
      {team: 1, house: true},
    ] as const
    const game = newSigGame({rules: {edition: 2}, seats: [...seats]})
    const dead = (ids: Record<number, number>) => ({
      ...game,
      pieces: game.pieces.map(piece =>
        piece.id in ids ? {...piece, at: -1, locked: false, owners: [ids[piece.id]]} : piece,
      ),
    })
    // A person ranks by the wait alone, at most 2 with three hands, while a house partner adds 3.
    // Seat 2 therefore wins whoever plays sooner.
    expect(chooseRedouf(dead({11: 1, 10: 2}))).toEqual({type: 'redouf', seat: 0, for: 2})
    expect(chooseRedouf(dead({11: 1}))).toEqual({type: 'redouf', seat: 0, for: 1})
    const living = dead({11: 1})
    // Piece 11 is still seat 1's first piece, as the highest id counts, and it is dead. The living
    // piece 10 is enough for the house to pass the seat over.
    living.pieces[10] = {...living.pieces[10], at: 12, locked: false, owners: [1]}
    expect(chooseRedouf(living)).toBeNull()
  })

  test('knows how far the numbers carry', () => {
    // Bit d of the number stands for distance d: 3 and 4 together are 8 + 16 = 24.
    const distances = (reached: number) =>
      Array.from({length: 27}, (_, d) => d).filter(d => (reached >> d) & 1)
    expect(distances(handReachV2(2, 3, 27))).toEqual([3, 4, 7, 8, 11])
    expect(distances(handReachV2(2, 5, 4))).toEqual([4, 5])
    expect(distances(handReachV2(1, 3, 0))).toEqual([3])
    const odds = reachOdds(rulesFor('tagant'), false)
    // One digit of precision allows a difference below 0.05 around 0.109.
    expect(odds[2]).toBeCloseTo(28 / 256, 1)
    expect(reachOdds(rulesFor('tagant'), true)[4]).toBe(0)
  })
})
