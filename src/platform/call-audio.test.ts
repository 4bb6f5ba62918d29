import {expect, test, vi} from 'vitest'

const setMode = vi.hoisted(() => vi.fn(async (_mode: {shouldRouteThroughEarpiece: boolean}) => {}))
vi.mock('expo-audio', () => ({setAudioModeAsync: setMode}))
vi.mock('react-native-incall-manager', () => ({
  default: {start() {}, stop() {}, setForceSpeakerphoneOn() {}},
}))
vi.mock('./audio', () => import('./audio.ts' as string))
const {setAudioMode} = await import('./audio')
const phone: typeof import('./call-audio') = await import('./call-audio.ts' as string)

test('whatever else sounds leaves a call at the ear, and turns the loudspeaker on outside of it', async () => {
  const isAtEarAfter = async (step: () => void) => {
    step()
    await setAudioMode({})
    return setMode.mock.lastCall![0].shouldRouteThroughEarpiece
  }
  // Nobody has answered yet.
  expect(await isAtEarAfter(phone.freeLoudspeaker)).toBe(false)
  expect(await isAtEarAfter(() => phone.startCallAudio('audio'))).toBe(true)
  expect(await isAtEarAfter(() => phone.forceLoudspeaker(true))).toBe(false)
  expect(await isAtEarAfter(phone.freeLoudspeaker)).toBe(true)
  expect(await isAtEarAfter(phone.stopCallAudio)).toBe(false)
  expect(await isAtEarAfter(() => phone.startCallAudio('video'))).toBe(false)
})
