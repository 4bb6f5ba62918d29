import {createStore} from '@/base/store'
import {isRecord} from '@/base/values'
import {readTable, type TableRecord} from '@/lib/mariass/api/tables'
import {noticeFor, openingMessage, type TableOpening} from '@/lib/mariass/match/opening'
import {type Announced, Announcer} from '@/lib/mariass/match/pace'
import type {Seat} from '@/lib/mariass/seats'
import {busyFor} from '@/lib/mariass/table'
import type {MariassAction, MariassEvent} from '@/lib/mariass/types'
import type {MariassView} from '@/lib/mariass/view'
import {SigConnection} from '@/lib/voz/api/line/connection'
import type {SigLineDeps, SigMessage} from '@/lib/voz/api/line/types'
import {getKeptTable} from '../table'

/** Something that was said at the table. */
export interface Heard {
  key: number
  /** Nothing for somebody who watches. */
  seat: Seat | null
  said: {kind: string; value: string; to: Seat | null}
}

export interface MariassOnline extends Announced {
  status: 'closed' | 'connecting' | 'open' | 'lost'
  /** Whoever sits at this phone, as the service calls them. */
  me: string | null
  table: TableRecord | null
  view: MariassView | null
  watching: boolean
  events: {seq: number; list: readonly MariassEvent[]}
  clock: {seat: Seat; until: number} | null
  thinking: Seat | null
  heard: readonly Heard[]
  /** Whose microphone is on. */
  speaking: ReadonlySet<string>
  /** The last refusal. */
  error: {key: number; code: string} | null
  notice: {key: number; kind: string} | null
  /** Why there is no table: nothing more is asked for until somebody tries again. */
  refused: string | null
  /** The code that the service was asked for last. */
  asked: string | null
  ended: 'left' | 'elsewhere' | 'closed' | null
  attempt: number
}

const FIRST: MariassOnline = {
  status: 'closed',
  me: null,
  table: null,
  view: null,
  watching: false,
  clock: null,
  events: {seq: 0, list: []},
  thinking: null,
  heard: [],
  speaking: new Set(),
  error: null,
  notice: null,
  refused: null,
  asked: null,
  ended: null,
  attempt: 0,
  shout: null,
  sweep: null,
}

const HEARD_KEPT = 20
const ANSWER_MS = 6000

interface MariassLineDeps extends Omit<SigLineDeps, 'onRtc'> {
  onRtc?: (from: string, data: unknown) => void
  stakesOn: () => boolean
  /** Names this visit: the service opens one table for it, however often it is asked. */
  visit: string
}

const isSeat = (value: unknown): value is Seat => [0, 1, 2, 3].includes(value as number)

/** The line to one online table. The service plays the match; this shows what it tells. */
export class MariassLine {
  readonly store = createStore(FIRST)
  private readonly connection: SigConnection
  private readonly announcer: Announcer
  private openings = 0
  private lastAsked = ''
  private keys = 1
  private acts = 0
  /** The move that waits for its answer. */
  private pending: {seq: number; before: MariassView} | undefined
  private answerTimer: ReturnType<typeof setTimeout> | undefined
  private thinkTimer: ReturnType<typeof setTimeout> | undefined

  constructor(
    private readonly opening: TableOpening,
    private readonly deps: MariassLineDeps,
  ) {
    this.announcer = new Announcer(change => this.set(change))
    this.connection = new SigConnection(deps, {
      hasTable: () => !!this.store.get().table,
      onStatus: status => this.set({status}),
      onOpen: () => {
        this.openings++
        this.set({speaking: new Set()})
        this.ask()
      },
      onMessage: message => this.read(message),
      onLost: () => this.settle(),
      onEnd: () => this.end('elsewhere'),
    })
  }

  private set = (change: Partial<MariassOnline>) => this.store.set(now => ({...now, ...change}))
  private now = () => this.deps.now?.() ?? Date.now()

