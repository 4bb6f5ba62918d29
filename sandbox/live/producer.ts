import {randomInt, randomUUID} from 'node:crypto'
import {
  PictureLossIndication,
  ReceiverEstimatedMaxBitrate,
  RtcpPayloadSpecificFeedback,
  RtcpReceiverInfo,
  RtcpRrPacket,
  type RtpPacket,
} from 'werift'
import {type Kind, LAYER} from './capabilities'
import type {Consumer} from './consumer'
import type {Transport} from './transport'

/** One size in which a picture is sent. */
export interface Layer {
  ssrc: number
  /** "r0" is the smallest. */
  name: string
  lastSequence: number
  lastAt: number
  askedAt: number
}

interface ToldRtp {
  codecs: {payloadType: number}[]
  headerExtensions?: {uri: string; id: number}[]
}

const OWN_SSRC = 1
/** Enough for all layers: without a word of it a browser sends the smallest alone. */
const ROOM_BITS = 3_000_000
const ASK_AGAIN_MS = 500

/** The sound or the picture that somebody sends into a room. */
export class Producer {
  readonly id: string = randomUUID()
  readonly consumers = new Set<Consumer>()
  readonly layers = new Map<number, Layer>()
  readonly payloadType: number
  private readonly layerExtension: number | undefined

  constructor(
    readonly kind: Kind,
    readonly peerId: string,
    readonly transport: Transport,
    {codecs, headerExtensions = []}: ToldRtp,
  ) {
    this.payloadType = codecs[0]!.payloadType
    this.layerExtension = headerExtensions.find(({uri}) => uri === LAYER)?.id
  }

  take(packet: RtpPacket) {
    const {header} = packet
    let layer = this.layers.get(header.ssrc)
    if (!layer) {
      const told = header.extensions.find(({id}) => id === this.layerExtension)
      const name = told ? told.payload.toString() : 'r0'
      layer = {ssrc: header.ssrc, name, lastSequence: 0, lastAt: 0, askedAt: 0}
      this.layers.set(header.ssrc, layer)
    }
    layer.lastSequence = header.sequenceNumber
    layer.lastAt = Date.now()
    for (const consumer of this.consumers) consumer.forward(layer, packet)
  }

  /** A picture that can be read without those before it. */
  askForWhole(layer: Layer) {
    if (!this.transport.isUp || Date.now() - layer.askedAt < ASK_AGAIN_MS) return
    layer.askedAt = Date.now()
    const feedback = new PictureLossIndication({senderSsrc: OWN_SSRC, mediaSsrc: layer.ssrc})
    void this.transport.dtls.sendRtcp([new RtcpPayloadSpecificFeedback({feedback})])
  }

  /** Twice a second the sender hears that all came, and how much more may come. */
  report() {
    const layers = [...this.layers.values()]
    if (!this.transport.isUp || !layers.length) return
    const reports = layers.map(
      ({ssrc, lastSequence}) =>
        new RtcpReceiverInfo({
          ssrc,
          fractionLost: 0,
          packetsLost: 0,
          highestSequence: lastSequence,
          jitter: 0,
          lsr: 0,
          dlsr: 0,
        }),
    )
    void this.transport.dtls.sendRtcp([new RtcpRrPacket({ssrc: OWN_SSRC, reports})])
    if (this.kind !== 'video') return
    const exponent = 6
    const feedback = new ReceiverEstimatedMaxBitrate({
      senderSsrc: OWN_SSRC,
      mediaSsrc: 0,
      ssrcNum: layers.length,
      length: 4 + layers.length,
      brExp: exponent,
      brMantissa: ROOM_BITS >> exponent,
      bitrate: BigInt(ROOM_BITS),
      ssrcFeedbacks: layers.map(({ssrc}) => ssrc),
    })
    void this.transport.dtls.sendRtcp([new RtcpPayloadSpecificFeedback({feedback})])
  }
}

export const newSsrc = () => randomInt(2, 2 ** 31)

/** Whether a VP8 packet begins a picture that needs none before it. */
export function isWholePicture(payload: Buffer) {
  const first = payload[0]!
  let at = 1
  if (first & 0x80) {
    const more = payload[1]!
    at = 2
    if (more & 0x80) at += payload[2]! & 0x80 ? 2 : 1
    if (more & 0x40) at++
    if (more & 0x30) at++
  }
  return !!(first & 0x10) && (first & 7) === 0 && (payload[at]! & 1) === 0
}
