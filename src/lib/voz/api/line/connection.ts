/*
 * Keeps a socket open: it dials, pings on a beat, gives up a socket that stays silent and dials
 * again after a wait. Losses run through lose() or comeBackIn(), which drop the socket, tell the
 * owner and plan the next dial. Handlers belong to the socket they were set on, so events of a
 * replaced one are ignored. A wake probes an open socket, hurries a waiting redial, or is
 * remembered while a handshake runs. `isAlive`, set by start() and cleared by stop(), decides
 * whether anything is dialled again.
 */
import {traceNote} from '@/logger/trace'
import {
  HELD_MS,
  REDIAL_MS,
  RESTART_MS,
  SIG_LINE_BEAT_MS,
  SIG_LINE_DIAL_GAP_MS,
  SIG_LINE_DIAL_WATCH_MS,
  SIG_LINE_FRONT_PROBE_MS,
  SIG_LINE_RELOOK_MS,
  SIG_LINE_SILENT_MS,
  SIG_LINE_WAKE_PROBE_MS,
} from './measures'
import {phoneWakes, type Wake} from './phone-wakes'
import type {SigLineDeps, SigMessage, SigSocket} from './types'

type Timer = ReturnType<typeof setTimeout>

/** What the line does with its connection. */
interface Owner {
  /** A table is known: what is dialled is a return. */
  hasTable: () => boolean
  /**
   * `restarting` is the time of an announced return, null once the line is open, and left out
   * otherwise.
   */
  onStatus: (status: 'connecting' | 'open' | 'lost', restarting?: number | null) => void
  onOpen: () => void
  onMessage: (message: SigMessage) => void
  onLost: () => void
  /**
   * The socket is not dropped here and the beat runs on, so the owner has to call stop().
   */
  onEnd: (reason: 'replaced' | 'upgrade') => void
}

/**
 * Before any dial or restart, comparisons with this find that the time has long passed.
 */
const FAR_PAST = Number.NEGATIVE_INFINITY
const CONNECTING = 0
const OPEN = 1
const REFUSALS = 2

/** One socket to the tables at a time, for as long as somebody wants it. It notices a dead one by itself. */
export class SigConnection {
  socket: SigSocket | undefined
  /** Messages that went out on the current socket. */
  sentCount = 0
  /** For each unanswered ping, how many had gone out by then. */
  readonly pings: number[] = []
  /**
   * Somebody wants the line; it says nothing about whether a socket is open.
   */
  private isAlive = false
  private tries = 0
  /** Handshakes in a row that came to nothing. */
  private refusals = 0
  private restartsAt = FAR_PAST
  private dialedAt = FAR_PAST
  /**
   * Also set on opening, so a value before `dialedAt` means that the current handshake never
   * succeeded.
   */
  private heardAt = 0
  private beatAt = 0
  private retryAt: number | undefined
  private retry: Timer | undefined
  private dialWatch: Timer | undefined
  private beat: ReturnType<typeof setInterval> | undefined
  private probe: Timer | undefined
  private relook: Timer | undefined
  private relookWhy: Wake = 'network'
  private unwake: (() => void) | undefined

  constructor(
    private readonly deps: SigLineDeps,
    private readonly owner: Owner,
  ) {}

  private now = () => this.deps.now?.() ?? Date.now()
  private random = () => this.deps.random?.() ?? Math.random()

  get isOpen() {
    return this.socket?.readyState === OPEN
  }

  start() {
    if (this.isAlive) return
    this.isAlive = true
    this.unwake = phoneWakes(this.wake)
    this.dial()
  }

  /** Nothing of it is left, until somebody starts it again. */
  stop() {
    this.isAlive = false
    this.unwake?.()
    this.unwake = undefined
    this.forgetTimers()
    this.forgetRelook()
    this.drop()
  }

  /** The player doesn't want to wait. */
  dialNow() {
    // A handshake under way is replaced too; only an open socket is left alone.
    if (this.isAlive && !this.isOpen) {
      this.tries = 0
      this.dial()
    }
  }

  /** One frame on a socket, and whether it went out. */
  sendOn(socket: SigSocket | undefined, message: SigMessage): boolean {
    if (socket?.readyState !== OPEN) return false
    socket.send(JSON.stringify(message))
    this.sentCount++
    // The ping counts itself: as the third frame on a socket it pushes 3.
    if (message.t === 'ping') this.pings.push(this.sentCount)
    return true
  }

