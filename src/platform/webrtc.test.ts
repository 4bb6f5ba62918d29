/*
 * Runs the phone's capture code against a fake `react-native-webrtc`, whose tracks and streams
 * write what is done to them into one shared `calls` list. The tests read that list to check what
 * happened and in which order, and empty it before a step whose effects they want to see alone.
 * Streams that a test leaves open stay known to the code under test, so later stops walk over
 * them, too.
 */
import {expect, test, vi} from 'vitest'
import {preview} from './preview'

/** The phone's own tracks and streams: what is done to them, and nothing by itself. */
const phone = vi.hoisted(() => {
  const calls: unknown[] = []
  class Track {
    readyState = 'live'
    isOn = true
    constructor(readonly kind: string) {}
    get enabled() {
      return this.isOn
    }
    /**
     * Every write is noted, even one that changes nothing, so off and on again shows as `[false,
     * true]`.
     */
    set enabled(isOn: boolean) {
      calls.push(isOn)
      this.isOn = isOn
    }
    stop() {
      this.readyState = 'ended'
    }
    release() {
      calls.push(`${this.kind} released`)
    }
  }
  class Stream {
    constructor(readonly tracks: Track[]) {}
    /**
     * A copy, since stopping a track takes it out of `tracks`: a loop over the array itself would
     * skip the next one.
     */
    getTracks = () => [...this.tracks]
    getVideoTracks = () => this.tracks.filter(({kind}) => kind === 'camera')
    removeTrack(track: Track) {
      // A stop asks every own stream to let go of the track, also those that never had it. Only a
      // real removal is noted.
      if (!this.tracks.includes(track)) return
      this.tracks.splice(this.tracks.indexOf(track), 1)
      calls.push(`${track.kind} taken out`)
    }
    release() {
      calls.push('stream released')
    }
  }
  const forbidden: string[] = []
  // A forbidden kind is left out and the call still succeeds, which is the case `capture` has to
  // find out by counting tracks.
  const getUserMedia = async ({audio, video}: {audio?: boolean; video?: object}) =>
    new Stream(
      [...(audio ? ['microphone'] : []), ...(video ? ['camera'] : [])]
        .filter(kind => !forbidden.includes(kind))
        .map(kind => new Track(kind)),
    )
  return {calls, Stream, getUserMedia, forbidden}
})
vi.mock('react-native-webrtc', () => ({
  registerGlobals() {},
  MediaStream: phone.Stream,
  mediaDevices: {getUserMedia: phone.getUserMedia},
}))
const {capture, captureCamera, joinTracks}: typeof import('./webrtc') = await import(
  './webrtc.ts' as string
)
const {lendCamera, wakeCameras} = await import('./kept-cameras')

test('a camera that the phone took away is opened again, unless it is off', async () => {
  const camera = (await capture({camera: 'user'})).getVideoTracks()[0]!
  const leave = () => {
    preview.appState.set('background')
    preview.appState.set('active')
    return phone.calls.splice(0)
  }
  expect(leave()).toEqual([false, true])
  // A story is being filmed.
  const giveBack = lendCamera()
  wakeCameras()
  expect(phone.calls).toEqual([])
  giveBack()
  // Each poll empties the list, so both writes have to arrive between two polls to match.
  await expect.poll(() => phone.calls.splice(0)).toEqual([false, true])
  camera.enabled = false
  phone.calls.length = 0
  expect(leave()).toEqual([])
  // `Object.assign` goes through the setter and so notes a `true`, which the next line clears
  // away.
  Object.assign(camera, {enabled: true, readyState: 'ended'})
  phone.calls.length = 0
  expect(leave()).toEqual([])
})

test('what was stopped is given back, once no stream holds it any more', async () => {
  const local = await capture({})
  // Three streams now: one with the microphone, one with the camera, and the joined one with both.
  const both = joinTracks([...local.getTracks(), await captureCamera({})])
  phone.calls.length = 0
  const [microphone, camera] = both.getTracks()
  camera!.stop()
  // The camera's first stream is left empty and is released; the joined one still has the
  // microphone and stays. The track itself comes last.
  expect(phone.calls.splice(0)).toEqual([
    'camera taken out',
    'stream released',
    'camera taken out',
    'camera released',
  ])
  microphone!.stop()
  expect(phone.calls.at(-1)).toBe('microphone released')
  // The microphone's first stream and the joined one, both empty now.
  expect(phone.calls.filter(call => call === 'stream released')).toHaveLength(2)
  expect(both.getTracks()).toEqual([])
})

test.each(['microphone', 'camera'])(
  'a live with a picture does not begin without its %s',
  async kind => {
    phone.forbidden.push(kind)
    phone.calls.length = 0
    await expect(capture({camera: 'user'})).rejects.toThrow('Permission denied')
    phone.forbidden.length = 0
    // What was allowed is closed again.
    expect(phone.calls.filter(call => `${call}`.endsWith(' released'))).toHaveLength(2)
  },
)
