// biome-ignore lint/correctness/useReactNativePlatformComponents: the app has one platform, and its browser's form stands beside
import {DeviceEventEmitter, PermissionsAndroid, Platform, Vibration} from 'react-native'
import InCallManager from 'react-native-incall-manager'
import {leaveAudioToCall} from './audio'
import {isKeptAwake} from './display'
import {openFastStore} from './fast-store'

/** What the call's audio is set up for, while it is. */
let setUp: 'audio' | 'video' | undefined
let ringsBack = false

/** The phone's audio as in a call: it knows of headsets, and of the loudspeaker. */
export function startCallAudio(media: 'audio' | 'video' = 'video') {
  setUp = media
  InCallManager.start({media})
  leaveAudioToCall(true)
}

export function stopCallAudio() {
  setUp = undefined
  InCallManager.stop()
  leaveAudioToCall(false)
  afterSteps(() => {
    if (isKeptAwake()) InCallManager.setKeepScreenOn(true)
  })
}

const NEARBY = 'android.permission.BLUETOOTH_CONNECT'
const questions = openFastStore('asked_once')

/**
 * Since Android 12 an app sees no Bluetooth headset that was not allowed to look for devices nearby. People
 * are asked once: who refuses talks over the phone itself.
 */
export async function askForHeadsets(): Promise<void> {
  if (Number(Platform.Version) < 31 || questions.get(NEARBY)) return
  questions.set(NEARBY, 'yes')
  if (await PermissionsAndroid.check(NEARBY)) return
  const answer = await PermissionsAndroid.request(NEARBY)
  // The library looks for headsets only as it begins.
  if (answer !== 'granted' || !setUp) return
  InCallManager.stop()
  InCallManager.start({media: setUp})
  if (ringsBack) startRingback()
}

export const forceLoudspeaker = (isForced: boolean) =>
  InCallManager.setForceSpeakerphoneOn(isForced)

/** To a headset where there is one, else where the call's media is usually heard. */
export const freeLoudspeaker = () =>
  // The types don't know of the third answer, which is none.
  InCallManager.setForceSpeakerphoneOn(undefined as unknown as boolean)

/** The sound comes out of the loudspeaker until something else takes it away. */
export const turnOnLoudspeaker = () => InCallManager.setSpeakerphoneOn(true)

/** At the ear the screen goes dark: not where nobody holds the phone to it. */
export const stopProximitySensor = () => InCallManager.stopProximitySensor()

/** Where the sound of a call can come out, and where it does. */
export interface AudioRoute {
  devices: string[]
  selected: string
}

const routeOf = (told: {availableAudioDeviceList?: string; selectedAudioDevice?: string}) => ({
  devices: JSON.parse(told.availableAudioDeviceList || '[]') as string[],
  selected: told.selectedAudioDevice ?? '',
})

/** Choosing no route answers with the one there is. */
export const readAudioRoute = async (): Promise<AudioRoute> =>
  routeOf(await InCallManager.chooseAudioRoute(''))

/** Hears of headsets that come and go, and of a sound that moves. */
export function onAudioDeviceChanged(listener: () => void): () => void {
  const subscription = DeviceEventEmitter.addListener('onAudioDeviceChanged', listener)
  return () => subscription.remove()
}

/**
 * The end of a call lets the screen sleep, too, and takes its steps on a thread of its own: the route's
 * answer comes after them.
 */
const afterSteps = (act: () => void) => void InCallManager.chooseAudioRoute('').then(act, act)

/** Whoever else keeps it on, a film for one, does so with the same switch. */
export const keepScreenOn = (isOn: boolean) =>
  afterSteps(() => InCallManager.setKeepScreenOn(isOn || isKeptAwake()))

/** The app's own ringtone, or the phone's where the app brings none. */
export const startRingtone = () => InCallManager.startRingtone('_BUNDLE_', [], '', -1)
export const stopRingtone = () => InCallManager.stopRingtone()

/**
 * The tone that a caller hears until somebody answers. It sets the phone's sound as for a call, and only the
 * end of a call's audio takes that back.
 */
export function startRingback() {
  ringsBack = true
  InCallManager.startRingback('_DTMF_')
}
export function stopRingback() {
  ringsBack = false
  InCallManager.stopRingback()
}

/** Pauses and shakes in turn, in milliseconds. */
export const shake = (pattern: number[]) => Vibration.vibrate(pattern)
export const stopShaking = () => Vibration.cancel()
