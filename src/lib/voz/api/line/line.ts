import {createStore} from '@/base/store'
import {isRecord} from '@/base/values'
import {
  SIG_CLOCK,
  SIG_PROTOCOL,
  type SigView,
  stateOfView,
  withLists,
} from '@/lib/voz/engine/protocol'
import type {SigAction, SigEvent, SigState} from '@/lib/voz/engine/types'
import type {SigInvite} from '@/lib/voz/table/invite'
import {readInvites} from '@/lib/voz/table/invites'
import {readOnlineTable} from '@/lib/voz/table/record'
import {traceNote} from '@/logger/trace'
import {sigClientCaps} from '../caps'
import {SigConnection} from './connection'
import {keptDone, keptParts, type SigKeptAsk} from './kept'
import {
  RESTART_MS,
  SIG_LINE_ANSWER_MS,
  SIG_LINE_KEEP_MS,
  SIG_LINE_QUEUE_MAX,
  SIG_LINE_RATE_PAUSE_MS,
  SIG_LINE_RATE_SPARED,
} from './measures'
import {
  FIRST_SNAPSHOT,
  NO_CLOCK,
  type SigHeard,
  type SigLineDeps,
  type SigLineEnd,
  type SigMessage,
  type SigShownState,
  type SigTableAsk,
  type SigTableSnapshot,
} from './types'

type Timer = ReturnType<typeof setTimeout>

const FAR_PAST = Number.NEGATIVE_INFINITY
const HEARD_KEPT = 20
/** A refusal so long after the owner's last word about a person is about a voice signal. */
const PERSON_ASK_MS = 5000
const REFUSED_NOTE_MS = 10_000
const GONE_CODES = ['no_table', 'table_full', 'kicked']

/** Nothing is known of a table's match yet. */
const FRESH_TABLE = {
  invites: [],
  shown: null,
  settled: true,
  waiting: 0,
  answering: null,
  result: null,
  clock: NO_CLOCK,
} satisfies Partial<SigTableSnapshot>

const has = (value: unknown) => value !== undefined && value !== null

/** What is sent for an ask. */
export function askMessage(ask: SigTableAsk): SigMessage | undefined {
  const given = (fields: Record<string, unknown>) =>
    Object.fromEntries(Object.entries(fields).filter(([, value]) => has(value)))
  switch (ask.to) {
    case 'quick': {
      const {preset, side, openStart} = ask
      return {t: 'quick', ...given({preset, side, openStart})}
    }
    case 'create': {
      const {private: isPrivate = true, rules, sides, pieces, name} = ask
      return {t: 'create', private: isPrivate, ...given({rules, sides, pieces, name})}
    }
    case 'join':
      return {t: 'join', code: ask.code, ...given({team: ask.team})}
    case 'watch':
      return {t: 'watch', code: ask.code}
    default:
      return
  }
}

/**
 * The line to one online table. The service runs the match; this shows its states one after the other, and
 * proposes what the player does. Everything that a screen reads stands in one snapshot.
 */
export class SigTableLine {
  private readonly snapshot = createStore(FIRST_SNAPSHOT)
  private readonly connection: SigConnection
  private code: string | null = null
  private hasAsked = false
  /** A join that the line itself sent, and that nobody answered yet. */
  private rejoining: 'ours' | 'resume' | null = null
  private rejoinCode = ''
  private decided: 'go' | 'stay' | null = null
  private queue: SigShownState[] = []
  private last: {seq: number; state: SigState} | null = null
  private keys = 1
  private isMicOn = false
  /** No table came on this connection yet. */
  private isFresh = false
  private personAskAt = FAR_PAST
  private refusedNotedAt = FAR_PAST
  private kept: SigKeptAsk[] = []
  private rateUntil = FAR_PAST
  private answerTimer: Timer | undefined
  private keepTimer: Timer | undefined
  private rateTimer: Timer | undefined
  private rejoinTimer: Timer | undefined

