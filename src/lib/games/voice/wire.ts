/** Senders name it; readers don't look at it. */
export const WIRE_VERSION = 2

const MOST_SDP = 24_576
const MOST_SID = 64
export const MOST_CANDIDATES = 40
const MOST_CANDIDATE = 1024

export interface WireCandidate {
  candidate: string
  sdpMid: string | null
  sdpMLineIndex: number | null
}

export interface WireDescription {
  k: 'offer' | 'answer'
  sdp: string
  /** Which negotiation it belongs to. The first version of the app sent none. */
  sid?: string
  /** Which offer of that negotiation. */
  rev?: number
}

export interface WireIce {
  k: 'ice'
  cands: WireCandidate[]
  sid?: string
}

/** What two players' phones tell each other so that they can talk. */
type ReadWire =
  | {k: 'hello'}
  | {k: 'bye'}
  | WireDescription
  | WireIce
  /** The side that answers asks the other one for a new way between them. */
  | {k: 'restart'; sid: string}

/** The first version of the app takes one candidate a message. */
export type VoiceWire = {v?: number} & (ReadWire | {k: 'ice'; candidate: WireCandidate})

type Fields = Record<string, unknown>

const isFields = (value: unknown): value is Fields => typeof value === 'object' && value !== null

const readSid = ({sid}: Fields) =>
  typeof sid === 'string' && sid.length > 0 && sid.length <= MOST_SID ? sid : undefined

const readRev = ({rev}: Fields) =>
  Number.isInteger(rev) && (rev as number) >= 0 ? (rev as number) : undefined

export function readCandidate(value: unknown): WireCandidate | undefined {
  if (!isFields(value)) return
  const {candidate, sdpMid, sdpMLineIndex} = value
  if (typeof candidate !== 'string' || candidate.length > MOST_CANDIDATE) return
  const read = {
    candidate,
    sdpMid: typeof sdpMid === 'string' ? sdpMid : null,
    sdpMLineIndex: Number.isInteger(sdpMLineIndex) ? (sdpMLineIndex as number) : null,
  }
  return read.sdpMid === null && read.sdpMLineIndex === null ? undefined : read
}

function readIce(value: Fields): WireIce | undefined {
  const given = Array.isArray(value.cands) ? value.cands : [value.candidate]
  const cands = given.slice(0, MOST_CANDIDATES).flatMap(one => readCandidate(one) ?? [])
  return cands.length ? {k: 'ice', cands, sid: readSid(value)} : undefined
}

/** What another player's phone sent, or nothing where it can't be used. */
export function readWire(value: unknown): ReadWire | undefined {
  if (!isFields(value)) return
  const {k, sdp} = value
  switch (k) {
    case 'hello':
    case 'bye':
      return {k}
    case 'offer':
    case 'answer':
      if (typeof sdp !== 'string' || !sdp || sdp.length > MOST_SDP) return
      return {k, sdp, sid: readSid(value), rev: readRev(value)}
    case 'ice':
      return readIce(value)
    case 'restart': {
      const sid = readSid(value)
      return sid ? {k, sid} : undefined
    }
  }
}
