import {existsSync, readFileSync} from 'node:fs'
import {RtpHeader} from 'werift'
import {CODECS, type Kind} from './capabilities'
import type {Tape} from './line'
import type {Show} from './shows'
import type {Transport} from './transport'

/** Time since the first packet in steps of the kind's clock, whether a picture ends with it, what it carries. */
type Packet = [time: number, ends: number, payload: string]

/** Sent once from a browser and kept: eight seconds that are heard and seen round and round. */
const FILE = new URL('./tape.json', import.meta.url)
const STEP_MS = 10
const LAST_PACKET_PARTS = 50

const readTape = () => {
  if (!existsSync(FILE)) return
  return JSON.parse(readFileSync(FILE, 'utf8')) as Record<Kind, Packet[]>
}
let kept: ReturnType<typeof readTape>

function play(kind: Kind, transport: Transport, ssrc: number) {
  kept ??= readTape()
  const packets = kept?.[kind] ?? []
  if (!packets.length) return () => {}
  const {clockRate, preferredPayloadType: payloadType} = CODECS[kind]
  const length = packets.at(-1)![0] + clockRate / LAST_PACKET_PARTS
  let began: number | undefined
  let [at, round, sequenceNumber] = [0, 0, 0]
  const timer = setInterval(() => {
    if (!transport.isUp) return
    began ??= Date.now()
    const now = ((Date.now() - began) / 1000) * clockRate
    for (;;) {
      const [time, ends, payload] = packets[at]!
      const timestamp = round * length + time
      if (timestamp > now) return
      const header = {payloadType, ssrc, sequenceNumber, timestamp: timestamp >>> 0, marker: !!ends}
      void transport.dtls.sendRtp(Buffer.from(payload, 'base64'), new RtpHeader(header))
      sequenceNumber = (sequenceNumber + 1) & 0xffff
      at++
      if (at === packets.length) [at, round] = [0, round + 1]
    }
  }, STEP_MS)
  return () => clearInterval(timer)
}

/** What is seen and heard of a show whose host is no phone. */
export const tapesOf = ({id, type, broadcasterDid}: Show): Tape[] => {
  const kinds: Kind[] = type === 'video' ? ['audio', 'video'] : ['audio']
  return kinds.map(kind => ({
    ...{id: `tape-${id}-${kind}`, kind, peerId: broadcasterDid},
    play: (transport, ssrc) => play(kind, transport, ssrc),
  }))
}
