/*
 * Plays matches with no table or timers, feeding the choices from seeded generators, and checks
 * the states that come out. nextAction supplies whatever the match needs next, the engine's apply
 * carries it out, and checkStep can be handed to playMatch to hold each step against the state
 * before it. A list of actions can also be run again from the same rules and seed to reach the
 * state they led to.
 */
import {rng} from '@/lib/games/random'
import {playToEnd, refusalOf, timeChoices} from '@/lib/games/testing'
import {DECK, rankOf} from './deck'
import {apply, DEFAULT_RULES, newMatch, pendingReferee} from './engine'
import {RuleError} from './errors'
import {chooseCard} from './house/house'
import type {HouseLevel} from './house/levels'
import {bySide, seatsOf, sideOf, sidesOf} from './seats'
import type {RondaAction, RondaRules, RondaState, RondaStep} from './types'
import {viewFor} from './view'

/** Lets house players play whole matches and checks every step: for the tests and the benchmark. */

interface Game {
  rules?: Partial<RondaRules>
  seed: number
}

/** By side. */
export type Levels = readonly HouseLevel[]
type StepCheck = (before: RondaState, action: RondaAction, step: RondaStep) => void

export function playMatch({rules, seed}: Game, levels: Levels, check?: StepCheck) {
  // The choices draw on a generator of their own, seeded from the match's seed, so no draw here
  // depends on Math.random.
  const random = rng(seed ^ 0x524f)
  const choose = (state: RondaState) => nextAction(state, levels, random)
  return playToEnd(newMatch(rules, seed).state, choose, apply, check)
}

/** One side of a level against the others; the seed says which side. */
export function levelsFor({rules, seed}: Game, one: HouseLevel, others: HouseLevel) {
  const players = rules?.players ?? DEFAULT_RULES.players
  // Seed 5 gives side 2 with three players, and side 1 with two or four, so consecutive seeds take
  // the sides in turn.
  const side = seed % sidesOf(players)
  return {side, bySide: bySide(players, at => (at === side ? one : others))}
}

export const replay = ({rules, seed}: Game, actions: readonly RondaAction[]) =>
  actions.reduce((state, action) => apply(state, action).state, newMatch(rules, seed).state)

/**
 * Dealing and counting come first, as no seat may play until they are done. A finished match has
 * no branch here, so the caller has to stop before asking.
 */
export function nextAction(state: RondaState, levels: Levels, random: () => number): RondaAction {
  const type = pendingReferee(state)
  if (type) return {type}
  if (state.phase === 'handOver') return {type: 'next'}
  const seat = state.hand.turn
  const level = levels[sideOf(seat, state.rules.players)]
  return {type: 'play', seat, card: chooseCard(viewFor(state, seat), {level, random})}
}

/** Fails with what is wrong when a step broke a rule that always holds. */
export function checkStep(before: RondaState, action: RondaAction, step: RondaStep) {
  const {state, events} = step
  const {hand, history, scores, phase, winner, rules} = state
  const check = (holds: boolean, what: string) => {
    if (!holds) throw new Error(`${what}: ${JSON.stringify({action, events, before, state})}`)
  }
  const cards = [...hand.hands.flat(), ...hand.stock, ...hand.table, ...hand.piles.flat()]
  // Both tests are needed: if one card vanished while another was doubled, the length would still
  // be right and only the set would be smaller.
  check(cards.length === DECK.length && new Set(cards).size === DECK.length, 'a card was lost')
  const ranks = hand.table.map(rankOf)
  check(new Set(ranks).size === ranks.length, 'equal cards lie on the table')

  // Fills a copy, so the scores of the state under test stay as they are.
  const earned = [...scores].fill(0)
  for (const event of events) if (event.type === 'score') earned[event.side] += event.points
  scores.forEach((score, side) => {
    check(score === before.scores[side] + earned[side], 'points came from nowhere')
    // A hand with a result is already in history, and adding it again would count its points
    // twice.
    const hands = hand.result ? history : [...history, hand]
    const total = hands.reduce((sum, {points}) => sum + points[side], 0)
    check(score === total, "the hands don't add up to the score")
  })

  for (const seat of seatsOf(rules.players)) {
    if (phase !== 'playing' || seat === hand.turn) continue
    // This is undefined for a seat that has run out of cards. The refusal is still not_your_turn,
    // because playCard checks the turn before the card.
    const card = hand.hands[seat][0]
    check(refusal(state, {type: 'play', seat, card}) === 'not_your_turn', 'a stranger played')
  }
  const top = Math.max(...scores)
  // A shared lead doesn't end a match: with a target of 30, 31 to 31 plays on and 32 to 31 is
  // over.
  const alone = scores.filter(score => score === top).length === 1
  check(
    (phase === 'matchOver') === (top >= rules.target && alone),
    'the match ends at the wrong time',
  )
  check(winner === (phase === 'matchOver' ? scores.indexOf(top) : null), 'the wrong side won')
}

/** The code with which the rules refuse an action, or null. */
export const refusal = (state: RondaState, action: RondaAction) =>
  refusalOf(RuleError, () => apply(state, action))

/** How long the strongest house players take for each choice, sorted, in milliseconds. */
export function choiceTimes(
  rules: Partial<RondaRules>,
  matches: number,
  clock: () => number,
): number[] {
  const random = rng(matches)
  // Three levels cover the largest number of sides; with two sides the third goes unused. Only
  // plays are timed, not deals or counts.
  return timeChoices(
    Array.from({length: matches}, (_, seed) => newMatch(rules, seed).state),
    state => nextAction(state, ['expert', 'expert', 'expert'], random),
    apply,
    ({type}) => type === 'play',
    clock,
  )
}
