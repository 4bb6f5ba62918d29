import {expect, test} from 'vitest'
import {apply as applyMariass} from '@/lib/mariass/engine'
import {nextAction as mariassAction, playMatch as playMariass} from '@/lib/mariass/testing'
import {apply as applyRonda} from '@/lib/ronda/engine'
import {playMatch as playRonda, nextAction as rondaAction} from '@/lib/ronda/testing'
import {applySig} from '@/lib/voz/engine/engine'
import {houseAction, playMatch as playSig, WAYS} from '@/lib/voz/engine/testing'
import {readSaved as readMariass} from '../mariass/saved'
import {checkSaved as readRonda} from '../ronda/saved'
import {readSaved as readSig} from '../voz/saved'

type Path = readonly string[]

/** Every place within a value; of long lists the first few. */
function* places(value: unknown, path: Path = []): Generator<Path> {
  if (path.length) yield path
  if (typeof value !== 'object' || value === null) return
  for (const [key, inner] of Object.entries(value).slice(0, 4)) yield* places(inner, [...path, key])
}

const within = (value: unknown, key: string) => (value as Record<string, unknown>)[key]

function damaged<State>(state: State, path: Path, wrong: unknown): State {
  const copy = structuredClone(state)
  const last = path.length - 1
  const holder = path.slice(0, last).reduce<unknown>(within, copy)
  Object.assign(holder as object, {[path[last]]: wrong})
  return copy
}

/** Damages one place after the other, and plays on with whatever the reader still takes. */
function tryAll<State extends {phase: string}>(
  states: State[],
  read: (state: State) => State | undefined,
  step: (state: State) => State,
) {
  const crashes: string[] = []
  for (const share of [0.1, 0.5]) {
    const good = states[Math.floor(states.length * share)]
    for (const path of places(good))
      for (const wrong of [undefined, null, 'x', -1, 99, []]) {
        let state = read(damaged(good, path, wrong))
        try {
          for (let i = 0; state && i < 40 && !/over$/i.test(state.phase); i++) state = step(state)
        } catch (error) {
          crashes.push(`${path.join('.')} = ${JSON.stringify(wrong)}: ${error}`)
        }
      }
  }
  return crashes
}

/** Plays on with each match that a reader still takes after one card went from one place to another. */
function tryMisplaced<State extends {phase: string}>(
  states: State[],
  placesOf: (state: State) => unknown[][],
  read: (state: State) => State | undefined,
  step: (state: State) => State,
) {
  const crashes: string[] = []
  for (const [n, good] of states.entries()) {
    if (n % 7) continue
    const copy = structuredClone(good)
    const lists = placesOf(copy)
    const from = lists[n % lists.length]
    if (from.length) lists[(n * 3 + 1) % lists.length].push(from.pop())
    let state = read(copy)
    try {
      for (let i = 0; state && i < 80 && !/over$/i.test(state.phase); i++) state = step(state)
    } catch (error) {
      crashes.push(`${n}: ${error}`)
    }
  }
  return crashes
}

const common = {v: 1, settings: {}, savedAt: 1}
const names = ['a', 'b', 'c', 'd']
const random = () => 0.4
const kept =
  <State>(states: State[]) =>
  (state: State) =>
    void states.push(state)

test('no damage to a saved match reaches the table', () => {
  const {rules, seats} = WAYS.find(({name}) => name === 'edition 2, open start')!
  const sig: Parameters<typeof applySig>[0][] = []
  playSig({rules, seats, seed: 3}, [1, 1], kept(sig))
  const sigTable = {...common, key: 1, table: {}, names: names.slice(0, 2)}
  const sigCrashes = tryAll(
    sig,
    state => readSig({...sigTable, state})?.state,
    state => applySig(state, houseAction(state, 1, random)).state,
  )

  const mariass: Parameters<typeof applyMariass>[0][] = []
  const players = {levels: ['easy', 'easy']} as const
  playMariass({seed: 3}, players, kept(mariass))
  const mariassCrashes = tryAll(
    mariass,
    state => readMariass({...common, names, state})?.state,
    state => applyMariass(state, mariassAction(state, players, random)).state,
  )

  const ronda: Parameters<typeof applyRonda>[0][] = []
  playRonda({seed: 3}, players.levels, kept(ronda))
  const rondaCrashes = tryAll(
    ronda,
    state => readRonda({...common, names, state})?.state,
    state => applyRonda(state, rondaAction(state, players.levels, random)).state,
  )
  expect([...sigCrashes, ...mariassCrashes, ...rondaCrashes]).toEqual([])
})

test('a saved match with a card too many in a hand is let go', () => {
  const players = {levels: ['easy', 'easy']} as const
  const mariass: Parameters<typeof applyMariass>[0][] = []
  playMariass({seed: 5}, players, kept(mariass))
  const ronda: Parameters<typeof applyRonda>[0][] = []
  playRonda({seed: 5}, players.levels, kept(ronda))
  const crashes = [
    ...tryMisplaced(
      mariass,
      ({hand: {hands, stock}}) => [...hands, stock] as unknown[][],
      state => readMariass({...common, names, state})?.state,
      state => applyMariass(state, mariassAction(state, players, random)).state,
    ),
    ...tryMisplaced(
      ronda,
      ({hand: {hands, stock, table, piles}}) => [...hands, stock, table, ...piles] as unknown[][],
      state => readRonda({...common, names, state})?.state,
      state => applyRonda(state, rondaAction(state, players.levels, random)).state,
    ),
  ]
  expect(crashes).toEqual([])
})
