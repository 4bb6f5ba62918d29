import {readFileSync} from 'node:fs'
import {RtpHeader} from 'werift'
import {CODECS, type Kind} from './capabilities'
import type {Tape} from './line'
import type {Show} from './shows'
import type {Transport} from './transport'

/** Time since the first packet in steps of the kind's clock, whether a picture ends with it, what it carries. */
type Packet = [time: number, ends: number, payload: string]

/** Made by `scripts/live-tape.mts`, and heard and seen round and round: each host has their own picture. */
const FILE = new URL('./tape.json', import.meta.url)
export const TAPE_SECONDS = 8
const STEP_MS = 10

interface Recorded {
  audio: Packet[]
  video: Record<string, Packet[]>
}
let kept: Recorded | undefined

function packetsOf(kind: Kind, host: string) {
  kept ??= JSON.parse(readFileSync(FILE, 'utf8')) as Recorded
  const {audio, video} = kept
  return kind === 'audio' ? audio : (video[host] ?? Object.values(video)[0]!)
}

function play(kind: Kind, host: string, transport: Transport, ssrc: number) {
  const packets = packetsOf(kind, host)
  const {clockRate, preferredPayloadType: payloadType} = CODECS[kind]
  const length = TAPE_SECONDS * clockRate
  let began: number | undefined
  let at = 0
  let round = 0
  let sequenceNumber = 0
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
    id: `tape-${id}-${kind}`,
    kind,
    peerId: broadcasterDid,
    play: (transport, ssrc) => play(kind, id.replace('stream-', ''), transport, ssrc),
  }))
}
