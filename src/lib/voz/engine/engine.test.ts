/*
 * Drives the whole rules engine through its public calls and checks the state and events that come
 * out. Most cases build a match, overwrite parts of it with a position or a phase, then apply
 * throws or moves and compare the result. Wanted throws come from searching for a random seed that
 * yields them, so the engine's own stick throwing runs unchanged. Sides are numbered 0 and 1, and
 * with 12 holes the pieces of side 0 have ids 0 to 11 and those of side 1 have 12 to 23.
 */
import {describe, expect, test} from 'vitest'
import {atyarMayStart, startAtyar} from './atyar'
import {cellKey, holeAt, pathCell, pathIndex, throwSticks, walkPath} from './board'
import {applySig, type NewSigGame, newSigGame} from './engine'
import {SIG_SIDE_MAX, SigError} from './errors'
import {lockedCount, tamenka} from './lookups'
import {movesFor} from './moves'
import {refusal} from './testing'
import {nextSeat} from './turn'
import type {SigEvent, SigPiece, SigSeat, SigState, SigThrowName} from './types'

/**
 * Seat numbers follow the order of the arguments: sides(0, 1, 1) puts seat 0 on side 0 and seats 1
 * and 2 on side 1, none of them played by the house.
 */
const sides = (...teams: (0 | 1)[]): SigSeat[] => teams.map(team => ({team, house: false}))

/** A match whose next throws are these, whatever else was changed in it. */
function throwing(names: SigThrowName[], game: NewSigGame, change: Partial<SigState> = {}) {
  // The search tries seeds 0, 1, 2 and so on until one gives the names in order. It has no upper
  // limit, so a sequence that cannot fall would loop forever. An empty list fits at once with seed
  // 0.
  const edition = newSigGame({seed: 1, ...game})
  for (let seed = 0; ; seed++) {
    let state = seed
    const fits = names.every((name, i) => {
      // The prediction must use as many sticks as the engine will. A closed side under sevenStart
      // begins with seven; a change that sets open makes it eight, and so do later throws. With
      // the wrong number the seed would give other throws in the match.
      const sticks = i === 0 && !edition.open[0] && edition.rules.sevenStart && !change.open ? 7 : 8
      const [thrown, next] = throwSticks(sticks, state)
      state = next
      return thrown.name === name
    })
    // The seed comes last in the spread, so neither the new match nor the change can replace it.
    if (fits) return {...edition, ...change, rng: seed}
  }
}

/** Throws for the seat in turn as often as asked. */
function roll(state: SigState, times: number) {
  // Each throw is made by whoever is on turn at that moment, so a pass halfway hands the next
  // throw to the other seat. A throw that leaves the match in the moving phase must be the last,
  // as the next one would be refused.
  const events: SigEvent[] = []
  for (let i = 0; i < times; i++) {
    const step = applySig(state, {type: 'throw', seat: state.turn})
    state = step.state
    events.push(...step.events)
  }
  return {state, events, types: events.map(event => event.type)}
}

/** Only these pieces are on the board: [id, position], freed. */
function withPieces(state: SigState, places: [number, number][], more: Partial<SigState> = {}) {
  // Pieces not listed get -1, which takes them off the board. The piece objects are new, so a test
  // may change them without touching the match it started from, and the extra fields win over all
  // else.
  const at = new Map(places)
  const pieces = state.pieces.map(
    (piece): SigPiece => ({...piece, at: at.get(piece.id) ?? -1, locked: false}),
  )
  return {...state, pieces, ...more}
}

const moving = (banked: number[]): Partial<SigState> => ({phase: 'moving', banked})
const EDITION_2 = {edition: 2} as const
const WALKERS = {edition: 2, oct31: true} as const
const OPEN: Partial<SigState> = {open: [true, true]}

