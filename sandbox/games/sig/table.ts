import {randomInt} from 'node:crypto'
import {startAtyar} from '@/lib/voz/engine/atyar'
import {applySig, newSigGame, type SigStep} from '@/lib/voz/engine/engine'
import {SIG_SIDE_MAX, SigError} from '@/lib/voz/engine/errors'
import {chooseRedouf, chooseSigMove} from '@/lib/voz/engine/house'
import {movesFor} from '@/lib/voz/engine/moves'
import {isSigBoardSize, SIG_CLOCK, SIG_NAME_MAX, sigViewFor} from '@/lib/voz/engine/protocol'
import {rulesFor, type SigRules} from '@/lib/voz/engine/rules'
import type {SigAction, SigEvent, SigState, Team} from '@/lib/voz/engine/types'
import {isPieces, type SigPieces} from '@/lib/voz/seats/table'
import {throwClock} from '@/lib/voz/stage/throw/clock'
import type {SigOnlineTable, SigPerson, SigTableSeat} from '@/lib/voz/table/record'
import type {SigPhone} from './phones'

/** What the table asks of the service around it. */
export interface Around {
  person(did: string): SigPerson
  capsOf(did: string): readonly string[]
  /** Every phone that is at the table. */
  phonesAt(code: string): SigPhone[]
  /** How fast all clocks run: 1 as they should. */
  pace: number
  /** The seed of the next match, where a test wants to know its throws. */
  nextSeed?: number
  onResult(table: SigTable, winner: Team | null): void
}

interface Seat extends SigTableSeat {
  misses: number
  lostAt?: number
}

type Timer = ReturnType<typeof setTimeout>

const HOUSE_WAITS = [450, 950] as const
const WALK_MS = 160
const AWAY_MS = 6000
const QUICK_FILL_MS = 30_000
const NEW_RULES = ['edition-2', 'universal', 'oct-31']
const BAD_NAMES = ['hmar', 'admin']

export class Refusal extends Error {
  constructor(
    readonly code: string,
    message = '',
    readonly seq?: number,
  ) {
    super(message)
  }
}

/** One table: who sits there, and the match that they play. Only the server knows its dice. */
export class SigTable {
  phase: 'waiting' | 'playing' | 'over' = 'waiting'
  owner: string | null = null
  name = ''
  rules: SigRules
  sides: [number, number] = [1, 1]
  pieces: SigPieces = 'twigs'
  seats: Seat[] = []
  readonly watchers = new Set<string>()
  readonly kicked = new Set<string>()
  readonly speaking = new Set<string>()
  match: SigState | undefined
  seq = 0
  /** Of a quick table: when the house takes the free seats. */
  fillsAt: number | undefined
  /** It stands without people, as part of the world. */
  isSeeded = false
  emptySince: number | undefined
  private result: object | undefined
  private clock: {seat: number; kind: 'move' | 'throw'; endsAt: number} | undefined
  private turnTimer: Timer | undefined
  /** Phones have shown the last step: the seat whose turn it is may act. */
  private isOpen = false
  private isResting = false
  private fillTimer: Timer | undefined

  constructor(
    readonly code: string,
    readonly isPrivate: boolean,
    private readonly around: Around,
    rules: Partial<SigRules> = {},
    sides: [number, number] = [1, 1],
  ) {
    this.rules = rulesFor('tagant', {...rules, edition: 2, oct31: true})
    this.sides = sides
    this.seats = this.newSeats()
  }

  private newSeats = (): Seat[] =>
    ([0, 1] as const).flatMap(team =>
      Array.from({length: this.sides[team]}, (_, at) => ({
        team,
        person: null,
        misses: 0,
        houseName: (at * 2 + team) % 13,
      })),
    )

  seatOf = (did: string) => this.seats.findIndex(({person, out}) => person?.did === did && !out)
  /** Sits there, and has not gone away. */
  hasSeated = (did: string) => this.seatOf(did) >= 0 && !this.seats[this.seatOf(did)].left
  isHere = (did: string) => this.seatOf(did) >= 0 || this.watchers.has(did)

