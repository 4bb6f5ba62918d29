import {anySeed} from '@/lib/games/random'
import type {TableRecord} from '@/lib/mariass/api/tables'
import type {Card} from '@/lib/mariass/deck'
import {apply, newMatch} from '@/lib/mariass/engine'
import {RuleError} from '@/lib/mariass/errors'
import {chooseBid, chooseCard, chooseEmji} from '@/lib/mariass/house/house'
import {AWAY_GRACE_MS, REVIEW_MS, TURN_MS} from '@/lib/mariass/limits'
import {canCallEmji, legalBids} from '@/lib/mariass/open'
import {legalPlays} from '@/lib/mariass/play'
import {partnerOf, SEATS, type Seat, type Team, teamOf} from '@/lib/mariass/seats'
import {busyFor} from '@/lib/mariass/table'
import type {MariassAction, MariassEvent, MariassRules, MariassState} from '@/lib/mariass/types'
import {type MariassView, viewFor} from '@/lib/mariass/view'

/** Why something was not done, by its code. */
export class Refusal extends Error {
  constructor(
    readonly code: string,
    readonly seq?: number,
  ) {
    super(code)
  }
}

interface Place {
  did?: string
  house?: boolean
  /** The person for whom the place is kept. */
  held?: string
}

/** The service around a table, as the table needs it. */
export interface Around {
  pace: number
  nextSeed?: number
  person(did: string): {did: string; name?: string; avatar?: string}
  isHere(code: string, did: string): boolean
  /** Everybody whose phone is at the table. */
  phonesAt(code: string): {did: string; say(message: object): void}[]
  take(did: string, chips: number): boolean
  give(did: string, chips: number): void
  onOver(table: MariassTable): void
}

export interface Opening {
  name?: string
  isPrivate?: boolean
  owner?: string
  stake?: number
  live?: string
}

const QUICK_FILL_MS = 10_000
const BOARD_MS = 8000
const HOUSE_WAITS = [600, 1100] as const
const HOUSE = {level: 'normal'} as const

/** One table of four. Only the server knows its cards. */
export class MariassTable {
  phase: 'waiting' | 'playing' | 'over' = 'waiting'
  readonly places: Place[] = [{}, {}, {}, {}]
  match: MariassState | undefined
  emptySince: number | undefined
  /** A table of the world, which stands without people. */
  isSeeded = false
  private seq = 0
  private clock: {seat: Seat; endsAt: number} | undefined
  private timer: ReturnType<typeof setTimeout> | undefined
  private filling: ReturnType<typeof setTimeout> | undefined
  /** Who has seen enough of a review or a board. */
  private readonly agreed = new Set<string>()
  /** Whose stake lies on the table: who sits down later plays for nothing. */
  private readonly paid = new Set<string>()

  constructor(
    readonly code: string,
    readonly rules: Partial<MariassRules>,
    readonly opening: Opening,
    private readonly around: Around,
  ) {}

  seatOf = (did: string) => this.places.findIndex(place => place.did === did)
  people = () => this.places.flatMap(({did}) => did ?? [])
  private isHere = (did: string) => this.around.isHere(this.code, did)
  /** Who belongs to the world has no phone, and plays all the same. */
  isFigure = (did: string) => this.isSeeded && !this.isHere(did)

  view(): TableRecord {
    const {name, isPrivate = false, owner, stake} = this.opening
    return {
      code: this.code,
      name,
      phase: this.phase,
      private: isPrivate,
      owner,
      stake,
      rules: {...this.rules},
      seats: this.places.map(({did, house}) =>
        did
          ? {person: this.around.person(did), connected: this.isFigure(did) || this.isHere(did)}
          : {person: null, ...(house && {house})},
      ),
      held: this.places.map(({held, did}) => !!held && !did),
    }
  }

  tell(message: object) {
    for (const phone of this.around.phonesAt(this.code)) phone.say(message)
  }

  changed = () => this.tell({t: 'table', table: this.view()})

  /** All that somebody who comes has to know. */
  greet(phone: {did: string; say(message: object): void}) {
    phone.say({t: 'table', table: this.view()})
    if (this.match) phone.say(this.stateFor(phone.did, []))
    if (this.clock) phone.say(this.clockMessage())
  }