  constructor(
    private ask: SigTableAsk,
    private readonly deps: SigLineDeps,
  ) {
    this.connection = new SigConnection(deps, {
      hasTable: () => this.code !== null,
      onStatus: (status, restarting) => {
        if (status === 'open') this.isFresh = true
        this.set({status, ...(restarting !== undefined && {restarting})})
      },
      onOpen: () => {
        // What the last connection still owed will not come: the state that follows tells.
        clearTimeout(this.answerTimer)
        this.set({speaking: new Set(), answering: null})
        const words = sigClientCaps()
        const caps = words.length ? {caps: words} : {}
        this.sendNow({t: 'hello', v: SIG_PROTOCOL, ...caps})
      },
      onMessage: message => {
        this.handle(message)
        if (this.kept.length) this.sayKept()
      },
      onLost: () => this.armKeep(),
      onEnd: reason => this.end(reason),
    })
  }

  getSnapshot = () => this.snapshot.get()
  subscribe = (listener: () => void) => this.snapshot.subscribe(listener)

  private now = () => this.deps.now?.() ?? Date.now()
  private set = (change: Partial<SigTableSnapshot>) =>
    this.snapshot.set(before => ({...before, ...change}))
  private sendNow = (message: SigMessage) => this.connection.sendOn(this.connection.socket, message)

  /** Open, at its table, and believed there. */
  get ready() {
    const {status, table} = this.getSnapshot()
    return status === 'open' && !!table && !this.isFresh && !this.rejoining
  }

  /** The newest state of the match; the board may still show an older one. */
  newest = (): SigState | null => this.last?.state ?? null

  /** A line that has ended stays so: two phones would throw each other out for ever. */
  start() {
    if (!this.getSnapshot().ended) this.connection.start()
  }

  stop() {
    this.connection.stop()
    this.stopTimers()
    if (!this.getSnapshot().ended) this.set({status: 'closed', clock: NO_CLOCK, answering: null})
  }

  /** The player wants the line back, also after somebody else took it. */
  reconnect = () => {
    const {ended, table} = this.getSnapshot()
    if (ended) {
      // It begins anew, at the same table: neither an old state nor another table is wanted.
      if (table && this.ask.to !== 'watch') this.ask = {to: 'join', code: table.code}
      this.hasAsked = false
      this.decided = this.last = null
      this.set({...FRESH_TABLE, table: null, ended: null, endCode: null, error: null})
    }
    this.connection.start()
    this.connection.dialNow()
  }

  end(reason: SigLineEnd, endCode: string | null = null) {
    this.settleKept()
    const {kept} = this
    if (kept.length) traceNote('sig line: asks kept, the line ended', {kinds: kindsOf(kept)})
    this.code = this.rejoining = null
    // How a match ended is still to be seen.
    if (this.newest()?.phase !== 'over') this.queue = []
    this.kept = []
    this.connection.stop()
    this.stopTimers()
    this.set({
      ended: reason,
      endCode,
      status: 'closed',
      clock: NO_CLOCK,
      answering: null,
      waiting: this.queue.length,
      restarting: null,
      choice: null,
      ...(kept.length > 0 && {error: this.keptLost('line ended')}),
    })
  }

  private stopTimers() {
    for (const timer of [this.answerTimer, this.keepTimer, this.rateTimer, this.rejoinTimer]) {
      clearTimeout(timer)
    }
  }

  // What the player does

  /** Proposes a move. The answer is a new state, or an error with the number of this one. */
  act = (action: SigAction): boolean => {
    const {shown, table} = this.getSnapshot()
    if (!this.ready || !shown) return false
    const {me} = shown.view
    const {turn, phase} = shown.state
    if (me === null || action.seat !== me || turn !== me || phase === 'over') return false
    const seat = table?.seats[me]
    const isAway = seat?.away && seat.person?.did === this.getSnapshot().me?.did
    if (table?.phase === 'playing' && isAway && !this.sendNow({t: 'back'})) return false
    const {seq} = shown
    if (!this.sendNow({t: 'act', action, seq})) return false
    this.set({answering: seq})
    clearTimeout(this.answerTimer)
    this.answerTimer = setTimeout(() => {
      if (this.getSnapshot().answering === seq) this.set({answering: null})
    }, SIG_LINE_ANSWER_MS)
    return true
  }

