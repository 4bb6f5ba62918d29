import type {AudioRoute} from './call-audio'
import {preview} from './preview'

const note = (change: Partial<typeof preview.callAudio>) => Object.assign(preview.callAudio, change)

export const startCallAudio = (_media: 'audio' | 'video' = 'video') =>
  void note({isOn: true, keepsScreenOn: true})

export const stopCallAudio = () => void note({isOn: false, isLoud: false, keepsScreenOn: false})

export const forceLoudspeaker = (isForced: boolean) => void note({isLoud: isForced})

export const freeLoudspeaker = () => forceLoudspeaker(false)

export const turnOnLoudspeaker = () => forceLoudspeaker(true)

export const stopProximitySensor = () => {}

/** As the phone chooses: a headset first, the earpiece last. */
const PLACES = ['BLUETOOTH', 'WIRED_HEADSET', 'EARPIECE']

export async function readAudioRoute(): Promise<AudioRoute> {
  const devices = preview.audioDevices.get()
  const quiet = PLACES.find(place => devices.includes(place))
  return {devices, selected: preview.callAudio.isLoud || !quiet ? 'SPEAKER_PHONE' : quiet}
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
