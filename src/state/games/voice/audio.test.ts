/*
 * Checks that holds on the call audio and on the screen are counted, each apart from the other,
 * and that the route follows the devices. The counts live in the module and outlast a test, so
 * each test has to release what it held.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {checkVoiceRoute, holdScreenAwake, holdVoiceAudio} from './audio'

const phone = preview.callAudio

afterEach(() => preview.audioDevices.set(['EARPIECE', 'SPEAKER_PHONE']))

test('the phone is in a call from the first hold to the last, whoever lets go twice', () => {
  const [first, second] = [holdVoiceAudio(), holdVoiceAudio()]
  first()
  first()
  expect(phone.isOn).toBe(true)
  second()
  expect(phone.isOn).toBe(false)
})

test('the screen stays on after the voice for as long as somebody holds it', () => {
  const sleep = holdScreenAwake()
  const end = holdVoiceAudio()
  // Ending the call would let the screen sleep, so the remaining screen hold asks for it anew.
  end()
  expect(phone.keepsScreenOn).toBe(true)
  sleep()
  expect(phone.keepsScreenOn).toBe(false)

  const endAgain = holdVoiceAudio()
  holdScreenAwake()()
  expect(phone.keepsScreenOn).toBe(true)
  endAgain()
})

test('the loudspeaker takes the place of the earpiece, never that of a headset', async () => {
  const end = holdVoiceAudio()
  await vi.waitFor(() => expect(phone.isLoud).toBe(true))
  preview.audioDevices.set(['EARPIECE', 'SPEAKER_PHONE', 'BLUETOOTH'])
  await vi.waitFor(() => expect(phone.isLoud).toBe(false))
  preview.audioDevices.set(['EARPIECE', 'SPEAKER_PHONE'])
  await vi.waitFor(() => expect(phone.isLoud).toBe(true))
  // As if something else had moved the sound: no device changes, so the check has to notice.
  phone.isLoud = false
  checkVoiceRoute()
  await vi.waitFor(() => expect(phone.isLoud).toBe(true))
  end()
  preview.audioDevices.set(['SPEAKER_PHONE'])
  await Promise.resolve()
  expect(phone.isLoud).toBe(false)
})
