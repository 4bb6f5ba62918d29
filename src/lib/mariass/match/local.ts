import {createStore} from '@/base/store'
import {messageOf} from '@/lib/errors/log'
import {inFrames} from '@/lib/games/think'
import {logger} from '@/logger'
import type {Card} from '../deck'
import {apply} from '../engine'
import {RuleError} from '../errors'
import {chooseEmji, choosingBid, choosingCard} from '../house/house'
import type {MariassHouseOptions} from '../house/levels'
import {REVIEW_MS} from '../limits'
import {canCallEmji, legalBids} from '../open'
import {legalPlays} from '../play'
import {isOpponent, SEATS, type Seat} from '../seats'
import {busyFor, PACE} from '../table'
import type {BidAction, MariassAction, MariassEvent, MariassState} from '../types'
import {viewFor} from '../view'
import {Announcer} from './pace'
import type {Shout, Sweep} from './shout'

/** The person at this phone. */
const ME: Seat = 0
/** A house player takes so long, in milliseconds. */
const THINKS = [600, 1100] as const

interface LocalMatch {
  state: MariassState
  events: {seq: number; list: readonly MariassEvent[]}
  thinking: Seat | null
  shout: Shout | null
  sweep: Sweep | null
}

interface LocalMatchDeps {
  houseFor: (seat: Seat) => Omit<MariassHouseOptions, 'random' | 'seed'>
  /** Hears of each accepted step, before the table does. */
  onStep: (state: MariassState, events: readonly MariassEvent[]) => void
  random?: () => number
}

type Timer = ReturnType<typeof setTimeout>

/** Runs a match against the house: it plays seats 1 to 3, each in its time. */
export class LocalTable {
  readonly store
  private readonly announcer: Announcer
  private readonly random: () => number
  private timer: Timer | undefined
  /** Counts the steps: a thought for an older one is dropped. */
  private turn = 0
  private isHeld = false

  constructor(
    initial: MariassState,
    events: readonly MariassEvent[],
    private readonly deps: LocalMatchDeps,
  ) {
    this.random = deps.random ?? Math.random
    this.store = createStore<LocalMatch>({
      state: initial,
      events: {seq: 0, list: events},
      thinking: null,
      shout: null,
      sweep: null,
    })
    this.announcer = new Announcer(change => this.set(change))
  }

  private set = (change: Partial<LocalMatch>) => this.store.set(now => ({...now, ...change}))

  /** The house waits for what is shown, and then for whose turn it is. */
  start() {
    const {phase, hand} = this.store.get().state
    const isFresh = phase === 'bidding' && !hand.bidding.calls.length
    this.plan(isFresh ? PACE.dealFirst : 0)
  }

  stop() {
    clearTimeout(this.timer)
    this.isHeld = false
    this.turn++
    this.announcer.stop()
    this.set({thinking: null, sweep: null})
  }

  /** The table waits while somebody looks through the tricks for a wrong card. */
  hold = (isHeld: boolean) => {
    if (isHeld === this.isHeld) return
    this.isHeld = isHeld
    if (!isHeld) return this.plan(0)
    clearTimeout(this.timer)
    this.turn++
    this.set({thinking: null})
  }

  /** Tells whether the rules allowed it. */
  act = (action: MariassAction): boolean => {
    const {state, events} = this.store.get()
    let step: ReturnType<typeof apply>
    try {
      step = apply(state, action)
    } catch (error) {
      if (!(error instanceof RuleError)) {
        logger.error('mariass: action failed', {safeMessage: messageOf(error)})
      }
      return false
    }
    this.isHeld = false
    this.deps.onStep(step.state, step.events)
    this.set({state: step.state, events: {seq: events.seq + 1, list: step.events}, thinking: null})
    this.announcer.pace(step.events, viewFor(step.state, ME))
    this.plan(busyFor(step.events))
    return true
  }

  private houseOf = (seat: Seat): MariassHouseOptions => ({
    ...this.deps.houseFor(seat),
    random: this.random,
    seed: this.store.get().state.seed,
  })

  private plan(busy: number) {
    clearTimeout(this.timer)
    const turn = ++this.turn
    const {state} = this.store.get()
    const [least, most] = THINKS
    const pause = least + this.random() * (most - least)
    const later = (task: () => void, ms: number) => {
      this.timer = setTimeout(() => turn === this.turn && task(), ms)
    }

    const claim = this.claim(state)
    if (claim) return later(() => this.act(claim), busy + pause)
    if (state.phase === 'review') return later(() => this.act({type: 'settle'}), busy + REVIEW_MS)
    const seat = seatOnTurn(state)
    if (seat === undefined || seat === ME) return
    later(() => {
      this.set({thinking: seat})
      void this.houseTurn(state, seat, turn, pause)
    }, busy)
  }

  /**
   * A rival who has seen a wrong card says so. The partner doesn't: what the rivals do wrong is for the player
   * to find.
   */
  private claim(state: MariassState): MariassAction | undefined {
    if (!canCallEmji(state)) return
    for (const seat of SEATS) {
      if (!isOpponent(seat, ME)) continue
      const found = chooseEmji(viewFor(state, seat), this.houseOf(seat))
      if (found) return {type: 'emji', seat, ...found}
    }
  }

  /** A bid or a card of the house; the safe one, when the rules refuse what it chose. */
  private async houseTurn(state: MariassState, seat: Seat, turn: number, pause: number) {
    const isWanted = () => turn === this.turn
    const until = performance.now() + pause
    const action =
      state.phase === 'bidding'
        ? await this.bid(state, seat, isWanted)
        : await this.card(state, seat, isWanted)
    if (!isWanted()) return
    this.timer = setTimeout(
      () => {
        if (!isWanted() || !action) return
        if (!this.act(action.chosen)) this.act(action.safe)
      },
      Math.max(0, until - performance.now()),
    )
  }

  private async bid(state: MariassState, seat: Seat, isWanted: () => boolean) {
    const legal = legalBids(state, seat)
    if (!legal.length) return
    const safe: BidAction = legal.includes('pass') ? 'pass' : legal[0]
    const chosen = await this.think('bid', isWanted, () =>
      choosingBid(viewFor(state, seat), legal, this.houseOf(seat)),
    )
    const bid = (action: BidAction) => ({type: 'bid', seat, action}) as const
    return {chosen: bid(chosen && legal.includes(chosen) ? chosen : safe), safe: bid(safe)}
  }

  private async card(state: MariassState, seat: Seat, isWanted: () => boolean) {
    const legal = legalPlays(state, seat)
    const held = state.hand.hands[seat]
    const safe = legal[0] ?? held[0]
    if (!safe) return
    const chosen = await this.think('card', isWanted, () =>
      choosingCard(viewFor(state, seat), this.houseOf(seat)),
    )
    // A sly player may put down a wrong card on purpose.
    const may = chosen && (legal.includes(chosen) || (state.rules.emji && held.includes(chosen)))
    const play = (card: Card) => ({type: 'play', seat, card}) as const
    return {chosen: play(may ? chosen : safe), safe: play(safe)}
  }

  private async think<T>(what: string, isWanted: () => boolean, begin: () => Generator<void, T>) {
    try {
      return await inFrames(begin(), isWanted)
    } catch (error) {
      logger.error(`mariass: house ${what} failed`, {safeMessage: messageOf(error)})
    }
  }
}

function seatOnTurn({phase, hand}: MariassState): Seat | undefined {
  if (phase === 'bidding') return hand.bidding.turn
  return phase === 'playing' ? hand.turn : undefined
}
