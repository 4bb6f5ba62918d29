/*
 * Plays the phone's call audio in a browser by noting each change in `preview.callAudio`. The
 * route is not stored: it is worked out from the `isLoud` mark and the devices that can be seen at
 * that moment. A newly allowed or connected headset therefore shows in the next reading without
 * further steps.
 */
import type {AudioRoute} from './call-audio'
import {preview} from './preview'

/**
 * Changes the shared object in place: fields that are not named keep their values.
 */
const note = (change: Partial<typeof preview.callAudio>) => Object.assign(preview.callAudio, change)

/** As the phone chooses: a headset first, the earpiece last. */
const PLACES = ['BLUETOOTH', 'WIRED_HEADSET', 'EARPIECE']

/** Headsets without a cable are seen by who may look for them. */
const devicesSeen = () =>
  preview.audioDevices
    .get()
    .filter(device => device !== 'BLUETOOTH' || preview.permissions.headsets === 'granted')

/**
 * The order of `PLACES` decides: with an earpiece and a wired headset it is the headset. Undefined
 * where none is seen.
 */
const quietPlace = () => PLACES.find(place => devicesSeen().includes(place))

export const startCallAudio = (media: 'audio' | 'video' = 'video') => {
  // A video call begins loud unless a headset is there; an audio call begins quiet.
  const isLoud = media === 'video' && [undefined, 'EARPIECE'].includes(quietPlace())
  note({isOn: true, isLoud, keepsScreenOn: true})
}

export async function askForHeadsets(): Promise<void> {
  preview.ask('headsets')
}

export const stopCallAudio = () => void note({isOn: false, isLoud: false, keepsScreenOn: false})

export const forceLoudspeaker = (isForced: boolean) => void note({isLoud: isForced})

export const freeLoudspeaker = () => forceLoudspeaker(false)

export const turnOnLoudspeaker = () => forceLoudspeaker(true)

export const stopProximitySensor = () => {}

export async function readAudioRoute(): Promise<AudioRoute> {
  const quiet = quietPlace()
  // With no quiet place left the loudspeaker is the answer, even when `isLoud` is false.
  const selected = preview.callAudio.isLoud || !quiet ? 'SPEAKER_PHONE' : quiet
  return {devices: devicesSeen(), selected}
}

export const onAudioDeviceChanged = (listener: () => void) =>
  preview.audioDevices.subscribe(() => listener())

export const keepScreenOn = (keepsScreenOn: boolean) => void note({keepsScreenOn})

export const startRingtone = () => void note({rings: true})
export const stopRingtone = () => void note({rings: false})
export const startRingback = () => void note({ringsBack: true})
export const stopRingback = () => void note({ringsBack: false})

export const shake = (pattern: number[]) => void preview.haptics.push(`Shake ${pattern.join(' ')}`)
export const stopShaking = () => {}
