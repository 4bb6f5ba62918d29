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