  view(): SigOnlineTable {
    const lacks = NEW_RULES.flatMap(word => {
      const dids = this.people().filter(did => !this.around.capsOf(did).includes(word))
      return dids.length ? [[word, dids]] : []
    })
    return {
      code: this.code,
      phase: this.phase,
      private: this.isPrivate,
      quick: !this.isPrivate,
      owner: this.owner,
      name: this.name,
      rules: this.rules,
      sides: this.sides,
      pieces: this.pieces,
      seats: this.seats.map(({misses: _, lostAt: __, ...seat}) => seat),
      spectators: [...this.watchers].map(this.around.person),
      ...(lacks.length > 0 && {needsUpdateFor: Object.fromEntries(lacks)}),
    }
  }

  /** Those who sit, without players of the house. */
  people = () => this.seats.flatMap(({person, out}) => (person && !out ? [person.did] : []))

  tell(message: object) {
    for (const phone of this.around.phonesAt(this.code)) phone.say(message)
  }

  changed() {
    this.tell({t: 'table', table: this.view()})
  }

  /** Everything that somebody has to know who has just come. */
  greet(phone: SigPhone) {
    phone.say({t: 'table', table: this.view()})
    if (this.match) phone.say(this.stateFor(phone.did, []))
    if (this.clock) phone.say(this.clockMessage())
    if (this.phase === 'over' && this.result) phone.say(this.result)
    for (const did of this.speaking) phone.say({t: 'mic', did, on: true})
    if (this.isResting) this.takeTurn()
  }

  // Who sits where

  join(did: string, team?: Team) {
    if (this.kicked.has(did)) throw new Refusal('kicked')
    const mine = this.seatOf(did)
    if (mine >= 0) {
      Object.assign(this.seats[mine], {connected: true, left: undefined, lostAt: undefined})
      return
    }
    if (this.watchers.has(did) && team === undefined) return
    const isFree = (seat: Seat) => !seat.person && (team === undefined || seat.team === team)
    const at = this.phase === 'playing' ? -1 : this.seats.findIndex(isFree)
    if (at < 0) this.watchers.add(did)
    else this.place(did, at)
  }

  /** To a seat, or with -1 to the watchers. */
  place(did: string, at: number) {
    if (at >= 0 && (!this.seats[at] || this.seats[at].person)) throw new Refusal('seat_taken')
    const before = this.seatOf(did)
    if (before >= 0) Object.assign(this.seats[before], {person: null, connected: undefined})
    this.watchers.delete(did)
    if (at < 0) this.watchers.add(did)
    else Object.assign(this.seats[at], {person: this.around.person(did), connected: true})
  }

  placeInTeam(did: string, team: Team | null) {
    if (!this.isHere(did)) throw new Refusal('not_here')
    if (this.phase === 'playing') throw new Refusal('not_now')
    if (team === null) return this.place(did, -1)
    if (this.seats[this.seatOf(did)]?.team === team) return
    const at = this.seats.findIndex(seat => seat.team === team && !seat.person)
    if (at < 0) throw new Refusal('table_full')
    this.place(did, at)
  }

  /** In the middle of a match an invite offers a seat of the house, beside the one who sends it if there is one. */
  offerTo(from: string): {team: Team; seat: number} | undefined {
    if (this.phase !== 'playing') return undefined
    const free = this.seats.flatMap(({person, team}, seat) => (person ? [] : [{team, seat}]))
    const side = this.seats[this.seatOf(from)]?.team
    return free.find(({team}) => team === side) ?? free.at(0)
  }

  /** In the middle of a match somebody who watches takes a seat of the house, or their own one again. */
  sit(did: string, at: number) {
    if (this.phase !== 'playing') return this.place(did, at)
    if (!this.isPrivate) throw new Refusal('not_now')
    const seat = this.seats[at]
    if (seat?.person?.did !== did) this.place(did, at)
    this.watchers.delete(did)
    Object.assign(seat, {connected: true, left: undefined, away: undefined, misses: 0})
    this.takeOver(seat)
  }

  lose(did: string) {
    this.speaking.delete(did)
    const seat = this.seats[this.seatOf(did)]
    if (!seat) {
      this.watchers.delete(did)
      return this.changed()
    }
    const lostAt = Date.now()
    Object.assign(seat, {connected: false, lostAt})
    this.changed()
    if (this.phase !== 'playing') return
    setTimeout(() => {
      if (seat.connected || seat.lostAt !== lostAt || seat.person?.did !== did) return
      seat.away = true
      this.changed()
      this.takeOver(seat)
    }, AWAY_MS * this.around.pace).unref()
  }

  /** The house plays for a seat from now on. Nobody else's clock begins anew. */
  private takeOver(seat: Seat) {
    if (this.isOpen && this.match && this.seats[this.match.turn] === seat) this.takeTurn()
  }

