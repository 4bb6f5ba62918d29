import {createStore} from '@/base/store'
import type {LiveGuest} from '@/lib/live/api/streaming/guests'
import type {LiveStreamRecord, Room} from '@/lib/live/api/streaming/streams'
import type {RemotePeerStream} from '@/lib/live/streaming/MediasoupClient'
import {activeLive, setLiveMinimized} from '@/state/live/active'
import type {LiveState} from '@/state/live/session/types'
import {currentAccount} from '@/state/session/current-account'

/** A talk without a picture, which goes on while one uses the app. */
export interface SpaceRecord {
  /** Of its stream. */
  id: string
  roomId: string
  title: string
  /** Whose it is. */
  broadcasterDid: string
  startedAt?: string
  viewerCount?: number
}

export interface SpaceSpeaker {
  did: string
  role: 'Host' | 'Speaker'
  isMuted: boolean
}

export interface SpaceState {
  /** The one space that one is in. */
  space?: SpaceRecord
  role: 'host' | 'listener'
  /** After an error the space stays, to be tried again. */
  connectionState: 'connecting' | 'hosting' | 'listening' | 'error'
  error?: string
  /** What the backend said to that. */
  reason?: string | null
  /** The mini player stands for the room. */
  isMinimized: boolean
  isMuted: boolean
  isHandRaised: boolean
  speakers: SpaceSpeaker[]
  /** Who waits with a raised hand. */
  pendingHands: string[]
  viewerCount: number
  /** A listener talks along. */
  isOnMic: boolean
  isReconnecting: boolean
  /** What others send. */
  remote: RemotePeerStream[]
}

export const NO_SPACE: SpaceState = {
  role: 'listener',
  connectionState: 'connecting',
  isMinimized: false,
  isMuted: false,
  isHandRaised: false,
  speakers: [],
  pendingHands: [],
  viewerCount: 0,
  isOnMic: false,
  isReconnecting: false,
  remote: [],
}

export const activeSpace = createStore(NO_SPACE)

activeLive.subscribe(live => activeSpace.set(before => spaceAfter(before, live)))

export const useActiveSpace = () => activeSpace.useValue()

export const setSpaceMinimized = setLiveMinimized

/** The live that one is in as a talk, with what its room knows beside it; nothing where it is none. */
function spaceAfter(before: SpaceState, live: LiveState): SpaceState {
  const {kind, phase, hostDid, title, streamId = '', roomId = '', startedAt, role} = live
  // Before its title is known, it is only being looked for.
  if (!kind || !hostDid || title === undefined || phase === 'idle') return NO_SPACE
  const {isMinimized, isReconnecting, remote, error, reason} = live
  const known = before.space?.id === streamId ? before : NO_SPACE
  const state: SpaceState = {
    ...known,
    space: {id: streamId, roomId, title, broadcasterDid: hostDid, startedAt},
    role: role === 'host' ? 'host' : 'listener',
    connectionState:
      phase === 'live' ? (role === 'host' ? 'hosting' : 'listening') : CONNECTION[phase],
    isMuted: live.muted,
    isOnMic: live.onMic,
    isMinimized,
    isReconnecting,
    remote,
    error,
    reason,
  }
  return {...state, speakers: speakersOf(state, currentAccount.get()?.did ?? '')}
}

const CONNECTION = {starting: 'connecting', ended: 'error', error: 'error'} as const

export const spaceOf = (stream: LiveStreamRecord, room?: Room): SpaceRecord => {
  const {id, title, broadcasterDid, startedAt, viewerCount} = stream
  return {id, roomId: room?.id ?? stream.roomId, title, broadcasterDid, startedAt, viewerCount}
}

export const isWaiting = ({status}: LiveGuest) => status === 'requested'

/** Whose hands are up, and whether one's own is. */
export function withGuests(state: SpaceState, guests: LiveGuest[], did: string): SpaceState {
  const waiting = guests.filter(isWaiting).map(({guestDid}) => guestDid)
  const isHandRaised = waiting.includes(did)
  return {...state, isHandRaised, pendingHands: waiting.filter(one => one !== did)}
}

/** The host first, then who is heard, oneself among them. */
export function speakersOf(
  {space, remote, role, isOnMic, isMuted}: SpaceState,
  did: string,
): SpaceSpeaker[] {
  const host = space?.broadcasterDid ?? did
  const own = role === 'host' || isOnMic ? [did] : []
  const all = new Set([host, ...own, ...remote.map(({peerId}) => peerId)])
  return [...all].map(one => ({
    did: one,
    role: one === host ? 'Host' : 'Speaker',
    isMuted: one === did && isMuted,
  }))
}
