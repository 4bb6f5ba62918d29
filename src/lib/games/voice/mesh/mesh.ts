import {isDid} from '@/atproto/ids/did'
import {createStore} from '@/base/store'
import {readWire, type VoiceWire} from '../wire'
import {type MeshLine, newLine} from './line'
import {Lines} from './lines'
import {Microphone} from './microphone'
import {Negotiation} from './negotiation'
import {type Entry, Outbox} from './outbox'
import {backoff} from './timing'
import type {LineUp, VoiceMeshDeps, VoiceMeshSnapshot} from './types'
import {meshOf} from './who'

/** A voice made louder or softer by less than this stays as it is. */
const LEAST_STEP = 0.005

const isSame = (one: Iterable<string>, other: Iterable<string>) =>
  [...one].join(' ') === [...other].join(' ')

/**
 * The voices at one table: a line from this phone to every other player's, agreed on through the table's own
 * socket. Lines that break heal by themselves. It is done with once `close` was called.
 */
export class VoiceMesh {
  private me: string | undefined
  private enabled = false
  private halted = false
  private requested: readonly string[] = []
  private talkersAsked: readonly string[] | undefined
  private want: string[] = []
  private readonly gains = new Map<string, number>()
  private readonly published = createStore<VoiceMeshSnapshot>({
    connected: new Set(),
    heard: new Set(),
    talkers: [],
  })
  private readonly lines: Lines
  private readonly outbox: Outbox
  private readonly microphone: Microphone
  private readonly negotiation: Negotiation

  constructor(deps: VoiceMeshDeps) {
    this.lines = new Lines(deps, {
      onCandidate: (...found) => this.negotiation.onCandidate(...found),
      onVoice: line => this.applyGain(line),
      onChange: () => this.refresh(),
      restart: line => this.restart(line),
      redial: line => this.redial(line),
    })
    this.outbox = new Outbox({
      timing: this.lines.t,
      send: deps.send,
      isFresh: entry => this.isFresh(entry),
    })
    this.microphone = new Microphone(this.lines)
    const post = ({did, sid}: MeshLine, data: VoiceWire) => this.outbox.post(did, data, sid)
    this.negotiation = new Negotiation(this.lines, this.microphone, post)
  }

  subscribe = (listener: () => void) => this.published.subscribe(listener)
  snapshot = () => this.published.get()

  setMe(did: string | undefined) {
    if (did === this.me) return
    // Who offers depends on both: lines of somebody else's are of no use.
    this.keepOnly([])
    this.me = did
    this.apply()
  }

  setEnabled(isEnabled: boolean) {
    this.enabled = isEnabled
    this.apply()
  }

  /** Held off for a while although enabled. */
  setHalted(isHalted: boolean) {
    this.halted = isHalted
    this.apply()
  }

  /** With whom the table wants voice. */
  setRequested(dids: readonly string[]) {
    this.requested = dids
    this.apply()
  }

  /** Who may talk, where the table says so. */
  setTalkers(dids: readonly string[] | undefined) {
    this.talkersAsked = dids
    this.apply()
  }

  /** Whether the table's own line is up: until then everything waits. */
  setLineUp(isUp: boolean) {
    if (isUp === this.outbox.lineUp) return
    this.outbox.lineUp = isUp
    // What was lost meanwhile needs no more rest.
    const {byDid} = this.lines
    if (isUp) for (const line of byDid.values()) if (line.phase === 'resting') this.redial(line)
  }

  /** The microphone's track while it is on. */
  setMic(track: MediaStreamTrack | undefined) {
    if (track === this.microphone.mic) return
    this.microphone.mic = track
    for (const line of this.lines.byDid.values()) {
      this.lines.queue(line, () => this.microphone.fitMic(line))
    }
  }

  /** How loud a player is heard here, from 0 to 1. */
  setGain(did: string, gain: number) {
    this.gains.set(did, gain)
    const line = this.lines.byDid.get(did)
    if (line) this.applyGain(line)
  }

  /** What another player's phone sent. `from` is who the server says it was. */
  take = (from: string, data: unknown) => {
    const {lines, negotiation} = this
    if (!lines.alive || !this.me || from === this.me || !isDid(from)) return
    const wire = readWire(data)
    const line = lines.byDid.get(from)
    switch (wire?.k) {
      case 'hello':
        return this.onHello(from)
      case 'offer':
        if (!this.want.includes(from)) return this.outbox.post(from, {k: 'bye'})
        // Of the two, the lower DID makes every offer.
        if (!this.lineOf(from).caller) negotiation.onOffer(this.lineOf(from), wire)
        return
      case 'answer':
        return negotiation.onAnswer(line, wire)
      case 'ice':
        return negotiation.onIce(line, wire)
      case 'restart':
        if (line?.caller && line.sid === wire.sid) negotiation.restartIce(line)
        return
      case 'bye':
        if (line) this.onBye(line)
    }
  }

