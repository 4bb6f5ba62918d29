/*
 * Keeps one match moving: a store holds the state, the newest events and the marks of who is being
 * waited for, and a single timer makes the moves that seat 0 doesn't make itself. An accepted
 * action, whoever it comes from, goes through act, which applies it, extends the hold by the time
 * the table needs to show it, tells onStep, updates the store and arms the timer again. The
 * constructor arms nothing, so the match stands still until start is called or a first action is
 * accepted.
 */
import {createStore} from '@/base/store'
import {messageOf} from '@/lib/errors/log'
import {PERSON_TURN_MS} from '@/lib/ronda/limits'
import {logger} from '@/logger'
import type {Card} from '../deck'
import {apply, pendingReferee} from '../engine'
import {RuleError} from '../errors'
import {chooseCard} from '../house/house'
import type {HouseLevel} from '../house/levels'
import {holdFor} from '../pace'
import type {Seat} from '../seats'
import type {RondaAction, RondaEvent, RondaState} from '../types'
import {isFreshHand, viewFor} from '../view'

const ME: Seat = 0
const RESUME_MS = 700
const DEAL_MS = 380
const COUNT_MS = 700
/**
 * Least and most thinking time in milliseconds: a random value of 0.5 gives 560 + 0.5 * 440 = 780.
 */
const THINKS = [560, 1000] as const
/** Timers come a little early or late. */
const SOON_MS = 30

export interface EventBatch {
  /**
   * Starts at 0 with the opening and grows by one with each accepted step, so that two batches
   * with equal contents can be told apart.
   */
  seq: number
  list: readonly RondaEvent[]
}

interface LocalRonda {
  state: RondaState
  events: EventBatch
  thinking: Seat | null
  /** When the turn of somebody on another phone ends, by `performance.now()`. */
  clockUntil: number | null
}

interface Deps {
  level: HouseLevel
  /** The match was taken up again: no deal is shown. */
  resumed: boolean
  /** Hears of each accepted step, before the table does. */
  onStep?: (state: RondaState, events: readonly RondaEvent[]) => void
  /** Whether somebody plays this seat from elsewhere. */
  isPerson?: (seat: Seat) => boolean
  /** Their time is over: the house plays for them. */
  onLate?: (seat: Seat) => void
  random?: () => number
}

/** The first deal, as the table shows it, from a match that has only just begun. */
function openingEvents(state: RondaState): RondaEvent[] {
  const view = viewFor(state, ME)
  if (!isFreshHand(view)) return []
  const {no, dealer, cards, table, called} = view.hand
  const deal = {type: 'deal', no, deal: 1, dealer, size: cards.length, table} as const
  if (!called?.calls.length) return [deal]
  const scores = called.awards.flatMap((points, side) =>
    points > 0 ? [{type: 'score', side, points, reason: 'calls'} as const] : [],
  )
  return [deal, {type: 'calls', result: called}, ...scores]
}

/** Runs a match on this phone: the house plays, deals and counts, each in its time. */
export class RondaTable {
  readonly store
  private readonly random: () => number
  private holdUntil: number
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(
    initial: RondaState,
    private readonly deps: Deps,
  ) {
    this.random = deps.random ?? Math.random
    const opening = deps.resumed ? [] : openingEvents(initial)
    const hold = opening.length ? holdFor(opening, initial.rules.players) : RESUME_MS
    this.holdUntil = performance.now() + hold
    this.store = createStore<LocalRonda>({
      state: initial,
      events: {seq: 0, list: opening},
      thinking: null,
      clockUntil: null,
    })
  }

  private set = (change: Partial<LocalRonda>) => this.store.set(now => ({...now, ...change}))

  /** Also when somebody has sat down or left: the turn may be another kind of player's now. */
  start() {
    const {state, clockUntil} = this.store.get()
    const clock = this.clockFor(state)
    // clockFor counts from now or from the hold's end, so a person whose turn it is gets a full
    // new clock with each start.
    if (clock !== clockUntil) this.set({clockUntil: clock, thinking: null})
    this.arm()
  }