  back = () => this.sendNow({t: 'back'})
  say = (words: {kind: 'emote' | 'phrase'; id: string}) => this.send({t: 'say', ...words})
  atyarNow = () => this.send({t: 'atyar'})

  leave = () => {
    this.sendNow({t: 'leave'})
    this.end('left')
  }

  /** What was just sent, until the service tells of it itself. */
  invited = (sent: SigInvite[]) =>
    this.set({
      invites: [
        ...this.getSnapshot().invites.filter(({id}) => !sent.some(one => one.id === id)),
        ...sent,
      ],
    })

  stay = () => this.decide('stay')
  go = () => this.decide('go')

  private decide(decided: 'go' | 'stay') {
    const {choice} = this.getSnapshot()
    this.decided = decided
    this.set({choice: null})
    if (!this.connection.isOpen) return
    if (decided === 'go') this.sendAsk()
    else if (choice) this.rejoin(choice.seated, 'resume')
  }

  private sendAsk() {
    const message = askMessage(this.ask)
    this.hasAsked = true
    if (message) this.sendNow(message)
  }

  private rejoin(code: string, why: 'ours' | 'resume') {
    clearTimeout(this.rejoinTimer)
    this.rejoining = why
    this.rejoinCode = code
    this.sendNow({t: 'join', code})
  }

  // What the service says

  private handle(message: SigMessage) {
    try {
      this.read(message)
    } catch {
      traceNote('sig line: a message made no sense', {t: message.t})
    }
  }

  private read(message: SigMessage) {
    switch (message.t) {
      case 'welcome':
        return this.welcome(message)
      case 'table':
        return this.sit(message.table)
      case 'invites':
        return this.set({invites: readInvites(message.invites)})
      case 'state':
        return this.advance(message)
      case 'clock':
        return this.wind(message)
      case 'said':
        return this.hear(message)
      case 'mic':
        return this.hearMic(String(message.did), message.on === true)
      case 'rtc':
        return this.deps.onRtc?.(String(message.from), message.data)
      case 'result':
        return this.set({result: isRecord(message.result) ? message.result : null})
      case 'left':
        return this.end(String(message.reason))
      case 'restarting': {
        const {inMs} = message
        return this.connection.comeBackIn(typeof inMs === 'number' ? inMs : RESTART_MS)
      }
      case 'error':
        return this.refuse(message)
      case 'pong':
        return this.delivered()
    }
  }

  private welcome({me, caps, resume}: SigMessage) {
    const serverCaps = Array.isArray(caps) ? caps.filter(word => typeof word === 'string') : []
    this.set({me: me as SigTableSnapshot['me'], serverCaps, choice: null})
    if (!this.connection.isOpen) return
    if (this.code) return this.rejoin(this.code, 'ours')
    const {ask} = this
    const target = ask.to === 'join' || ask.to === 'watch' ? ask : undefined
    const seated = typeof resume === 'string' && resume ? resume : undefined
    const isElsewhere = !!seated && target?.code.toUpperCase() !== seated.toUpperCase()
    if (isElsewhere && target && !this.decided) {
      return this.set({choice: {seated, asked: target.code, watch: target.to === 'watch'}})
    }
    if (!seated || this.decided === 'go' || !isElsewhere) return this.sendAsk()
    this.rejoin(seated, 'resume')
  }

  private sit(told: unknown) {
    const table = readOnlineTable(told)
    if (!table) throw new Error('No table')
    this.rejoining = null
    clearTimeout(this.rejoinTimer)
    const isOther = this.code !== null && this.code !== table.code
    const isBack = this.isFresh && this.code === table.code
    this.isFresh = false
    this.code = table.code
    if (isOther) {
      // Its states begin anew.
      this.last = null
      this.queue = []
      clearTimeout(this.answerTimer)
    }
    this.set({
      table,
      ...(table.phase === 'playing' && {result: null}),
      ...(isOther && FRESH_TABLE),
    })
    if (isBack && this.isMicOn && table.private) this.sendNow({t: 'mic', on: true})
  }