  /** The lines that stand. */
  linesUp(): LineUp[] {
    return [...this.lines.byDid.values()].flatMap(({did, sid, pc, sender, up}) => {
      if (!up || !pc) return []
      const {mic} = this.microphone
      const slotFilled = !!mic && sender?.track === mic
      return {did, sid, gain: this.gainOf(did), slotFilled, stats: () => pc.getStats()}
    })
  }

  close() {
    if (!this.lines.alive) return
    const dids = [...this.lines.byDid.keys()]
    this.want = []
    this.lines.close()
    this.outbox.close(dids)
  }

  private apply() {
    if (!this.lines.alive) return
    const {me, enabled, halted, requested, talkersAsked, want} = this
    const next = enabled && me && !halted ? meshOf(me, requested, talkersAsked) : []
    this.keepOnly(next)
    this.want = next
    for (const did of next) if (!want.includes(did)) this.dial(this.lineOf(did))
    this.refresh()
  }

  /** Whoever is left is told. */
  private keepOnly(dids: string[]) {
    const {byDid} = this.lines
    this.want = this.want.filter(did => dids.includes(did))
    for (const line of [...byDid.values()]) {
      if (this.want.includes(line.did)) continue
      this.lines.reset(line, 'no longer wanted')
      byDid.delete(line.did)
      this.outbox.post(line.did, {k: 'bye'})
    }
  }

  private lineOf(did: string) {
    const {byDid} = this.lines
    const line = byDid.get(did) ?? newLine(did, this.me)
    byDid.set(did, line)
    return line
  }

  private dial(line: MeshLine) {
    if (line.caller) return this.negotiation.offerAnew(line)
    line.phase = 'closed'
    this.outbox.post(line.did, {k: 'hello'})
    // It can be lost, too.
    this.lines.giveUpAfter(line, this.lines.t.answerMs, 'no offer')
  }

  /** A line that was lost while nobody could be told of it rests until the table's own line is back. */
  private redial(line: MeshLine) {
    if (this.outbox.lineUp && this.want.includes(line.did)) this.dial(line)
  }

  private restart(line: MeshLine) {
    if (line.caller) this.negotiation.restartIce(line)
    else if (line.sid) this.outbox.post(line.did, {k: 'restart', sid: line.sid}, line.sid)
  }

  private isFresh({to, data, sid}: Entry) {
    const line = this.lines.byDid.get(to)
    if (data.k === 'hello') return line?.phase === 'closed'
    return !sid || (line?.sid === sid && !!line.pc)
  }

  private onHello(from: string) {
    if (!this.want.includes(from)) return this.outbox.post(from, {k: 'bye'})
    const line = this.lineOf(from)
    const {caller, phase, offeredAt} = line
    if (!caller || phase === 'dialling') return
    // The two crossed.
    if (phase === 'offered' && Date.now() - offeredAt < this.lines.t.helloQuietMs) return
    line.attempts = 0
    this.negotiation.offerAnew(line, 'their hello')
  }

  /** The other one left, and says hello, or offers, when it is back. */
  private onBye(line: MeshLine) {
    this.lines.reset(line, 'their bye')
    line.sid = undefined
    line.attempts = 0
    line.phase = line.caller ? 'closed' : 'resting'
    // Two who left and came back at once can each miss the other: now and then one of them asks.
    if (!line.caller) this.lines.arm(line, backoff(Infinity), () => this.redial(line))
  }

  private gainOf = (did: string) => this.gains.get(did) ?? 1

  private applyGain(line: MeshLine) {
    const {did, remote, applied} = line
    const gain = this.gainOf(did)
    if (!remote || (applied !== undefined && Math.abs(gain - applied) < LEAST_STEP)) return
    try {
      remote.enabled = gain > 0
      if (gain > 0) this.lines.d.setVolume?.(remote, gain)
      line.applied = gain
    } catch (error) {
      this.lines.warn('a volume did not apply', {}, error)
    }
  }

  private refresh() {
    const lines = [...this.lines.byDid.values()].filter(({up}) => up)
    const connected = lines.map(({did}) => did)
    const heard = lines.flatMap(({did, remote}) => (remote ? did : []))
    const now = this.published.get()
    const isAsBefore =
      isSame(connected, now.connected) && isSame(heard, now.heard) && isSame(this.want, now.talkers)
    if (isAsBefore) return
    this.published.set({
      connected: new Set(connected),
      heard: new Set(heard),
      talkers: [...this.want],
    })
  }
}
