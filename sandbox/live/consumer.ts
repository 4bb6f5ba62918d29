import {randomUUID} from 'node:crypto'
import {RtpHeader, type RtpPacket} from 'werift'
import {CODECS, type Kind} from './capabilities'
import {isWholePicture, type Layer, newSsrc, type Producer} from './producer'
import type {Transport} from './transport'

/** A layer that has been silent for so long makes way for a smaller one. */
const SILENT_MS = 1000
/** Between the last picture of one layer and the first of the next, in steps of the picture's clock. */
const ONE_FRAME = 3000

/** What is told of any stream of its own numbers and times. */
export const rtpOf = (kind: Kind, ssrc: number, cname: string, mid: string) => {
  const {mimeType, preferredPayloadType, clockRate, parameters, rtcpFeedback} = CODECS[kind]
  const channels = kind === 'audio' ? CODECS.audio.channels : undefined
  return {
    mid,
    codecs: [
      {
        mimeType,
        payloadType: preferredPayloadType,
        clockRate,
        channels,
        parameters,
        rtcpFeedback,
      },
    ],
    headerExtensions: [],
    encodings: [{ssrc}],
    rtcp: {cname, reducedSize: true, mux: true},
  }
}

/** One sound or picture on its way to one phone: the best layer that lives, under running numbers. */
export class Consumer {
  readonly id: string = randomUUID()
  readonly ssrc = newSsrc()
  isOn = false
  private readonly mid: string
  private current: Layer | undefined
  private sequence = 0
  private sequenceShift = 0
  private time: number | undefined
  private timeShift = 0

  constructor(
    readonly producer: Producer,
    readonly transport: Transport,
  ) {
    this.mid = transport.newMid()
  }

  get producerId() {
    return this.producer.id
  }

  get rtpParameters() {
    return rtpOf(this.producer.kind, this.ssrc, this.producer.peerId, this.mid)
  }

  /** The phone has lost a picture, or begins. */
  askForWhole() {
    if (this.current) this.producer.askForWhole(this.current)
  }

  forward(layer: Layer, {header, payload}: RtpPacket) {
    if (!this.isOn || !this.transport.isUp) return
    if (this.current !== layer && !this.changeTo(layer, header, payload)) return
    this.sequence = (header.sequenceNumber + this.sequenceShift) & 0xffff
    this.time = (header.timestamp + this.timeShift) >>> 0
    const sent = new RtpHeader({
      payloadType: CODECS[this.producer.kind].preferredPayloadType,
      ssrc: this.ssrc,
      sequenceNumber: this.sequence,
      timestamp: this.time,
      marker: header.marker,
    })
    void this.transport.dtls.sendRtp(payload, sent)
  }

  private changeTo(layer: Layer, header: RtpPacket['header'], payload: Buffer) {
    const {current, producer} = this
    const isBetter =
      !current || layer.name > current.name || Date.now() - current.lastAt > SILENT_MS
    if (!isBetter) return false
    if (producer.kind === 'video' && !isWholePicture(payload)) {
      producer.askForWhole(layer)
      return false
    }
    this.current = layer
    this.sequenceShift = (this.sequence + 1 - header.sequenceNumber) & 0xffff
    const next = this.time === undefined ? header.timestamp : this.time + ONE_FRAME
    this.timeShift = (next - header.timestamp) >>> 0
    return true
  }
}