  start() {
    if (!this.store.get().ended) this.connection.start()
  }

  stop() {
    this.connection.stop()
    this.announcer.stop()
    clearTimeout(this.answerTimer)
    clearTimeout(this.thinkTimer)
    this.set({status: 'closed', clock: null, thinking: null, sweep: null})
  }

  send = (message: SigMessage) => this.connection.sendOn(this.connection.socket, message)

  /** Once for each connection and each attempt. Who was at a table asks for that one. */
  private ask() {
    const {table, refused, ended, attempt} = this.store.get()
    const key = `${this.openings}.${attempt}`
    if (refused || ended || key === this.lastAsked) return
    this.lastAsked = key
    const {opening} = this
    const {kind} = opening
    this.set({asked: table?.code ?? ('code' in opening ? opening.code : null)})
    if (table) this.send({t: kind === 'watch' ? 'watch' : 'join', code: table.code})
    else {
      const {stakesOn, visit} = this.deps
      this.send(openingMessage(this.opening, stakesOn(), `${visit}.${attempt}`))
    }
  }

  /** The player doesn't take the answer for the last one. */
  tryAgain = () => {
    const {attempt} = this.store.get()
    this.set({attempt: attempt + 1, refused: null, ended: null, error: null})
    if (this.connection.isOpen) return this.ask()
    this.connection.start()
    this.connection.dialNow()
  }

  /** Tells whether the service heard of it. If not, the player still has the seat. */
  leave = (): boolean => {
    const isTold = this.send({t: 'leave'})
    this.end('left')
    return isTold
  }

  private end(ended: 'left' | 'elsewhere' | 'closed') {
    this.stop()
    this.set({ended})
  }

  // The match

  /** What the player does. A card lies on the cloth at once; the service may still take it back. */
  act = (action: MariassAction): boolean => {
    const {view, status} = this.store.get()
    const isMove = action.type === 'play' || action.type === 'bid'
    if (!view || (isMove && this.pending)) return true
    const seq = ++this.acts
    if (status !== 'open' || !this.send({t: 'act', action, seq})) {
      this.say('offline')
      return true
    }
    if (!isMove) return true
    this.pending = {seq, before: view}
    this.answerTimer = setTimeout(() => this.takeBack(), ANSWER_MS)
    if (action.type === 'play') this.set({view: withCard(view, action)})
    return true
  }

  private settle() {
    clearTimeout(this.answerTimer)
    this.pending = undefined
  }

  private takeBack() {
    const before = this.pending?.before
    this.settle()
    if (before) this.set({view: before})
  }

  private say(kind: string | null) {
    if (kind) this.set({notice: {key: this.keys++, kind}})
  }

  // What the service says

  private read(message: SigMessage) {
    switch (message.t) {
      case 'welcome':
        return this.set({me: isRecord(message.me) ? String(message.me.did) : null})
      case 'table': {
        const [table] = readTable(message.table)
        if (table?.seats.length !== 4) return
        const before = this.store.get().table
        if (before && before.code !== table.code) this.clear()
        return this.set({table: this.withOwner(table)})
      }
      case 'state':
        return this.advance(message)
      case 'clock': {
        const {seat, left} = message
        const clock = isSeat(seat) && typeof left === 'number' && {seat, until: this.now() + left}
        return this.set({clock: clock || null, thinking: null})
      }
      case 'said': {
        const {seat, kind, value, to} = message
        const said = {kind: String(kind), value: String(value), to: isSeat(to) ? to : null}
        const heard = {key: this.keys++, seat: isSeat(seat) ? seat : null, said}
        return this.set({heard: [...this.store.get().heard, heard].slice(-HEARD_KEPT)})
      }
      case 'mic': {
        const speaking = new Set(this.store.get().speaking)
        if (message.on === true) speaking.add(String(message.did))
        else speaking.delete(String(message.did))
        return this.set({speaking})
      }
      case 'rtc':
        return this.deps.onRtc?.(String(message.from), message.data)
      case 'left': {
        const {reason} = message
        return this.end(reason === 'elsewhere' || reason === 'left' ? reason : 'closed')
      }
      case 'error':
        return this.refuse(String(message.code), message.seq)
    }
  }

