/*
 * Plays whole hosted matches between two rendered hooks, one for the host and one for a guest,
 * joined by a room in memory. An action goes from the guest to the host, the host's driver plays
 * it, and the new step comes back as text that the guest reads and queues. Neither side takes
 * another action until its board has been settled, so the tests settle both after a step. The last
 * test skips the hooks and feeds damaged words straight to the readers.
 */
import {act, renderHook} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {useHostedSide} from '@/components/voz/match/useOwnSide'
import {newSigGame} from '@/lib/voz/engine/engine'
import {movesFor} from '@/lib/voz/engine/moves'
import {sigViewFor, stateOfView} from '@/lib/voz/engine/protocol'
import type {SigAction, SigState} from '@/lib/voz/engine/types'
import {moveAction} from '../driver/actions'
import {type HostedSigGame, keptGame} from './game'
import type {HostedLine} from './line'
import {useFollowedGame} from './useFollowedGame'
import {useHostedGame} from './useHostedGame'
import {actWord, readLobby, readStep, stepWord} from './wire'

// The guest gives up waiting for an answer after six seconds, and the first test moves the clock
// past that by hand.
beforeEach(() => vi.useFakeTimers())
afterEach(() => vi.useRealTimers())

const HOST = 'did:plc:host'
const GUEST = 'did:plc:guest'
const OTHER = 'did:plc:other'

/** Two people, each on their side. */
function dealt(): HostedSigGame {
  // One seat for each team, so seat 0 is the host's and seat 1 the guest's throughout.
  const seats = [0, 1].map(team => ({team: team as 0 | 1, house: false}))
  return {
    key: 7,
    seqBase: 0,
    salt: 3,
    held: [null, null],
    avatars: [null, null],
    initial: newSigGame({rules: {openStart: true}, seats, seed: 5}),
    names: ['Amina', 'Youssef'],
    dids: [HOST, GUEST],
  }
}

/** A room whose server carries everything as text. While `isCut`, nothing reaches the guests. */
function makeRoom() {
  const listeners = new Map<string, Set<(data: unknown, from: string) => void>>()
  const room = {isCut: false, said: [] as string[]}
  const deliver = (to: string, text: string, from: string) => {
    // Each listener parses the text for itself, so no two phones share an object, and fields that
    // are undefined vanish on the way.
    for (const listener of listeners.get(to) ?? []) listener(JSON.parse(text), from)
  }
  const lineOf = (me: string): HostedLine => ({
    me,
    host: HOST,
    isUp: true,
    send(word) {
      const text = JSON.stringify(word)
      // Words to the host are neither noted nor cut: only what the host says can get lost here.
      if (me !== HOST) return deliver(HOST, text, me)
      // Noted before the cut, so that the search for secrets at the end also covers words that
      // never arrived.
      room.said.push(text)
      if (room.isCut) return
      for (const did of listeners.keys()) if (did !== HOST) deliver(did, text, me)
    },
    onData(listener) {
      const all = listeners.get(me) ?? new Set()
      listeners.set(me, all.add(listener))
      return () => void all.delete(listener)
    },
  })
  return Object.assign(room, {lineOf})
}

function opened(game = dealt()) {
  const room = makeRoom()
  const hostLine = room.lineOf(HOST)
  const guestLine = room.lineOf(GUEST)
  // The guest has to listen before the host is rendered, since the host tells its first step on
  // mounting and the room repeats nothing. The guest's own first question therefore reaches
  // nobody.
  const guest = renderHook(() => useFollowedGame(guestLine))
  const host = renderHook(
    ({presence}) => useHostedGame({game, line: hostLine, code: 'SAND24', presence, inFront: true}),
    {initialProps: {presence: ''}},
  )
  /** Both boards have shown all that they were told. */
  const settle = () => {
    act(() => host.result.current.settle())
    // A guest has at most one step on the board and six waiting behind it, so eight rounds empty
    // the queue. Rounds left over change nothing.
    for (let more = 0; more < 8; more++) {
      act(() => guest.result.current.settle(guest.result.current.shown?.seq ?? 0))
    }
  }
  return {room, host, guest, settle}
}

const nextOf = (state: SigState): SigAction =>
  state.phase === 'moving'
    ? moveAction(state.turn, movesFor(state)[0])
    : {type: 'throw', seat: state.turn}

/**
 * The guest rebuilds its state from a view, so the host's state must go through the same trip
 * before the two can be compared.
 */
const asSeen = (state: SigState) => stateOfView(sigViewFor(state, null))

test('what two phones play is one match, whatever gets lost, and nobody hears the next throw', () => {
  const {room, host, guest, settle} = opened()
  let presence = 0
  for (let step = 0; step < 150 && host.result.current.state.phase !== 'over'; step++) {
    const {state} = host.result.current
    const next = nextOf(state)
    // Steps 3, 14, 25 and so on are lost on their way to the guest.
    room.isCut = step % 11 === 3
    const phone = state.turn === 0 ? host : guest
    act(() => expect(phone.result.current.act(next)).toBe(true))
    if (room.isCut) {
      room.isCut = false
      // A new presence makes the host tell the same step again. The guest is just one number
      // behind, so it takes it as the next step.
      host.rerender({presence: `${++presence}`})
      // A lost answer keeps the sticks in the air for a while at most.
      act(() => vi.advanceTimersByTime(6000))
    }
    settle()
    expect(host.result.current.feed.seq).toBe(step + 1)
    expect(guest.result.current.shown?.state).toEqual(asSeen(host.result.current.state))
  }
  // With the generator's state or the seed, another phone could work out throws that are still to
  // come.
  expect(room.said.join()).not.toMatch(/"(rng|seed)"/)
})

