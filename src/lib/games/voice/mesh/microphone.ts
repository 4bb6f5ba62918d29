import {captureProgress, captureRan} from '../stats'
import type {MeshLine} from './line'
import type {Lines} from './lines'

const TRIES = [1, 2]

type Round = 1 | 2

/** Nobody speaks into a sender without a track. */
const carries = (sender: RTCRtpSender, mic: MediaStreamTrack | undefined) =>
  (sender.track ?? undefined) === mic

/** Not on every platform. */
const hasParameters = (sender: Partial<RTCRtpSender>) =>
  !!sender.getParameters && !!sender.setParameters

/**
 * The own microphone on the lines. A line is agreed on with a place for it, which is held until the microphone
 * is switched on: so the other side needs no new agreement to hear it.
 */
export class Microphone {
  /** Its track while it is on. */
  mic: MediaStreamTrack | undefined

  constructor(private readonly lines: Lines) {}

  /** Puts the microphone on a line, or takes it off. */
  async fitMic(line: MeshLine) {
    const {sender} = line
    const {mic, lines} = this
    if (!sender || carries(sender, mic)) return
    const late = !sender.track && line.phase === 'linked' && line.capture !== 'ok'
    for (const attempt of TRIES) {
      try {
        await sender.replaceTrack(mic ?? null)
      } catch (error) {
        lines.warn('the mic did not join a line', {attempt}, error)
      }
      if (!this.keeps(line, sender) || this.mic !== mic) return
      if (carries(sender, mic)) {
        if (attempt > 1) lines.note('the mic joined on a retry')
        if (mic) await this.join(line, late)
        return
      }
      lines.warn('the mic is not on a line', {attempt, on: !!mic})
    }
  }

  /** Before a description is sent: there is a sender, and nothing to send yet. */
  async holdSlot(line: MeshLine) {
    const {sender} = line
    if (!sender || sender.track || line.slot !== 'made') return
    try {
      const isHeld = await this.setSending(line, sender, false)
      if (!this.keeps(line, sender)) return
      this.lines.note(isHeld ? 'sending held until the mic' : 'sending not held', line)
    } catch (error) {
      this.lines.warn('the sending was not held', {}, error)
    }
  }

  private keeps = (line: MeshLine, sender: RTCRtpSender) =>
    this.lines.alive && line.sender === sender

  private async join(line: MeshLine, late: boolean) {
    this.lines.note('the mic joined a line', line, {late})
    if (line.slot === 'held') await this.openSlot(line, late)
    else if (late) await this.captureAnew(line, 1)
  }

  /** True where every encoding of the sender is as it should be. */
  private async setSending(line: MeshLine, sender: RTCRtpSender, on: boolean) {
    const parameters = hasParameters(sender) ? sender.getParameters() : undefined
    if (!parameters?.encodings?.length) return false
    for (const encoding of parameters.encodings) encoding.active = on
    await sender.setParameters(parameters)
    const active = sender.getParameters().encodings?.[0]?.active
    if (active !== undefined && active !== on) return false
    if (line.sender === sender) line.slot = on ? 'open' : 'held'
    return true
  }

  /** Up to two tries to switch the sending on. Nothing where the line has gone on without it. */
  private async startSending(line: MeshLine, sender: RTCRtpSender, failure: string) {
    for (const attempt of TRIES) {
      let isOn = false
      try {
        isOn = await this.setSending(line, sender, true)
      } catch (error) {
        this.lines.warn(failure, {attempt}, error)
      }
      if (!this.keeps(line, sender)) return
      if (isOn) return true
    }
    return false
  }

  private async openSlot(line: MeshLine, late: boolean) {
    const {sender, pc} = line
    if (!sender || !pc) return
    const isOpen = await this.startSending(line, sender, 'the sending did not open')
    if (isOpen === undefined) return
    if (isOpen) {
      this.lines.note('sending opened with the mic', line, {late})
      if (!late) return
      this.lines.note('capture set up again', line, {round: 1})
    } else {
      line.capture = 'failed'
      this.lines.note('sending not opened', line)
    }
    void this.checkCapture(line, pc, 1)
  }

  /** Off and on again, which makes some phones listen to their microphone after all. */
  private async captureAnew(line: MeshLine, round: Round) {
    const {sender, pc} = line
    if (!sender || !pc || !hasParameters(sender)) return
    let isOff = false
    try {
      isOff = await this.setSending(line, sender, false)
    } catch (error) {
      this.lines.warn('the sending did not stop', {}, error)
    }
    if (!this.keeps(line, sender)) return
    const isOn = await this.startSending(line, sender, 'the sending did not start again')
    if (isOn === undefined) return
    if (isOff && isOn) {
      this.lines.note('capture set up again', line, {round})
      void this.checkCapture(line, pc, round)
    } else line.capture = 'failed'
  }

  /** Looks twice at whether the connection gets any sound from the microphone. */
  private async checkCapture(line: MeshLine, pc: RTCPeerConnection, round: Round) {
    const {lines, mic} = this
    const {sid} = line
    const {captureMs} = lines.t
    const goesOn = () =>
      !!mic && this.mic === mic && lines.holds(line, sid) && line.pc === pc && !!line.sender
    const read = async () => {
      await lines.pause(captureMs)
      return goesOn() ? captureProgress(await pc.getStats()) : undefined
    }
    try {
      const before = await read()
      const after = before && (await read())
      if (!after || !goesOn()) return
      this.judge(line, line.slot === 'held' ? false : captureRan(before, after), round)
    } catch {
      // Without statistics there is nothing to judge by.
    }
  }

  private judge(line: MeshLine, ran: boolean | undefined, round: Round) {
    const {lines} = this
    if (ran !== false) {
      line.capture = 'ok'
      lines.note(ran ? 'capture runs' : 'capture not measured', undefined, {round})
    } else if (round === 1) {
      lines.note('capture still', undefined, {round})
      lines.queue(line, () => this.captureAnew(line, 2))
    } else {
      line.capture = 'failed'
      lines.warn('the capture did not start', {round})
      lines.note('capture did not start', undefined, {round})
    }
  }
}