describe('board', () => {
  test.each([10, 12, 16, 21])(
    'with %i holes a row both paths cover every hole, step by step',
    holes => {
      for (const team of [0, 1] as const) {
        // With 12 holes this asks for 71 steps from position 0, more than the 48 cells there are,
        // so the walk must come back over cells it has already visited.
        const walk = [0, ...walkPath(0, 6 * holes - 1, holes, true)!]
        const cells = walk.map(at => pathCell(team, at, holes))
        expect(new Set(cells.map(cell => cellKey(cell, holes))).size).toBe(4 * holes)
        for (const [i, cell] of cells.entries()) {
          // A cell has one index, so on a second visit the walk must give the same number as on
          // the first. An index that just kept counting up would fail here.
          expect(pathIndex(team, cell, holes)).toBe(walk[i])
          expect(holeAt(team, walk[i], holes)).toBe(cellKey(cell, holes))
          // The first cell has none before it and is compared with itself, which gives 0. For the
          // others a sum below 2 rules out diagonal steps and jumps.
          const before = cells[i - 1] ?? cell
          expect(Math.abs(before.row - cell.row) + Math.abs(before.col - cell.col)).toBeLessThan(2)
        }
      }
      expect(pathCell(0, 0, holes).row).toBe(0)
      expect(pathCell(1, 0, holes).row).toBe(3)
    },
  )

  test('throws come as often as eight fair sticks fall', () => {
    // The start value 7 is fixed, so the counts are the same in each run.
    const counts: Record<string, number> = {}
    for (let i = 0, state = 7; i < 50_000; i++) {
      const [thrown, next] = throwSticks(8, state)
      state = next
      counts[thrown.name] = (counts[thrown.name] ?? 0) + 1
    }
    // The ways add up to 256, the number of ways eight two-sided sticks can fall. A four has 70 of
    // them, about 0.273, and two decimals allow an error below 0.005. A name that never fell would
    // give NaN and fail.
    const share = {bagra: 1, hajba: 1, sig: 16, hmar: 28, three: 56, four: 70, five: 56, six: 28}
    for (const [name, ways] of Object.entries(share)) {
      expect(counts[name] / 50_000).toBeCloseTo(ways / 256, 2)
    }
  })
})

describe('a new match', () => {
  test('has a person against the house, all pieces locked at home', () => {
    const state = newSigGame()
    expect(state).toMatchObject({turn: 0, phase: 'throwing', rules: {preset: 'tagant', holes: 12}})
    expect(state.seats).toEqual([
      {team: 0, house: false},
      {team: 1, house: true},
    ])
    expect([lockedCount(state, 0), lockedCount(state, 1)]).toEqual([12, 12])
  })

  test('needs both sides, neither too large', () => {
    // One case leaves side 1 without a seat, the other gives it five, one above the limit.
    // SigError passes its code on as the message, so comparing the errors compares the codes.
    const many = new Array(SIG_SIDE_MAX + 1).fill(1)
    for (const seats of [sides(0, 0), sides(0, ...many)]) {
      expect(() => newSigGame({seats})).toThrow(new SigError('two-sides'))
    }
  })

  test('begins under oct31 with the first seat of the side', () => {
    // Seat 2 is asked for, but it belongs to side 1, whose seats are 1 and 2, so seat 1 begins.
    const state = newSigGame({rules: WALKERS, seats: sides(0, 1, 1), first: 2})
    expect(state.turn).toBe(1)
  })
})

test('refusals say why, in this order', () => {
  // The open start has moved piece 11 from hole 11 to 12 and unlocked it, so seat 0 can move it by
  // the banked 3. Each check below breaks one condition of that move or of a throw.
  const fresh = newSigGame({rules: {openStart: true}})
  const move = {...fresh, ...moving([3])}
  const old = {type: 'redouf', seat: 0, for: 1} as const
  const at = (piece: number, steps: number) => ({type: 'move', seat: 0, piece, steps}) as const
  // The same action is refused for two reasons here, and the end of the match is reported first.
  expect(refusal({...move, phase: 'over'}, old)).toBe('over')
  expect(refusal(fresh, old)).toBe('redouf-none')
  expect(refusal(move, {type: 'throw', seat: 1})).toBe('not-your-hand')
  expect(refusal(move, {type: 'throw', seat: 0})).toBe('numbers-waiting')
  expect(refusal(fresh, at(11, 3))).toBe('not-moving')
  expect(refusal(move, at(11, 5))).toBe('no-such-number')
  // Piece 10 is still locked, 23 belongs to side 1 and 99 does not exist; all three get the same
  // answer.
  for (const piece of [10, 23, 99]) expect(refusal(move, at(piece, 3))).toBe('not-your-piece')
  // Here the number and the piece are both right, but 46 + 3 is 49, beyond 47, the last index with
  // 12 holes, and no move comes of it.
  expect(
    refusal(
      withPieces(
        fresh,
        [
          [10, 5],
          [11, 46],
        ],
        moving([3]),
      ),
      at(11, 3),
    ),
  ).toBe('illegal')
  expect(refusal(move, at(11, 3))).toBeNull()
})

