/*
 * Tests the phone's call audio against mocked native libraries: who holds the audio mode during a
 * call, when headsets are asked for, and what keeps the screen on. The tests share one loaded
 * module and its state, so those that start a call also stop it.
 */
import {expect, test, vi} from 'vitest'

const setMode = vi.hoisted(() => vi.fn(async (_mode: {interruptionMode: string}) => {}))
vi.mock('expo-audio', () => ({setAudioModeAsync: setMode}))
const manager = vi.hoisted(() => ({
  start: vi.fn(),
  stop: vi.fn(),
  startRingback: vi.fn(),
  setKeepScreenOn: vi.fn(),
  // The screen's switch is set only after this promise settles, which is why the tests wait for
  // it.
  chooseAudioRoute: async () => {},
}))
vi.mock('react-native-incall-manager', () => ({default: manager}))
/**
 * Not allowed yet, so the request is reached. Its empty answer counts as a refusal until a test
 * grants it.
 */
const answers = vi.hoisted(() => ({
  check: vi.fn(async () => false),
  request: vi.fn(async () => ''),
}))
vi.mock('react-native', () => ({
  PermissionsAndroid: answers,
  Platform: {Version: 34},
  DeviceEventEmitter: {},
  Vibration: {},
}))
// Call audio gets this same module for its own import, so the mode set here and the call's hold on
// it share one state.
vi.mock('./audio', () => import('./audio.ts' as string))
const {setAudioMode} = await import('./audio')
const {keepAwake} = await import('./display')
const phone: typeof import('./call-audio') = await import('./call-audio.ts' as string)

test('whatever else sounds leaves the sound of a call where it is, and has its mode afterwards', async () => {
  const modes = () => setMode.mock.calls.map(([{interruptionMode}]) => interruptionMode)
  // As a live does before it begins.
  await setAudioMode({})
  phone.startCallAudio('video')
  await setAudioMode({ducks: true})
  await setAudioMode({mixes: true})
  expect(modes()).toEqual(['doNotMix'])
  phone.stopCallAudio()
  // Of the two modes asked for during the call, only the last is applied when it ends.
  expect(modes()).toEqual(['doNotMix', 'mixWithOthers'])

  // Nothing is left of it for the next call.
  phone.startCallAudio('audio')
  phone.stopCallAudio()
  expect(modes()).toHaveLength(2)
})

test('who begins to talk is asked for headsets once, and a talk that runs already finds them', async () => {
  answers.request.mockResolvedValue('granted')
  phone.startCallAudio('audio')
  phone.startRingback()
  // The call's own start is forgotten, so that only the restart is counted below.
  manager.start.mockClear()
  await phone.askForHeadsets()
  // The restart keeps the call's media: without it the default, video, would apply.
  expect(manager.start.mock.calls).toEqual([[{media: 'audio'}]])
  // What a caller hears ends with the old call, and goes on.
  expect(manager.startRingback).toHaveBeenCalledTimes(2)
  // The first question left a mark in the store, so this one returns before any request.
  await phone.askForHeadsets()
  expect(answers.request).toHaveBeenCalledOnce()
  phone.stopCallAudio()
})

test('a film keeps the screen on when a call ends, or a talk lets it sleep', async () => {
  const isOn = () => manager.setKeepScreenOn.mock.lastCall?.[0]
  const sleep = keepAwake()
  phone.stopCallAudio()
  await vi.waitFor(() => expect(isOn()).toBe(true))
  // Without this the earlier true would satisfy the next wait at once.
  manager.setKeepScreenOn.mockClear()
  phone.keepScreenOn(false)
  await vi.waitFor(() => expect(isOn()).toBe(true))
  sleep()
  phone.keepScreenOn(false)
  await vi.waitFor(() => expect(isOn()).toBe(false))
})