  // Who sits where

  join(did: string, wanted?: number) {
    const mine = this.seatOf(did)
    const isFree = (at: number) => {
      const place = this.places[at]
      if (!place || place.did || (place.held && place.held !== did)) return false
      return wanted !== undefined || !place.house || this.phase === 'playing'
    }
    if (mine >= 0 && (wanted === undefined || wanted === mine)) return
    const kept = this.places.findIndex(place => place.held === did && !place.did)
    const at = wanted ?? (kept >= 0 ? kept : SEATS.findIndex(isFree))
    if (wanted !== undefined && !isFree(wanted)) throw new Refusal('seat_taken')
    if (at < 0 || !isFree(at)) throw new Refusal('table_full')
    if (mine >= 0) {
      if (this.phase === 'playing') throw new Refusal('busy')
      this.places[mine] = {}
    }
    this.places[at] = {did}
    if (this.phase === 'playing') this.plan(0)
  }

  hold(seat: number, did: string) {
    const place = this.places[seat]
    if (!place || place.did) throw new Refusal('seat_taken')
    for (const other of this.places) if (other.held === did) delete other.held
    place.held = did
  }

  /** The house goes on for whoever leaves in the middle. */
  leave(did: string) {
    const at = this.seatOf(did)
    if (at < 0) return
    this.places[at] = this.phase === 'playing' ? {house: true} : {}
    this.changed()
    if (this.phase === 'playing') this.plan(0)
  }

  /** Somebody's line went down, or came back. */
  presence() {
    this.changed()
    if (this.phase === 'playing') this.plan(0)
  }

  /** Nobody's table starts by itself: with four people, or after a while with the house. */
  goOn() {
    if (this.phase === 'playing' && !this.match) return this.deal()
    if (this.phase !== 'waiting') return
    if (this.people().length === 4) return this.start()
    if (this.filling) return
    this.filling = setTimeout(() => this.start(), QUICK_FILL_MS * this.around.pace)
    this.filling.unref()
  }

  // The match

  start() {
    if (this.phase === 'playing' || !this.people().length) return
    clearTimeout(this.filling)
    const {stake = 0} = this.opening
    this.paid.clear()
    for (const place of this.places) {
      const {did} = place
      if (!did || !stake) continue
      if (this.around.take(did, stake)) {
        this.paid.add(did)
        continue
      }
      delete place.did
      for (const phone of this.around.phonesAt(this.code)) {
        if (phone.did === did) phone.say({t: 'error', code: 'no_chips', message: ''})
      }
    }
    if (!this.people().length) return this.changed()
    for (const place of this.places) if (!place.did) place.house = true
    this.phase = 'playing'
    this.changed()
    this.deal()
  }

  private deal() {
    const seed = this.around.nextSeed ?? anySeed()
    this.around.nextSeed = undefined
    const {state, events} = newMatch(this.rules, seed, (seed % 4) as Seat)
    this.show(state, events)
  }

  act(did: string, wanted: MariassAction, seq: number) {
    if (this.seatOf(did) < 0) throw new Refusal('not_your_seat', seq)
    const seat = this.seatOf(did) as Seat
    if (!this.match || this.phase !== 'playing') throw new Refusal('not_playing', seq)
    // A review and a board last until everybody who is there has seen enough.
    if (wanted.type === 'settle' || wanted.type === 'next') {
      const isNow = this.match.phase === (wanted.type === 'settle' ? 'review' : 'handOver')
      if (!isNow) return
      this.agreed.add(did)
      const here = this.people().filter(this.isHere)
      if (here.every(one => this.agreed.has(one))) this.advance({type: wanted.type})
      return
    }
    // Whose action it is, the line tells, not the message.
    this.advance({...wanted, seat}, seq)
  }

  private advance(action: MariassAction, seq?: number, auto?: {seat: Seat; kind: 'bid' | 'play'}) {
    let step: ReturnType<typeof apply>
    try {
      step = apply(this.match!, action)
    } catch (error) {
      throw new Refusal(error instanceof RuleError ? error.code : 'internal', seq)
    }
    if (step.events.length) this.show(step.state, step.events, auto)
  }