describe('edition 1 throws', () => {
  test('a closed side passes with a four, and a sig opens it', () => {
    expect(roll(throwing(['four'], {}), 1).types).toEqual(['throw', 'pass'])
    const opened = roll(throwing(['sig'], {}), 1)
    expect(opened.types).toEqual(['throw', 'open', 'free'])
    expect(opened.state).toMatchObject({open: [true, false], phase: 'throwing', turn: 0})
  })

  test('a donkey first is a two; later it eats the numbers and the turn', () => {
    const game = {rules: {openStart: true}}
    // A donkey as the first throw banks a 2 and leaves the seat to move. In the next case a 4 is
    // already banked, so the donkey takes it away and seat 1 is on turn.
    expect(roll(throwing(['hmar'], game, OPEN), 1).state).toMatchObject(moving([2]))
    const {state, events} = roll(throwing(['four', 'hmar'], game, OPEN), 2)
    expect(events).toContainEqual({type: 'donkey', seat: 0, lost: [4], frees: 0})
    expect(state).toMatchObject({turn: 1, banked: [], phase: 'throwing'})
  })

  test('a four does not count during atyar', () => {
    const {state} = roll(throwing(['four'], {}, {...OPEN, atyar: true}), 1)
    expect(state).toMatchObject({phase: 'throwing', turn: 0, banked: []})
  })

  test('a record never gains the fields of edition 2', () => {
    // The keys must be absent, not just undefined, which is why the engine adds and copies them on
    // condition.
    const {state} = roll(throwing(['four'], {}), 1)
    for (const field of ['pending', 'walkers', 'redouf']) expect(state).not.toHaveProperty(field)
  })
})

describe('edition 2 throws', () => {
  test('a four cancels the bagra before it and a three the hajba', () => {
    // The bagra had earned two frees, and both go. The four itself is used up by this: nothing is
    // banked and the seat throws again.
    const four = roll(throwing(['bagra', 'four'], {rules: EDITION_2}), 2)
    expect(four.events).toContainEqual({type: 'cancel', seat: 0, name: 'bagra', by: 4, frees: 2})
    expect(four.state).toMatchObject({pending: [], banked: [], phase: 'throwing', turn: 0})
    const three = roll(throwing(['hajba', 'three'], {rules: EDITION_2}), 2)
    expect(three.types).toEqual(['throw', 'throw', 'cancel', 'pass'])
  })

  test('a donkey drops the sig but still frees the bagra', () => {
    // The sig's one free is lost, while the bagra's two survive and are carried out before the
    // turn passes.
    const {state, events, types} = roll(throwing(['sig', 'bagra', 'hmar'], {rules: EDITION_2}), 3)
    expect(events).toContainEqual({type: 'donkey', seat: 0, lost: [], frees: 1})
    expect(types.slice(3)).toEqual(['donkey', 'free', 'free', 'pass'])
    // Owners are set when a piece is freed for a seat, so the filter finds the freed ones. Piece
    // 11 goes first, from 11 to 12, and leaves hole 11 empty for piece 10.
    expect(state.pieces.filter(piece => piece.owners).map(({id, at}) => [id, at])).toEqual([
      [10, 11],
      [11, 12],
    ])
  })
})

