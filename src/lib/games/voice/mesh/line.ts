import type {WireCandidate} from '../wire'

export type Timer = ReturnType<typeof setTimeout>

/** What goes with a connection. */
interface Connection {
  pc?: RTCPeerConnection
  sender?: RTCRtpSender
  /** The other one's voice. */
  remote?: MediaStreamTrack
  /** How loud it was made last. */
  applied?: number
  /** The sender: new, at rest while there is no microphone, or open. */
  slot: 'made' | 'held' | 'open'
  /** The connection stands. */
  up: boolean
  /** The description is on its way: candidates found from now on follow it. */
  told: boolean
  /** A remote description is being applied: candidates wait for it. */
  settling: boolean
  inIce: WireCandidate[]
  outIce: WireCandidate[]
}

/** What joins this phone with one other player's. */
export interface MeshLine extends Connection {
  readonly did: string
  /** Of the two, the lower DID makes every offer. */
  readonly caller: boolean
  /** The negotiation that it is in. */
  sid?: string
  /** The other phone has the first version of the app, which knows no `sid`. */
  legacy: boolean
  phase: 'closed' | 'dialling' | 'offered' | 'answering' | 'linked' | 'resting'
  /** Which offer of the negotiation counts: the first, or one that looked for a new way. */
  rev: number
  /** How often it was lost since it last stood. */
  attempts: number
  /** A new way was looked for since it last stood. */
  restarted: boolean
  offeredAt: number
  openedAt: number
  capture: 'ok' | 'failed'
  timer?: Timer
  iceTimer?: Timer
  /** Lets the step go that waits for a connection which is gone. */
  release?: () => void
}

export const noConnection = (): Connection => ({
  pc: undefined,
  sender: undefined,
  remote: undefined,
  applied: undefined,
  slot: 'made',
  up: false,
  told: false,
  settling: false,
  inIce: [],
  outIce: [],
})

export const newLine = (did: string, me = ''): MeshLine => ({
  ...noConnection(),
  did,
  caller: me < did,
  legacy: false,
  phase: 'closed',
  rev: 0,
  attempts: 0,
  restarted: false,
  offeredAt: 0,
  openedAt: 0,
  capture: 'ok',
})

/** For the trace, which names nobody. */
export const describeLine = ({phase, rev, slot, capture, sid}: MeshLine) => ({
  phase,
  rev,
  slot,
  capture,
  sid: sid?.slice(-4),
})
