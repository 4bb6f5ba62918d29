import {askForHeadsets} from './call-audio'
import {preview} from './preview'
import type {CaptureWish} from './webrtc'

/** Views are given an address, as on the phone; here it leads to the stream itself. */
const streams = new Map<string, MediaStream>()

export const streamAt = (address: string | undefined) => streams.get(address ?? '')

export async function capture({
  camera,
  width,
  height,
  frameRate,
}: CaptureWish): Promise<MediaStream> {
  const names = camera ? (['microphone', 'camera'] as const) : (['microphone'] as const)
  for (const name of names) {
    if ((await preview.ask(name)) !== 'granted') throw new Error('Permission denied.')
  }
  await askForHeadsets()
  const video = camera && {facingMode: camera, width, height, frameRate}
  return navigator.mediaDevices.getUserMedia({audio: true, video: video ?? false})
}

export async function captureCamera({camera = 'user', ...size}: CaptureWish) {
  if ((await preview.ask('camera')) !== 'granted') throw new Error('Permission denied.')
  const stream = await navigator.mediaDevices.getUserMedia({video: {facingMode: camera, ...size}})
  return stream.getVideoTracks()[0]!
}

export const createConnection = (configuration: RTCConfiguration) =>
  new RTCPeerConnection(configuration)

/** A new track: whoever sends the old one puts it in its place. */
export async function otherCamera(track: MediaStreamTrack): Promise<MediaStreamTrack> {
  const facingMode = track.getSettings().facingMode === 'environment' ? 'user' : 'environment'
  const stream = await navigator.mediaDevices.getUserMedia({video: {facingMode}})
  return stream.getVideoTracks()[0]!
}

export const joinTracks = (tracks: MediaStreamTrack[]) => new MediaStream(tracks)

export function addressOf(stream: MediaStream) {
  streams.set(stream.id, stream)
  return stream.id
}

export const forgetStream = (stream: MediaStream) => {
  streams.delete(stream.id)
}

/** A browser lets a voice be heard through an element alone, which is also how loud it can make it. */
const voices = new WeakMap<MediaStreamTrack, HTMLAudioElement>()

export function setVolume(track: MediaStreamTrack, volume: number) {
  let voice = voices.get(track)
  if (!voice) {
    voice = new Audio()
    voice.srcObject = new MediaStream([track])
    voices.set(track, voice)
    track.addEventListener('ended', () => Object.assign(voice!, {srcObject: null}))
  }
  voice.volume = Math.min(1, Math.max(0, volume))
  // Before the first tap on the page it is not allowed to: the next change tries again.
  if (voice.paused) voice.play().catch(() => {})
}

/** The client's code takes a while: it can be on its way before it is needed. */
export const preloadMediaDevice = () => void import('mediasoup-client').catch(() => {})

export async function createMediaDevice() {
  const {Device} = await import('mediasoup-client')
  return Device.factory()
}
