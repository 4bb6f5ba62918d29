import {createStore} from '@/base/store'
import {
  FREE,
  type GuestSeat,
  KNOCK_AGAIN_MS,
  KNOCK_MS,
  lapseSeat,
  leaveSeat,
  offerSeat,
  takeSeat,
} from '@/lib/games/live-table/guest-seat'
import {
  clockForRoom,
  isAsk,
  newOfferId,
  readPlay,
  readSit,
  roomView,
  withHead,
} from '@/lib/games/live-table/wire'
import {RondaTable} from '@/lib/ronda/match/local'
import {hearCalls} from '@/lib/ronda/view'
import {startState} from '../match/useLocalMatch'
import {getSettings} from '../settings'

/** Host first, then guest. */
export type Two<T> = readonly [T, T]

/** Who sits across from the host. */
const GUEST = 1
/** Whoever lets so many turns go by, one after the other, has left. */
const MOST_LATE = 2

interface Line {
  sendGame(message: unknown): void
  sendGameTo(did: string, message: unknown): void
}

export interface People {
  hostDid: string | null
  names: Two<string>
  avatars: Two<string | null>
}

interface Hosted {
  seat: GuestSeat
  game: {key: string; table: RondaTable} | null
}

/** Ronda on the phone of a live's host: one guest may play, and everybody looks on. */
export class RondaHost {
  readonly store = createStore<Hosted>({seat: FREE, game: null})
  private answered: string | null = null
  private unfollow: (() => void) | undefined
  private lapse: ReturnType<typeof setTimeout> | undefined
  private again: ReturnType<typeof setTimeout> | undefined
  private people: People = {hostDid: null, names: ['', ''], avatars: [null, null]}
  /** Turns of the guest that went by. */
  private late = 0

  constructor(private line: Line) {}

  /** The connection is another one after a cut, which may have swallowed a step. */
  use(line: Line) {
    this.line = line
    this.publish()
  }

  know(people: People) {
    this.people = people
    this.publish()
  }

  get guest(): string | null {
    const {seat} = this.store.get()
    return seat.state === 'held' ? seat.did : null
  }

  private sit(seat: GuestSeat) {
    const {guest} = this
    this.store.set(now => ({...now, seat}))
    if (this.guest === guest) return
    this.late = 0
    // It may be their turn, or the house's now.
    this.store.get().game?.table.start()
    this.publish()
  }

  /** Asks somebody to play. They have half a minute. Whoever had the place gives it up. */
  offer(did: string, now = Date.now()) {
    const {guest} = this
    if (did === guest) return
    const id = newOfferId()
    const before = this.store.get().seat
    const free = guest ? leaveSeat(before, guest) : before
    this.sit(offerSeat(free, {did, id, now, canGive: true}))
    const {seat} = this.store.get()
    if (seat.state !== 'knocking' || seat.id !== id) return
    clearTimeout(this.lapse)
    this.lapse = setTimeout(
      () => this.sit(lapseSeat(this.store.get().seat, Date.now())),
      KNOCK_MS + 1,
    )
    this.knock()
  }

  private knock = () => {
    clearTimeout(this.again)
    const {seat} = this.store.get()
    const ms = seat.state === 'knocking' ? seat.until - Date.now() : 0
    if (seat.state !== 'knocking' || ms <= 0) return
    const {did, id} = seat
    this.line.sendGameTo(did, withHead({knock: true, to: did, id, ms}))
    this.again = setTimeout(this.knock, KNOCK_AGAIN_MS)
  }

  deal() {
    this.stopTable()
    const settings = {...getSettings(), mode: 'duel'} as const
    const table = new RondaTable(startState(settings), {
      level: settings.level,
      resumed: false,
      isPerson: seat => seat === GUEST && this.guest !== null,
      onLate: () => {
        const {guest} = this
        if (guest && ++this.late >= MOST_LATE) this.sit(leaveSeat(this.store.get().seat, guest))
      },
    })
    this.answered = null
    this.store.set(now => ({...now, game: {key: newOfferId(), table}}))
    this.unfollow = table.store.subscribe(() => this.publish())
    table.start()
    this.publish()
  }

  private stopTable() {
    this.unfollow?.()
    this.store.get().game?.table.stop()
  }

  stop() {
    this.stopTable()
    clearTimeout(this.lapse)
    clearTimeout(this.again)
  }

  /** The guest's cards go to them alone, and before the table does. */
  private publish() {
    const {game} = this.store.get()
    if (!game) return
    const {state, events, thinking, clockUntil} = game.table.store.get()
    const head = {key: game.key, seq: events.seq}
    const {guest, answered} = this
    if (guest) {
      const cards = state.hand.hands[GUEST]
      const called = hearCalls(state.hand.called, GUEST)
      this.line.sendGameTo(guest, withHead({hand: true, ...head, to: guest, cards, called}))
    }
    const clockMs = clockForRoom(clockUntil, performance.now())
    const seen = {...roomView(state, events.list), thinking, clockMs, answered}
    const {hostDid, names, avatars} = this.people
    this.line.sendGame(withHead({...head, ...seen, names, avatars, dids: [hostDid, guest]}))
  }

  /** Something that somebody in the live said to the host. */
  hear(message: unknown, from: string) {
    const sit = readSit(message)
    if (sit) {
      return this.sit(takeSeat(this.store.get().seat, {did: from, id: sit.sit, now: Date.now()}))
    }
    const {game} = this.store.get()
    if (!game || from !== this.guest) return
    if (isAsk(message, game.key)) return this.publish()
    const play = readPlay(message, game.key)
    if (!play) return
    this.answered = play.id
    this.late = 0
    const isCurrent = play.seq === game.table.store.get().events.seq
    // A play that is accepted tells everybody by itself.
    if (!isCurrent || !game.table.playAs(GUEST, play.card)) this.publish()
  }
}