describe('moves', () => {
  const game = newSigGame({rules: EDITION_2})

  test('equal numbers give one move, and one of them stays', () => {
    const state = withPieces(
      game,
      [
        [0, 14],
        [12, 0],
      ],
      moving([4, 4]),
    )
    // Two fours would lead to the same move of piece 0, so it is offered once. Playing it must
    // take one 4 from the bank, not both.
    expect(movesFor(state)).toHaveLength(1)
    const step = applySig(state, {type: 'move', seat: 0, piece: 0, steps: 4})
    expect(step.state).toMatchObject(moving([4]))
  })

  test('a piece never lands on its own side, and passes it only with jumpOwn', () => {
    // From 14, three steps end on the own piece at 17, and five steps pass it to reach 19. The
    // last argument limits the list to piece 0; piece 1 could use the 5 as well and would spoil
    // the count.
    const at = (steps: number, jumpOwn: boolean) => {
      const state = newSigGame({rules: {...EDITION_2, jumpOwn}})
      return movesFor(
        withPieces(
          state,
          [
            [0, 14],
            [1, 17],
            [12, 0],
          ],
          moving([steps]),
        ),
        0,
      ).length
    }
    expect([at(3, true), at(3, false), at(5, true), at(5, false)]).toEqual([0, 0, 1, 0])
  })

  test.each([
    ['a corner is shared', 20, 3, 23, {kill: null, share: 12}],
    ['any other hole of the ridge kills', 17, 5, 22, {kill: 12, share: null}],
  ])('edition 2: %s', (_, from, steps, to, outcome) => {
    // Each side counts positions along its own path, so the target has to be turned into a cell
    // and then into side 1's index for that cell. Otherwise the enemy would stand somewhere else.
    const enemy = pathIndex(1, pathCell(0, to, 12), 12)
    const [move] = movesFor(
      withPieces(
        game,
        [
          [0, from],
          [12, enemy],
        ],
        moving([steps]),
      ),
    )
    expect(move).toMatchObject({to, ...outcome})
  })

  test('a backward move exists only as a kill, once for a seat', () => {
    // Five steps back from 25 is 20, and this is the index side 1 has for that cell. With the
    // enemy one hole further along its path, position 20 is empty and no backward move is offered.
    const behind = pathIndex(1, pathCell(0, 20, 12), 12)
    const at = (enemy: number) =>
      withPieces(
        game,
        [
          [0, 25],
          [1, 30],
          [12, enemy],
        ],
        {
          ...moving([5]),
          inPlay: [0],
        },
      )
    expect(movesFor(at(behind + 1)).some(move => move.back)).toBe(false)
    const back = movesFor(at(behind)).find(move => move.back)
    expect(back).toMatchObject({piece: 0, to: 20, kill: 12})
    // The spread carries the back flag into the action; without it the engine would try the 5
    // forwards. Piece 12 is the enemy's last, so the kill also ends the match.
    const {state, events} = applySig(at(behind), {type: 'move', seat: 0, ...back!})
    expect(events.map(event => event.type)).toEqual(['move', 'shila', 'kill', 'over'])
    expect(state).toMatchObject({phase: 'over', winner: 0, shilaSpent: [0]})
    expect(refusal(state, {type: 'throw', seat: state.turn})).toBe('over')
  })
})

test('a piece in the house walks on, comes round and opens', () => {
  const start = withPieces(newSigGame({rules: {...WALKERS, sharib: true}}), [
    [0, 40],
    [1, 44],
    [12, 13],
    [13, 14],
  ])
  // Each call puts seat 0 back on turn. The extra 6 stays in the bank, which would otherwise be
  // empty after the move and pass the turn.
  const go = (state: SigState, steps: number) =>
    applySig({...state, turn: 0, ...moving([steps, 6])}, {type: 'move', seat: 0, piece: 1, steps})
  // Six steps from 44 end on 26 rather than 50: the path leads out of the last row and round
  // again.
  const out = go(start, 6)
  expect(out.events).toContainEqual({type: 'walker', team: 0, piece: 1, was: null})
  expect(out.state.pieces[1].at).toBe(26)
  // From 26 the piece goes to 32 and then to 37, back in its last twelve positions, and that
  // completes the lap.
  const back = go(go(out.state, 6).state, 5)
  expect(back.events).toContainEqual({type: 'lap', team: 0, piece: 1})
  expect(back.state.walkers).toEqual([{piece: 1, open: true}, null])

  // The walker is kept from the state before; just the places change. Piece 0 then goes from 11 to
  // 14, out of its first row, and piece 1 stops being the walker.
  const company = withPieces(
    out.state,
    [
      [0, 11],
      [1, 26],
      [12, 2],
    ],
    {turn: 0, ...moving([3])},
  )
  const off = applySig(company, {type: 'move', seat: 0, piece: 0, steps: 3})
  expect(off.events).toContainEqual({type: 'walker-off', team: 0, piece: 1})
})