  stop() {
    clearTimeout(this.timer)
    this.set({thinking: null})
  }

  play = (card: Card) => this.playAs(ME, card)
  playAs = (seat: Seat, card: Card) => this.act({type: 'play', seat, card})
  next = () => this.act({type: 'next'})

  /**
   * Returns false and leaves the store as it was when the engine throws. A RuleError is an
   * ordinary refusal, such as a card played out of turn, and isn't logged.
   */
  private act(action: RondaAction): boolean {
    const {state, events} = this.store.get()
    let step: ReturnType<typeof apply>
    try {
      step = apply(state, action)
    } catch (error) {
      if (!(error instanceof RuleError)) {
        logger.error('ronda: action failed', {safeMessage: messageOf(error)})
      }
      return false
    }
    const hold = holdFor(step.events, state.rules.players)
    // Holds add up: with 400 ms still to show and 900 for this step, the next move waits 1300.
    // This must come before clockFor below, or a person's time would run while the cards still
    // move.
    this.holdUntil = Math.max(this.holdUntil, performance.now()) + hold
    this.deps.onStep?.(step.state, step.events)
    this.set({
      state: step.state,
      events: {seq: events.seq + 1, list: step.events},
      thinking: null,
      clockUntil: this.clockFor(step.state),
    })
    this.arm()
    return true
  }

  private clockFor({phase, hand}: RondaState): number | null {
    const isTheirs = phase === 'playing' && this.deps.isPerson?.(hand.turn)
    return isTheirs ? Math.max(this.holdUntil, performance.now()) + PERSON_TURN_MS : null
  }

  private arm() {
    clearTimeout(this.timer)
    const {state, clockUntil} = this.store.get()
    const {phase, hand} = state
    const held = Math.max(0, this.holdUntil - performance.now())
    if (phase === 'dealing') return this.later(state, held + DEAL_MS)
    if (phase === 'counting') return this.later(state, held + COUNT_MS)
    // Seat 0 gets no timer: its own play calls act, which arms the next one. A finished hand waits
    // for next in the same way.
    if (phase !== 'playing' || hand.turn === ME) return
    if (clockUntil !== null) return this.later(state, clockUntil - performance.now())
    const [least, most] = THINKS
    this.timer = setTimeout(() => {
      // This replaces the store's object but keeps the same state inside it, so the identity check
      // in later still passes.
      this.set({thinking: hand.turn})
      this.later(state, least + this.random() * (most - least))
    }, held)
  }

  private later(state: RondaState, ms: number) {
    this.timer = setTimeout(
      () => {
        // step works from the state it was armed with, so it must not run once another has taken
        // its place.
        if (this.store.get().state !== state) return
        const left = this.holdUntil - performance.now()
        // With 40 ms of the hold left it waits once more; with 20 left it goes ahead.
        if (left > SOON_MS) this.later(state, left)
        else this.step(state)
      },
      Math.max(0, ms),
    )
  }

  private step(state: RondaState) {
    const referee = pendingReferee(state)
    if (referee) return void this.act({type: referee})
    const {phase, hand} = state
    if (phase !== 'playing' || hand.turn === ME) return
    // A clock on this turn means that a person let it run out. onLate hears of it before the
    // house's card is applied.
    if (this.store.get().clockUntil !== null) this.deps.onLate?.(hand.turn)
    // Any card in hand is legal in turn, so the first one keeps the match going if chooseCard
    // throws.
    let card = hand.hands[hand.turn][0]
    try {
      const {level} = this.deps
      card = chooseCard(viewFor(state, hand.turn), {level, random: this.random})
    } catch (error) {
      logger.error('ronda: house could not choose', {safeMessage: messageOf(error)})
    }
    this.playAs(hand.turn, card)
  }
}
