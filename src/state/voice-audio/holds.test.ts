/*
 * Checks the holds against the preview phone, whose flags show what the module asked of it. The
 * holds are module state, so each test has to release its own: with one left over, the next hold
 * would not be the first and would start no session. The route is read asynchronously, which is
 * why the loudspeaker is waited for.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {isKeptAwake, keepAwake} from '@/platform/display'
import {preview} from '@/platform/preview'
import {checkVoiceRoute, holdScreenAwake, holdVoiceAudio} from './holds'
import type {VoicePlace} from './speaker-route'

const phone = preview.callAudio

afterEach(() => preview.audioDevices.set(['EARPIECE', 'SPEAKER_PHONE']))

test('the phone is in a call from the first hold to the last, whoever lets go twice', () => {
  const first = holdVoiceAudio()
  const second = holdVoiceAudio()
  first()
  first()
  expect(phone.isOn).toBe(true)
  second()
  expect(phone.isOn).toBe(false)
})

test('the screen stays on after the voice for as long as somebody holds it', () => {
  const sleep = holdScreenAwake()
  const end = holdVoiceAudio()
  // The end of the call session lets the screen sleep, so stopSession asks for it again while a
  // screen hold remains.
  end()
  expect(phone.keepsScreenOn).toBe(true)
  sleep()
  expect(phone.keepsScreenOn).toBe(false)

  const endAgain = holdVoiceAudio()
  // Taken and released at once: the count is back at 0, but the voice hold keeps the release from
  // touching the screen.
  holdScreenAwake()()
  expect(phone.keepsScreenOn).toBe(true)
  endAgain()
})

test('a film that ends beside a talk leaves the screen on, unless the talk lets it sleep', () => {
  for (const letsSleep of [false, true]) {
    const end = holdVoiceAudio({letsSleep})
    // This release ends only the film's own hold. The session took one as well, unless letsSleep
    // was set.
    keepAwake()()
    expect(isKeptAwake()).toBe(!letsSleep)
    end()
    expect(isKeptAwake()).toBe(false)
  }
})

// Granted anew before each test, since the last one denies it.
beforeEach(() => Object.assign(preview.permissions, {headsets: 'granted'}))

test('the loudspeaker takes the place of the earpiece, never that of a headset', async () => {
  const end = holdVoiceAudio()
  await vi.waitFor(() => expect(phone.isLoud).toBe(true))
  preview.audioDevices.set(['EARPIECE', 'SPEAKER_PHONE', 'BLUETOOTH'])
  await vi.waitFor(() => expect(phone.isLoud).toBe(false))
  preview.audioDevices.set(['EARPIECE', 'SPEAKER_PHONE'])
  await vi.waitFor(() => expect(phone.isLoud).toBe(true))
  // The loudspeaker goes off without the module's doing, and the check turns it on again.
  phone.isLoud = false
  checkVoiceRoute()
  await vi.waitFor(() => expect(phone.isLoud).toBe(true))
  end()
  // Once the last hold is gone the route no longer listens, so a change of devices moves nothing.
  preview.audioDevices.set(['SPEAKER_PHONE'])
  await Promise.resolve()
  expect(phone.isLoud).toBe(false)
})

test('the latest talk says where all of them are heard, also over a headset', async () => {
  const endLive = holdVoiceAudio({media: 'video'})
  const heard: boolean[] = []
  let place: VoicePlace = 'ear'
  const endCall = holdVoiceAudio({place: () => place, onLoud: isLoud => heard.push(isLoud)})
  await vi.waitFor(() => expect(phone.isLoud).toBe(false))
  preview.audioDevices.set(['EARPIECE', 'SPEAKER_PHONE', 'WIRED_HEADSET'])
  // The place is asked for at each check, so the new value counts only from the check that
  // follows.
  place = 'loudest'
  checkVoiceRoute()
  await vi.waitFor(() => expect(phone.isLoud).toBe(true))
  expect(heard.at(-1)).toBe(true)
  endCall()
  // The live decides again, and its default place, the loudspeaker, gives way to the wired
  // headset.
  await vi.waitFor(() => expect(phone.isLoud).toBe(false))
  preview.audioDevices.set(['EARPIECE', 'SPEAKER_PHONE'])
  await vi.waitFor(() => expect(phone.isLoud).toBe(true))
  endLive()
  expect(phone.isOn).toBe(false)
})

test('a Bluetooth headset that the app may not see leaves the talk on the loudspeaker', async () => {
  preview.permissions.headsets = 'denied'
  preview.audioDevices.set(['EARPIECE', 'SPEAKER_PHONE', 'BLUETOOTH'])
  const end = holdVoiceAudio()
  await vi.waitFor(() => expect(phone.isLoud).toBe(true))
  end()
})
