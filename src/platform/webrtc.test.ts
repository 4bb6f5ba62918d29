import {expect, test, vi} from 'vitest'
import {preview} from './preview'

/** A camera as the phone gives it: what is done to it, and nothing by itself. */
const camera = vi.hoisted(() => {
  const calls: boolean[] = []
  return {
    calls,
    readyState: 'live',
    isOn: true,
    get enabled() {
      return this.isOn
    },
    set enabled(isOn: boolean) {
      calls.push(isOn)
      this.isOn = isOn
    },
  }
})
vi.mock('react-native-webrtc', () => ({
  registerGlobals() {},
  mediaDevices: {getUserMedia: async () => ({getVideoTracks: () => [camera]})},
}))
const {capture}: typeof import('./webrtc') = await import('./webrtc.ts' as string)
const {lendCamera, wakeCameras} = await import('./kept-cameras')

test('a camera that the phone took away is opened again, unless it is off', async () => {
  await capture({camera: 'user'})
  const leave = () => {
    preview.appState.set('background')
    preview.appState.set('active')
    return camera.calls.splice(0)
  }
  expect(leave()).toEqual([false, true])
  // A story is being filmed.
  const giveBack = lendCamera()
  wakeCameras()
  expect(camera.calls).toEqual([])
  giveBack()
  await expect.poll(() => camera.calls.splice(0)).toEqual([false, true])
  camera.isOn = false
  expect(leave()).toEqual([])
  Object.assign(camera, {isOn: true, readyState: 'ended'})
  expect(leave()).toEqual([])
})