  leave(did: string, isOut = false) {
    this.speaking.delete(did)
    this.watchers.delete(did)
    const seat = this.seats[this.seatOf(did)]
    if (seat && this.phase === 'playing') {
      Object.assign(seat, {connected: false, away: true})
      Object.assign(seat, this.isPrivate && !isOut ? {left: true} : {out: true})
      this.takeOver(seat)
    } else if (seat) {
      Object.assign(seat, {person: null, connected: undefined, away: undefined})
    }
    if (this.owner === did) this.owner = this.heir() ?? (seat?.left ? did : null)
    this.changed()
  }

  /** Who has the say at a private table when its owner goes. */
  private heir(): string | undefined {
    if (!this.isPrivate) return undefined
    const seated = this.seats.find(({person, connected, left, out}) => {
      return person && connected && !left && !out
    })
    return seated?.person?.did ?? [...this.watchers][0]
  }

  back(did: string) {
    const seat = this.seats[this.seatOf(did)]
    if (!seat?.away) return
    Object.assign(seat, {away: undefined, misses: 0})
    this.changed()
    this.takeOver(seat)
  }

  // What the owner decides

  layout({sides, pieces, rules, name}: Record<string, unknown>) {
    if (this.phase === 'playing') throw new Refusal('not_now')
    if (typeof name === 'string') {
      if (BAD_NAMES.includes(name.toLowerCase())) throw new Refusal('name_not_allowed')
      this.name = name.slice(0, SIG_NAME_MAX) || this.around.person(this.owner ?? '').name
    }
    if (isPieces(pieces)) this.pieces = pieces
    const {holes, openStart} = (rules ?? {}) as Partial<SigRules>
    if (isSigBoardSize(holes)) this.rules = {...this.rules, holes}
    if (typeof openStart === 'boolean') this.rules = {...this.rules, openStart}
    if (!Array.isArray(sides)) return
    const sizes = sides.map(size => Math.min(SIG_SIDE_MAX, Math.max(1, Number(size) || 1)))
    this.sides = [sizes[0], sizes[1]]
    const people = this.seats.flatMap(({team, person}) => (person ? [{team, did: person.did}] : []))
    this.seats = this.newSeats()
    for (const {team, did} of people) {
      const at = this.seats.findIndex(seat => seat.team === team && !seat.person)
      this.place(did, at)
    }
  }

  /** The free seats are the house's. */
  start() {
    if (this.phase === 'playing') return
    clearTimeout(this.fillTimer)
    this.fillsAt = undefined
    const isNew = this.people().every(did =>
      NEW_RULES.every(word => this.around.capsOf(did).includes(word)),
    )
    const {holes, openStart} = this.rules
    const rules: Partial<SigRules> = isNew
      ? {edition: 2, oct31: true, holes, ...(openStart && {sharib: true})}
      : {edition: 1, holes, openStart}
    const seats = this.seats.map(({team, person}) => ({team, house: !person}))
    const seed = this.around.nextSeed ?? randomInt(2 ** 31)
    this.around.nextSeed = undefined
    this.match = newSigGame({preset: 'tagant', rules, seats, seed, first: seed % 2})
    this.phase = 'playing'
    this.seq++
    for (const seat of this.seats) Object.assign(seat, {misses: 0, away: undefined})
    this.changed()
    this.tellState([])
    this.takeTurn()
  }

  fillSoon() {
    this.fillsAt = Date.now() + QUICK_FILL_MS * this.around.pace
    this.fillTimer = setTimeout(() => this.start(), QUICK_FILL_MS * this.around.pace)
    this.fillTimer.unref()
  }

  // The match

  act(did: string, action: SigAction, seq: number) {
    const seat = this.seatOf(did)
    if (!this.match || this.phase !== 'playing') throw new Refusal('not_playing', '', seq)
    if (seat < 0 || action?.seat !== seat) throw new Refusal('not_your_seat', '', seq)
    if (seq !== this.seq) throw new Refusal('stale', '', seq)
    if (this.match.turn !== seat) throw new Refusal('not_your_turn', '', seq)
    this.seats[seat].misses = 0
    this.seats[seat].away = undefined
    this.advance(() => applySig(this.match!, action), seq)
  }

  /** The owner of a private table calls the last stage. */
  atyar() {
    if (!this.match) throw new Refusal('not_playing')
    this.advance(() => startAtyar(this.match!))
  }

