import {Vibration} from 'react-native'
import InCallManager from 'react-native-incall-manager'

/** The phone's audio as in a call: it knows of headsets, and of the loudspeaker. */
export function startCallAudio(media: 'audio' | 'video' = 'video') {
  InCallManager.start({media})
}

export function stopCallAudio() {
  InCallManager.stop()
}

export function forceLoudspeaker(isForced: boolean) {
  InCallManager.setForceSpeakerphoneOn(isForced)
}

/** To a headset where there is one, else where the call's media is usually heard. */
export function freeLoudspeaker() {
  // The types don't know of the third answer, which is none.
  InCallManager.setForceSpeakerphoneOn(undefined as unknown as boolean)
}

/** The app's own ringtone, and what the caller hears until somebody answers. */
export const startRingtone = () => InCallManager.startRingtone('_BUNDLE_', [], '', -1)
export const stopRingtone = () => InCallManager.stopRingtone()
export const startRingback = () => InCallManager.startRingback('_BUNDLE_')
export const stopRingback = () => InCallManager.stopRingback()

/** Pauses and shakes in turn, in milliseconds. */
export const shake = (pattern: number[]) => Vibration.vibrate(pattern)
export const stopShaking = () => Vibration.cancel()