  /**
   * An arrow function, so that it keeps its `this` when phoneWakes calls it.
   */
  wake = (why: Wake = 'network') => {
    if (!this.isAlive) return
    const {socket} = this
    if (socket?.readyState === OPEN) {
      const wait = why === 'front' ? SIG_LINE_FRONT_PROBE_MS : SIG_LINE_WAKE_PROBE_MS
      return this.probeLine(socket, wait, why)
    }
    // During an announced restart a wake does not dial early; the planned dial stands.
    if (this.now() < this.restartsAt) return
    if (socket?.readyState === CONNECTING) return this.lookAgain(why)
    const earliest = this.dialedAt + SIG_LINE_DIAL_GAP_MS
    if (this.now() >= earliest) {
      traceNote('sig line: woken while down', {why})
      return this.dial()
    }
    // A redial planned for later is brought forward to the end of the gap; a sooner one stays.
    if (this.retryAt === undefined || this.retryAt > earliest) this.dialAt(earliest)
  }

  /** The service goes down for a moment, and says when it is back. */
  comeBackIn(ms: number) {
    // Up to 999 ms are added, so lines that were told the same moment return spread out: 50
    // becomes 50 to 1049. A negative wait counts as 0.
    const delay = Math.max(0, ms) + Math.floor(this.random() * 1000)
    this.forgetTimers()
    this.forgetRelook()
    this.drop()
    this.tries = 0
    this.restartsAt = this.now() + delay
    this.owner.onStatus('lost', this.restartsAt)
    this.owner.onLost()
    // Asked after the owner's callbacks, since these can stop the connection.
    if (this.isAlive) this.dialAt(this.restartsAt)
  }

  private dialAt(time: number) {
    clearTimeout(this.retry)
    this.retryAt = time
    this.retry = setTimeout(() => this.dial(), Math.max(0, time - this.now()))
  }

  private schedule() {
    if (!this.isAlive) return
    // The first failure takes the first wait, and the index stays at the last one. Up to 30% is
    // added: 1000 ms would become 1000 to 1300.
    const wait = REDIAL_MS[Math.min(this.tries++, REDIAL_MS.length - 1)]
    this.dialAt(this.now() + wait * (1 + 0.3 * this.random()))
  }

  /**
   * The relook is left out on purpose of lose(), which calls this: a wake must outlast a failed
   * dial. `retryAt` and `probe` are reset because other methods read them as flags.
   */
  private forgetTimers() {
    clearTimeout(this.retry)
    clearTimeout(this.dialWatch)
    clearInterval(this.beat)
    clearTimeout(this.probe)
    this.retryAt = this.probe = undefined
  }

  private forgetRelook() {
    clearTimeout(this.relook)
    this.relook = undefined
  }

  private dial() {
    if (!this.isAlive) return
    this.forgetTimers()
    this.forgetRelook()
    const token = this.deps.token()
    // Without a token this counts as a failed try, and the next dial asks for one again.
    if (!token) return this.schedule()
    this.owner.onStatus(this.tries > 0 || this.owner.hasTable() ? 'lost' : 'connecting')
    const before = this.socket
    let socket: SigSocket
    try {
      socket = this.deps.connect(token)
    } catch {
      return this.schedule()
    }
    this.socket = socket
    // The counts hold for one socket, so they start anew with it.
    this.sentCount = this.pings.length = 0
    this.dialedAt = this.now()
    this.dialWatch = setTimeout(() => {
      if (this.socket !== socket || socket.readyState !== CONNECTING) return
      traceNote('sig line: lost', {why: 'handshake_stalled'})
      this.lose(socket)
    }, SIG_LINE_DIAL_WATCH_MS)
    // Comes after `this.socket` has changed, so the old socket's close is not taken for a loss.
    letGo(before)
    const mine = () => this.isAlive && this.socket === socket
    socket.onopen = () => mine() && this.opened(socket)
    socket.onmessage = ({data}) => mine() && this.heard(data)
    // The loss itself is left to the close event that follows an error.
    socket.onerror = () => this.socket === socket && clearTimeout(this.dialWatch)
    socket.onclose = event => mine() && this.closed(socket, event)
  }

  private opened(socket: SigSocket) {
    this.tries = this.refusals = 0
    this.restartsAt = FAR_PAST
    this.heardAt = this.beatAt = this.now()
    clearTimeout(this.probe)
    this.probe = undefined
    clearTimeout(this.dialWatch)
    traceNote('sig line: up')
    clearInterval(this.beat)
    this.beat = setInterval(() => this.tick(socket), SIG_LINE_BEAT_MS)
    this.owner.onStatus('open', null)
    this.owner.onOpen()
  }

