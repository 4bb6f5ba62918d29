import {createContext, useContext} from 'react'
import {type CallRequest, type CallState, IDLE} from './types'

export interface Call extends CallState {
  initiateCall(request: CallRequest): void
  acceptCall(): void
  declineCall(): void
  hangUp(): void
  toggleMute(): void
  toggleVideo(): void
  toggleSpeaker(): void
  /** The ended call leaves the screen before its time. */
  dismissEnded(): void
}

const nothing = () => {}

/** Where no calls are, asking for one does nothing. */
const NONE: Call = {
  ...IDLE,
  initiateCall: nothing,
  acceptCall: nothing,
  declineCall: nothing,
  hangUp: nothing,
  toggleMute: nothing,
  toggleVideo: nothing,
  toggleSpeaker: nothing,
  dismissEnded: nothing,
}

export const CallContext = createContext(NONE)

export const useCall = () => useContext(CallContext)

export const useHasCalls = () => useContext(CallContext) !== NONE