test('whoever goes on from the end of a match is not led back to it', () => {
  const game = dealt()
  const last = {...game.initial, phase: 'over' as const, winner: 0 as const}
  const {room, host, guest} = opened()
  const tell = (state: SigState, seq: number) => {
    const feed = {seq, events: [], before: state}
    act(() => room.lineOf(HOST).send(stepWord(game, state, feed, 'twigs')))
  }
  // With the host gone, the guest hears just what is sent by hand below.
  host.unmount()
  tell(last, 1)
  expect(guest.result.current.shown?.state.phase).toBe('over')
  act(() => guest.result.current.goOn())
  // After going on, the guest knows no match, so this step counts as the first of a new one, and a
  // first step that is already over shows nothing.
  tell(last, 1)
  expect(guest.result.current.shown).toBeNull()
})

test('a seat is moved by whoever has it, in the match that is played, and once', () => {
  const {room, host, settle} = opened()
  while (host.result.current.state.turn === 0) {
    act(() => void host.result.current.act(nextOf(host.result.current.state)))
    settle()
  }
  const {state, feed} = host.result.current
  const next = nextOf(state)
  const {seq} = feed
  const say = (from: string, word: object) => act(() => room.lineOf(from).send(word))
  // Each of these five has one thing wrong: a sender without a seat, another match, a step gone
  // by, the host's seat, and a piece given as text.
  say(OTHER, actWord(7, seq, next))
  say(GUEST, actWord(6, seq, next))
  say(GUEST, actWord(7, seq - 1, next))
  say(GUEST, actWord(7, seq, {...next, seat: 0}))
  say(GUEST, {key: 7, seq, action: {type: 'move', seat: 1, piece: '0', steps: 1}})
  expect(host.result.current.feed.seq).toBe(seq)
  say(GUEST, actWord(7, seq, next))
  // The first word has raised the number, so its twin now names an old step and is dropped.
  say(GUEST, actWord(7, seq, next))
  settle()
  expect(host.result.current.feed.seq).toBe(seq + 1)
})

test('the house keeps a seat warm until its player is back, also when the host begins anew', () => {
  const {host, guest} = opened()
  act(() => host.result.current.houseTakes([1]))
  expect(host.result.current.state.seats[1].house).toBe(true)
  const {shown} = guest.result.current
  expect(shown).toMatchObject({dids: [HOST, null], held: [null, GUEST]})
  // The board does not turn round under them meanwhile.
  const side = renderHook(() => useHostedSide(shown!, GUEST)).result.current
  expect(side).toMatchObject({seat: null, isTurned: true})
  host.unmount()

  const kept = keptGame('SAND24')
  expect(kept).toMatchObject({key: 7, salt: 3, held: [null, GUEST]})
  // The second host starts one above the kept number, because guests ignore a step with a lower
  // number than their last.
  const later = opened(kept!)
  expect(later.host.result.current.feed.seq).toBeGreaterThan(host.result.current.feed.seq)
  // Whoever comes asks how things stand.
  expect(later.host.result.current.dids).toEqual([HOST, null])
  // The host finds the asker among the held seats and hands seat 1 back.
  act(() => later.guest.result.current.comeBack())
  expect(later.host.result.current).toMatchObject({dids: [HOST, GUEST], held: [null, null]})
  expect(later.host.result.current.state.seats[1].house).toBe(false)
})

test('a damaged word from another phone is none', () => {
  const {initial} = dealt()
  const feed = {seq: 0, events: [], before: initial}
  const whole = JSON.parse(JSON.stringify(stepWord(dealt(), initial, feed, 'twigs')))
  // The undamaged word must be readable, or the refusals below would prove nothing.
  expect(readStep(whole)?.state).toEqual(asSeen(initial))
  const {view} = whole
  for (const damage of [
    {view: undefined},
    {view: {...view, seats: null}},
    {view: {...view, pieces: view.pieces.slice(1)}},
    {view: {...view, turn: 9}},
    {view: {...view, hands: 5}},
    // A phone that counted so far would have no memory left.
    {view: {...view, bankedFrees: 1e9}},
    {names: ['Amina']},
    {seq: '0'},
  ])
    expect(readStep({...whole, ...damage})).toBeUndefined()
  // No list is demanded of a move, so this one has to fail for its huge numbers. The other two
  // lack the lists that their kinds need.
  const walk = {type: 'move', team: 0, piece: 0, from: 0, to: 1e9, steps: 1e9, path: []}
  for (const event of [
    walk,
    {type: 'pass', seat: 0, to: 1},
    {type: 'redouf-made', by: 0, for: 1},
  ]) {
    // One bad event empties the list, yet the step still counts, as its state comes from the view.
    expect(readStep({...whole, events: [event]})?.events).toEqual([])
  }
  expect(readStep({...whole, avatars: ['http://a.test/face.jpg'], dids: 5})).toMatchObject({
    avatars: [null, null],
    dids: [null, null],
  })
  // 9 is brought down to 4, text counts as 0, and missing pieces become twigs.
  expect(readLobby({house: [9, 'x']})).toEqual({house: [4, 0], pieces: 'twigs'})
})