test('sides alternate, but under oct31 a side plays all its seats first', () => {
  const order = (rules: NewSigGame['rules']) => {
    let state = newSigGame({rules, seats: sides(0, 0, 0, 1, 1)})
    const seats = [state.turn]
    while (seats.length < 8) {
      // No seed is given, so the throws differ from run to run and it is unknown how many a turn
      // takes. The phase is set back each time, as waiting numbers would refuse the next throw.
      const seat = nextSeat(state)
      while (state.turn !== seat) state = roll({...state, phase: 'throwing'}, 1).state
      seats.push(seat)
    }
    return seats
  }
  // Seats 0 to 2 are one side and 3 and 4 the other. Each side goes round its own seats, so the
  // shorter side is back at seat 3 while the longer has just reached seat 2.
  expect(order({})).toEqual([0, 3, 1, 4, 2, 3, 0, 4])
  expect(order(WALKERS)).toEqual([0, 1, 2, 3, 4, 0, 1, 2])
})

describe('redouf', () => {
  /** Seat 1 lost its only piece; seat 0 throws. */
  const waiting = (names: SigThrowName[], rules: NewSigGame['rules'] = WALKERS) => {
    // Seats 0 and 1 are partners against seat 2. Piece 11 is off the board and belonged to seat 1,
    // so the next piece to be freed is 10.
    const state = throwing(names, {rules, seats: sides(0, 0, 1)})
    const pieces = state.pieces.map(piece =>
      piece.id === 11 ? {...piece, at: -1, locked: false, owners: [1]} : piece,
    )
    return {...state, pieces}
  }
  const declare = {type: 'redouf', seat: 0, for: 1} as const

  test('shares the next free with the partner and brings it back', () => {
    const before = waiting(['sig', 'three'])
    expect(tamenka(before, 1)).toBe(true)
    const {state, events} = roll(applySig(before, declare).state, 2)
    expect(events).toContainEqual({type: 'redouf-made', by: 0, for: 1, pieces: [10]})
    expect(state.pieces[10].owners).toEqual([0, 1])
    expect(tamenka(state, 1)).toBe(false)
  })

  test('leaves the shared piece to the partner once the seat frees more', () => {
    // The sig frees piece 10 for both seats. The bagra then frees 9 and 8 for seat 0 alone, which
    // splits the two: seat 1 keeps 10, and neither may join a redouf again.
    const {state, events} = roll(applySig(waiting(['sig', 'bagra', 'three']), declare).state, 3)
    expect(events).toContainEqual({type: 'redouf-split', by: 0, for: 1, kept: [10], mine: [9, 8]})
    expect([10, 9, 8].map(id => state.pieces[id].owners)).toEqual([[1], [0], [0]])
    expect(state).toMatchObject({redouf: [], rode: [0, 1], backInPlay: [1]})
  })

  test('counts only for what is thrown after it', () => {
    // The sig is throw 0 of the chain and the redouf is declared after one throw, so the sig's
    // free comes too early to be shared. The redouf stays for a later turn.
    const thrown = roll(waiting(['sig', 'three']), 1).state
    const {state} = roll(applySig(thrown, declare).state, 1)
    expect(state.pieces[10].owners).toEqual([0])
    expect(state.redouf).toEqual([{by: 0, for: 1, after: 1}])
  })

  test('is refused for who does not need it, and twice', () => {
    const before = waiting([])
    // Seat 2 is on the other side. In the line after it the partner is on the right side but has
    // lost nothing.
    expect(refusal(before, {...declare, for: 2})).toBe('redouf-who')
    expect(refusal(newSigGame({rules: WALKERS, seats: sides(0, 0, 1)}), declare)).toBe('redouf-who')
    // Declaring does not pass the turn, so the second try comes from the same seat and fails on
    // the standing redouf.
    expect(refusal(applySig(before, declare).state, declare)).toBe('redouf-once')
    expect(refusal({...before, ...moving([3])}, declare)).toBe('redouf-when')
  })
})

