import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import type {RemotePeerStream} from '@/lib/live/streaming/MediasoupClient'
import type {Friend} from '@/state/games/start'

type LivePhase = 'idle' | 'starting' | 'live' | 'ended' | 'error'

/** A track of the sounds, as a room plays it. */
export interface LiveSound {
  id: string
  title: string
  url: string
  cover?: string
  durationMs?: number
}

/** What everybody in a room hears under the live, and since when; nothing is silence. */
export interface RoomSound {
  sound: LiveSound | null
  startedAt: number
}

export interface Speaker {
  did: string
  muted: boolean
}

export interface LiveState {
  phase: LivePhase
  role: 'host' | 'viewer'
  /** Which live of this phone it is: a room knows nothing of the one before. */
  nth: number
  /** A talk without a picture, which also those who listen take along through the app. */
  kind?: 'space'
  /** Something small stands for its room while one uses the app. */
  isMinimized: boolean
  /** What went wrong. */
  error?: string
  /** What the backend said to that. */
  reason?: string | null
  /** With which status the backend refused. */
  refusal?: number
  media: 'video' | 'audio'
  battle?: unknown
  /** Whom its host wants to be there. */
  friends?: Friend[]
  streamId?: string
  roomId?: string
  hostDid?: string
  title?: string
  startedAt?: string
  /** When this phone heard that it is over. */
  endedAt?: number
  /** The own camera and microphone, or an opened microphone. */
  local?: MediaStream
  /** What others send. */
  remote: RemotePeerStream[]
  speakers: Speaker[]
  /** A viewer talks along. */
  onMic: boolean
  muted: boolean
  /** The picture is no mirror then. */
  isBackCamera: boolean
  /** It belongs elsewhere: to the host's own room, or to the talks that go on over the app. */
  elsewhere?: {what: 'own' | 'space'; stream: LiveStreamRecord}
  /** The line is being dialled again: what was seen last stands still. */
  isReconnecting: boolean
  /** Who is at the phone. */
  did?: string
  /** The own stream that others can see, until it was ended: another try goes on with it. */
  onAir?: string
  /** Whoever has turned the microphone off is not heard after another try, either. */
  isSilent: boolean
  /** The network says that its host is live. */
  isTold: boolean
}

export const NO_LIVE: LiveState = {
  phase: 'idle',
  role: 'viewer',
  nth: 0,
  isMinimized: false,
  media: 'video',
  remote: [],
  speakers: [],
  onMic: false,
  muted: false,
  isBackCamera: false,
  isReconnecting: false,
  isSilent: false,
  isTold: false,
}
