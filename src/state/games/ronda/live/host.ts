/*
 * Runs a ronda match on the host's phone and shares it over a Line. Offers and the guest's
 * messages settle who holds the seat, dealing starts a new table, and each change that table
 * reports is published to everybody. The store holds both seat and game, and nothing is published
 * until there is a game. The guest only asks for a play: the host's table decides whether it
 * counts.
 */
import {createStore} from '@/base/store'
import {
  FREE,
  type GuestSeat,
  KNOCK_MS,
  lapseSeat,
  offerSeat,
  takeSeat,
} from '@/lib/live-table/guest-seat'
import {
  clockForRoom,
  newOfferId,
  readPlay,
  readSit,
  roomView,
  withHead,
} from '@/lib/live-table/wire'
import {RondaTable} from '@/lib/ronda/match/local'
import {hearCalls} from '@/lib/ronda/view'
import {startState} from '../match/useLocalMatch'
import {getSettings} from '../settings'

/** Host first, then guest. */
export type Two<T> = readonly [T, T]

/** Who sits across from the host. */
const GUEST = 1

interface Line {
  sendGame(message: unknown): void
  sendGameTo(did: string, message: unknown): void
}

export interface People {
  names: Two<string>
  dids: Two<string | null>
  avatars: Two<string | null>
}

interface Hosted {
  seat: GuestSeat
  game: {key: string; table: RondaTable} | null
}

/** Ronda on the phone of a live's host: one guest may play, and everybody looks on. */
export class RondaHost {
  readonly store = createStore<Hosted>({seat: FREE, game: null})
  /**
   * The id of the guest's last play that was heard, accepted or not. It goes out with each view
   * until the next deal.
   */
  private answered: string | null = null
  private unfollow: (() => void) | undefined
  private lapse: ReturnType<typeof setTimeout> | undefined
  private people: People = {names: ['', ''], dids: [null, null], avatars: [null, null]}

  constructor(private line: Line) {}

  /** The connection is another one after a cut. */
  use(line: Line) {
    this.line = line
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
    this.store.set(now => ({...now, seat}))
  }

  /** Asks somebody to play. They have half a minute. */
  offer(did: string, now = Date.now()) {
    const id = newOfferId()
    this.sit(offerSeat(this.store.get().seat, {did, id, now, canGive: true}))
    const {seat} = this.store.get()
    // The seat carries the new id only if this offer took it. Otherwise no knock is sent, and a
    // timer already running is left alone.
    if (seat.state !== 'knocking' || seat.id !== id) return
    this.line.sendGameTo(did, withHead({knock: true, to: did, id}))
    clearTimeout(this.lapse)
    this.lapse = setTimeout(
      () => this.sit(lapseSeat(this.store.get().seat, Date.now())),
      KNOCK_MS + 1,
    )
  }

  deal() {
    // Must come before the store gets the new game, since stopTable finds the old table there.
    this.stopTable()
    const settings = {...getSettings(), mode: 'duel'} as const
    const table = new RondaTable(startState(settings), {
      ...{level: settings.level, resumed: false},
      // Asked at each call, so the seat counts as a person's only while a guest holds it.
      isPerson: seat => seat === GUEST && this.guest !== null,
    })
    this.answered = null
    this.store.set(now => ({...now, game: {key: newOfferId(), table}}))
    // Follows once the store holds the game, which publish reads from there, and before the start,
    // so that no change is missed.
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
    // performance.now() counts from a different zero on each phone, so the raw clockUntil would
    // mean nothing to the others.
    const clockMs = clockForRoom(clockUntil, performance.now())
    const seen = {...roomView(state, events.list), thinking, clockMs, answered}
    this.line.sendGame(withHead({...head, ...seen, ...this.people}))
  }

  /** Something that somebody in the live said to the host. */
  hear(message: unknown, from: string) {
    const sit = readSit(message)
    if (sit) {
      this.sit(takeSeat(this.store.get().seat, {did: from, id: sit.sit, now: Date.now()}))
      return this.publish()
    }
    const {game} = this.store.get()
    const play = game && from === this.guest ? readPlay(message, game.key) : undefined
    if (!play || !game) return
    // Set before the card is played, because an accepted play publishes through the subscription
    // and that view should carry this id.
    this.answered = play.id
    // A play made on an older view is not tried: with seq 7 sent and the table at 8, the guest
    // just gets the present state again.
    const isCurrent = play.seq === game.table.store.get().events.seq
    // A play that is accepted tells everybody by itself.
    if (!isCurrent || !game.table.playAs(GUEST, play.card)) this.publish()
  }
}