test('a seat that loses its last piece falls into tamenka, and no longer counts as brought back', () => {
  const game = newSigGame({rules: WALKERS, seats: sides(0, 0, 1)})
  // Piece 12 starts five holes before the cell of piece 0 on its own path, so its 5 kills that
  // piece.
  const enemy = pathIndex(1, pathCell(0, 20, 12), 12)
  const state = withPieces(
    game,
    [
      [0, 20],
      [1, 14],
      [12, enemy - 5],
    ],
    {
      ...moving([5]),
      turn: 2,
      backInPlay: [1],
    },
  )
  // Piece 0 is all that seat 1 has, while piece 1 keeps its side in the match. Without it the kill
  // would leave side 0 with no piece.
  state.pieces[0].owners = [1]
  state.pieces[1].owners = [0]
  const step = applySig(state, {type: 'move', seat: 2, piece: 12, steps: 5})
  expect(step.events).toContainEqual({type: 'tamenka', seat: 1})
  expect(step.state).not.toHaveProperty('backInPlay')
})

describe('the end', () => {
  const duel = (names: SigThrowName[], rules: NewSigGame['rules']) =>
    throwing(names, {rules}, {phase: 'endgame', duel: true, atyar: true, open: [true, true]})

  test('in the duel every four kills, and the seat throws again', () => {
    const {state, events} = roll(duel(['four', 'four'], EDITION_2), 2)
    const victims = events.flatMap(event => (event.type === 'kill' ? [event.victim] : []))
    // Side 1 still stands at home with 23 in front, so that piece goes first and 22 next.
    expect(victims).toEqual([23, 22])
    expect(state).toMatchObject({turn: 0, phase: 'endgame'})
  })

  test('under oct31 a donkey gives the taken piece back, any other throw kills it', () => {
    // The four just takes a piece, and the throw after it decides what becomes of it. Either way
    // the turn then passes and nothing is left waiting.
    const back = roll(duel(['four', 'hmar'], WALKERS), 2)
    expect(back.types).toEqual(['throw', 'taken', 'throw', 'back', 'pass'])
    expect(back.state).not.toHaveProperty('waiting')
    const dead = roll(duel(['four', 'five'], WALKERS), 2)
    expect(dead.types).toEqual(['throw', 'taken', 'throw', 'kill', 'pass'])
  })

  test('equal counts draw', () => {
    const game = newSigGame({rules: {...EDITION_2, endgame: 'count'}})
    const state = withPieces(
      game,
      [
        [0, 35],
        [12, 40],
      ],
      {...moving([5]), inPlay: [0]},
    )
    // Piece 0 goes from 35 to 40, into its last twelve positions, where piece 12 already is on its
    // own path. That brings atyar and the endgame in one step, with one piece on each side.
    const step = applySig(state, {type: 'move', seat: 0, piece: 0, steps: 5})
    expect(step.events.map(event => event.type)).toEqual(['move', 'atyar', 'endgame', 'over'])
    expect(step.state).toMatchObject({phase: 'over', winner: null, drawn: true})
  })

  test('the owner may call atyar once a side has gathered', () => {
    const game = newSigGame({rules: {...WALKERS, sharib: true}})
    expect(() => startAtyar(game)).toThrow(new SigError('atyar-not-now'))
    const gathered = withPieces(game, [
      [0, 40],
      [1, 41],
      [12, 14],
    ])
    expect(atyarMayStart(gathered)).toBe(true)
    const fresh = startAtyar(gathered)
    expect(fresh.events[0]).toEqual({type: 'atyar', by: 'owner'})
    expect(fresh.state).toMatchObject({turn: 0, phase: 'endgame', atyar: true})
    // Called while a 3 is waiting, atyar drops that number and the turn goes to seat 1. Called
    // before a throw, as above, it leaves seat 0 on turn.
    const late = startAtyar({...gathered, ...moving([3])})
    expect(late.state).toMatchObject({turn: 1, phase: 'endgame', banked: []})
    expect(atyarMayStart(late.state)).toBe(false)
  })
})