  private show(
    state: MariassState,
    events: readonly MariassEvent[],
    auto?: {seat: Seat; kind: 'bid' | 'play'},
  ) {
    this.match = state
    this.seq++
    this.agreed.clear()
    for (const phone of this.around.phonesAt(this.code)) {
      const isMine = auto && this.seatOf(phone.did) === auto.seat
      phone.say({...this.stateFor(phone.did, events), ...(isMine && {auto: auto.kind})})
    }
    if (state.phase === 'matchOver') this.finish(state.winner!)
    else this.plan(busyFor(events))
  }

  private finish(winner: Team) {
    this.clock = undefined
    clearTimeout(this.timer)
    this.phase = 'over'
    const {stake = 0} = this.opening
    for (const [seat, {did}] of this.places.entries()) {
      if (!did || !this.paid.has(did)) continue
      if (teamOf(seat as Seat) === winner) this.around.give(did, 2 * stake)
    }
    for (const place of this.places) delete place.house
    this.changed()
    this.around.onOver(this)
  }

  /** The next step that comes by itself, once the phones have shown the last one. */
  private plan(busy: number) {
    clearTimeout(this.timer)
    const {match} = this
    const {pace} = this.around
    if (!match || this.phase !== 'playing') return
    // Nobody looks: the match stands still until somebody comes.
    if (this.isSeeded && !this.around.phonesAt(this.code).length) return
    const later = (ms: number, task: () => void) => {
      this.timer = setTimeout(task, ms * pace)
      this.timer.unref()
    }
    const [least, most] = HOUSE_WAITS
    const pause = least + Math.random() * (most - least)
    this.clock = undefined
    const claim = this.claim(match)
    if (claim) return later(busy + pause, () => this.advance(claim))
    if (match.phase === 'review')
      return later(busy + REVIEW_MS, () => this.advance({type: 'settle'}))
    if (match.phase === 'handOver') {
      return later(busy + BOARD_MS, () => this.advance({type: 'next'}))
    }
    const seat = match.phase === 'bidding' ? match.hand.bidding.turn : match.hand.turn
    const {did} = this.places[seat]
    if (!did || this.isFigure(did)) return later(busy + pause, () => this.playHouse(seat))
    const total = this.isHere(did) ? TURN_MS : AWAY_GRACE_MS
    this.clock = {seat, endsAt: Date.now() + (busy + total) * pace}
    this.tell(this.clockMessage())
    later(busy + total, () => this.playHouse(seat, true))
  }

  /** The house accuses for itself: what a person's rivals do wrong is for that person to find. */
  private claim(match: MariassState): MariassAction | undefined {
    if (!canCallEmji(match)) return
    for (const seat of SEATS) {
      if (this.places[seat].did || this.places[partnerOf(seat)].did) continue
      const found = chooseEmji(viewFor(match, seat), {...HOUSE, seed: match.seed})
      if (found) return {type: 'emji', seat, ...found}
    }
  }

  private playHouse(seat: Seat, isFor = false) {
    const match = this.match!
    const view = viewFor(match, seat)
    const kind = match.phase === 'bidding' ? 'bid' : 'play'
    const action: MariassAction =
      kind === 'bid'
        ? {type: 'bid', seat, action: chooseBid(view, legalBids(match, seat), HOUSE)}
        : {type: 'play', seat, card: this.cardOf(view, match, seat)}
    this.advance(action, undefined, isFor ? {seat, kind} : undefined)
  }

  private cardOf(view: MariassView, match: MariassState, seat: Seat): Card {
    const legal = legalPlays(match, seat)
    return legal.length > 1 ? chooseCard(view, HOUSE) : (legal[0] ?? match.hand.hands[seat][0])
  }

  private clockMessage() {
    const {seat, endsAt} = this.clock!
    return {t: 'clock', seat, left: Math.max(0, endsAt - Date.now())}
  }

  /** Nobody hears of cards that they don't hold. Who watches sees none at all. */
  private stateFor(did: string, events: readonly MariassEvent[]) {
    const at = this.seatOf(did)
    const view = viewFor(this.match!, Math.max(at, 0) as Seat)
    if (at < 0) view.hand.cards = []
    return {t: 'state', view, events, seq: this.seq, watching: at < 0}
  }

  close() {
    clearTimeout(this.timer)
    clearTimeout(this.filling)
  }
}
