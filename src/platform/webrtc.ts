import {mediaDevices, MediaStream as PhoneStream, registerGlobals} from 'react-native-webrtc'
import {askForHeadsets} from './call-audio'
import {keepCamera} from './kept-cameras'

type PhoneTrack = Parameters<PhoneStream['addTrack']>[0]

let isReady = false

/** What browsers have for sound, pictures and connections is there on the phone, too, from then on. */
function prepare() {
  if (!isReady) registerGlobals()
  isReady = true
}

/** What the own microphone and camera are sent and shown in. */
const ownStreams = new Set<PhoneStream>()

/**
 * The library keeps a microphone or a camera until it is released, also after its stop. Streams let go of it
 * first: one that ends with a released track in it takes the app along.
 */
function releaseWhenStopped(track: PhoneTrack) {
  const stop = track.stop.bind(track)
  track.stop = () => {
    stop()
    for (const stream of ownStreams) {
      stream.removeTrack(track)
      if (stream.getTracks().length) continue
      ownStreams.delete(stream)
      stream.release()
    }
    track.release()
  }
}

async function open(wish: Parameters<typeof mediaDevices.getUserMedia>[0]) {
  prepare()
  const stream = await mediaDevices.getUserMedia(wish)
  ownStreams.add(stream)
  for (const track of stream.getTracks()) releaseWhenStopped(track)
  return stream
}

export interface CaptureWish {
  /** Without it there is sound alone. */
  camera?: 'user' | 'environment'
  width?: number
  height?: number
  frameRate?: number
}

/**
 * Opens the microphone, and the camera where it is wished. It fails where the phone forbids either, and not
 * for a headset.
 */
export async function capture({
  camera,
  width,
  height,
  frameRate,
}: CaptureWish): Promise<MediaStream> {
  const video = camera && {facingMode: camera, width, height, frameRate}
  const stream = await open({audio: true, video})
  // With one of the two forbidden, the library opens the other alone.
  if (stream.getTracks().length < (camera ? 2 : 1)) {
    for (const track of stream.getTracks()) track.stop()
    throw new Error('Permission denied.')
  }
  await askForHeadsets().catch(() => {})
  const opened = stream as unknown as MediaStream
  for (const track of opened.getVideoTracks()) keepCamera(track)
  return opened
}

/** The camera alone, for a call that gets a picture. */
export async function captureCamera({camera = 'user', ...size}: CaptureWish) {
  const stream = await open({video: {facingMode: camera, ...size}})
  return keepCamera(stream.getVideoTracks()[0] as unknown as MediaStreamTrack)
}

export function createConnection(configuration: RTCConfiguration): RTCPeerConnection {
  prepare()
  return new RTCPeerConnection(configuration)
}

/** The phone's other camera: the same track, which goes on with another picture. */
export async function otherCamera(track: MediaStreamTrack): Promise<MediaStreamTrack> {
  const phone = track as unknown as PhoneTrack
  const facingMode = phone.getSettings().facingMode === 'environment' ? 'user' : 'environment'
  await phone.applyConstraints({facingMode})
  return track
}

/** One stream of tracks that came one by one. */
export function joinTracks(tracks: MediaStreamTrack[]): MediaStream {
  prepare()
  const joined = tracks as unknown as PhoneTrack[]
  const stream = new PhoneStream(joined)
  if (joined.some(({remote}) => !remote)) ownStreams.add(stream)
  return stream as unknown as MediaStream
}

/** What a `StreamView` takes to show it. */
export const addressOf = (stream: MediaStream) => (stream as unknown as PhoneStream).toURL()

/** For streams that were joined here: their tracks go on. */
export const forgetStream = (stream: MediaStream) => {
  ;(stream as unknown as PhoneStream).release(false)
}

/** How loud a remote voice is: 1 as it came, 0 not at all. */
export const setVolume = (track: MediaStreamTrack, volume: number) =>
  (track as unknown as PhoneTrack)._setVolume(volume)

/** The client's code takes a while: it can be on its way before it is needed. */
export const preloadMediaDevice = () => void import('mediasoup-client').catch(() => {})

/** The client of the media server, for this engine. */
export async function createMediaDevice() {
  prepare()
  const {Device} = await import('mediasoup-client')
  return new Device({handlerName: 'ReactNative106'})
}
