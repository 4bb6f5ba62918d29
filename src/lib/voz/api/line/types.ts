import type {SigView} from '@/lib/voz/engine/protocol'
import type {SigRules} from '@/lib/voz/engine/rules'
import type {SigAction, SigEvent, SigState, Team} from '@/lib/voz/engine/types'
import type {SigPieces} from '@/lib/voz/seats/table'
import type {SigInvite} from '@/lib/voz/table/invite'
import type {SigOnlineTable} from '@/lib/voz/table/record'

/** What somebody wants of the tables' service. Another wish needs another line. */
export type SigTableAsk =
  | {to: 'quick'; preset?: string; side?: number; openStart?: boolean}
  | {
      to: 'create'
      private?: boolean
      rules?: Partial<SigRules>
      sides?: [number, number]
      pieces?: SigPieces
      name?: string
    }
  | {to: 'join'; code: string; team?: Team}
  | {to: 'watch'; code: string}

/** One message, either way. `t` names it. */
export type SigMessage = {t: string; [field: string]: unknown}

export type SigSocket = Pick<
  WebSocket,
  'send' | 'close' | 'readyState' | 'onopen' | 'onmessage' | 'onclose' | 'onerror'
>

export interface SigLineDeps {
  connect: (token: string) => SigSocket
  /** Nothing while nobody is signed in to the backend. */
  token: () => string | null | undefined
  /** The token that was dialled with twice is none any more. */
  renew?: () => void
  onRtc?: (from: string, data: unknown) => void
  now?: () => number
  random?: () => number
}

/** A match as it is on screen: `events` lead from `before` to `state`. */
export interface SigShownState {
  key: number
  seq: number
  view: SigView
  state: SigState
  /** None: it is drawn at once. */
  events: SigEvent[]
  before: SigState
}

export interface SigTableClock {
  seat: number | null
  kind: string
  /** Milliseconds by the phone's own clock. */
  endsAt: number | null
  total: number
}

export const NO_CLOCK: SigTableClock = {seat: null, kind: '', endsAt: null, total: 0}

/** Something that was said at the table. */
export interface SigHeard {
  key: number
  from: string
  /** Nothing for somebody who watches. */
  seat: number | null
  said: Record<string, unknown>
  at: number
}

export type SigLineEnd =
  'closed' | 'gone' | 'kicked' | 'replaced' | 'upgrade' | 'left' | 'refused' | (string & {})

interface SigLineError {
  code: string
  message: string
  key: number
}

/** Everything that the line knows. It is replaced as a whole. */
export interface SigTableSnapshot {
  status: 'closed' | 'connecting' | 'open' | 'lost'
  me: {did: string; [field: string]: unknown} | null
  serverCaps: string[]
  table: SigOnlineTable | null
  shown: SigShownState | null
  /** The shown state moves no more. */
  settled: boolean
  /** States that wait behind it. */
  waiting: number
  /** The state that the player's last action answered, until the service has spoken. */
  answering: number | null
  clock: SigTableClock
  heard: SigHeard[]
  result: Record<string, unknown> | null
  ended: SigLineEnd | null
  endCode: string | null
  /** Nobody dials before this moment. */
  restarting: number | null
  error: SigLineError | null
  /** Whose microphone is on. */
  speaking: ReadonlySet<string>
  /** Rises with each state that is drawn at once. */
  drawKey: number
  /** The player sits elsewhere, and has to say whether to go. */
  choice: {seated: string; asked: string; watch: boolean} | null
  invites: SigInvite[]
}

export const FIRST_SNAPSHOT: SigTableSnapshot = {
  status: 'closed',
  me: null,
  serverCaps: [],
  table: null,
  shown: null,
  settled: true,
  waiting: 0,
  answering: null,
  clock: NO_CLOCK,
  heard: [],
  result: null,
  ended: null,
  endCode: null,
  restarting: null,
  error: null,
  speaking: new Set(),
  drawKey: 0,
  choice: null,
  invites: [],
}

export type {SigAction}