  private advance(step: () => SigStep, seq?: number) {
    let done: SigStep
    try {
      done = step()
    } catch (error) {
      if (error instanceof SigError) throw new Refusal('illegal', error.code, seq)
      throw error
    }
    clearTimeout(this.turnTimer)
    this.match = done.state
    this.seq++
    this.clock = undefined
    this.isOpen = false
    this.tellState(done.events)
    this.tell(this.clockMessage())
    if (done.state.phase === 'over') return this.finish()
    // Phones have to show it first.
    this.turnTimer = setTimeout(() => this.takeTurn(), lengthOf(done.events) * this.around.pace)
    this.turnTimer.unref()
  }

  private finish() {
    const {winner} = this.match!
    this.phase = 'over'
    const seats = this.seats.map(({person, team}) => ({
      did: person?.did ?? null,
      points: person && team === winner ? 3 : 0,
    }))
    this.result = {t: 'result', result: {winner, seats}}
    this.tell(this.result)
    this.around.onResult(this, winner)
    // Who went away during the match has no seat in the next one.
    for (const seat of this.seats) {
      if (!seat.left && !seat.out) continue
      Object.assign(seat, {person: null, connected: undefined, away: undefined})
      Object.assign(seat, {left: undefined, out: undefined})
    }
    this.changed()
  }

  /** The house plays for itself, and for those who are away; everybody else has a clock. */
  private takeTurn() {
    clearTimeout(this.turnTimer)
    const {match} = this
    if (!match || this.phase !== 'playing') return
    this.isOpen = true
    // Nobody looks: the match stands still until somebody comes.
    this.isResting = this.isSeeded && !this.around.phonesAt(this.code).length
    if (this.isResting) return
    const seat = this.seats[match.turn]
    const kind = match.phase === 'moving' ? 'move' : 'throw'
    const {pace} = this.around
    // Who belongs to the world has no phone, and plays all the same.
    const hasPhone = this.around.phonesAt(this.code).some(({did}) => did === seat.person?.did)
    const isHouse =
      !seat.person || seat.away || seat.out || seat.left || (this.isSeeded && !hasPhone)
    const [from, to] = HOUSE_WAITS
    const length = SIG_CLOCK[kind === 'move' ? 'moveMs' : 'throwMs'] * pace
    const wait = isHouse ? (from + Math.random() * (to - from)) * pace : length
    this.clock = isHouse ? undefined : {seat: match.turn, kind, endsAt: Date.now() + length}
    this.tell(this.clockMessage())
    this.turnTimer = setTimeout(() => {
      if (!isHouse && ++seat.misses >= 2) {
        seat.away = true
        this.changed()
      }
      this.playHouse()
    }, wait)
    this.turnTimer.unref()
  }

  private playHouse() {
    const match = this.match!
    const seat = match.turn
    let action: SigAction = {type: 'throw', seat}
    if (match.phase === 'moving') {
      const move = chooseSigMove(match, 1) ?? movesFor(match)[0]
      if (move) {
        const {piece, steps, back} = move
        action = {type: 'move', seat, piece, steps, ...(back && {back})}
      }
    } else {
      action = chooseRedouf(match) ?? action
    }
    try {
      this.advance(() => applySig(match, action))
    } catch {
      this.advance(() => applySig(match, {type: 'throw', seat}))
    }
  }

  private clockMessage() {
    if (!this.clock) return {t: 'clock', seat: null}
    const {seat, kind, endsAt} = this.clock
    return {t: 'clock', seat, kind, left: endsAt - Date.now()}
  }

  private stateFor(did: string, events: SigEvent[]) {
    const at = this.seatOf(did)
    return {t: 'state', view: sigViewFor(this.match!, at < 0 ? null : at), events, seq: this.seq}
  }

  private tellState(events: SigEvent[]) {
    for (const phone of this.around.phonesAt(this.code)) phone.say(this.stateFor(phone.did, events))
  }

  close() {
    clearTimeout(this.turnTimer)
    clearTimeout(this.fillTimer)
  }
}

/** How long a phone takes to show a step. */
function lengthOf(events: readonly SigEvent[]): number {
  return events.reduce((length, event) => {
    if (event.type === 'throw') return length + throwClock(event.roll).call
    return event.type === 'move' ? length + event.path.length * WALK_MS : length
  }, 300)
}