  /** The service begins with the seat that one still has elsewhere: its cards are none of the next table's. */
  private clear() {
    this.settle()
    this.announcer.stop()
    clearTimeout(this.thinkTimer)
    const {view, watching, events, clock, thinking, shout, sweep} = FIRST
    this.set({view, watching, events, clock, thinking, shout, sweep})
  }

  /** Not every service tells whose table it is. Whoever has opened it knows, also when they come back. */
  private withOwner(table: TableRecord): TableRecord {
    const {opening} = this
    const kept = getKeptTable()
    const own = opening.kind === 'create' && {
      owner: this.store.get().me ?? undefined,
      private: opening.private,
    }
    const known = kept?.code === table.code ? kept : own
    if (!known) return table
    return {
      ...table,
      owner: table.owner ?? known.owner,
      private: table.private ?? known.private,
    }
  }

  private advance({view: told, events, seq, watching, auto}: SigMessage) {
    if (!isRecord(told) || !isRecord(told.hand) || typeof seq !== 'number') return
    const view = withLists(told as unknown as MariassView)
    this.settle()
    const list = Array.isArray(events) ? (events as MariassEvent[]) : []
    const before = this.store.get().events.seq
    // A state that comes again has been shown.
    const isNew = seq !== before
    this.set({
      view,
      watching: watching === true,
      clock: null,
      thinking: null,
      ...(isNew && {events: {seq, list}}),
    })
    if (isNew) this.announcer.pace(list, view)
    if (auto === 'bid' || auto === 'play')
      this.say(auto === 'bid' ? 'bid_for_you' : 'played_for_you')
    this.planThought(view, busyFor(list))
  }

  /** A player of the house is seen to think, once the last step has been shown. */
  private planThought({phase, hand}: MariassView, busy: number) {
    clearTimeout(this.thinkTimer)
    const turn =
      phase === 'bidding' ? hand.bidding.turn : phase === 'playing' ? hand.turn : undefined
    if (turn === undefined) return
    this.thinkTimer = setTimeout(() => {
      const {table, clock} = this.store.get()
      if (!clock && !table?.seats[turn]?.person) this.set({thinking: turn})
    }, busy)
  }

  private refuse(code: string, seq: unknown) {
    this.set({error: {key: this.keys++, code}})
    const {view, table} = this.store.get()
    const isOfMove = this.pending && seq === this.pending.seq
    if (isOfMove) this.takeBack()
    const endsTable = code === 'no_table' || (code === 'no_chips' && !view)
    // Without a table it was the table itself that is not to be had.
    if ((!table || endsTable) && typeof seq !== 'number') {
      return this.set({refused: code, table: null, view: null})
    }
    this.say(noticeFor(code))
  }
}

/** Before the first card, or after the last, there is nothing in them, which some services write as null. */
const withLists = ({hand, history, ...match}: MariassView): MariassView => ({
  ...match,
  history: history ?? [],
  hand: {
    ...hand,
    cards: hand.cards ?? [],
    trick: hand.trick ?? [],
    tricks: hand.tricks ?? [],
    bidding: {...hand.bidding, calls: hand.bidding?.calls ?? []},
  },
})

/** The match as it will be when the card is accepted, as far as the player can tell. */
function withCard(view: MariassView, {seat, card}: MariassAction & {type: 'play'}): MariassView {
  const {cards, counts, trick} = view.hand
  return {
    ...view,
    hand: {
      ...view.hand,
      cards: cards.filter(held => held !== card),
      counts: counts.map((count, at) => (at === seat ? count - 1 : count)),
      trick: [...trick, {seat, card}],
      turn: ((seat + 1) % 4) as Seat,
    },
  }
}