  private advance({view, events, seq}: SigMessage) {
    const sent = view as SigView
    if (!Array.isArray(sent?.seats) || typeof seq !== 'number') throw new Error('No state')
    const seen = withLists(sent)
    this.rejoining = null
    const {last} = this
    if (last && seq < last.seq) return
    const state = stateOfView(seen)
    const told = (Array.isArray(events) ? events : []) as SigEvent[]
    const isMoving = told.length > 0 && !!last && seq > last.seq
    this.last = {seq, state}
    const next: SigShownState = {
      key: this.keys++,
      seq,
      view: seen,
      state,
      events: isMoving ? told : [],
      before: isMoving ? last.state : state,
    }
    const {shown, settled, answering: asked} = this.getSnapshot()
    const answering = asked !== null && seq > asked ? null : asked
    if (!isMoving) {
      this.queue = []
      return this.show(next, answering)
    }
    if (!shown || (settled && this.queue.length === 0)) return this.show(next, answering)
    this.queue.push(next)
    // Nobody wants to see all that was missed.
    if (this.queue.length > SIG_LINE_QUEUE_MAX) this.queue = [{...next, events: [], before: state}]
    this.set({waiting: this.queue.length, answering})
  }

  private show(shown: SigShownState, answering: number | null) {
    const settled = shown.events.length === 0
    if (answering === null) clearTimeout(this.answerTimer)
    const {drawKey} = this.getSnapshot()
    this.set({
      shown,
      settled,
      answering,
      waiting: this.queue.length,
      ...(settled && {drawKey: drawKey + 1}),
    })
  }

  /** The board has shown the state with this key. */
  settle = (key: number) => {
    const {shown, settled, answering} = this.getSnapshot()
    if (!shown || shown.key !== key || settled) return
    let next = this.queue.shift()
    if (!next) return this.set({settled: true})
    this.show(next, answering)
    while (this.getSnapshot().settled) {
      next = this.queue.shift()
      if (!next) return
      this.show(next, answering)
    }
  }

  private wind({seat, kind, left}: SigMessage) {
    if (typeof seat !== 'number' || typeof left !== 'number') return this.set({clock: NO_CLOCK})
    const total = kind === 'move' ? SIG_CLOCK.moveMs : SIG_CLOCK.throwMs
    const endsAt = this.now() + Math.max(0, left)
    this.set({clock: {seat, kind: String(kind), endsAt, total}})
  }

  private hear({t: _, from, seat, ...said}: SigMessage) {
    const heard: SigHeard = {
      key: this.keys++,
      from: String(from),
      said,
      at: this.now(),
      seat: typeof seat === 'number' ? seat : null,
    }
    this.set({heard: [...this.getSnapshot().heard, heard].slice(-HEARD_KEPT)})
  }

  private hearMic(did: string, on: boolean) {
    const speaking = new Set(this.getSnapshot().speaking)
    if (speaking.has(did) === on) return
    if (on) speaking.add(did)
    else speaking.delete(did)
    this.set({speaking})
  }

  private refuse(message: SigMessage) {
    const code = String(message.code)
    const words = typeof message.message === 'string' ? message.message : ''
    if (code === 'upgrade') return this.end('upgrade')
    if (code === 'restarting') return this.connection.comeBackIn(RESTART_MS)
    if (code === 'rate_limited' && words !== SIG_LINE_RATE_SPARED) this.rateLimited()
    const {answering, table} = this.getSnapshot()
    const isAnswer = typeof message.seq === 'number' && message.seq === answering
    if (isAnswer) {
      clearTimeout(this.answerTimer)
      this.set({answering: null})
    }
    const tell = () => this.set({error: {code, message: words, key: this.keys++}})
    if (code === 'stale') {
      if (isAnswer) tell()
      return
    }
    if (code === 'not_here' && this.now() - this.personAskAt > PERSON_ASK_MS) {
      if (this.now() - this.refusedNotedAt < REFUSED_NOTE_MS) return
      this.refusedNotedAt = this.now()
      return traceNote('game voice: a signal was refused', {code})
    }
    if (this.rejoining) return this.refuseRejoin(code)
    if (!this.code && !table && this.hasAsked && !isAnswer) return this.end('refused', code)
    tell()
  }

