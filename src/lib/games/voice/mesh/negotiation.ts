/*
 * Carries out the offer and answer exchange on a line. Incoming messages are checked against the
 * line's `sid` and `rev` at once, while the work on the connection goes through `lines.queue`, so
 * state can change between the two and is checked again there. `sid` names the session and `rev`
 * counts its offers, so an ICE restart keeps the first and raises the second. Two flags steer
 * candidates: `settling` holds incoming ones back in `inIce`, and `told` says whether own ones
 * must travel separately or are still covered by the description.
 */
import {
  readCandidate,
  type VoiceWire,
  type WireCandidate,
  type WireDescription,
  type WireIce,
} from '../wire'
import type {MeshLine} from './line'
import type {Lines} from './lines'
import type {Microphone} from './microphone'

/** Candidates that come before there is a description to add them to. */
const MOST_WAITING = 60

let sessions = 0
const newSid = () =>
  `${Date.now().toString(36)}-${++sessions}-${Math.random().toString(36).slice(2, 10)}`

/**
 * A first offer has rev 1 against the line's 0 and passes; its copy then meets 1 and is a repeat.
 * A missing rev counts as 0.
 */
const isRepeat = (line: MeshLine, offer: WireDescription) => (offer.rev ?? 0) <= line.rev

/** How two phones agree on a line: offer, answer, and the ways by which they may reach each other. */
export class Negotiation {
  private oldSessions = 0

  constructor(
    private readonly lines: Lines,
    private readonly microphone: Microphone,
    private readonly post: (line: MeshLine, data: VoiceWire) => void,
  ) {}

  offerAnew(line: MeshLine, why = 'a new offer') {
    const {lines, microphone} = this
    lines.reset(line, why)
    line.sid = newSid()
    line.rev = 0
    line.legacy = false
    line.restarted = false
    line.phase = 'dialling'
    lines.giveUpAfter(line, lines.t.connectMs, 'no offer made')
    lines.queue(line, async () => {
      const pc = lines.open(line, await lines.still(line, lines.d.iceServers()))
      // The audio place is made both ways even without a microphone, so that a track can be put on
      // the sender later without a new offer.
      line.sender = pc.addTransceiver('audio', {direction: 'sendrecv'}).sender
      await lines.still(line, microphone.fitMic(line))
      const offer = await lines.still(line, pc.createOffer())
      await lines.still(line, pc.setLocalDescription(offer))
      await lines.still(line, microphone.holdSlot(line))
      await this.sendOffer(line, pc)
      lines.giveUpAfter(line, lines.t.answerMs, 'no answer')
    })
  }

  /** A new way between the two, on the connection that they have. */
  restartIce(line: MeshLine) {
    const {lines} = this
    lines.queue(line, async () => {
      const {pc} = line
      // With an offer still unanswered or no connection, the restart is skipped.
      if (pc?.signalingState !== 'stable') return
      line.told = false
      const offer = await lines.still(line, pc.createOffer({iceRestart: true}))
      await lines.still(line, pc.setLocalDescription(offer))
      await this.sendOffer(line, pc)
      lines.giveUpAfter(line, lines.t.answerMs, 'no answer to the restart')
    })
  }

  onOffer(line: MeshLine, offer: WireDescription) {
    const {lines} = this
    // Same session and a connection to go on with: an ICE restart, for instance. Anything else,
    // including an offer without a sid, starts the line over.
    const continues = !!offer.sid && offer.sid === line.sid && !!line.pc
    if (continues && isRepeat(line, offer)) return
    if (!continues) {
      lines.reset(line, 'their new offer')
      line.sid = offer.sid ?? `old-${++this.oldSessions}`
      line.rev = 0
      line.restarted = false
    }
    line.legacy = !offer.sid
    line.phase = 'answering'
    // Set before the queued work, because on a restart the old remote description is still there
    // and `onIce` would add the new candidates to it.
    line.settling = true
    line.told = false
    lines.giveUpAfter(line, lines.t.connectMs, 'no answer made')
    lines.queue(line, () => this.answer(line, offer))
  }

  onAnswer(line: MeshLine | undefined, answer: WireDescription) {
    const {sid, rev, sdp} = answer
    const drop = (why: string, context = {}) =>
      this.lines.note('an answer was dropped', undefined, {why, sid: sid?.slice(-4), ...context})
    if (!line) return drop('no line')
    if (!line.caller) return drop('not ours to offer')
    const {pc} = line
    if (!pc) return drop('no offer')
    if (sid && sid !== line.sid) return drop('an older session', {now: line.sid?.slice(-4)})
    // After a restart has raised the line to 2, a late answer to rev 1 ends here.
    if (sid && rev !== undefined && rev !== line.rev) {
      return drop('an older offer', {rev, now: line.rev})
    }
    if (!sid) line.legacy = true
    line.settling = true
    this.lines.queue(line, async () => {
      try {
        const {signalingState: state} = pc
        // A second copy of an answer passes the checks above while the first is still queued; by
        // its turn the state is 'stable'.
        if (state !== 'have-local-offer') return drop(`not waiting (${state})`)
        await this.lines.still(line, pc.setRemoteDescription({type: 'answer', sdp}))
        this.link(line, pc, this.lines.t.connectMs)
      } finally {
        // Runs after a drop or an error too, or `settling` would stay set and candidates would go
        // on waiting.
        if (line.pc === pc) await this.settle(line, pc)
      }
    })
  }

