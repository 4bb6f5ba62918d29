import {logger} from '@/logger'

/**
 * The phone's own screen for calls, which shows none of the app's: whoever reaches for it does so here, and
 * goes by the ids that it would give.
 */
export const systemCallScreen = {
  isCallScreenSetup: () => false,
  async setupCallScreen() {},
  displayIncomingCall(id: string, _handle: string, callerName: string, isVideo: boolean) {
    logger.info('Call: incoming', {id, callerName, isVideo})
    return id
  },
  startOutgoingCall: (id: string, _handle: string, _name: string) => id,
  reportCallConnected(_id: string) {},
  reportEndCall(_id: string, _reason = 'remote-ended') {},
  endAllCalls() {},
  reportMute(_id: string, _isMuted: boolean) {},
  toggleSpeakerNative(_id: string, _isOn: boolean) {},
}