  private refuseRejoin(code: string) {
    const why = this.rejoining
    if (!GONE_CODES.includes(code)) {
      // The table may still be there: it is asked for until it comes.
      clearTimeout(this.rejoinTimer)
      this.rejoinTimer = setTimeout(() => {
        if (this.rejoining) this.rejoin(this.rejoinCode, this.rejoining)
      }, SIG_LINE_RATE_PAUSE_MS)
      return
    }
    this.rejoining = null
    if (why === 'ours' || this.hasAsked || !this.connection.isOpen) {
      return this.end(code === 'kicked' ? 'kicked' : 'gone')
    }
    this.sendAsk()
  }

  // Changes of the table, kept until the service has them

  send = (message: SigMessage): boolean => {
    if (message.t === 'mic') this.isMicOn = message.on === true
    const parts = keptParts(message)
    if (!parts) return this.getSnapshot().status === 'open' && this.sendNow(message)
    if (this.getSnapshot().ended) return false
    for (const {key, m} of parts) {
      const before = this.kept.find(ask => ask.key === key)
      if (m.t === 'kick' && before?.went) continue
      this.kept = this.kept.filter(ask => ask !== before)
      this.kept.push({key, m, at: this.now(), mark: 0, went: false})
    }
    this.armKeep()
    this.sayKept()
    return true
  }

  private settleKept(pick: (ask: SigKeptAsk) => boolean = () => false) {
    const {table, me} = this.getSnapshot()
    this.kept = this.kept.filter(ask => !keptDone(ask, table, me?.did) && !pick(ask))
  }

  private isOnItsWay = ({on}: SigKeptAsk) => !!on && on === this.connection.socket

  private sayKept() {
    this.settleKept()
    this.dropLate()
    if (!this.kept.length || !this.ready || this.now() < this.rateUntil) return
    const {socket} = this.connection
    let hasSent = false
    for (const ask of this.kept) {
      if (this.isOnItsWay(ask)) continue
      if (!this.sendNow(ask.m)) break
      Object.assign(ask, {on: socket, mark: this.connection.sentCount, went: true})
      if (ask.m.t === 'kick' || ask.m.t === 'seat') this.personAskAt = this.now()
      hasSent = true
    }
    if (hasSent) this.armKeep()
  }

  /** The service has read everything that went out before the ping that it answers. */
  private delivered() {
    const count = this.connection.pings.shift()
    if (count !== undefined) this.settleKept(ask => this.isOnItsWay(ask) && ask.mark < count)
  }

  private rateLimited() {
    for (const ask of this.kept) if (this.isOnItsWay(ask)) ask.on = undefined
    this.rateUntil = this.now() + SIG_LINE_RATE_PAUSE_MS
    clearTimeout(this.rateTimer)
    this.rateTimer = setTimeout(() => this.sayKept(), SIG_LINE_RATE_PAUSE_MS)
    this.armKeep()
  }

  private armKeep() {
    clearTimeout(this.keepTimer)
    const waiting = this.kept.filter(ask => !this.isOnItsWay(ask)).map(({at}) => at)
    if (!waiting.length || this.getSnapshot().ended) return
    const due = Math.min(...waiting) + SIG_LINE_KEEP_MS - this.now()
    this.keepTimer = setTimeout(
      () => {
        this.settleKept()
        this.dropLate()
        this.armKeep()
      },
      Math.max(0, due),
    )
  }

  private dropLate() {
    const isLate = (ask: SigKeptAsk) =>
      !this.isOnItsWay(ask) && this.now() - ask.at >= SIG_LINE_KEEP_MS
    const late = this.kept.filter(isLate)
    if (!late.length) return
    this.kept = this.kept.filter(ask => !late.includes(ask))
    traceNote('sig line: asks kept too long, dropped', {kinds: kindsOf(late)})
    this.set({error: this.keptLost('kept too long')})
    this.armKeep()
  }

  private keptLost = (message: 'line ended' | 'kept too long') => ({
    code: 'not_done',
    message,
    key: this.keys++,
  })
}

const kindsOf = (asks: SigKeptAsk[]) => asks.map(({m}) => m.t).join()