  onIce(line: MeshLine | undefined, {sid, cands}: WireIce) {
    if (!line?.sid || (sid ? sid !== line.sid : !line.legacy)) return
    const {pc, settling, inIce} = line
    // With 58 waiting and 5 arriving, 2 are kept; from 60 on, none.
    if (pc?.remoteDescription && !settling) for (const one of cands) void this.add(pc, one)
    else inIce.push(...cands.slice(0, MOST_WAITING - inIce.length))
  }

  /** Those that were found before the description left travel in it. */
  onCandidate(line: MeshLine, pc: RTCPeerConnection, found: RTCIceCandidate | null) {
    // Nothing that the other side would refuse leaves this phone.
    const candidate = readCandidate(found)
    if (!candidate?.candidate || line.pc !== pc || !line.told) return
    if (line.legacy) return this.post(line, {k: 'ice', candidate})
    line.outIce.push(candidate)
    // The first candidate starts the timer and later ones join its batch.
    line.iceTimer ??= this.lines.after(this.lines.t.iceBatchMs, () => {
      const cands = line.outIce
      line.iceTimer = undefined
      line.outIce = []
      this.post(line, {k: 'ice', sid: line.sid, cands})
    })
  }

  private async answer(line: MeshLine, offer: WireDescription) {
    const {lines, microphone} = this
    // The same offer can come twice before its turn.
    if (line.pc && isRepeat(line, offer)) return
    const pc = line.pc ?? lines.open(line, await lines.still(line, lines.d.iceServers()))
    await lines.still(line, pc.setRemoteDescription({type: 'offer', sdp: offer.sdp}))
    // Raised only once the offer is applied, so one that failed doesn't make its copy a repeat.
    // Without a rev the line counts on by itself.
    line.rev = offer.rev ?? line.rev + 1
    await lines.still(line, this.settle(line, pc))
    const place = pc.getTransceivers().find(({receiver}) => receiver.track?.kind === 'audio')
    if (place) {
      // A place created by the remote offer starts as 'recvonly'; it must change before
      // `createAnswer`, or the answer would not offer to send.
      if (place.direction !== 'sendrecv') place.direction = 'sendrecv'
      line.sender = place.sender
      await lines.still(line, microphone.fitMic(line))
    }
    const answer = await lines.still(line, pc.createAnswer())
    await lines.still(line, pc.setLocalDescription(answer))
    await lines.still(line, microphone.holdSlot(line))
    await lines.still(line, this.gathered(pc))
    this.describe(line, 'answer', pc)
    this.link(line, pc, lines.t.connectMs + lines.t.graceMs)
  }

  private async sendOffer(line: MeshLine, pc: RTCPeerConnection) {
    await this.lines.still(line, this.gathered(pc))
    // Counted up just before sending, so `rev` is that of the last offer sent, which `onAnswer`
    // compares with.
    line.rev++
    line.phase = 'offered'
    line.offeredAt = Date.now()
    this.describe(line, 'offer', pc)
  }

  private describe(line: MeshLine, k: 'offer' | 'answer', pc: RTCPeerConnection) {
    const {sid, rev, legacy} = line
    // Read from the connection and not from `createOffer` or `createAnswer`, since only this one
    // contains the candidates gathered meanwhile.
    const {sdp} = pc.localDescription!
    this.post(line, {k, sdp, ...(!legacy && {sid, rev})})
    line.told = true
  }

  /** Both descriptions are in place: the connection must stand soon. */
  private link(line: MeshLine, pc: RTCPeerConnection, ms: number) {
    line.phase = 'linked'
    if (pc.connectionState === 'connected') this.lines.cancel(line.timer)
    else this.lines.giveUpAfter(line, ms, 'never connected')
  }

  private async settle(line: MeshLine, pc: RTCPeerConnection) {
    // Candidates that arrive during an await still join `inIce` and are taken by this loop.
    // Nothing is awaited between finding it empty and clearing `settling`, so none is left behind.
    while (line.pc === pc && line.inIce.length) await this.add(pc, line.inIce.shift()!)
    if (line.pc === pc) line.settling = false
  }

  private async add(pc: RTCPeerConnection, candidate: WireCandidate) {
    try {
      await pc.addIceCandidate(candidate)
    } catch {
      // One way less: there are others, and the line's watchdog.
    }
  }

  /** Most candidates are found at once, and then travel in the description. */
  private gathered(pc: RTCPeerConnection) {
    // Ends at complete gathering or after `gatherMs`, whichever is first; what is found later goes
    // out through `onCandidate`.
    const {gatherMs} = this.lines.t
    return new Promise<void>(done => {
      if (gatherMs <= 0 || pc.iceGatheringState === 'complete') return done()
      const timer = this.lines.after(gatherMs, done)
      pc.onicegatheringstatechange = () => {
        if (pc.iceGatheringState !== 'complete') return
        this.lines.cancel(timer)
        done()
      }
    })
  }
}
