/*
 * Describes a call as the engine's store gives it to the screens: one CallState holds the phase,
 * the call that rings, the one that is on, the one that is over, and both streams. The hook copies
 * its fields into what it returns. A CallRequest starts a call, and an EndedCall may carry one so
 * that the same call can be placed again.
 */
import type {CallType} from '@/lib/calls/api/calls'

type CallScope = 'direct' | 'group'

export interface IncomingCall {
  callSessionId: string
  conversationId: string
  callerDid: string
  callerName: string
  callerAvatar?: string
  callType: CallType
  scope: CallScope
  groupName?: string
}

/**
 * Leaving an account in 'idle' or 'ended' asks nothing; in each other phase the user must first
 * agree to hang up.
 */
export type CallPhase =
  'idle' | 'ringing-out' | 'connecting' | 'connected' | 'reconnecting' | 'ended'

export interface ActiveCall {
  /** Empty until the backend has placed the call. */
  callSessionId: string
  remoteDid: string
  remoteName: string
  remoteAvatar?: string
  callType: CallType
  scope: CallScope
  state: CallPhase
  startedAt?: number
  isMuted: boolean
  isVideoOff: boolean
  /** Heard from the loudspeaker, not at the ear. */
  isLoud: boolean
  remoteIsMuted: boolean
  remoteIsVideoOff: boolean
}

export type EndReason = 'declined' | 'busy' | 'remote' | 'no-answer' | 'missed' | 'failed'

export interface EndedCall {
  reason?: EndReason
  durationSec: number
  /** Who it was with, so that one can call again. */
  request?: CallRequest
}

export interface CallRequest {
  recipientDid: string
  callType: CallType
  remoteDid: string
  remoteName: string
  remoteAvatar?: string
}

export interface CallState {
  callState: CallPhase
  incomingCall: IncomingCall | null
  activeCall: ActiveCall | null
  endedCall: EndedCall | null
  localStream: MediaStream | null
  remoteStream: MediaStream | null
}

export const IDLE: CallState = {
  callState: 'idle',
  incomingCall: null,
  activeCall: null,
  endedCall: null,
  localStream: null,
  remoteStream: null,
}
