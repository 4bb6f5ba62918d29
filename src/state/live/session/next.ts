import type {RemotePeerStream} from '@/lib/live/streaming/MediasoupClient'
import {type LiveState, NO_LIVE, type Speaker} from './types'

/** What is known of a live before one is in it, or is told on the way. */
type Facts = Partial<
  Pick<
    LiveState,
    'streamId' | 'roomId' | 'hostDid' | 'title' | 'media' | 'battle' | 'startedAt' | 'friends'
  >
>

export type Beginning = Facts & Pick<LiveState, 'role' | 'kind'>

export type LiveEvent =
  /** Somebody wants to be in a live. */
  | {type: 'begin'; did: string | undefined; facts: Beginning}
  | {type: 'learn'; facts: Facts}
  /** The host's own live still runs, and others can see it. */
  | {type: 'find'; streamId: string; isSilent: boolean}
  /** That live has ended meanwhile. */
  | {type: 'miss'}
  /** The own camera and microphone are open, or the microphone of who talks along. */
  | {type: 'capture'; local: MediaStream}
  | {type: 'receive'; remote: RemotePeerStream[]}
  | {type: 'reconnect'; isReconnecting: boolean}
  /** The host is on air. */
  | {type: 'air'; startedAt: string | undefined}
  /** A viewer is in the room. */
  | {type: 'join'}
  /** The network says that its host is live. */
  | {type: 'tell'}
  /** A viewer talks along, or no longer. */
  | {type: 'talk'}
  | {type: 'hangUp'}
  /** Whether one wants to be silent, and whether one is. */
  | {type: 'wish'; isSilent: boolean}
  | {type: 'mute'; muted: boolean}
  | ({type: 'picture'} & Partial<Pick<LiveState, 'media' | 'isBackCamera'>>)
  | ({type: 'move'} & Required<Pick<LiveState, 'elsewhere'>>)
  /** The live is over for everybody. */
  | {type: 'over'; at: number}
  | ({type: 'close'; phase: 'ended' | 'error'; at: number} & Failure)
  | {type: 'leave'}

type Failure = Pick<LiveState, 'error' | 'reason' | 'refusal'>

/** The live of this phone after something happened to it. What changes nothing gives the same one. */
export function next(state: LiveState, event: LiveEvent): LiveState {
  switch (event.type) {
    case 'begin': {
      const {did, facts} = event
      // Another try at a live that others still see is the same live.
      const nth = state.onAir ? state.nth : state.nth + 1
      return {...left(state), ...facts, did, nth, phase: 'starting'}
    }
    case 'learn':
      return {...state, ...event.facts}
    case 'find':
      return {...state, onAir: event.streamId, isSilent: state.isSilent || event.isSilent}
    case 'miss':
      return {...state, onAir: undefined}
    case 'capture':
      return {...state, local: event.local}
    case 'receive':
      return withSpeakers({...state, remote: event.remote})
    case 'reconnect':
      return {...state, isReconnecting: event.isReconnecting}
    case 'air': {
      const {startedAt} = event
      return withSpeakers({...state, phase: 'live', startedAt, onAir: state.streamId})
    }
    case 'join':
      return {...state, phase: 'live'}
    case 'tell':
      return {...state, isTold: true}
    case 'talk':
      return {...state, onMic: true}
    case 'hangUp':
      return {...state, local: undefined, onMic: false, muted: false}
    case 'wish':
      return {...state, isSilent: event.isSilent}
    case 'mute':
      return {...state, muted: event.muted}
    case 'picture': {
      const {media = state.media, isBackCamera = state.isBackCamera} = event
      return {...state, media, isBackCamera}
    }
    case 'move':
      return {...state, phase: 'idle', elsewhere: event.elsewhere}
    case 'over': {
      if (state.phase === 'ended' || state.phase === 'idle') return state
      const over = {...state, onAir: undefined, isTold: false}
      // Of a talk nothing stays to be shown.
      return state.kind ? left(over) : closed(over, 'ended', event.at)
    }
    case 'close': {
      const {phase, at, error, reason, refusal} = event
      return {...closed(state, phase, at), error, reason, refusal}
    }
    case 'leave':
      return left(state)
  }
}

/** Nothing is shown any more. What the next try goes by outlasts it. */
const left = ({did, nth, onAir, isSilent, isTold}: LiveState): LiveState => ({
  ...NO_LIVE,
  did,
  nth,
  onAir,
  isSilent,
  isTold,
})

/** Nothing is held any more; what the end shows stays, and is shown. */
const closed = (state: LiveState, phase: 'ended' | 'error', endedAt: number): LiveState => ({
  ...state,
  phase,
  endedAt,
  local: undefined,
  remote: [],
  onMic: false,
  isReconnecting: false,
  isMinimized: false,
})

function withSpeakers(state: LiveState): LiveState {
  const {did, hostDid, onMic, muted, role, remote} = state
  const own = did && (role === 'host' || onMic) ? [did] : []
  const all = new Set([...(hostDid ? [hostDid] : []), ...own, ...remote.map(({peerId}) => peerId)])
  const speakers = [...all].map((one): Speaker => ({did: one, muted: one === did && muted}))
  return {...state, speakers}
}
