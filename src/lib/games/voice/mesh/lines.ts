import {createSerial} from '@/base/serial'
import {messageOf} from '@/lib/errors/log'
import {scrubError} from '@/lib/errors/scrub'
import {selectedPair} from '../stats'
import {describeLine, type MeshLine, noConnection, type Timer} from './line'
import {backoff, TIMING} from './timing'
import type {VoiceMeshDeps, VoiceTiming} from './types'

const LONGEST_ERROR = 160
const LOSSES_TOLD = 3

/** The line went on to something else while a step of it was under way. */
const SUPERSEDED = new Error('superseded')

/** What the mesh does about its lines. */
interface LineEvents {
  onCandidate(line: MeshLine, pc: RTCPeerConnection, candidate: RTCIceCandidate | null): void
  /** A voice came, or the connection stands. */
  onVoice(line: MeshLine): void
  /** Who is connected, or heard, may have changed. */
  onChange(): void
  /** The connection is gone: the two must find a new way to each other. */
  restart(line: MeshLine): void
  redial(line: MeshLine): void
}

/** The lines to the other players: their connections, their watchdogs, and whose turn it is. */
export class Lines {
  readonly byDid = new Map<string, MeshLine>()
  readonly t: VoiceTiming
  alive = true
  private readonly timers = new Set<Timer>()
  private readonly inTurn = createSerial()

  constructor(
    readonly d: VoiceMeshDeps,
    private readonly on: LineEvents,
  ) {
    this.t = {...TIMING, ...d.timing}
  }

  after(ms: number, run: () => void): Timer {
    const timer = setTimeout(() => {
      this.timers.delete(timer)
      run()
    }, ms)
    this.timers.add(timer)
    return timer
  }

  cancel(timer: Timer | undefined) {
    if (!timer) return
    clearTimeout(timer)
    this.timers.delete(timer)
  }

  pause = (ms: number) => new Promise<void>(done => this.after(ms, done))

  /** A line has one watchdog: a new one takes the place of the old. */
  arm(line: MeshLine, ms: number, run: () => void) {
    this.cancel(line.timer)
    line.timer = this.after(ms, run)
  }

  /** The line is lost where it doesn't stand by then. */
  giveUpAfter(line: MeshLine, ms: number, why: string) {
    const {sid} = line
    this.arm(line, ms, () => {
      if (line.pc?.connectionState !== 'connected') this.lose(line, sid, why)
    })
  }

  warn(message: string, context?: Record<string, unknown>, error?: unknown) {
    const told = error === undefined ? {} : {error: scrubError(messageOf(error))}
    this.d.warn?.(`game voice: ${message}`, {...told, ...context})
  }

  note(message: string, line?: MeshLine, context?: Record<string, unknown>) {
    this.d.note?.(`game voice: ${message}`, {...context, ...(line && {line: describeLine(line)})})
  }

  holds = (line: MeshLine, sid: string | undefined) =>
    this.alive && this.byDid.get(line.did) === line && line.sid === sid

  /** One player's steps run one after the other, each only while its negotiation goes on. */
  queue(line: MeshLine, job: () => Promise<void>) {
    const {sid} = line
    void this.inTurn(line.did, async () => {
      if (!this.holds(line, sid)) return
      try {
        // What was asked of a connection that is closed meanwhile may never be answered.
        await new Promise<void>((done, fail) => {
          line.release = done
          job().then(done, fail)
        })
      } catch (error) {
        if (error === SUPERSEDED || !this.holds(line, sid)) return
        const text = scrubError(messageOf(error)).slice(0, LONGEST_ERROR)
        this.warn('a step failed', {error: text})
        this.lose(line, sid, 'error', text)
      }
    })
  }

  /** Waits for a part of a step, which ends there where the line has gone on without it. */
  async still<T>(line: MeshLine, part: Promise<T>): Promise<T> {
    const {sid, pc} = line
    const isOver = () => !this.holds(line, sid) || line.pc !== pc
    try {
      const value = await part
      if (isOver()) throw SUPERSEDED
      return value
    } catch (error) {
      throw isOver() ? SUPERSEDED : error
    }
  }

  open(line: MeshLine, servers: RTCIceServer[]) {
    const pc = this.d.createPeer(servers.map(server => ({...server})))
    line.pc = pc
    line.openedAt = Date.now()
    pc.onicecandidate = ({candidate}) => this.on.onCandidate(line, pc, candidate)
    pc.ontrack = ({track}) => {
      if (line.pc !== pc) return
      if (line.remote !== track) line.applied = undefined
      line.remote = track
      this.on.onVoice(line)
      this.on.onChange()
    }
    pc.onconnectionstatechange = () => this.follow(line, pc)
    return pc
  }

  /** Phase, negotiation and losses stay. */
  reset(line: MeshLine, why?: string) {
    const {pc, release} = line
    if (why && pc) this.note('line closed', line, {why})
    this.cancel(line.timer)
    this.cancel(line.iceTimer)
    Object.assign(line, noConnection(), {timer: undefined, iceTimer: undefined, release: undefined})
    release?.()
    try {
      pc?.close()
    } catch {
      // It was closed already.
    }
    this.on.onChange()
  }

  lose(line: MeshLine, sid: string | undefined, why: string, error?: string) {
    if (!this.holds(line, sid)) return
    this.reset(line)
    line.attempts++
    line.phase = 'resting'
    const wait = backoff(line.attempts)
    if (line.attempts <= LOSSES_TOLD) {
      this.warn('line lost', {why, wait})
      this.note('line lost', line, {why, ...(error && {error}), attempt: line.attempts, wait})
    }
    this.arm(line, wait, () => this.on.redial(line))
  }

  close() {
    this.alive = false
    for (const line of this.byDid.values()) this.reset(line, 'the table is left')
    this.byDid.clear()
    for (const timer of this.timers) clearTimeout(timer)
    this.timers.clear()
  }

  private follow(line: MeshLine, pc: RTCPeerConnection) {
    if (!this.alive || line.pc !== pc) return
    const {connectionState: state} = pc
    if (state === 'connected') this.stand(line, pc)
    else if (state === 'closed') this.lose(line, line.sid, 'closed')
    else if (state === 'disconnected' || state === 'failed') {
      if (line.up || state === 'failed') this.note('line down', line, {why: state})
      line.up = false
      this.on.onChange()
      if (state === 'failed') this.heal(line, pc)
      // A short gap heals by itself.
      else this.arm(line, this.t.graceMs, () => this.heal(line, pc))
    }
  }

  private stand(line: MeshLine, pc: RTCPeerConnection) {
    this.cancel(line.timer)
    line.attempts = 0
    line.restarted = false
    if (line.up) return
    line.up = true
    this.on.onVoice(line)
    this.on.onChange()
    const took = Date.now() - line.openedAt
    const tell = (stats: RTCStatsReport) => {
      if (line.pc === pc) this.note('line up', line, {took, ...selectedPair(stats)})
    }
    pc.getStats().then(tell, () => {})
  }

  private heal(line: MeshLine, pc: RTCPeerConnection) {
    if (line.pc !== pc || pc.connectionState === 'connected') return
    if (line.legacy || line.restarted) return this.lose(line, line.sid, 'gone')
    line.restarted = true
    this.giveUpAfter(line, this.t.restartMs, 'restart did not take')
    this.on.restart(line)
  }
}
