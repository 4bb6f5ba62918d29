import type {VoiceWire} from '../wire'

export type Note = (message: string, context?: Record<string, unknown>) => void

/** All in milliseconds but `budget`. */
export interface VoiceTiming {
  /** For an answer to an offer. */
  answerMs: number
  /** From the answer to the connection. */
  connectMs: number
  /** A short gap heals by itself. */
  graceMs: number
  /** For a new way between the two to stand. */
  restartMs: number
  /** A hello that comes so soon after an offer crossed it. */
  helloQuietMs: number
  /** Candidates of this time go in one message. */
  iceBatchMs: number
  /** The longest wait for candidates that travel in the description itself; 0 for none. */
  gatherMs: number
  /** Between two looks at whether the microphone is heard. */
  captureMs: number
  /** The most messages within `budgetMs`. */
  budget: number
  budgetMs: number
}

export interface VoiceMeshDeps {
  /** The table's own line: it brings one signal to one player. */
  send(to: string, data: VoiceWire): void
  /** `createConnection` of the platform, given these servers. */
  createPeer(iceServers: RTCIceServer[]): RTCPeerConnection
  /** Never fails: see `makeIceCache`. */
  iceServers(): Promise<RTCIceServer[]>
  /** Above 0; a voice at 0 is turned off at its track. */
  setVolume?(track: MediaStreamTrack, volume: number): void
  timing?: Partial<VoiceTiming>
  warn?: Note
  /** The voice's trace. */
  note?: Note
}

/** Replaced as a whole, and only where something in it changed. */
export interface VoiceMeshSnapshot {
  /** Who has a line that stands. */
  connected: ReadonlySet<string>
  /** Whose voice comes in. */
  heard: ReadonlySet<string>
  /** With whom lines are kept, in the table's order. */
  talkers: readonly string[]
}

export interface LineUp {
  did: string
  sid: string | undefined
  /** How loud the other one is played, 0 to 1. */
  gain: number
  /** The own microphone is on this line. */
  slotFilled: boolean
  stats(): Promise<RTCStatsReport>
}