  private tick(socket: SigSocket) {
    if (this.socket !== socket) return
    const now = this.now()
    const heldMs = now - this.beatAt
    this.beatAt = now
    // The timers stood still, so the silence proves nothing about the socket. It is probed before
    // it is given up.
    if (heldMs > HELD_MS) {
      traceNote('sig line: timers were held', {heldMs})
      return this.probeLine(socket, SIG_LINE_FRONT_PROBE_MS, 'front')
    }
    const quietMs = now - this.heardAt
    // While a probe runs, its own timeout decides.
    if (!this.probe && quietMs > SIG_LINE_SILENT_MS) {
      traceNote('sig line: lost', {why: 'silent', quietMs})
      return this.lose(socket)
    }
    this.sendOn(socket, {t: 'ping'})
  }

  private heard(data: unknown) {
    // Set before parsing: even a frame that can't be read shows that somebody is there.
    this.heardAt = this.now()
    clearTimeout(this.probe)
    this.probe = undefined
    let message: unknown
    try {
      message = JSON.parse(String(data))
    } catch {
      return
    }
    if (typeof message !== 'object' || message === null || Array.isArray(message)) return
    this.owner.onMessage(message as SigMessage)
  }

  private closed(socket: SigSocket, event: {code?: number; reason?: unknown}) {
    const hasOpened = this.heardAt >= this.dialedAt
    clearTimeout(this.dialWatch)
    const {code, reason} = event ?? {}
    if (code === 4001) return this.owner.onEnd('replaced')
    if (code === 4002) return this.owner.onEnd('upgrade')
    if (code === 1012) return this.comeBackIn(RESTART_MS)
    const said = typeof reason === 'string' && reason ? reason.slice(0, 80) : null
    const quietMs = this.now() - this.heardAt
    traceNote('sig line: lost', {why: 'closed', code: code ?? null, reason: said, quietMs})
    // Two failed handshakes in a row ask for a renewal, then the count starts over. A handshake
    // that merely stalls goes straight to lose() and is not counted.
    if (!hasOpened && ++this.refusals >= REFUSALS) {
      this.refusals = 0
      this.deps.renew?.()
    }
    this.lose(socket)
  }

  private lose(socket: SigSocket) {
    if (this.socket !== socket) return
    this.forgetTimers()
    this.drop()
    this.owner.onStatus('lost')
    this.owner.onLost()
    this.schedule()
  }

  private drop() {
    const {socket} = this
    // Cleared before closing, so that a close event at once finds no current socket.
    this.socket = undefined
    letGo(socket)
  }

  /** Looks whether anybody is there. One look at a time. */
  private probeLine(socket: SigSocket, wait: number, why: Wake) {
    if (this.probe) return
    const began = this.now()
    this.sendOn(socket, {t: 'ping'})
    this.probe = setTimeout(() => {
      this.probe = undefined
      if (this.socket !== socket || this.heardAt > began) return
      traceNote('sig line: lost', {
        why: why === 'front' ? 'return_unanswered' : 'wake_unanswered',
      })
      // The redial after an unanswered probe starts again with the shortest place in the table,
      // whatever failed before.
      this.tries = 0
      this.lose(socket)
    }, wait)
  }

  /** While it is being dialled, a wake waits to see what comes of it, and outlasts a dial that fails. */
  private lookAgain(why: Wake) {
    // A return to the front outranks a change of the network, even if the relook is already
    // planned.
    if (why === 'front') this.relookWhy = why
    if (this.relook) return
    const left = this.dialedAt + SIG_LINE_DIAL_GAP_MS - this.now()
    this.relook = setTimeout(
      () => {
        // Reset before the call, since wake() may plan another relook.
        const reason = this.relookWhy
        this.relook = undefined
        this.relookWhy = 'network'
        this.wake(reason)
      },
      Math.max(left, SIG_LINE_RELOOK_MS),
    )
  }
}

/** A socket that opens after it was given up is closed at once. */
function letGo(socket: SigSocket | undefined) {
  if (!socket) return
  if (socket.readyState === CONNECTING) {
    // The close below may come too early for a handshake, so a late opening closes the socket
    // again, and its other events are swallowed.
    socket.onmessage = socket.onclose = null
    socket.onerror = () => {}
    socket.onopen = () => {
      traceNote('sig line: a dropped dial opened late')
      socket.close()
    }
  }
  try {
    socket.close()
  } catch {}
}
